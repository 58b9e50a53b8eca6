/*
 * Tests the commands an operator gives from a panel, from reading the typed numbers to the change
 * on the server and in the client's stores. A command is found by its caption, its field is filled
 * and its button tapped, and the answer comes as a toast, a refusal or a question. The fixture
 * logs in under a name that has these rights, and one test shows that another player is turned
 * down by the server itself.
 */
#include "client/data/Locale.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/requests/CommandRequests.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/quests.h"
#include "client/services/HUDPanel.h"
#include "client/ui/commands/OperatorCommands.h"
#include "client/ui/commands/TestGetItemListPanel.h"
#include "client/ui/commands/UICheatkeyPanel.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Controls.h"
#include "practice/server/features/Guild.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

constexpr uint32_t kPotion = 901000001;

TEST(CommandInput, TakesOnlyNumbersThatFitTheirFields) {
    // The inner braces hold the highest value for each number, and the 2 says how many must be
    // given. The second input leaves this and the separator to the defaults, so it takes commas
    // and fewer than its four numbers.
    const CommandInput piece{1, {UINT32_MAX, UINT16_MAX}, 2, '/'};
    const CommandInput progress{1, {UINT32_MAX, UINT32_MAX, UINT32_MAX, UINT32_MAX}};
    // Numbers just above a limit are refused, not cut: 18446744073709551617 is 2 to the 64th plus
    // 1 and would wrap round to a valid 1. Blanks around a number do no harm, and a fifth number
    // is dropped where four fit.
    const struct {
        const CommandInput& input;
        std::string_view text;
        std::optional<CommandInput::Numbers> numbers;
    } cases[] = {
        {piece, "4294967295/65535", {{UINT32_MAX, UINT16_MAX}}},
        {piece, " 7 / 1", {{7, 1}}},
        {piece, "4294967296/1", {}},
        {piece, "1/65536", {}},
        {piece, "18446744073709551617/1", {}},
        {piece, "7", {}},
        {piece, "7/-1", {}},
        {piece, "7/", {}},
        {progress, "", {}},
        {progress, "1003,10", {{1003, 10}}},
        {progress, "1003,1,2,3,4", {{1003, 1, 2, 3}}},
        {progress, "1003,many", {}},
    };
    for (const auto& [input, text, numbers] : cases) EXPECT_EQ(input.read(text), numbers) << text;
}

struct Operator : PlayTest {
    Operator() : PlayTest({.name = "operator"}) {}
    // Clears what the switches and commands may have stored, so that the next test starts without
    // it.
    ~Operator() override { preferences().clear(); }

    // Uses the open panel or opens one, because some commands close it. Returns null when no
    // command has this caption.
    Ref<UICheatkeyItem> command(uint32_t caption) {
        const auto shown = findOne<UICheatkeyPanel>();
        const auto panel = shown ? shown : open<UICheatkeyPanel>();
        for (const auto& item : panel->Commands->GetItemList<UICheatkeyItem>())
            if (item->CaptionLabel->text() == GetLocale(caption)) return item;
        return nullptr;
    }
    // Expects a caption that exists. It goes through the field and the button as a player would,
    // then waits for the answer.
    void send(uint32_t caption, std::string_view text = "") {
        const auto item = command(caption);
        item->Input->setValue(text);
        tap(item->SendButton);
        pass(0.3f);
    }
};

// Keys of the captions in the table of texts. The commands are looked up by the text these give.
constexpr uint32_t level = 91540002, piece = 91540003, stack = 91540004, sets = 91540005,
                   polymorphs = 91540006, puppets = 91540007, collections = 91540008, health = 91540009,
                   mainQuest = 91540010, progress = 91540011, guildLevel = 91540012, guildQuest = 91540013;

TEST_F(Operator, OthersMayNotGiveCommands) {
    EXPECT_TRUE(InGameEditor::instance()->ServerTestMode);
    play->create({.name = "Bea"});
    logIn();
    EXPECT_FALSE(InGameEditor::instance()->ServerTestMode);
    // Calls the request directly, past the hidden panel, so the refusal has to come from the
    // server.
    MClient::GM_GetItem(kPotion, 5, [this](bool isDone) { called += isDone ? "got" : "refused"; });
    pass(0.3f);
    EXPECT_EQ(called, "refused");
    EXPECT_EQ(play->me().count(kPotion), 0u);
}

TEST_F(Operator, TurnsSwitchesBehindTheMenu) {
    loadScene();
    HUDPanel::MenuButtonnEvent(true);
    frames(6);
    tap(HUDPanel::part<HudMenu>()->CheatkeyButton);
    const auto panel = findOne<UICheatkeyPanel>();
    ASSERT_TRUE(panel);
    for (const auto& item : panel->Commands->GetItemList<UICheatkeyItem>()) {
        if (!item->SwitchBox->activeSelf()) continue;
        // Expects each switch to start off, and leaves it off again.
        for (const bool on : {true, false}) {
            tap(item->SwitchBox);
            EXPECT_EQ(item->SwitchBox->child("CheckSprite")->activeSelf(), on) << item->CaptionLabel->text();
        }
    }
}

