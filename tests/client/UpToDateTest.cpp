// What happens while a screen is open shows there: it looks as if it had been opened now.

#include "client/net/protocol/commands.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/mail.h"
#include "client/ui/collections/UIItemCollectionPanel.h"
#include "client/ui/death/UIRecoverPopup.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/events/UIEventPopUp.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/quests/UIQuestPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"
#include "client/ui/sleep/QuickSleepModePanel.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/ui/trade/UITradeMarketPanel.h"
#include "client/widgets/layout/Theme.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "engine/text/DateTime.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

constexpr uint32_t money = practice::kMoney, manaPotion = 901000002, ore = 902100061, runeCoin = 102060012,
                   claymore = 902100003, wakingDust = 202019041, furyRune = 902100041, hunt = 48031;

// Each test names a screen and a deed. expectItShows() does the deed while the screen is open and
// compares the result with the same screen opened afresh.
struct UpToDate : PlayTest {
    UpToDate() : PlayTest({}, {.creatures = false, .companion = false}) {
        gallery::mountContent();
        play->serveLogin();
        // The clock then stands still, so that two looks taken seconds apart read the same ages. A
        // test that needs time to go on must set it itself.
        setUtcNow(DateTime::utcNow());  // for texts that tell how long ago something was
    }
    ~UpToDate() override { setUtcNow({}); }

    // Adds the texts to the dump and marks the red ones, so that a price that becomes affordable
    // changes the look even if its text stays the same.
    static std::string look(SceneObject& screen) {
        std::string all = dump(screen);
        for (const auto& label : screen.allInChildren<Label>())
            all += label->text() + (label->color == theme::bad ? " (red)\n" : "\n");
        return all;
    }

    template <class Screen>
    void expectItShows(const std::function<void()>& deed, ArgumentsOf<Screen> arguments = {},
                       const std::function<void(Screen&)>& turn = {}) {
        SCOPED_TRACE(classInfo<Screen>().name);
        // Closes everything and opens the screen from the beginning. `turn` then brings it to the
        // wanted tab or selection, each time again, so that all looks are of the same page.
        const auto opened = [&] {
            UIMgr::OnCloseAllPanel();
            pass(0.5f);
            const auto screen = open<Screen>(arguments);
            pass(0.2f);
            if (turn) turn(*screen);
            pass(1);
            return look(*screen->object());
        };
        opened();  // puts out its badges
        // The look to compare with comes from the second opening. Badges that vanish after the
        // first would otherwise make a difference that the deed has not caused.
        const std::string before = opened();
        deed();
        pass(1.5f);
        // Finds the screen that is still open and does not open it again, as its own update is
        // what is tested.
        const std::string shown = look(*findOne<Screen>()->object());
        // Without this check a deed that changes nothing on the screen would pass the next one.
        // That one comes last, because opened() closes the screen.
        EXPECT_NE(shown, before);
        EXPECT_EQ(shown, opened());
    }
};

TEST_F(UpToDate, MoneyInQuestions) {
    // Doubles the money, while dear() asks for one more than is held. With 100 the price is 101,
    // which the 200 after the deed can pay; the next question then asks for 201. The character
    // must hold some money to begin with, as doubling zero would change nothing.
    const auto earn = [this] { give(money, me.count(money)); };
    const auto dear = [this] { return me.count(money) + 1; };
    expectItShows<UITeleportCostPopup>(earn, {.item = money, .price = dear()});
    expectItShows<UIFlorinPopupPanel>(earn, {.item = money, .price = dear()});
    expectItShows<UIRecoverPopup>(earn, {.item = money, .price = dear()});
    expectItShows<UIBuyYesNoPopup>(earn, {.item = money, .price = uint32_t(dear())});
}

