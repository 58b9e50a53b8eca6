#pragma once

// A monster, a fighter of the arena or a holy thing.

#include "client/world/units/Unit.h"

namespace halvard {

class Enemy : public Unit {
public:
    Enemy() { UnitType = eUnitType::Enemy; }

protected:
    void RequestToInstantiateModel() override;
};

enum class eHolythingChildObjectType { Normal, Demolition };
NAMES(eHolythingChildObjectType, Normal, Demolition)

// A piece of a holy thing's model: of the whole relic, or of its ruin.
struct HolythingChild : Component {
    eHolythingChildObjectType HolythingChildObjectType{};
    FIELDS(HolythingChild, HolythingChildObjectType)

    void OnUnitInit();
    void OnHolythingDemolition(double LifeTimeSecond);  // a piece of the ruin shows for so long
};

}  // namespace halvard
