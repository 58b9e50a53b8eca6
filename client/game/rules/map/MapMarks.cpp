/*
 * Gathers the marks that a map shows for one stage by joining the live stores with the static
 * tables. Companions come from the guild raid or the party in the stores, while gates and relics
 * follow ids from row to row, and a link that leads nowhere drops that mark instead of failing.
 * Nothing is kept between calls, so each result reflects the stores at that moment.
 */
#include "client/game/rules/map/MapMarks.h"

#include <cstdlib>

#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/units.h"

namespace halvard {

// Text that does not start with a number gives 0 as well, since strtof reports no error here.
float numberAt(const JsonCustomData& cell, int32_t index) {
    return index < cell.Count() ? std::strtof(cell[index].c_str(), nullptr) : 0;
}

Vec2 planeOf(const JsonCustomData& cell) {
    return {numberAt(cell, 0), numberAt(cell, 1)};
}

std::vector<Companion> companionsIn(uint32_t stage) {
    using enum CompanionKind;
    const uint64_t me = NetData::instance()->MainUserInfo->Cuid;
    std::vector<Companion> found;
    const auto addAll = [&](const Records<PartyPlayerInfo>& members, CompanionKind kind) {
        // Members without a position are skipped before x and z are read.
        for (const auto& member : members)
            if (const auto& at = member->Positioninfo; at && member->StageId == stage && member->Cuid != me)
                found.push_back({kind, {*at->x, *at->z}});
    };
    // The raid goes first and shuts out the party store, so party members who are also in the raid
    // are not marked twice.
    if (const auto raid = GuildStore::instance()->m_sGuildRaidInfo) {
        for (const auto& party : raid->sGuildRaidPartyInfoList) {
            // The own party is the one whose list holds the character.
            const bool isOwn = bool(findBy(party->PartyPlayerInfoList, &PartyPlayerInfo::Cuid, me));
            addAll(party->PartyPlayerInfoList, isOwn ? RaidParty : Raid);
        }
    } else if (const auto party = PartyStore::instance()->m_PartyInfo) {
        addAll(party->PartyPlayerInfoList, Party);
    }
    return found;
}

std::vector<Gate> gatesOf(uint32_t stage) {
    std::vector<Gate> gates;
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(stage);
    for (const uint32_t tid : area ? area->PortalIconPoint.ids() : std::vector<uint32_t>()) {
        const auto teleport = LowDataMgr::GetTelelportInfo(tid);
        const auto point = teleport ? LowDataMgr::GetTeleportPointInfo(teleport->TeleportPoint) : nullptr;
        // Three numbers are needed because the place takes the first and the third: 10, 3, 25
        // becomes {10, 25}. planeOf would take 10 and 3.
        if (!point || point->TeleportPoint.Count() < 3) continue;
        gates.push_back({area->TID,
                         tid,
                         teleport->PortalImage,
                         {numberAt(point->TeleportPoint, 0), numberAt(point->TeleportPoint, 2)}});
    }
    return gates;
}

std::vector<MapAreaData> hauntsOf(const MonsterLowData::MonsterInfo& monster) {
    std::vector<MapAreaData> haunts;
    for (const uint32_t id : monster.WorldMapArea.ids())
        for (const MapAreaData& circle : LowDataMgr::GetMonsterAreaInfoList(id)) haunts.push_back(circle);
    return haunts;
}

std::vector<RelicPlace> relicsIn(uint32_t stage) {
    if (!WarPossessionHelper::isPossibleWarPossessionGuildLevel() || !WarPossessionHelper::isContentsOpen())
        return {};
    std::vector<RelicPlace> relics;
    for (const auto relic : HolyThingLowData::HolyThingInfoInfoList) {
        const auto monster = LowDataMgr::GetEnemyInfo(relic->HolyThing);
        if (!monster || !monster->SpawnStageArea.IsVaild()) continue;
        // Only the first spawn area decides the stage, even if the monster has more.
        const auto home = LowDataMgr::GetStageAreaInfo(monster->SpawnStageArea.GetUint(0));
        if (!home || home->StageTID != stage) continue;
        // A relic whose monster has two circles gives two places with the same relic and area;
        // without circles it gives none.
        for (const MapAreaData& circle : hauntsOf(*monster)) relics.push_back({relic, home->TID, circle});
    }
    return relics;
}

}  // namespace halvard
