/*
 * Shows the guild's missions as a paged list in which each row carries its whole content: aim,
 * share, rewards and claim state. There is no chosen mission, so the page keeps no state besides
 * the list, and Refresh simply fills the rows again. SetData derives what a row shows from the
 * quest state and from whether the player may claim for the guild.
 */
#include "client/ui/guild/quests/UIGuildQuestGroup_Mission.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildQuests.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/guild/quests/UIGuildQuestContributionPanel.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

using eUISoundCommon::Confirm;
static constexpr auto kMission = GuildQuestType::Mission;

static UiBox missionRow() {
    using namespace hint;
    constexpr uint32_t sharesText = 91400237;
    constexpr int rewards = 4;
    // These four share one spot, and SetData lets one of them show: the tick when complete, the
    // level when closed, the claim button when the player may claim, and the faded button
    // otherwise.
    const UiBox state =
        stack({mainButton("GetButton", questCaption::claim).width(150),
               button("NoGetButton", questCaption::claim).width(150),
               icon("CompleteSprite", theme::tick).at(Pivot::Center), note("LimiteLabel").centered()})
            .width(150);
    return row({column({label("TitleLabel").tint(theme::gold), label("TargetLabel")}).gap(2).centered(),
                note("ContributionLabel").width(250),
                row({list<UIItemIcon>("RewardList", rewards, Pivot::Left).scaled(0.6f)}).left().width(228),
                stack({smallButton("DetailButton", sharesText)}).width(110), state})
        .pad(14, 8)
        .gap(14)
        .height(80)
        .look(theme::raised);
}

SCREEN(UIGuildQuestGroup_MissionItem, "Popup/Guild/UIGuildQuestGroup_MissionItem")
HINTS(UIGuildQuestGroup_MissionItem, missionRow())

static std::vector<UIItemIcon::Data> rewardsOf(const QuestLowData::QuestInfo& mission) {
    std::vector<UIItemIcon::Data> rewards;
    // Buffs come before the other rewards. If RewardBuff finds no entry, this adds nothing and the
    // list holds the quest's own rewards alone.
    if (const auto effect = LowDataMgr::GetSkillContinuanceInfo(mission.RewardBuff))
        for (const uint32_t buff : effect->SkillContinuanceValue.ids())
            rewards.push_back({.Tid = buff, .Tabletype = uint8_t(eRewardType::Buff)});
    std::ranges::copy(questRewardIcons(mission.Reward), std::back_inserter(rewards));
    return rewards;
}

void UIGuildQuestGroup_MissionItem::SetData(const QuestLowData::QuestInfo& mission) {
    using enum GuildQuestState;
    const auto state = UIGuildHelper::stateOf(mission, kMission);
    const bool isOver = state == Complete, isClosed = state == Limite;
    // A finished mission is not enough; the player must also pass GetIsLegionMaster.
    const bool canClaim = state == NowComplete && UIGuildHelper::GetIsLegionMaster();
    const auto aims = UIGuildHelper::aimsOf(mission, kMission);
    // A closed mission shows 0 without asking for its progress. Only the first aim, index 0, is
    // shown in a row.
    const uint32_t progress = isClosed ? 0 : UIGuildHelper::progressOf(mission, kMission, 0);
    TitleLabel->setText(GetLocale(mission.Title));
    // The first aim is read only after the test, so a mission without aims gets an empty text.
    TargetLabel->setText(aims.empty() ? "" : UIQuestHelper::GetQuestTargetStr(*aims[0], progress));
    ContributionLabel->setText(UIGuildHelper::GetQuestContributionStr(
        mission.TID, uint32_t(kMission), UIGuildHelper::totalOf(mission, kMission)));
    LimiteLabel->setText(isClosed ? GetLocale(texts::level, mission.OpenGuildLv) : "");
    CompleteSprite->setActive(isOver);
    GetButton->setActive(canClaim);
    // For example, a member who may not claim sees a mission in NowComplete: canClaim, isOver and
    // isClosed are all false, so the faded button shows. It gets no click handler here.
    NoGetButton->setActive(!canClaim && !isOver && !isClosed);
    NoGetButton->get<Widget>()->setAlpha(0.45f);
    showIcons(RewardList, rewardsOf(mission));
    // The id is copied, since the reference to the mission ends with this call, and it is set
    // again whenever the row is filled.
    onClick(GetButton, Confirm, [tid = mission.TID] { UIGuildHelper::claimReward(tid); });
    onClick(DetailButton, Confirm,
            [tid = mission.TID] { UIMgr::Open<UIGuildQuestContributionPanel>({tid}); });
}

COMPONENT(UIGuildQuestGroup_Mission)
HINTS(UIGuildQuestGroup_Mission,
      hint::well({hint::paging<UIGuildQuestGroup_MissionItem>("ScrollView", "Grid")}))

void UIGuildQuestGroup_Mission::Init() {
    // Refresh uses list_ without a check, so it has to be made here first.
    list_ = UIPaging::Create<UIGuildQuestGroup_MissionItem>(ScrollView, Grid);
}

void UIGuildQuestGroup_Mission::Refresh() {
    // SetData can serve as the filler directly, because a row needs nothing from the page.
    list_->Show(UIGuildHelper::guildQuests(kMission), &UIGuildQuestGroup_MissionItem::SetData);
}

}  // namespace halvard
