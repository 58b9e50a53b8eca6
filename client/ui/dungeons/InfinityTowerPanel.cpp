/*
 * Shows a window of tower floors around a chosen one, with that floor's facts, rewards, cost and
 * the action it allows. Nearly everything passes through Show, which stores the chosen floor and
 * redraws the whole tab from the current progress and records. Init starts at the floor the player
 * has reached, Climb moves the choice up by one with a short slide, and the other buttons act on
 * the stored choice. The ranking is fetched at most now and then, and Init and the ranking button
 * share that limit.
 */
#include "client/ui/dungeons/InfinityTowerPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/dungeons/InfinityTower.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/services/Leaving.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/dungeons/InfinityTowerRankingPanel.h"
#include "client/ui/dungeons/InfinityTowerRewardPopup.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/dungeons/TowerFloor.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t myRankText = 91320031, rankingText = 91320032, timeText = 91320033, targetText = 91320034,
                   backText = 91320035;
// Both the height of a row and the distance of the slide. The two must agree, or the floors would
// jump when the slide begins.
constexpr float floorHeight = 96;

// The three backgrounds stand in the order of eTowerType, whose value picks one of them in
// SetData.
COMPONENT(InfinityTowerItem)
HINTS(InfinityTowerItem,
      stack({stack("Ground").look("tower_ground").over().as("TowerObjs"),
             stack("Floor").look("tower_floor").over().as("TowerObjs"),
             stack("Roof").look("tower_roof").over().as("TowerObjs"), highlight("SelectSprite"),
             label("FloorLevelLabel").centered().font(22).outlined().size(88, 30),
             icon("FloorClear", theme::tick, 26).at(Pivot::Right, 26),
             icon("FloorLock", theme::padlock, 26).at(Pivot::Right, 26)})
          .size(300, floorHeight))

static UiBox towerPage() {
    using namespace hint;
    const auto fact = [](uint32_t text, std::string_view name, int lines) {
        return row({note("Caption", text).noField().width(120), label(name).lines(lines)});
    };
    // The number of rows is set here alone: Show works from the size of TowerItems. An odd number
    // keeps the chosen floor in the middle.
    const UiBox tower =
        stack({stack("Window",
                     {column("TowerInfoGrid", times(5, part<InfinityTowerItem>("Floor_{0}").as("TowerItems")))
                          .gap(0)}),
               roundButton("NextLevelButton", theme::upArrow, 52).at(Pivot::TopRight, 6),
               smallButton("BattleLevelButton", backText).width(150).at(Pivot::BottomRight, 6)})
            .width(420)
            .look(theme::sunken);
    // The start and reward buttons share one place, and Show turns on at most one of them. The
    // dark cover lies over the reward button once the reward is taken.
    const UiBox details =
        column({heading("FloorTitleLabel"), divider(), fact(timeText, "TimeLimitLabel", 1),
                fact(targetText, "TargetLabel", 2), note("HintLabel").lines(2), divider(),
                label("RewardTitleLabel").tint(theme::gold),
                row({list<UIItemIcon>("RewardList", 6), space()}), space(),
                row({note("Caption", feeText).noField().width(60), part("Cost"), space(),
                     stack({mainButton("StartButton", enterText), mainButton("ClearRewardButton", takeText)
                                                                      .holding({stack("ClearRewardDisableObj")
                                                                                    .look(theme::white)
                                                                                    .tint({0, 0, 0, 0.5f})
                                                                                    .over()})})})});
    const UiBox ranking = row({note("Caption", myRankText).noField().width(100),
                               label("MyRankingValueLabel").tint(theme::gold).font(theme::largeFont),
                               smallButton("RankingDetailButton", rankingText),
                               roundButton("InfomationButton", theme::help, 42)});
    return row({tower, column({well({ranking}), card({details}).fill()}).fill()}).gap(theme::wideGap);
}

COMPONENT(InfinityTowerPanel)
HINTS(InfinityTowerPanel, towerPage())

