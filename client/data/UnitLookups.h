#pragma once

// Lookups of monsters and other units. All return nothing for an id that no row has.

#include <cstdint>

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"

namespace halvard::LowDataMgr {

Row<MonsterLowData::MonsterInfo> GetEnemyInfo(uint32_t tid);
Rows<MonsterLowData::MonsterCoreDropInfoInfo> GetMonsterCoreDropList(uint32_t CoreDropGroupInfo);

}  // namespace halvard::LowDataMgr
