/*
 * Declares the mission tab of the guild's quests: a scrolling grid with one cell for each mission.
 * The group overrides the Init and Refresh hooks of UIGuildGroup_Base and holds the paging list,
 * while a cell gets its content from one mission row through SetData.
 */
#pragma once

// What the guild can do each week.

#include "client/data/tables/Forward.h"
#include "client/ui/guild/window/UIGuildGroup_Base.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

class Label;
class UISimpleList;

class UIGuildQuestGroup_MissionItem : public Component {
public:
    Ref<SceneObject> GetButton, NoGetButton, DetailButton, CompleteSprite;
    Ref<Label> TitleLabel, TargetLabel, LimiteLabel, ContributionLabel;
    Ref<UISimpleList> RewardList;
    FIELDS(UIGuildQuestGroup_MissionItem, GetButton, NoGetButton, DetailButton, CompleteSprite, TitleLabel,
           TargetLabel, LimiteLabel, ContributionLabel, RewardList)

    void SetData(const QuestLowData::QuestInfo& mission);
};

class UIGuildQuestGroup_Mission : public UIGuildGroup_Base {
public:
    // The type is written with its namespace because the member has the same name and hides the
    // type inside this class.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIGuildQuestGroup_Mission, ScrollView, Grid)

    void Init() override;
    void Refresh() override;

private:
    Ref<UIPaging> list_;
};

}  // namespace halvard
