/*
 * Plays through death and revival, the spell and potion slots, saved places, the currency strip
 * and the rules for idle players. The tests act by touches or by calling the client's functions,
 * let time go by with frames, pass or until, and then look at panels, sent requests or the state
 * of the practice server. Where a rule depends on table data, a TestRows local puts in the rows
 * the test needs before the step that reads them. The fixture adds two shared paths to the HUD
 * one: a death dealt by the server, and the saving of a place from opening the popup to closing
 * it.
 */
#include "client/data/StageLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/PresetRequests.h"
#include "client/game/rules/chat/ChatSending.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/teleport.h"
#include "client/net/protocol/wallet.h"
#include "client/spare/widgets/UITwoButtonPopup.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/hud/UIBuffInfoPopup.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/ui/hud/field/HUDPanel_Potion.h"
#include "client/ui/hud/field/HUDPanel_Spell.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/hud/field/SavePlace.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/HelpPanel.h"
#include "client/widgets/popups/UIInputPopupPanel.h"
#include "engine/ui/Controls.h"
#include "practice/server/Combat.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

struct FieldTools : HudFieldTest {
    // The blow takes all the health the server still counts, so one is enough whatever came
    // before. The panel appears only after the client has heard of it, hence the wait and one more
    // frame before it is handed out.
    Ref<DeathPanel> die() {
        practice::hurt(onServer(bring(wolf, {0, 0, -12})), me, me.hp);
        until([] { return bool(findOne<DeathPanel>()); });
        frames(1);
        return findOne<DeathPanel>();
    }

    // Works only where the proposed name is "Windy Meadow", since that is checked before the name
    // is replaced. All panels are closed at the end, so a name that was turned down leaves no
    // popup for the next call to find.
    void savePlaceAs(const std::string& name) {
        OnEventNormalMemorySaveButton();
        frames(6);
        const auto popup = findOne<UIInputPopupPanel>();
        const auto field = popup->object()->inChildren<InputField>();
        EXPECT_EQ(field->value(), "Windy Meadow");
        field->setValue(name);
        tap(popup->YesButton);
        UIMgr::OnCloseAllPanel();
    }
};

TEST_F(FieldTools, ATouchRevivesAfterAMoment) {
    const auto panel = die();
    EXPECT_TRUE(shows(panel, "Slain by Grey wolf"));
    tap(panel->BackGroundBoxCollider);
    UIMgr::Prev();
    // Neither the early touch nor going back may have asked for a revival.
    EXPECT_EQ(countSent<ReqRevival>(), 0u);
    // The same touch that did nothing at first counts after this wait.
    pass(2.6f);
    tap(panel->BackGroundBoxCollider);
    // A Ref turns false once the thing it refers to is gone, so this means that the panel has
    // closed.
    EXPECT_FALSE(panel);
    until([&] { return hero()->Usable(); });
}

TEST_F(FieldTools, ADeathLiesInFrontOfAllThatIsOpen) {
    // Opened before the death and still open when RevivalButton is tapped, so the tap succeeds
    // only if the death panel lies above it.
    const auto question = open<UITwoButtonPopup>();
    const auto panel = die();
    // Enough for a new level, whose panel has to be held back while the hero is dead.
    me.gainExp(500);
    pass(3);
    EXPECT_FALSE(findOne<LevelUpPanel>());
    tap(panel->RevivalButton);
    EXPECT_FALSE(panel);
    question->Close();
    until([] { return bool(findOne<LevelUpPanel>()); });
}

TEST_F(FieldTools, ALostThingTellsOfItselfWhileHeldAndRevivesWhenTapped) {
    die();
    const auto notice = makeRec<NotiDeathPenalty>();
    notice->RemoveMoneyItem = makeRec<ItemInfo>();
    notice->RemoveMoneyItem->Tid = practice::kMoney;
    notice->listBuffTid = {19302};
    // The first round takes the lost money from EquipGrid, the second the lost buff from
    // BuffTable. Both icons have to behave alike.
    for (const bool isBuff : {false, true}) {
        const auto panel = open<DeathPanel>({notice});
        const auto icon = isBuff ? panel->BuffTable->GetItemList<UIDeathBuffItem>().at(0)->BuffIcon
                                 : panel->EquipGrid->GetItemList<UIItemIcon>().at(0);
        // A tap revives only after this wait, so without it the tap at the end of the round would
        // prove nothing.
        pass(2.6f);
        // Holding the icon opens its details and must not count as the tap that revives.
        press(icon->object(), 100);
        if (isBuff)
            tap(findOne<UIBuffInfoPopup>()->CloseButton);
        else
            EXPECT_TRUE(findOne<ItemInfoPopup>());
        UIMgr::OnCloseAllPanel();  // as a link in its details
        // The death panel has to survive the closing of all others, and the icon tapped next
        // belongs to it.
        ASSERT_TRUE(panel);
        tap(icon->object());
        EXPECT_FALSE(panel);
    }
}

