/*
 * Lists quests that are shown as a progress bar with a reward, and claims those rewards. Refresh
 * passes what find() returns to the paged list, which fills each row through SetData. The row's
 * button first asks isWithGiver, which may send the character to the giver instead, and then calls
 * takeReward. A successful claim opens the reward popup. The daily missions also refresh
 * themselves at their reset hour.
 */
#include "client/ui/quests/UIQuestGroup_Rewards.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/quests/UIAchieveRewardPopup.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Tween.h"

namespace halvard {

constexpr uint32_t kTakeText = 91245006, kUnderWayText = 91245007, kTakenText = 91245008;
// The layout creates the glow under this name and SetData finds it by the same name, so both must
// use the constant.
constexpr const char* kWorldMissionGlow = "DailyItemEffect";  // on the icons

static UiBox rewardIcon() {
    using namespace hint;
    const UiBox glow = stack(kWorldMissionGlow).look(theme::whiteFrame).tint(theme::gold).over(-3).hidden();
    return part<UIItemIcon>("Prefab").holding({glow.with<TweenAlpha>([](TweenAlpha& pulse) {
        pulse.from = 0.2f, pulse.duration = 0.8f, pulse.style = TweenStyle::BackAndForth;
    })});
}

SCREEN(UIQuestGroup_RewardItem, "Popup/Quest/UIQuestGroup_RewardItem")
HINTS(UIQuestGroup_RewardItem,
      row({column({label("TitleLabel").font(theme::largeFont),
                   row({note("DescLabel"), note("ProgressValueLabel").right().width(140)}),
                   gauge("ProgressSlider")})
               .fill(),
           list("RewardList", rewardIcon(), 3, Pivot::Right),
           stack({mainButton("GetRewardButton", kTakeText)
                      .holding({icon("RedDotIcon", theme::badge, 18).at(Pivot::TopRight, -3)}),
                  note("NoRewardObject", kUnderWayText).centered(),
                  label("IsGetRewardObject", kTakenText).centered().tint(theme::good)})
               .width(theme::buttonSize.x)})
          .pad(12, 8)
          .gap(theme::wideGap)
          .look(theme::raised))

COMPONENT(UIQuestGroup_Rewards)
COMPONENT(UIQuestGroup_Achieve)
COMPONENT(UIQuestGroup_DailyMission)
HINTS(UIQuestGroup_Rewards, paging<UIQuestGroup_RewardItem>("ScrollPanel", "Grid"))

namespace {

bool isAchievement(const RewardQuest& data) {
    return eQuestType(data.quest->QuestType) == eQuestType::Achievement_Growth;
}

void takeReward(const RewardQuest& data) {
    // This relies on the order of eQuestType: Daily_Normal and whatever is numbered above it count
    // as daily.
    const bool isDaily = eQuestType(data.quest->QuestType) >= eQuestType::Daily_Normal;
    const uint32_t tid = data.quest->TID;
    const auto kind = isDaily ? UIAchieveRewardPopup::DailyMission : UIAchieveRewardPopup::Achievement;
    // The answer comes after this call has returned, so the id and the kind are captured as copies
    // and not through data.
    const Action<bool> celebrate = [=](bool success) {
        if (success) UIMgr::Open<UIAchieveRewardPopup>({tid, kind});
    };
    // A world mission is claimed by its group, other quests by their own id. The last 0 means that
    // no reward was picked.
    if (data.GroupId != 0)
        UILogic::ServerWorldDailyMissionComplete(data.GroupId, celebrate);
    else
        UILogic::ServerQuestComplete(tid, 0, 0, celebrate);
}

// Whoever asked for a talk gives the reward himself.
bool isWithGiver(const RewardQuest& data) {
    constexpr float NpcDistance = 10;
    constexpr uint32_t goThereText = 10004098, onTheWayText = 10004095;
    const uint32_t tid = data.quest->TID;
    const auto objective = LowDataMgr::GetQuestObjectiveInfo(data.quest->Objective);
    // Only achievements whose objective is a talk need the giver nearby; for the others the claim
    // goes ahead at once.
    if (!isAchievement(data) || !objective ||
        eQuestCompleteType(objective->ObjectiveType) != eQuestCompleteType::eQuestCompleteType_NpcTalk)
        return true;
    const auto point = UILogic::teleportPointOf(objective->Teleport);
    const Ref<Unit> player = CharacterMgr::instance()->MainPlayer;
    if (!point || !player) return false;
    // Positions can be compared only within one stage, so a giver on another map is refused before
    // the distance is measured.
    if (point->StageID != NetData::instance()->MainUserInfo->LastStageId) {
        refuseWith(texts::onAnotherMap);
        return false;
    }
    // A distance of 9.9 is near enough, one of exactly 10 is not.
    if (glm::distance(UILogic::positionOf(*point), player->position()) < NpcDistance) return true;
    const auto setOut = [](bool success) {
        if (!success) return;
        UIPanelCloser::Close<UIQuestPanel>();  // or the giver would wait behind it
        UIMgr::ShowToastErrorMessagePanel(GetLocale(onTheWayText));
    };
    // Agreeing just starts the journey. The function still returns false, so this press claims
    // nothing and the player has to claim once there.
    askPlayer(
        GetLocale(goThereText), [=] { UILogic::ServerQuestMove(tid, setOut); }, GetLocale(texts::confirm));
    return false;
}

}  // namespace

void UIQuestGroup_RewardItem::SetData(const RewardQuest& data) {
    // The button's handler runs later and reads this copy, which by then holds the data the row
    // last showed.
    data_ = data;
    // Taking the first entry requires that the quest has at least one objective; further ones
    // aren't shown.
    auto objective = UIQuestHelper::GetQuestObjectiveInfos(data.quest->TID).front();
    const uint32_t goal = objective.QuestObjectiveInfo->Value;
    // This has to come before the value text and the bar are set, as both read the progress.
    if (data.IsGetReward) objective.CurrentProgress = goal;  // also when it took the items away
    TitleLabel->setText(GetLocale(data.quest->Title));
    DescLabel->setText(objective.ObjectiveStr);
    ProgressValueLabel->setText(objective.GetColorValueStr(false));
    // Progress 3 of 4 fills the bar to 0.75. A goal of 0 counts as reached and avoids a division
    // by zero.
    ProgressSlider->setValue(goal ? float(objective.CurrentProgress) / float(goal) : 1);

    // The three objects share one place: the button while a reward waits, a note while the quest
    // is unfinished, and another once the reward is taken.
    GetRewardButton->setActive(data.isRewardWaiting());
    NoRewardObject->setActive(!data.IsComplete && !data.IsGetReward);
    IsGetRewardObject->setActive(data.IsGetReward);
    onClick(GetRewardButton, "UI_ConfirmBtn", bind(this, [this] {
                if (isWithGiver(data_)) takeReward(data_);
            }));
    // Rows are reused for other quests, so the glow is set both ways. It marks world missions
    // until their reward is taken.
    for (const auto& icon : showIcons(RewardList, questRewardIcons(data.quest->Reward)))
        icon->object()->child(kWorldMissionGlow)->setActive(data.GroupId != 0 && !data.IsGetReward);
}

void UIQuestGroup_Rewards::Init() {
    list_ = UIPaging::Create<UIQuestGroup_RewardItem>(ScrollPanel, Grid);
}

void UIQuestGroup_Rewards::Refresh() {
    list_->Show(find(), &UIQuestGroup_RewardItem::SetData);
}

void UIQuestGroup_DailyMission::Init() {
    // The base makes the list that Refresh fills, so it has to run before an event can cause a
    // refresh.
    UIQuestGroup_Rewards::Init();
    onEvent<&UIQuestGroup_DailyMission::UpdateTime>(this, UpdateTimeEvent);
}

void UIQuestGroup_DailyMission::UpdateTime(int32_t hour) {
    // With a reset hour of 5, say, the event for hour 5 reloads the missions and those for other
    // hours do nothing.
    if (hour == dailyMissionResetHour()) Refresh();
}

}  // namespace halvard
