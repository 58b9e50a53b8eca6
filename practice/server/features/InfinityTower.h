#pragma once

#include "client/data/tables/Forward.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// Whether the character may enter a stage. A floor of the infinity tower has its conditions and its price;
// after a refusal the client has been told.
bool enterFloor(Character& me, const StageLowData::StageInfoInfo& stage);
bool isFloor(uint32_t stageTid);

}  // namespace halvard::practice
