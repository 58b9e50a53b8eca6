/*
 * Checks the fixed frame of the HUD: status, money, zone, menu, battle buttons, chat strip,
 * casting gauge, event buttons and the coloured edges. Many tests write straight into a store or
 * put in table rows, and then fire the event on which the parts read them again; without that step
 * a part may go on showing the old state. Others change the practice server or deliver a notice,
 * and wait for the HUD to follow. The rest is about touch and mouse: what belongs to the HUD, what
 * to the world, and what a locked, closed or refused button does.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/data/tables/PVPLowData.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/game/store/UnitStore.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/stage.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingObject.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/hud/field/HudPanelHolyBiblePopup.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/hud/frame/HudCasting.h"
#include "client/ui/hud/frame/HudChat.h"
#include "client/ui/hud/frame/HudConditions.h"
#include "client/ui/hud/frame/HudEventButtons.h"
#include "client/ui/hud/frame/HudLevel.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/hud/frame/HudMoney.h"
#include "client/ui/hud/frame/HudStatus.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/skills/BuffController.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/UiRoot.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

using HudFrame = HudFieldTest;

TEST_F(HudFrame, FollowsTheServer) {
    const auto status = part<HudStatus>();
    // Changed on the server only, so the label and the bar have to learn of it within the second
    // that passes.
    me.hp = me.maxHp / 2;
    give(practice::kMoney, 750);
    pass(1);
    EXPECT_EQ(status->HpLabel->text(), formatText("{0} / {1}", me.hp, me.maxHp));
    EXPECT_NEAR(status->HpSprite->fill(), 0.5f, 0.02f);
    EXPECT_EQ(part<HudMoney>()->FlorinLabel->text(), "750");
    EXPECT_EQ(part<HudZone>()->ZoneNameLabel->text(), "Windy Meadow");
    EXPECT_EQ(StageStore::instance()->MyStageAreaInfoTid, 14002u);
    EXPECT_EQ(controller->StageArea->TID, 14002u);

    // Written into the client's store by hand, so nothing tells the HUD until the event is fired.
    NetData::instance()->MainUserInfo->ullExp = 120;
    fire(ExpUpdate);
    EXPECT_EQ(part<HudLevel>()->LevelLabel->text(), "2");
    EXPECT_EQ(part<HudLevel>()->ExpLabel->text(), "5.00%");

    set(Setting::CharacterBtn1, 1);
    // The setting takes away the numbers only. Joining the two texts checks that both are empty,
    // and the bar has to stay at half.
    EXPECT_EQ(status->HpLabel->text() + status->AttackLabel->text(), "");
    EXPECT_NEAR(status->HpSprite->fill(), 0.5f, 0.02f);
}

TEST_F(HudFrame, ShowsWhatHappenedWhileItWasHidden) {
    UIMgr::ShowHUDPanel(false);
    // The money arrives while the HUD is hidden, so showing it again has to refresh the label.
    give(practice::kMoney, 31);
    UIMgr::ShowHUDPanel(true);
    EXPECT_EQ(part<HudMoney>()->FlorinLabel->text(), "31");
}

TEST_F(HudFrame, OnlyFreeGroundWalksAndTurns) {
    const Vec3 start = hero()->position();
    const auto rig = CameraManager::instance()->FollowRig;
    const float heading = rig->Rotation;
    // A tap and a drag that begin on a button belong to the button: the hero must not walk there,
    // nor the camera turn.
    tap(part<HudBattleButtons>()->ScanButton);
    drag(part<HudBattleButtons>()->ScanButton, {-60, 0});
    pass(0.5f);
    EXPECT_LT(away(hero(), start), 0.01f);
    EXPECT_EQ(rig->Rotation, heading);

    tapWorld(start + Vec3(0, 0, -3));
    // The target is 3 away. Being more than 2 from the start is proof enough that he walks.
    until([&] { return away(hero(), start) > 2; });
    input().touchDown(0, {600, 400});
    touchDown(0, {600, 400});
    // The press gets a frame of its own before the finger moves, so that the move is a drag from a
    // known place.
    frames(1);
    touchMove(0, {700, 400});
    EXPECT_NE(rig->Rotation, heading);
}

TEST_F(HudFrame, MakesWayForScreensAndBringsBackOnlyWhatItHid) {
    // A shop hides the corner and the quick slots but leaves the potion, while the storage below
    // hides the potion too.
    fire(HUD_UIChange, eHUD_UIChangeType::NpcShop);
    EXPECT_FALSE(isShown("Anchor_BR") || isShown("Anchor_B/QuickSlots"));
    EXPECT_TRUE(isShown("Anchor_B/Potion"));
    fire(HUD_UIChange, eHUD_UIChangeType::Storage);
    EXPECT_FALSE(isShown("Anchor_B/Potion"));
    // A reconnect has to bring everything back, even though no screen said that it was closed.
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    EXPECT_TRUE(isShown("Anchor_BR") && isShown("Anchor_B/QuickSlots"));

    // Hidden by other means before the shop opens. When the shop's change is undone, Menu comes
    // back but Map must not, as it was not the shop that hid it.
    UIMgr::HUDPanel()->child("Anchor_TR/Map")->setActive(false);
    fire(HUD_UIChange, eHUD_UIChangeType::Shop);
    fire(HUD_UIChange, eHUD_UIChangeType(9));
    EXPECT_TRUE(isShown("Anchor_TR/Menu"));
    EXPECT_FALSE(isShown("Anchor_TR/Map"));
}

TEST_F(HudFrame, IsOutOfSightWhileItIsParked) {
    UIMgr::HUDPanel()->setLocalPosition(Vec3(9999));
    frames(2);
    // Measured on a part and in world space, because the parts have to move away together with the
    // panel and still be away after two frames.
    EXPECT_GT(part<HudStatus>()->object()->position().x, 10);
}

TEST_F(HudFrame, TheBagButtonOpensTheBagInPlaceOfTheMenu) {
    const auto menu = part<HudMenu>();
    tap(menu->button(eHudButton::MenuOpenButton));
    tap(menu->button(eHudButton::InventoryButton));
    EXPECT_TRUE(UIPanelCloser::shownScreen("InventoryPanel"));
    EXPECT_FALSE(menu->MenuOpen->activeSelf());
    // The same button closes the bag again. The bag may take a while to go, hence the wait.
    pressHudButton(eHudButton::InventoryButton);
    until([] { return !UIPanelCloser::shownScreen("InventoryPanel"); });
}

TEST_F(HudFrame, AMenuThatWasUnfoldingIsSeen) {
    const auto menu = part<HudMenu>();
    tap(menu->button(eHudButton::MenuOpenButton));
    // Comes in the middle of the unfolding. The menu must not be left half transparent, so its
    // alpha has to reach 1 all the same.
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    pass(0.5f);
    EXPECT_EQ(menu->MenuOpen->get<Sprite>()->color.a, 1);
}

TEST_F(HudFrame, TheArenaAsksBeforeItLeadsAway) {
    // With no rows no level is asked for, so the press gets as far as the question.
    const TestRows gates(ContentsMenuOpenInfoLowData::ContentsMenuOpenInfoInfoList, "[]");
    pressHudButton(eHudButton::FightBattleButton);
    pass(0.1f);
    EXPECT_EQ(question(), GetLocale(10005507));
}

TEST_F(HudFrame, ALockedEntryTellsItsLevel) {
    // Two rows stand for the same contents, with levels 2 and 9. The entry has to go by 2, both in
    // the number it shows and in the moment it opens.
    const TestRows gates(ContentsMenuOpenInfoLowData::ContentsMenuOpenInfoInfoList,
                         R"([{"TID_ui": 1, "OpenContentsType_ui": 12, "OpenLevel_ui": 2},
                             {"TID_ui": 2, "OpenContentsType_ui": 12, "OpenLevel_ui": 9}])");
    const auto menu = part<HudMenu>();
    tap(menu->button(eHudButton::MenuOpenButton));
    const auto save = menu->button(eHudButton::NormalMemoryButton);
    EXPECT_TRUE(shows(save->get<HudButton>(), "2"));
    // A locked entry still takes the tap, but answers with the reason instead of opening.
    tap(save);
    EXPECT_EQ(refusal(), "Requires level 2.");

    // 100 experience is enough for level 2, so the lock goes although the row with level 9 is not
    // met.
    NetData::instance()->MainUserInfo->ullExp = 100;
    fire(LevelUpUpdate);
    EXPECT_FALSE(save->get<HudButton>()->Lock->activeSelf());
    tap(menu->button(eHudButton::MenuCloseButton));
    // The entry is part of the unfolded menu and goes out of sight with it.
    EXPECT_FALSE(save->activeInHierarchy());
}

TEST_F(HudFrame, ClosedContentsAreGreyedOrHidden) {
    const TestRows previews(ContentsMenuOpenInfoLowData::UpdateContentsMenuPreInfoInfoList,
                            R"([{"TID_ui": 1, "ContentsFlag_ui": 8, "ContentsMenuPreInfo_b": 1},
                                {"TID_ui": 2, "ContentsFlag_ui": 1, "ContentsMenuPreInfo_b": 2}])");
    const auto shop = part<HudMenu>()->button(eHudButton::ShopButton);
    const auto market = part<HudMenu>()->button(eHudButton::TradeMarketButton);
    // Taken before the flags change, so that the checks below show a difference and not a state
    // that was there from the start.
    fire(LevelUpUpdate);
    const auto gift = part<HudEventButtons>()->FreeRewardButton;
    EXPECT_TRUE(takesClicks(*shop) && market->activeSelf() && gift->activeSelf());
    // With no flag set the three closed entries differ: the shop stays visible but takes no
    // clicks, while the market and the gift disappear.
    UIContentsDefineSetting::AddServerContentsOpenFlag(0);
    fire(LevelUpUpdate);
    EXPECT_TRUE(shop->activeSelf());
    EXPECT_FALSE(takesClicks(*shop) || market->activeSelf() || gift->activeSelf());
    // The link to the shop in this popup is hidden altogether, although the shop's own button is
    // only greyed.
    HUDPanel::HolyBibleInfoPopupEnable(true);
    EXPECT_FALSE(part<HudPanelHolyBiblePopup>()->ShopLinkButton->activeSelf());
}

TEST_F(HudFrame, ARefusedAutomaticBattleStaysOff) {
    const auto buttons = part<HudBattleButtons>();
    // Holds for one request: the first tap is turned down and leaves the mode off, the second goes
    // through and lights the button.
    refuse<ReqSetAutoPlay>();
    tap(buttons->AutoButton);
    EXPECT_FALSE(NetData::instance()->AutoGameMode());
    tap(buttons->AutoButton);
    EXPECT_TRUE(buttons->Effect_UI_HUD_AutoBtn->activeSelf());
}

TEST_F(HudFrame, TheWorstConditionHasTheEdgesAndThenLowHealth) {
    const TestRows buffs(SkillLowData::BuffInfoList,
                         R"([{"TID_ui": 1, "AbnormalType_ui": 19}, {"TID_ui": 2, "AbnormalType_ui": 11}])");
    const auto conditions = part<HudConditions>();
    auto& live = hero()->buffController->Buffs;
    // Both buffs are live at once. The one with type 11 is put in last, so that it is also the
    // first to be taken out.
    for (uint32_t tid : {1, 2}) live.emplace_back().m_BuffTableInfo = SkillLowData::BuffInfoList.find(tid);
    // Type 11 wins over 19 while both are live. Taking out the last buff leaves 19, and taking out
    // that one leaves 0, with the edges at rest.
    for (uint32_t worst : {11, 19, 0}) {
        fire(BuffUpdateEvent);
        EXPECT_EQ(conditions->abnormalConditionType(), worst);
        EXPECT_EQ(conditions->Edges->running(), worst != 0);
        // In the last round the list is already empty, and pop_back on an empty list is not
        // allowed.
        if (worst) live.pop_back();
    }
    for (const bool isInTower : {false, true}) {
        StageStore::instance()->isInfinityTowerPlaying = isInTower;
        // With no condition left, the edges can run only for low health. They have to start again
        // in the second round, after the death of the first has stopped them.
        me.hp = 1;
        until([&] { return conditions->Edges->running(); });
        receive(NotiDeathPenalty());
        EXPECT_FALSE(conditions->Edges->running()) << isInTower;
    }
}

TEST_F(HudFrame, TheChatStripFollowsTheFilterAndFades) {
    using enum EChattingType;
    const auto strip = part<HudChat>();
    const auto say = [](EChattingType group, const std::string& words) {
        ChatStore::instance()->AddChatInfo(
            {.Cuid = 7, .eChattingType = group, .NickName = "Bea", .Msg = words});
    };
    const auto line = [&](size_t place) { return strip->ChattingObjects[place]->MsgLabel; };
    // With 4 the party line is heard, but the whisper and the normal line are not.
    preferences().setInt("ChattingSettingType", 4);
    say(EChattingType_Whisper, std::string(200, 'z'));
    say(EChattingType_Party, "[ff0000]red");
    // The party's line takes the first place, as the whisper is filtered out. Its colour code
    // counts as plain letters: 8 for [ff0000] and 3 for red make 11.
    EXPECT_EQ(line(0)->characterCount(), 11);
    pass(11);
    // Comes after the strip has faded. A line that the filter drops must not wake it.
    say(EChattingType_Normal, "unheard");
    frames(1);
    EXPECT_EQ(strip->ChattingBox->alpha(), 0);

    // Adding 32 lets the whisper in as well, and the change of filter makes the strip visible
    // again.
    preferences().setInt("ChattingSettingType", 4 | 32);
    fire(ChattingSettingUpdateEvent);
    frames(1);
    EXPECT_EQ(strip->ChattingBox->alpha(), 1);
    // The whisper is the older of the two lines and so takes the second place, with its 200
    // letters cut short.
    EXPECT_TRUE(line(1)->text().ends_with("z..."));

    pass(11);
    // A new strip, as a new stage would have, finds the old lines in the store and must not show
    // them as if they were fresh.
    const auto nextStages = clone(strip->object(), strip->object()->parent())->get<HudChat>();
    frames(1);
    EXPECT_EQ(nextStages->ChattingBox->alpha(), 0);
}

TEST_F(HudFrame, TheCastingGaugeDrains) {
    const auto gauge = part<HudCasting>();
    // A cast of 0 seconds has nothing to drain, so the gauge must not appear for it. The cast of 2
    // seconds is the one followed below.
    for (uint32_t seconds : {0, 2}) {
        UnitStore::instance()->CurrentPlayerCastingData = {
            eCastingType::eCastingType_UseReturnItem, {}, seconds};
        HUDPanel::OnEnableCastingEvent(true);
        EXPECT_EQ(gauge->GaugeCastingObj->activeSelf(), seconds > 0);
    }
    // Halfway through the 2 seconds the label reads 1.0s; after 2.1 seconds in all, the gauge is
    // gone.
    pass(1);
    EXPECT_EQ(gauge->GaugeCastingValueLabel->text(), "Returning in 1.0s");
    pass(1.1f);
    EXPECT_FALSE(gauge->GaugeCastingObj->activeSelf());
}

TEST_F(HudFrame, OffersOnlyLossesThatCanStillBeBoughtBack) {
    // The ages are in seconds: one minute, and nearly 28 hours. Only the first loss can still be
    // bought back, so the button counts 1 and not 2.
    for (double age : {60, 100'000}) {
        const auto loss = DeathStore::instance()->RestoreExpInfos.emplace_back(makeRec<RestoreExpInfo>());
        loss->ullLossExp = 5;
        loss->DeathDT = practice::Server::date(-age);
    }
    const auto buttons = part<HudEventButtons>();
    fire(RecoverUpdate, eRecoverEvent::DeathNoti);
    EXPECT_TRUE(shows(buttons, "Lost experience: 1"));
    // Opening the panel takes away the text, but the loss is still on offer and the button keeps
    // running.
    fire(RecoverUpdate, eRecoverEvent::OpenRecoverPanel);
    EXPECT_FALSE(shows(buttons, "Lost experience: 1"));
    EXPECT_TRUE(buttons->RecoverButton->running());

    // Without the config rows there is no time limit to go by, and then nothing may be offered.
    const TestRows noLimits(ConfigLowData::ConfigInfoList, "[]");
    fire(RecoverUpdate, eRecoverEvent::None);
    EXPECT_FALSE(buttons->RecoverButton->running());
}

TEST_F(HudFrame, CautionsOnceAtTheFirstCrimeAndOnceNearPrison) {
    const TestRows grades(PVPLowData::TendencyInfoInfoList, R"([{"TID_ui": 1, "MinTendencyPoint_i": -9,
        "MaxTendencyPoint_i": 9, "PrisonWarningNoticeCrimePoint_b": 3}])");
    // No popup is closed in between, so the counts add up: one at the first crime, still one at 2,
    // a second on reaching the 3 of the row, and no third at 4.
    for (auto [points, popups] : {std::pair(1, 1u), {2, 1u}, {3, 2u}, {4, 2u}}) {
        NetData::instance()->MainUserInfo->iCrimePoint = points;
        fire(UpdateTendency);
        frames(1);
        EXPECT_EQ(UIMgr::FindAllInShowing<UIPopupQuestion>().size(), popups) << points;
    }
}

TEST_F(HudFrame, EventButtonsFollowWhatIsOn) {
    const TestRows events(EventLowData::EventInfoList,
                          R"([{"TID_ui": 1, "EventGroup_ui": 1, "EventOpenType_b": 1, "EventType_b": 101}])");
    const TestRows offers(PopUpProductLowData::PopUpProductInfoList,
                          R"([{"TID_ui": 7, "OpenType_b": 1, "ActiveCheckType_b": 1}])");
    const auto buttons = part<HudEventButtons>();
    // The rows were put in after the buttons had been set up, so they have to look again.
    buttons->Refresh();
    EXPECT_TRUE(buttons->EventButton->activeSelf());
    EXPECT_FALSE(buttons->ProduceEventButton->activeSelf());

    EventStore::instance()->AddOpenProducePopupInfo(
        makeRec<OpenProducePopupInfo>(OpenProducePopupInfo{.PopupTid = 7}));
    // The store alone does not move the button; this call tells of the new offer.
    EventRedDotMgr::instance().ProductEventLogic.OnAddEvent(7);
    EXPECT_TRUE(buttons->ProduceEventButton->activeSelf()) << "an offer without end";

    // The answer ends event 1. It was the only one, so the button has nothing left to lead to.
    receive(ResGetAppStoreReviewReward{.AddEventGsn = 1});
    frames(2);
    EXPECT_FALSE(buttons->EventButton->activeSelf());
}

TEST_F(HudFrame, EventButtonGoesWithTheLastEventAlsoIfItWasSeen) {
    const TestRows events(EventLowData::EventInfoList,
                          R"([{"TID_ui": 1, "EventGroup_ui": 1, "EventOpenType_b": 1, "EventType_b": 101}])");
    const auto buttons = part<HudEventButtons>();
    auto& badges = EventRedDotMgr::instance().NormalEventLogic;
    badges.Refresh();
    // Looking at the event settles its badge but must not take the button away, as the event
    // itself is still on.
    badges.OnClickPanelTab(1);
    EXPECT_TRUE(buttons->EventButton->activeSelf());
    // The button has to go with the event even though no badge changes any more.
    receive(NotiActiveEventData{.listEventGsn = {1}});
    EXPECT_FALSE(buttons->EventButton->activeSelf());
}

TEST_F(HudFrame, TheWheelZoomsUnlessTheMouseIsOnAScreen) {
    // Puts the mouse over the given object, turns the wheel and tells whether the zoom has
    // changed. The mouse and the wheel each get a frame, so that the turn counts for the new
    // place.
    const auto zooms = [this](const Ref<SceneObject>& under) {
        const float before = CameraManager::instance()->ZoomOutPer;
        input().mouseMove(UIMgr::UICamera()->toScreen(under->position()));
        frames(1);
        // The direction depends on where the zoom stands: at 0.8 the wheel turns by 1, at 0.2 by
        // -1. Turning towards the nearer end could leave the zoom unchanged and look like a
        // blocked wheel.
        input().mouseWheel(before > 0.5f ? 1 : -1);
        frames(1);
        return CameraManager::instance()->ZoomOutPer != before;
    };
    EXPECT_TRUE(zooms(UIMgr::UICamera()->object())) << "the middle of the world";
    // A button of the HUD is no screen, so the wheel still reaches the world there.
    EXPECT_TRUE(zooms(part<HudBattleButtons>()->AttackButton));
    const auto chat = open<ChattingPanel>();
    // Gives the chat time to arrive before its place on the screen is read.
    pass(0.5f);
    EXPECT_FALSE(zooms(chat->Writer->object()));
}

TEST_F(HudFrame, ClocksOfTheEventButtons) {
    const TestRows hours(MonsterWarLowData::MonsterBattleTimeInfoList,
                         R"([{"TID_ui": 1, "StartTime_b": 14, "EndTime_b": 15}])");
    // The hour is right but the level is not, so this has to fail before the experience is raised.
    EXPECT_FALSE(isArenaTakingBets({2024, 3, 4, 14, 2, 49})) << "below its level";
    NetData::instance()->MainUserInfo->ullExp = 1'000'000;
    EXPECT_TRUE(isArenaTakingBets({2024, 3, 4, 14, 2, 49}));
    // The betting ends between 14:02:49 and 14:02:50. The other two times lie later, at 14:03 and
    // at the end of the row's hour.
    for (DateTime closed :
         {DateTime(2024, 3, 4, 14, 2, 50), DateTime(2024, 3, 4, 14, 3), DateTime(2024, 3, 4, 15)})
        EXPECT_FALSE(isArenaTakingBets(closed));
    // Hours are not carried over into days: 26 hours and 90 seconds read 26:01:30, not 02:01:30.
    EXPECT_EQ(countdownText(TimeSpan::fromSeconds(26 * 3600 + 90)), "26:01:30");
}

}  // namespace
}  // namespace halvard