void InfinityTowerItem::SetData(int32_t floor, int32_t current, int32_t height) {
    constexpr uint32_t numberText = 10005167, levelText = 10005168;
    // Checked before the cast, since -1 would turn into a huge unsigned floor number.
    const auto stage = floor > 0 ? towerFloor(uint32_t(floor)) : nullptr;
    const bool isFloor = floor >= 1 && floor <= height;
    const auto look = isFloor ? eTowerType::Floor : floor > 0 ? eTowerType::Roof : eTowerType::Ground;
    const bool isSky = floor < 0 || floor > height + 1;
    // An index of -1 matches none of the backgrounds, so the row stays blank.
    UILogic::showOnly(TowerObjs, isSky ? -1 : int32_t(look));
    FloorClear->setActive(isFloor && floor < current);
    FloorLock->setActive(isFloor && floor > current);
    // Marks the floor the player has reached, which need not be the chosen one: after a climb the
    // mark moves down with its floor.
    SelectSprite->setActive(isFloor && floor == current);
    const bool isTooHard = stage && UILogic::CharacterLv() < stage->EntranceLevel;
    // A floor above the character's level shows the level it asks for, in the warning colour, in
    // place of its number.
    FloorLevelLabel->setText(!isFloor    ? ""
                             : isTooHard ? GetLocale(levelText, stage->EntranceLevel)
                                         : GetLocale(numberText, floor));
    FloorLevelLabel->color = isTooHard ? theme::bad : theme::plain;
}

void InfinityTowerPanel::onWake() {
    using enum eUISoundCommon;
    // Taken before any slide has moved the grid, as every slide starts from this place and ends at
    // it.
    gridPlace_ = TowerInfoGrid->localPosition();
    // Entrance levels are compared with the character's level, so a level gained can change the
    // rows in view.
    onEvent<&InfinityTowerPanel::OnLevelUp>(this, LevelUpUpdate);
    onClick(StartButton, Confirm, bind<&InfinityTowerPanel::OnEventStart>(this));
    onClick(ClearRewardButton, Confirm, bind<&InfinityTowerPanel::OnEventReward>(this));
    onClick(NextLevelButton, Tab, bind<&InfinityTowerPanel::Climb>(this));
    onClick(BattleLevelButton, Tab, bind(this, [this] { Show(towerProgress().floor); }));
    onClick(RankingDetailButton, Confirm, bind<&InfinityTowerPanel::OnEventRanking>(this));
    onClick(InfomationButton, Confirm, [] {
        constexpr uint32_t helpTitle = 16084, helpText = 10005160;
        UIMgr::Open<HelpPanel>({GetLocale(helpTitle), GetLocale(helpText)});
    });
}

// Two uses of the ranking share one pause between requests, which spares none while nothing is held.
static bool isRankingOld() {
    constexpr uint32_t secondsFresh = 15;
    return UILogic::GetRefreshTime(secondsFresh, "CallInfinityTowerRanking").isFlag ||
           RankingStore::instance()->listInfinityRankingInfo.empty();
}

void InfinityTowerPanel::Init() {
    if (isRankingOld()) UILogic::GetInfinityTowerRanking(bind(this, [this](bool) { SetMyRanking(); }));
    // Shows the rank that is held already, without waiting for the request; its reply calls this
    // again.
    SetMyRanking();
    Show(towerProgress().floor);
}

void InfinityTowerPanel::SetMyRanking() {
    const auto mine = RankingStore::instance()->MyInfinityRankingInfo;
    // A dash stands for a missing record, or for one whose rank tests false.
    MyRankingValueLabel->setText(mine && mine->ranking ? std::to_string(*mine->ranking) : "-");
}

void InfinityTowerPanel::Show(uint32_t floor) {
    constexpr uint32_t titleText = 10005164, rewardText = 10005165, minutesText = 10005193;
    MySelectLevel = floor;
    const auto current = int32_t(towerProgress().floor), height = int32_t(towerHeight());
    // The row at the top lies half a window above the chosen floor. With five rows, floor 7 gives
    // 9, 8, 7, 6 and 5, and floor 1 gives 3, 2, 1, 0 and -1. The casts to signed numbers make that
    // last step below zero possible.
    const int32_t top = int32_t(floor) + int32_t(TowerItems.size()) / 2;
    for (size_t i = 0; i < TowerItems.size(); ++i) TowerItems[i]->SetData(top - int32_t(i), current, height);

    // A floor without a stage row gets dashes, no buttons and no cost.
    const auto stage = towerFloor(floor);
    const auto text = [](uint32_t tid) { return tid ? GetLocale(tid) : std::string("-"); };
    FloorTitleLabel->setText(stage ? GetLocale(titleText, floor) : "-");
    // Whole minutes, rounded down: a limit of 150 seconds shows as 2.
    TimeLimitLabel->setText(stage ? GetLocale(minutesText, stage->ClearLimitTime / 60) : "-");
    TargetLabel->setText(text(stage ? stage->StageTargetInfo : 0));
    HintLabel->setText(text(stage ? stage->StageHintInfo : 0));
    // Empty if there is no stage or no rewards were found for it. The title tells the two apart,
    // and the icons are cleared in both cases.
    const auto rewards = stage ? clearRewardsOf(*stage) : std::nullopt;
    RewardTitleLabel->setText(!stage    ? "-"
                              : rewards ? GetLocale(rewardText, floor)
                                        : formatText("{0} Level Reward Error", floor));
    showIcons(RewardList, rewards.value_or(std::vector<UIItemIcon::Data>()));

    const auto record = towerRecord(floor);
    // A floor not yet cleared offers the fight, a cleared one its reward. The reward button stays
    // after the reward is taken, under its cover.
    StartButton->setActive(stage && !isCleared(record));
    ClearRewardButton->setActive(stage && isCleared(record));
    ClearRewardDisableObj->setActive(isRewardTaken(record));
    Cost->object()->setActive(bool(stage));
    if (stage) Cost->SetCostInfo(*stage);
}

