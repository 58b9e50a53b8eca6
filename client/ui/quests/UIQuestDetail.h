#pragma once

// What a quest asks for and what it gives, as every screen of quests shows it. Of some rewards the player
// picks one.

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/widgets/items/UIItemIcon.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class UISimpleList;

// Captions of the buttons that those screens share.
namespace questCaption {
inline constexpr uint32_t accept = 91250021, walk = 91250022, teleport = 91200001, claim = 91250023;
}

// An objective, with a mark whether it is met.
class UIQuestGroup_TargetItem : public Component {
public:
    Ref<Label> TitleLabel;
    Ref<SceneObject> CompleteOn, CompleteOff;
    FIELDS(UIQuestGroup_TargetItem, TitleLabel, CompleteOn, CompleteOff)

    void SetData(bool isComplete, const std::string& text);
};

class UIQuestDetail : public Component {
public:
    enum class eQuestRewardType { None, SelectReward, RandomReward };

    Ref<UISimpleList> TargetList, CompleteRewardList, SelectRewardList;
    Ref<SceneObject> SelectRewardObjet;
    Ref<Label> SelectRewardTitle, SelectRewardDesc;
    FIELDS(UIQuestDetail, TargetList, CompleteRewardList, SelectRewardList, SelectRewardObjet,
           SelectRewardTitle, SelectRewardDesc)

    eQuestRewardType CurrentRewardType = eQuestRewardType::None;
    uint32_t SelectRewardTid = 0;  // the item that the player has picked; another quest clears it

    // The slot is that of a mission.
    void Show(Row<QuestLowData::QuestInfo> quest, uint32_t slot = 0, bool canPick = false);
    // False while the player has still to pick a reward, and then tells so.
    bool isReadyToClaim() const;

private:
    void ShowChoice();
    void OnEventClickSelectReward(const Ref<SceneObject>& icon);

    Row<QuestLowData::QuestInfo> quest_;
    uint32_t slot_ = 0;
    bool canPick_ = false;
};

// A group of rewards, as far as it is meant for the character's class.
std::vector<UIItemIcon::Data> questRewardIcons(uint32_t rewardGroup);

}  // namespace halvard
