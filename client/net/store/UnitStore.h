#pragma once

// The server's records of the units in view.

#include <cstdint>

#include "client/net/store/Store.h"

namespace halvard {

struct UnitInfo;

class UnitStore : public Store<UnitStore> {
public:
    Rec<UnitInfo> GetPlayerUnitInfo(uint32_t suid) const;  // none if there is none
};

}  // namespace halvard
