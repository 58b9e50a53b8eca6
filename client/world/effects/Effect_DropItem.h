#pragma once

// A dropped item: it pops out near the monster, waits, and flies to its owner. Its object is active only
// while it shows, and may then be used again.

#include <string_view>
#include <vector>

#include "client/game/rules/items/LowMainObject.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Effect_DropItem : public Component {
public:
    static constexpr std::string_view bundle = "ui_prefabs", asset = "Effect_DropItem";

    Ref<SceneObject> DropItem_Slot;                 // holds the looks made so far
    std::vector<Ref<SceneObject>> EffectGradeList;  // from grade 1
    std::vector<Ref<SceneObject>> DropItemList;     // looks to copy, by name
    FIELDS(Effect_DropItem, DropItem_Slot, EffectGradeList, DropItemList)

    // Shows nothing without one of the objects, or for an item without a row or a look.
    void Show(const Ref<SceneObject>& ToObj, const Ref<SceneObject>& FromObj, eItemType itemType,
              uint32_t Tid);
    void InitItem();  // hides it

    std::string_view DropItemPrefabName() const;  // empty without an item
    std::string dropSound() const;                // its key; empty if there is none

    void onWake() override { InitItem(); }

private:
    Ref<SceneObject> ActiveItemPrefab();
    void EnableEffectGrade(bool isActive);
    Routine fly(Ref<SceneObject> target, Vec3 from);

    LowMainObject lowMainObject;
};

}  // namespace halvard