TEST_F(UpToDate, ThingsThatComeAndGo) {
    // Makes a deed that gives three of an item. The item is captured by value, since the deed runs
    // after this call has returned.
    const auto find = [this](uint32_t item) { return [this, item] { give(item, 3); }; };
    const auto findPiece = [this] {
        // Sent without a request before it, so the open screen must react to the message itself.
        me.send(ResGM_GetEquipmentItem{.equipmentInfo = practice::gainPiece(me, claymore)});
        me.tellWeight();
    };
    expectItShows<UIQuestPanel>(find(ore), {}, [](UIQuestPanel& panel) {
        panel.ToggleTab->OnEventClickToggle(int32_t(UIQuestPanel::eTab::Achieve));
    });
    expectItShows<QuickSleepModePanel>(find(manaPotion));
    expectItShows<NPCPurchaseShopPanel>(find(runeCoin));
    // The piece must be selected on each opening, as the page shows what awakening it needs.
    expectItShows<EquipmentEnchantPanel>(
        find(wakingDust), {EquipmentEnchantPanel::eMainMenuType::Awaken},
        [](EquipmentEnchantPanel& panel) { raiseClick(panel.GetPagingItemObject(claymore)); });
    expectItShows<JewelEquipPopupPanel>(findPiece, {eJewelOpenType::Equipment});
    expectItShows<RuneEnchantPopupPanel>(
        [this] { me.send(ResGetMail{.AddRuneInfo = {practice::gainRune(me, furyRune)}}); });
    expectItShows<UITradeMarketPanel>(findPiece, {}, [](UITradeMarketPanel& panel) {
        panel.ToggleTab->OnEventClickToggle(int32_t(UITradeMarketPanel::eTab::Sell));
    });
    // Here things go instead of coming. It takes away the ore that the quest panel's deed above
    // has given, so it must stay after that one.
    expectItShows<UIItemCollectionPanel>([this] { me.take(ore, me.count(ore)); }, {},
                                         [](UIItemCollectionPanel& panel) {
                                             constexpr int32_t supplies = 4;
                                             panel.MainTab->OnEventClick(supplies);
                                         });
}

TEST_F(UpToDate, LevelsAndQuests) {
    expectItShows<DungeonPanel>([this] { me.gainExp(5000); }, {},
                                [](DungeonPanel& panel) {
                                    constexpr int32_t timed = 2;
                                    panel.MainTab->OnEventClick(timed);
                                });
    expectItShows<UIQuestPanel>([this] { me.gainExp(2'100'000); });  // level 40 brings daily missions
    // The predicate accepts whatever it is asked about, so no particular quest has to be named.
    expectItShows<UIEventPopUp>([this] { practice::countForQuests(me, [](auto&) { return true; }); }, {hunt});
}

TEST_F(UpToDate, MailsOfAnyNotice) {
    // Each call takes a new serial, so the second screen gets another mail and not the first one
    // again. It comes in a general notice, not as the answer to a request for mails.
    const auto send = [this] {
        constexpr uint32_t purchase = 37107;
        const auto mail = makeRec<MailInfo>(MailInfo{.MailGsn = server.newSerial(), .MailId = purchase});
        me.send(NotiDataUpdate{.listUnitMailInfo = {mail}});
    };
    expectItShows<UIShopPanel>(send, {uint32_t(UIShopPanel::StorageTabIdx)});
    expectItShows<UIMailPanel>(send);
}

TEST_F(UpToDate, MembersOfTheGuild) {
    // The requests are handed directly to the server's side of each client. The guild must exist
    // before Bea joins, as her request carries its serial.
    me.client->receive(ReqGuildCreate{.GuildName = "Oakheart"});
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);
    bea.client->receive(ReqGuildJoin{.GuildGsn = me.user().GuildGsn});
    const auto leave = [&] {
        bea.client->logOut();
        // The constructor has stopped the clock, so it is moved on by hand.
        setUtcNow(DateTime::utcNow() + TimeSpan::fromSeconds(2));  // "0m ago" needs a moment
    };
    expectItShows<UIGuildPanel>(leave, {}, [](UIGuildPanel& panel) {
        panel.ToggleTabs->OnEventClickToggle(int32_t(UIGuildPanel::eSubGroup::Manager));
    });
}

}  // namespace
}  // namespace halvard
