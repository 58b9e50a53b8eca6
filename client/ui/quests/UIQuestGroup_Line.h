#pragma once

// A line of quests: at the left its episodes, which unfold, and at the right the chosen quest with what can
// be done about it.

#include <set>

#include "client/game/rules/quests/QuestEpisodes.h"
#include "client/ui/quests/UIQuestPanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIPaging;
class UIQuestDetail;

class UIQuestGroup_CommonItem : public Component {
public:
    std::vector<Ref<SceneObject>> StateObjects;  // by eQuestGroupType
    Ref<SceneObject> IsCompleteSprite, Unfolded, Folded;
    Ref<Label> IntroLabel, TitleLabel, TargetCount;
    FIELDS(UIQuestGroup_CommonItem, StateObjects, IsCompleteSprite, Unfolded, Folded, IntroLabel, TitleLabel,
           TargetCount)

    void SetData(const QuestEpisode& episode, bool isShowChild);
};

class UIQuestGroup_CommonItemChild : public Component {
public:
    Ref<SceneObject> IsClearObject, SelectObject, IsLockObject, ProgressQuestIcon;
    Ref<Label> TitleLabel, LockLv;
    FIELDS(UIQuestGroup_CommonItemChild, IsClearObject, SelectObject, IsLockObject, ProgressQuestIcon,
           TitleLabel, LockLv)

    void SetData(const QuestLowData::QuestInfo& quest, bool isSelected);
};

// A row of the list is one or the other.
class UIQuestGroup_Row : public Component {
public:
    Ref<UIQuestGroup_CommonItem> Episode;
    Ref<UIQuestGroup_CommonItemChild> Quest;
    FIELDS(UIQuestGroup_Row, Episode, Quest)
};

class UIQuestGroup_Line : public UIQuestGroup_Base {
public:
    Ref<ScrollView> CommonView;
    Ref<halvard::Grid> CommonGrid;
    std::vector<Ref<SceneObject>> QuestStatsObject;  // by eQuestState, with the buttons that fit
    Ref<SceneObject> InfoObject, IsMoveQuestObject;
    Ref<SceneObject> QuestAcceptButton, AutoMoveButton, ImmediateMoveButton, RewardGetButton;
    Ref<Label> InfoTitleLabel, InfoDescLabel;
    Ref<UIQuestDetail> Detail;
    eQuestGroup Line = eQuestGroup::Main;
    FIELDS(UIQuestGroup_Line, CommonView, CommonGrid, QuestStatsObject, InfoObject, IsMoveQuestObject,
           QuestAcceptButton, AutoMoveButton, ImmediateMoveButton, RewardGetButton, InfoTitleLabel,
           InfoDescLabel, Detail, Line)

    void Init() override;
    void Refresh() override;

private:
    struct Entry {
        size_t episode;
        Row<QuestLowData::QuestInfo> quest;  // none for the episode itself
    };

    void InitDataSet();
    void listEntries();
    void ShowEntry(UIQuestGroup_Row& row, const Entry& entry);
    void OnEventClickCommonItem(uint32_t episodeTid);
    void OnEventClickCommonItemChild(uint32_t questTid);
    void UpdateQuestInfo();

    void OnEventQuestAcceptButton();
    void OnEventGetRewardButton();

    std::vector<QuestEpisode> episodes_;
    std::set<uint32_t> unfolded_;
    Ref<UIPaging> list_;
    uint32_t SelectQuestTid = 0;  // 0 for none
    bool InitData = false;        // the first choice was made
};

}  // namespace halvard