TEST_F(FieldTools, WhoIsRevivedByOthersLeavesTheDeathScreen) {
    const auto panel = die();
    // Changes only the server's side. The client learns of it from the notice delivered next,
    // without having asked for a revival.
    me.revive();
    receive(NotiRevival{.Suid = me.suid, .CurrentHp = me.hp, .CurrentMp = me.mp});
    EXPECT_FALSE(panel);
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(FieldTools, ADeathTellsWhatItHasCost) {
    const auto notice = makeRec<NotiDeathPenalty>();
    notice->MeKillTargetinfo = makeRec<MeKillTargetInfo>();
    // The brackets are part of the name and have to be seen as typed, not taken as markup.
    notice->MeKillTargetinfo->AttackerNickName = "[b]Rogue";
    notice->MeKillTargetinfo->AttackerGuildName = "Crows";
    notice->RemoveMoneyItem = makeRec<ItemInfo>();
    notice->RemoveMoneyItem->Tid = practice::kMoney, notice->RemoveMoneyItem->Cnt = 321;
    notice->CitizenRankingPointDropCnt = 1234;
    notice->listBuffTid = {19302, 1};
    NetData::instance()->MainUserInfo->city_id = 2;
    const auto loss = makeRec<RestoreExpInfo>();
    loss->ullLossExp = 77;
    // The lost experience is not part of the notice. The panel takes it from the store, so it has
    // to be there before the panel opens.
    DeathStore::instance()->LastRestoreExpInfo = loss;
    const auto panel = open<DeathPanel>({notice});
    EXPECT_EQ(panel->TitleLabel->visibleText(), "Slain by [b]Rogue of Crows");
    for (const char* text : {"You lost 77 experience (5%).", "321", "1,234", "Tailwind"})
        EXPECT_TRUE(shows(panel, text)) << text;
    EXPECT_FALSE(panel->LossNoticeObject->activeSelf());
}

// The notice has no MeKillTargetinfo at all, so the title must do without reading a killer from
// it.
TEST_F(FieldTools, ADeathWithoutAKillerNamesNone) {
    EXPECT_TRUE(shows(open<DeathPanel>({makeRec<NotiDeathPenalty>()}), "You have fallen"));
}

TEST_F(FieldTools, WaitingRevivesToo) {
    // Sets the wait to 4 seconds: after 3.5 the hero is still dead, after 4.5 he is alive and the
    // panel is gone, without any touch.
    const TestRows wait(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10006001, "ConfigValue_l": 4}])");
    const auto panel = die();
    pass(3.5f);
    EXPECT_FALSE(me.alive());
    pass(1);
    EXPECT_TRUE(me.alive() && !panel);
}

TEST_F(FieldTools, TheDeathScreenEndsWithTheDeath) {
    // Only the first rescue sends a NotiRevival. In the second, the change of scene has to be
    // enough to end the panel.
    const std::function<void()> rescues[] = {
        [&] {  // by somebody else
            receive(NotiRevival{.Suid = me.suid, .CurrentHp = me.hp, .CurrentMp = me.mp});
        },
        [&] {  // by guards, who take him along
            me.teleport(village, practice::startOf(village));
            until([&] { return engine.activeScene().name == "Village"; });
            pass(2);
        }};
    for (const auto& rescue : rescues) {
        const auto panel = die();
        // Comes before the rescue, so that the health sent in the notice is that of a living
        // character.
        me.revive();
        rescue();
        EXPECT_FALSE(panel);
        EXPECT_TRUE(hero()->Usable());
    }
}

