/*
 * Joins the main character's records in NetData with the data tables. A missing row becomes 0 for
 * levels and classes, so callers need no null check there.
 */
#include "client/game/store/MyCharacter.h"

#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"

namespace halvard {

uint32_t UILogic::CharacterLv() {
    auto user = NetData::instance()->MainUserInfo;
    // Without the Cuid check, the empty record's experience would be looked up before login as if
    // it were real.
    auto row = user->Cuid ? LowDataMgr::GetExpInfo(user->ullExp) : nullptr;
    return row ? row->Level : 0;
}

uint32_t UILogic::GetMyClassType2() {
    auto row = LowDataMgr::GetPlayerInfo(NetData::instance()->MainUserInfo->CharacterTid);
    return row ? row->ClassType : 0;
}

// Goes by the Cid of the unit, where GetMyClassType2 goes by the CharacterTid of the user record.
uint32_t UILogic::GetMyCharacterClassType() {
    auto row = LowDataMgr::GetCharacterInfo(NetData::instance()->MyUnitInfo->Cid);
    return row ? row->ClassType : 0;
}

Row<StageLowData::StageInfoInfo> UILogic::GetStageInfo() {
    return LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
}

}  // namespace halvard
