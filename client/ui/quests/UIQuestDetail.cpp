/*
 * Draws a quest's objectives, its fixed rewards and one further group, which is either a choice
 * for the player or a random reward. Show is the entry: it stores the quest, slot and canPick, and
 * ShowChoice draws the further group from them. A click on an icon stores the pick and runs
 * ShowChoice again to move the mark. A screen that claims the reward asks isReadyToClaim first and
 * then sends SelectRewardTid, as UIQuestGroup_Line does.
 */
#include "client/ui/quests/UIQuestDetail.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/MyCharacter.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

constexpr uint32_t objectivesText = 91250001, rewardsText = 91250002;

COMPONENT(UIQuestGroup_TargetItem)
HINTS(UIQuestGroup_TargetItem,
      row({stack({icon("CompleteOff", theme::whiteDisc, 12).tint(theme::dim).at(Pivot::Center),
                  icon("CompleteOn", theme::tick, 24).at(Pivot::Center)})
               .size(26),
           label("TitleLabel")})
          .height(30))

static UiBox detailLayout() {
    using namespace hint;
    // Both reward rows share this sideways scroll view. Show looks for that view among the parents
    // of each list, so a list has to stay inside one.
    const auto rewards = [](std::string_view view, std::string_view field) {
        return scroll(view, {list<UIItemIcon>(field, 0)}).sideways().height(theme::slotSize);
    };
    return column({caption(objectivesText).font(theme::smallFont).tint(theme::gold),
                   list<UIQuestGroup_TargetItem>("TargetList", 1, Pivot::TopLeft, 3),
                   caption(rewardsText).font(theme::smallFont).tint(theme::gold),
                   rewards("CompleteRewardView", "CompleteRewardList"),
                   column("SelectRewardObjet", {row({heading("SelectRewardTitle").font(theme::smallFont),
                                                     note("SelectRewardDesc").right()}),
                                                rewards("SelectRewardView", "SelectRewardList")})});
}

COMPONENT(UIQuestDetail)
HINTS(UIQuestDetail, detailLayout())

void UIQuestGroup_TargetItem::SetData(bool isComplete, const std::string& text) {
    TitleLabel->setText(text);
    CompleteOn->setActive(isComplete);
    CompleteOff->setActive(!isComplete);
}

// The group is filtered by the class of the player's character, so it can come out empty although
// rewardGroup isn't 0.
std::vector<UIItemIcon::Data> questRewardIcons(uint32_t rewardGroup) {
    std::vector<UIItemIcon::Data> icons;
    for (const auto reward :
         UIQuestHelper::GetQuestRewardList(rewardGroup, UILogic::GetMyCharacterClassType()))
        icons.push_back({.Tid = reward->ItemID, .Count = reward->ItemCount, .Tabletype = reward->RewardType});
    return icons;
}

static std::vector<UIItemIcon::Data> fixedRewards(const QuestLowData::QuestInfo& quest) {
    std::vector<UIItemIcon::Data> rewards;
    // Experience has no item id, just a count and a type. With Exp 500, GuildExp 0 and two items
    // in the group, the result is three icons, the experience first.
    if (quest.Exp) rewards.push_back({.Count = quest.Exp, .Tabletype = uint8_t(eRewardType::Exp)});
    if (quest.GuildExp)
        rewards.push_back({.Count = quest.GuildExp, .Tabletype = uint8_t(eRewardType::GuildExp)});
    std::ranges::copy(questRewardIcons(quest.Reward), std::back_inserter(rewards));
    return rewards;
}

void UIQuestDetail::Show(Row<QuestLowData::QuestInfo> quest, uint32_t slot, bool canPick) {
    // Only another quest or slot drops the pick and scrolls the rows back. Showing the same quest
    // again, as a refresh does, leaves both as the player had them. The comparison must come
    // before the new values are stored below.
    if (quest != quest_ || slot != slot_) {
        SelectRewardTid = 0;
        for (const auto& list : {CompleteRewardList, SelectRewardList})
            list->object()->inParents<ScrollView>()->setDragAmount(0, 0);
    }
    quest_ = quest;
    slot_ = slot;
    canPick_ = canPick;
    // Without a quest the whole component is hidden and its old contents stay undrawn.
    object()->setActive(bool(quest));
    if (!quest) return;
    const auto objectives = UIQuestHelper::GetQuestObjectiveInfos(quest->TID, slot, true);
    const auto lines = TargetList->Refresh<UIQuestGroup_TargetItem>(objectives.size());
    for (size_t i = 0; i < lines.size(); ++i)
        lines[i]->SetData(objectives[i].IsComplete, objectives[i].ObjectiveStr);
    showIcons(CompleteRewardList, fixedRewards(*quest));
    ShowChoice();
}

void UIQuestDetail::ShowChoice() {
    constexpr uint32_t chooseText = 10004006, randomText = 10004007, chooseHint = 10004008,
                       randomHint = 10004009;
    // A choice group goes before a random one: if a quest has both, the random group isn't shown.
    const bool isChoice = quest_->ChoiceReward != 0;
    const auto rewards = questRewardIcons(isChoice ? quest_->ChoiceReward : quest_->RandomReward);
    // The type follows the filtered list and not the quest's row. A choice group with nothing for
    // this class thus counts as None, and isReadyToClaim doesn't wait for a pick that can't be
    // made.
    CurrentRewardType = rewards.empty() ? eQuestRewardType::None
                        : isChoice      ? eQuestRewardType::SelectReward
                                        : eQuestRewardType::RandomReward;
    SelectRewardObjet->setActive(!rewards.empty());
    SelectRewardTitle->setText(GetLocale(isChoice ? chooseText : randomText));
    SelectRewardDesc->setText(GetLocale(isChoice ? chooseHint : randomHint));
    for (const auto& icon : showIcons(SelectRewardList, rewards)) {
        // While nothing is picked the id is 0, which must not match an icon that has no item.
        icon->SetSelectSprite(SelectRewardTid != 0 && icon->ItemTid == SelectRewardTid);
        onClick(icon->object(), bind<&UIQuestDetail::OnEventClickSelectReward>(this));
    }
}

void UIQuestDetail::OnEventClickSelectReward(const Ref<SceneObject>& icon) {
    // Random rewards share this list and this handler, so the type is checked as well as canPick_.
    if (!canPick_ || CurrentRewardType != eQuestRewardType::SelectReward) return;
    SelectRewardTid = icon->get<UIItemIcon>()->ItemTid;
    ShowChoice();
}

bool UIQuestDetail::isReadyToClaim() const {
    constexpr uint32_t chooseFirst = 19000331;
    // Just an open choice holds the claim back; with fixed or random rewards the pick stays 0 and
    // the answer is true.
    if (CurrentRewardType != eQuestRewardType::SelectReward || SelectRewardTid != 0) return true;
    refuseWith(chooseFirst);
    return false;
}

}  // namespace halvard
