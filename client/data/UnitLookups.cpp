#include "client/data/UnitLookups.h"

#include "client/data/tables/MonsterLowData.h"

namespace halvard::LowDataMgr {

using namespace MonsterLowData;

static const Index coreDropsByGroup(MonsterCoreDropInfoInfoList, &MonsterCoreDropInfoInfo::CoreDropInfoGroup);

Row<MonsterInfo> GetEnemyInfo(uint32_t tid) {
    return MonsterInfoList.find(tid);
}

Rows<MonsterCoreDropInfoInfo> GetMonsterCoreDropList(uint32_t CoreDropGroupInfo) {
    return coreDropsByGroup.all(CoreDropGroupInfo);
}

}  // namespace halvard::LowDataMgr