TEST_F(FieldTools, ANewLevelWaitsForTheRevival) {
    // Here the level is gained before the blow, so its panel is already due when the death comes.
    me.gainExp(1000);
    const auto panel = die();
    pass(3);
    EXPECT_FALSE(findOne<LevelUpPanel>());
    tap(panel->RevivalButton);
    until([] { return bool(findOne<LevelUpPanel>()); });
}

TEST_F(FieldTools, TheBulletIsThatOfTheServer) {
    constexpr uint32_t fury = 310010001, warding = 310020001;
    const auto slot = part<HUDPanel_Spell>();
    // A choice takes two touches, one to unfold the list and one on the row.
    const auto choose = [&](uint32_t bullet) {
        tap(slot->ChangeButton);
        tap(slot->rowOf(bullet));
    };
    give(fury, 40);
    choose(fury);
    // Choosing what is already loaded must not ask the server again, so one request is counted for
    // two choices.
    choose(fury);
    EXPECT_EQ(countSent<ReqEquipManaBullet>(), 1u);
    // With the request refused, both the slot and the hero have to keep the bullet they had.
    refuse<ReqEquipManaBullet>();
    choose(warding);
    EXPECT_EQ(slot->Chosen->ItemTid, fury);
    EXPECT_EQ(hero()->EquipMagicBulletTid(), fury);
    EXPECT_TRUE(shows(slot, "40"));

    tap(slot->ChangeButton);
    tap(slot->DeleteButton);
    EXPECT_EQ(slot->Chosen->ItemTid, 0u);
}

TEST_F(FieldTools, ALoadedBulletOutlivesALoginAndAChangeOfPresets) {
    constexpr uint32_t fury = 310010001;
    MClient::EquipManaBullet(fury, {});
    // The bullet belongs to the preset it was loaded in: preset 1 shows none, and going back to
    // preset 0 brings it back.
    for (uint32_t preset : {1, 0}) {
        MClient::ChangePresetIdx(preset, {});
        pass(0.5f);
        EXPECT_EQ(hero()->EquipMagicBulletTid(), preset == 0 ? fury : 0);
    }
    // After a new login and a freshly loaded scene, the bullet can no longer come from the old
    // hero.
    logIn();
    loadScene();
    EXPECT_EQ(hero()->EquipMagicBulletTid(), fury);
}

TEST_F(FieldTools, ThePotionIsChosenFromAListAndCounted) {
    constexpr uint32_t potion = 901000001;
    const auto slot = part<HUDPanel_Potion>();
    give(potion, 7);
    tap(slot->ChangeButton);
    // Holding a row shows the item's details and chooses nothing, which the check for 0 below
    // confirms.
    press(slot->rowOf(potion), 40);
    EXPECT_TRUE(shows(findOne<ItemInfoPopup>(), "Healing potion"));
    UIMgr::Prev();
    EXPECT_EQ(UIQuickSlotMgr::SelectHpPotionTid(), 0u);
    tap(slot->rowOf(potion));
    frames(3);
    EXPECT_EQ(UIQuickSlotMgr::SelectHpPotionTid(), potion);
    EXPECT_TRUE(shows(slot, "7"));
    // Without a number one potion is added, and the slot has to go from 7 to 8 by itself.
    give(potion);
    EXPECT_TRUE(shows(slot, "8"));
    tap(slot->ChangeButton);
    tap(slot->DeleteButton);
    frames(3);
    EXPECT_EQ(UIQuickSlotMgr::SelectHpPotionTid(), 0u);
    EXPECT_FALSE(shows(slot, "8"));
}

TEST_F(FieldTools, PlacesAreSavedInTheFirstFreeSlot) {
    savePlaceAs("here/there");
    // A name with a slash is stopped in the client, before any request. It therefore uses up no
    // slot, and "Camp" ends up in slot 1 behind "Bridge".
    EXPECT_FALSE(lastSent<ReqAddMemoryPosition>());
    savePlaceAs("Bridge");
    savePlaceAs("Camp");
    ASSERT_EQ(me.saved.listMemoryPositionInfo.size(), 2u);
    EXPECT_EQ(me.saved.listMemoryPositionInfo[1]->memory_slot, 1u);
    EXPECT_EQ(*me.saved.listMemoryPositionInfo[1]->place_name, "Camp");

    OnEventNormalMemorySaveButton();
    frames(6);
    // The popup was opened for another stage, so confirming it now must not add a third place.
    NetData::instance()->MainUserInfo->LastStageId = cave;  // where the player is taken meanwhile
    tap(findOne<UIInputPopupPanel>()->YesButton);
    EXPECT_EQ(me.saved.listMemoryPositionInfo.size(), 2u);
}

