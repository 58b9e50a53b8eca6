#pragma once

// A shopkeeper, a gatekeeper or the like.

#include "client/world/units/Unit.h"

namespace halvard {

class Npc : public Unit {
public:
    Npc() { UnitType = eUnitType::Npc; }

protected:
    void RequestToInstantiateModel() override;
};

}  // namespace halvard
