/*
 * Answers lookups of owned things with an empty record and EquipCheck with false, each after a
 * NOT_BUILT note. Callers must therefore test a record before they read through it.
 */
#include "client/net/NetData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Rec<EquipmentInfo> NetData::GetEquipment(uint64_t) {
    NOT_BUILT("NetData.GetEquipment");
    return {};
}

Rec<JewelInfo> NetData::GetJewelInfo(uint64_t) {
    NOT_BUILT("NetData.GetJewelInfo");
    return {};
}

Rec<RuneInfo> NetData::GetRune(uint64_t) {
    NOT_BUILT("NetData.GetRune");
    return {};
}

bool NetData::EquipCheck(ePresetType, uint64_t) {
    NOT_BUILT("NetData.EquipCheck");
    return false;
}

void NetData::AddSystemChatting(const std::string& /*text*/) {
    NOT_BUILT("NetData.AddSystemChatting");
}

void NetData::ClearSyncData() {
    NOT_BUILT("NetData.ClearSyncData");
}

}  // namespace halvard
