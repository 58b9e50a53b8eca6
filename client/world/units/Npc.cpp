/*
 * Finds the rows of an NPC from the Cid in its record and asks the body for the matching model.
 * Without an NPC row or a resource row it asks for nothing.
 */
#include "client/world/units/Npc.h"

#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/ResourceLowData.h"

namespace halvard {

// "Npc_Smith_001" lies in "npc/npc_smith".
void Npc::RequestToInstantiateModel() {
    constexpr size_t numberLength = 4;
    constexpr float smallest = 35;
    const auto npc = LowDataMgr::GetNpcInfoInfo(MyUnitInfo->Cid);
    _ResourcesInfo = npc ? LowDataMgr::GetResourcesInfo(npc->UnitResourceID) : nullptr;
    if (!_ResourcesInfo) return;
    animation.MyUnitAniListInfo = LowDataMgr::GetUnitAniListInfo(_ResourcesInfo->UnitAniListID);
    const std::string_view prefab = _ResourcesInfo->Prefabs;
    // The scale is in percent, and one below 35 counts as full size: 20 gives 1, 200 gives 2.
    body.requestBody("npc/" + std::string(prefab.substr(0, prefab.size() - numberLength)), prefab,
                     npc->Scale < smallest ? 1 : npc->Scale / 100, npc->BoxColliderSize);
}

}  // namespace halvard