// The choice may go beyond the floor the player has reached, up to the highest, so that locked
// floors can be looked at; OnEventStart turns them away.
void InfinityTowerPanel::Climb() {
    if (MySelectLevel >= towerHeight()) return;
    Show(MySelectLevel + 1);
    // A second press during a slide ends the first one, or two routines would move the grid at
    // once.
    stop("SlideDown");
    start("SlideDown", SlideDown());
}

// The floors come down by one.
Routine InfinityTowerPanel::SlideDown() {
    constexpr float length = 0.3f;
    // Show has already put the new floors in the rows, so the grid starts one row too high, where
    // the old picture was, and sinks into place. The offset is 96 at first, 48 after 0.15 seconds,
    // and near 0 at the end.
    for (float left = length; left > 0; left -= Time::frame()) {
        TowerInfoGrid->setLocalPosition(gridPlace_ + Vec3(0, floorHeight * left / length, 0));
        co_await nextFrame();
    }
    // The loop ends without drawing an offset of exactly 0, so the resting place is set here.
    TowerInfoGrid->setLocalPosition(gridPlace_);
}

void InfinityTowerPanel::OnEventStart() {
    constexpr uint32_t notOnThisServer = 19000501;
    const auto stage = towerFloor(MySelectLevel);
    if (UILogic::IsInterServer()) return refuseWith(notOnThisServer);
    if (UILogic::OnCharacterBattleCheck(true)) return;
    // The order matters: the stage is tested before hasLevelFor reads it.
    if (!climbsAlone() || !stage || !hasLevelFor(*stage)) return;
    const auto progress = towerProgress();
    // Having reached floor 12, the player cannot start 13. Once all floors are cleared none can be
    // started.
    if (progress.isAllClear || progress.floor < MySelectLevel) return;
    UILogic::standStill();
    enterTowerFloor(*stage);
    UIPanelCloser::Close<DungeonPanel>();
}

void InfinityTowerPanel::OnEventReward() {
    const auto stage = towerFloor(MySelectLevel);
    // The button can still be pressed under its cover, and then does nothing.
    if (!stage || isRewardTaken(towerRecord(MySelectLevel))) return;
    // Keeps the floor as it was when pressed, for the choice may change before this runs. Show
    // redraws that floor with its reward taken, then Climb goes on, from 7 to 8 for example; on
    // the highest floor it stays.
    const Action<> climb = bind(this, [this, floor = MySelectLevel] {
        Show(floor);
        Climb();
    });
    // The popup opens on the reply, and is handed the climb to run in its own time.
    MClient::GetInfinityTowerReward(MySelectLevel, UILogic::replyTo([stage, climb] {
                                        UIMgr::Open<InfinityTowerRewardPopup>({stage->TID, climb});
                                    }));
}

void InfinityTowerPanel::OnEventRanking() {
    constexpr uint32_t noRanking = 19000567;
    const auto open = [](bool hasRanking) {
        // The cast to void gives both branches the same type, which the conditional needs.
        hasRanking ? void(UIMgr::Open<InfinityTowerRankingPanel>()) : refuseWith(noRanking);
    };
    // A ranking that is not old is never empty, by the test in isRankingOld, so it can be opened
    // without asking.
    isRankingOld() ? UILogic::GetInfinityTowerRanking(open) : open(true);
}

}  // namespace halvard
