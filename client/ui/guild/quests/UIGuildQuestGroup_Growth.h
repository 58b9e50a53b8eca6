/*
 * Declares the page of growth quests with its two kinds of row, one for a quest in the list and
 * one for an aim of the chosen quest. The page fills both through SetData, and the rows store
 * nothing but their widgets, so the choice lives in the page alone.
 */
#pragma once

// The quests by which the guild grows, and what the chosen one asks for.

#include "client/data/tables/Forward.h"
#include "client/ui/guild/window/UIGuildGroup_Base.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

class Label;
class RedDotObject_Paging;
class UISimpleList;
enum class GuildQuestState;

class UIGuildQuestGroup_GrowthItem : public Component {
public:
    Ref<Label> TitleLabel, LimiteLabel;
    // The first three marks are set from a single quest state, so at most one shows at a time;
    // SelectSprite is independent of them.
    Ref<SceneObject> CompleteSprite, NowSprite, NextSprite, SelectSprite;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(UIGuildQuestGroup_GrowthItem, TitleLabel, LimiteLabel, CompleteSprite, NowSprite, NextSprite,
           SelectSprite, RedDotObjectPaging)

    void SetData(const QuestLowData::QuestInfo& quest, bool isSelected);
};

class UIGuildQuestGroup_GrowthTargetItem : public Component {
public:
    Ref<Label> TargetDesc;
    Ref<SceneObject> DonationButton;
    FIELDS(UIGuildQuestGroup_GrowthTargetItem, TargetDesc, DonationButton)

    void SetData(const QuestLowData::QuestInfo& quest, size_t aim);
};

class UIGuildQuestGroup_Growth : public UIGuildGroup_Base {
public:
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> InfoObject, AutoMoveButton, ImmediateMoveButton, RewardGetButton, ContributionButton;
    Ref<Label> IntroTitle, IntroDesc, TargetContribution;
    Ref<UISimpleList> TargetList, RewardList;
    FIELDS(UIGuildQuestGroup_Growth, ScrollView, Grid, InfoObject, AutoMoveButton, ImmediateMoveButton,
           RewardGetButton, ContributionButton, IntroTitle, IntroDesc, TargetContribution, TargetList,
           RewardList)

    void Init() override;
    void Refresh() override;
    // True forgets the chosen quest; false changes nothing.
    void OnChange(bool inFlag) override;

private:
    // Handed to the list as the filler of its rows; it also ties the tap to the page's choice.
    void ShowQuest(UIGuildQuestGroup_GrowthItem& row, const Row<QuestLowData::QuestInfo>& quest);
    void ShowButtons(const QuestLowData::QuestInfo& quest);

    // OnChange(true) sets it back to 0 as well, and the next Refresh fills it again.
    uint32_t SelectQuestTid = 0;  // 0 until the first Refresh
    // Made in Init; Refresh uses it without a check.
    Ref<UIPaging> list_;
};

}  // namespace halvard
