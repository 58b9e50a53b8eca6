#pragma once

// The pet that trails behind a unit.

#include <cstdint>

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"

namespace halvard {

class SceneObject;
class Unit;

class UnitPet {
public:
    explicit UnitPet(Unit& unit) : unit_(unit) {}

    void CheckAndSummonPet();  // shows the pet of the record, or none, as the settings say
    void DestroyPet();
    const Ref<SceneObject>& model() const { return mPetAsset; }
    void followShadowSetting();

    void SummonMoveUpdate();

private:
    void OnPetIsInstantiated(const Ref<SceneObject>& model);
    Routine appear();
    void show(bool isShown);

    Unit& unit_;
    uint64_t request_ = 0;  // of the pet that it has or waits for
    Ref<SceneObject> mPetRoot, mPetAsset, call_;
    RoutineHandle appearance_;
};

}  // namespace halvard