TEST_F(FieldTools, AProposedPlaceNameCanBeSavedAsItIs) {
    const auto name = LowDataMgr::GetStageInfoInfo(meadow)->Name;
    // Gives the meadow a name with an apostrophe. The proposal has to drop it, or the player could
    // not confirm it unchanged.
    const TestRows names(LocaleLowData::LocaleInfoList,
                         R"([{"Text_c": "Wolf's Den", "TID_ui": )" + std::to_string(name) + "}]");
    OnEventNormalMemorySaveButton();
    frames(6);
    tap(findOne<UIInputPopupPanel>()->YesButton);
    EXPECT_EQ(*lastSent<ReqAddMemoryPosition>()->Title, "Wolfs Den");
}

TEST_F(FieldTools, TheStripShowsTheCurrenciesOfTheScreenInFront) {
    using enum ePanelType;
    constexpr uint32_t jewel = 901000004, chest = 901000005;
    const auto strip = findOne<HUDPanel_SubMoney>();
    give(jewel, 11);
    give(chest, 22);
    UILogic::SetHudSubMoneyAdd(NPCShopPanel, 0, {jewel});
    UILogic::SetHudSubMoneyAdd(ShopPanel, 0, {chest});
    // Neither the empty list nor the jewel set next for the same screen may drive out its chest,
    // whose 22 is still expected below.
    UILogic::SetHudSubMoneyAdd(ShopPanel, 1, {});
    UILogic::SetHudSubMoneyAdd(ShopPanel, 0, {jewel});
    // While updates are off the strip keeps showing 22 although 23 are held. Switching them on has
    // to catch up at once.
    UILogic::ActiveHudSubMoneyItemUpdateEvent(false);
    give(chest);
    EXPECT_TRUE(shows(strip, "22"));
    UILogic::ActiveHudSubMoneyItemUpdateEvent(true);
    EXPECT_TRUE(shows(strip, "23"));
    // With the front screen closed, what NPCShopPanel asked for earlier has to show again.
    UILogic::SetHudSubMoneyClose(ShopPanel);
    EXPECT_TRUE(shows(strip, "11"));
    UILogic::SetHudSubMoneyClose(NPCShopPanel);
    EXPECT_FALSE(shows(strip, "11"));
}

TEST_F(FieldTools, TheStripLiesBehindWhatItsScreenOpens) {
    const auto page = open<EquipmentEnchantPanel>();
    const auto help = open<HelpPanel>();
    const auto placeOf = [](const Ref<Component>& screen) { return screen->object()->localPosition().z; };
    const float strip = placeOf(findOne<HUDPanel_SubMoney>());
    // A greater z lies further back, so the strip is in front of its page and behind the help
    // opened from it.
    EXPECT_TRUE(placeOf(page) > strip && strip > placeOf(help));
}

TEST_F(FieldTools, APlayerWhoDoesNothingIsLoggedOut) {
    const TestRows limit(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 91001, "ConfigValue_l": 5}])");
    const auto net = NetData::instance();
    // Two rounds of 4 seconds make 8, more than the limit of 5, so the player stays only if each
    // round starts the count anew.
    for (int round = 0; round < 2; ++round) {
        HUDPanel::OnInitKickUserLifeTime();
        pass(4);
    }
    // Stops here if the logout came too early, as the wait below would then succeed for the wrong
    // reason.
    ASSERT_TRUE(net);
    until([&] { return !net; });
}

TEST_F(FieldTools, WhoTouchesNothingFallsAsleepUnlessHeWrites) {
    // Writing goes first, because the second round leaves the sleep panel open.
    for (const bool writes : {true, false}) {
        for (int minute = 0; minute < 6; ++minute) {
            if (writes) UILogic::SendChattingMsg(EChattingType::EChattingType_Normal, "Hello", "", {});
            // 200 frames of 0.3 seconds make one minute, so each round lasts six.
            frames(200, 0.3f);
        }
        EXPECT_EQ(bool(findOne<SleepModePanel>()), !writes);
    }
}

}  // namespace
}  // namespace halvard