TEST_F(Operator, GetsThings) {
    send(piece, "902100002/3");
    EXPECT_EQ(toast(), "You have received +3 Soldier's sword.");
    ASSERT_EQ(me.saved.listEquipmentInfo.size(), 1u);
    EXPECT_EQ(me.saved.listEquipmentInfo[0]->Enchant, 3u);
    // The same command gives a jewel for a jewel's id, and the second number then becomes its
    // grade.
    send(piece, "902100031/2");
    ASSERT_EQ(me.saved.listJewelInfo.size(), 1u);
    EXPECT_EQ(me.saved.listJewelInfo[0]->EnchantGrade, 2u);
    // An unknown id is reported by its number, while a missing number brings up the form that the
    // field expects.
    send(piece, "1/2");
    EXPECT_EQ(refusal(), "There is nothing with the id 1.");
    send(piece, "902100002");
    EXPECT_EQ(refusal(), "What is needed here: Id/enchant level");

    send(stack, "901000001/1200");
    EXPECT_EQ(toast(), "You have received Healing potion: 1,200.");
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(kPotion), 1200u);
    send(sets);
    // The first set holds 200 potions more, so 1,200 become 1,400 on both sides.
    tap(findOne<TestGetItemListPanel>()->Sets->GetItemList<TestGetItemListItem>()[0]->Button);
    pass(0.3f);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(kPotion), 1400u);
    EXPECT_EQ(me.count(kPotion), 1400u);
}

TEST_F(Operator, HasTheCharacterGrow) {
    send(polymorphs);
    send(puppets);
    EXPECT_FALSE(me.saved.listPolymorphInfo.empty() || me.saved.listsPetInfo.empty());
    // This number is turned down before a request goes out, whereas 1 is sent and fills the store.
    send(collections, "4");
    EXPECT_FALSE(lastSent<ReqTest_AddItemCollection>());
    send(collections, "1");
    EXPECT_FALSE(CollectionStore::instance()->ItemCollectionInfos.empty());
    EXPECT_EQ(CollectionStore::instance()->ItemCollectionInfos.size(),
              me.saved.listItemCollectionInfo.size());
    send(health, "20");
    // This command closes the panel, so the next one opens a new panel by itself.
    EXPECT_FALSE(findOne<UICheatkeyPanel>());
    EXPECT_EQ(me.hp, 20);
    EXPECT_EQ(me.mp, 10);
    send(level, "12");
    EXPECT_EQ(me.level(), 12u);
    EXPECT_EQ(UILogic::CharacterLv(), 12u);
}

TEST_F(Operator, HearsOfNewCardsAfterwards) {
    const auto panel = open<UICheatkeyPanel>();
    // The message waits in its queue while the panel is open and turns into a toast after it is
    // closed.
    GlobalData::instance().MessageData.EnqueueMessage(eGlobalMessageType::PuppetAdd, {"", "A new card"});
    pass(1);
    EXPECT_FALSE(findOne<ToastPanel>());
    panel->Close();
    pass(1);
    EXPECT_TRUE(shows(findOne<ToastPanel>(), "A new card"));
}

TEST_F(Operator, SetsQuests) {
    send(mainQuest, "25004");
    // The id 25004 sets the main quest to level 4.
    ASSERT_EQ(me.saved.listQuestNormalInfo.size(), 1u);
    EXPECT_EQ(me.saved.listQuestNormalInfo[0]->quest_level, 4u);
    send(progress, "25004,3");
    EXPECT_FALSE(findOne<UICheatkeyPanel>());
    EXPECT_EQ(QuestStore::instance()->QuestNormalInfos.at(0)->quest_progress_1, 3u);
    // The running quest is 25004, so the server refuses progress for 25003 and the reason comes as
    // a question.
    send(progress, "25003,3");
    EXPECT_TRUE(question().starts_with("The server refuses this: "));
}

TEST_F(Operator, SetsTheGuild) {
    send(guildQuest, "30001,1");
    EXPECT_EQ(question(), "You are in no guild.");
    // Closes the dialog so that it does not cover the panel for the next command.
    confirm();
    send(guildLevel, "3");
    EXPECT_FALSE(refusal().empty());

    practice::Guild& guild = practice::foundGuild(server, "Testers");
    practice::admit(guild, me);
    // The guild was made on the server's side, and logging in anew lets the client learn of it.
    logIn();
    send(guildLevel, "3");
    EXPECT_EQ(guild.info().Level, 3u);
    // The id comes first, then the progress of the first and second goal, so the 1 ends up in the
    // second field.
    send(guildQuest, "30001,2,1");
    EXPECT_EQ(lastSent<ReqGM_SetGuildQuestProgress>()->uiProgress_2, 1u);
    EXPECT_EQ(toast(), "It is done.");
}

}  // namespace
}  // namespace halvard
