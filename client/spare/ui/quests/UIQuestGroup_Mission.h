/*
 * Declares a quest page and the row it repeats, which share one small key of quest id and slot.
 * The page makes such keys, hands them to the rows and keeps one as its selection. Requests and
 * taps both lead back to Refresh, which needs Init to have run.
 */
#pragma once

// The missions in the character's slots and the quests of events.

#include "client/ui/quests/UIQuestPanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIPaging;
class UIQuestDetail;

class UIQuestGroup_MissionItem : public Component {
public:
    // Equality covers both fields, so the same quest in two slots makes two separate entries that
    // are selected apart.
    struct Data {
        uint32_t Questid = 0;
        uint32_t QuestSlot = 0;  // 0 for the quest of an event
        bool operator==(const Data&) const = default;
    };

    Ref<SceneObject> ClickButton, IsCompleteSprite, SelectSprite;
    Ref<Label> IntroLabel, TitleLabel;
    FIELDS(UIQuestGroup_MissionItem, ClickButton, IsCompleteSprite, SelectSprite, IntroLabel, TitleLabel)

    void SetData(const Data& data, bool isSelected);
};

class UIQuestGroup_Mission : public UIQuestGroup_Base {
public:
    // The first three values follow the order of StateObjects. Max has no buttons and stands for
    // an empty page.
    enum class eQuestState { PrevAccept, Playing, Complete, Max };

    std::vector<Ref<SceneObject>> StateObjects;  // the buttons of each state
    Ref<SceneObject> QuestAccept_Button, AutoMove_Button, ImmediateMove_Button, RewardGet_Button;
    Ref<ScrollView> ScrollPanel;
    Ref<Grid> MissionGrid;
    Ref<Label> ListCountLabel, MissionTitleLabel, MissionDescLabel, EmptyNoticeLabel;
    Ref<UIQuestDetail> Detail;
    std::vector<Ref<SceneObject>> EmptyGroupArr;  // hidden while there is no mission
    Ref<SceneObject> MissionDescObject;
    FIELDS(UIQuestGroup_Mission, StateObjects, QuestAccept_Button, AutoMove_Button, ImmediateMove_Button,
           RewardGet_Button, ScrollPanel, MissionGrid, ListCountLabel, MissionTitleLabel, MissionDescLabel,
           EmptyNoticeLabel, Detail, EmptyGroupArr, MissionDescObject)

    void Init() override;
    void Refresh() override;

private:
    using Entry = UIQuestGroup_MissionItem::Data;

    // Called by the list for a row it shows; fills the row and binds its tap to that entry.
    void ShowMission(UIQuestGroup_MissionItem& item, const Entry& entry);
    void Select(const Entry& entry);
    void UpdateSelectMissionInfo();
    void SetStateButtons(eQuestState state);
    void OnEventQuestAccept();
    Action<bool> ServerCb();  // for all requests

    // A default entry, with id 0, means that nothing has been selected yet.
    Entry selected_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
