#pragma once

// Rows for the tower whose floors are quests (UIDungeonHelper).

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UIItemIcon;
enum class eRewardType : int32_t;

// A floor: locked, open or done.
class ExpTowerItem : public Component {
public:
    Ref<SceneObject> LockObject, OpenObject, CompleteObject;
    Ref<Label> TowerCountLabel;
    FIELDS(ExpTowerItem, LockObject, OpenObject, CompleteObject, TowerCountLabel)

    // The index counts from 0, the floor that the character has come to from 1.
    void InitTower(int32_t index, int32_t current, const StageLowData::StageInfoInfo& stage);
};

class ExpTowerRewardItem : public Component {
public:
    Ref<UIItemIcon> RewardIcon;
    Ref<Label> NameLabel;
    FIELDS(ExpTowerRewardItem, RewardIcon, NameLabel)

    void AddItemTypeInfo(eRewardType type, uint32_t tid);
};

}  // namespace halvard
