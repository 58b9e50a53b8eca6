/*
 * Tells whether a stage allows saved positions, and sends the requests that use, remove, swap or
 * rename them, for the character and the guild alike. Both checks get a text id from objectionTo,
 * where 0 means no objection, and passes turns it into the answer and, if wanted, a message. A
 * teleport request knows only its slot, not the stage behind it, so whoever starts one has to ask
 * IsMemoryTeleportPossible beforehand. The changes to slots are sent without a check here.
 */
#include "client/ui/teleport/MemoryLogic.h"

#include "client/data/Codes.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/TeleportRequests.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Toasts.h"
#include "client/ui/teleport/TeleportLogic.h"

namespace halvard::UILogic {

namespace {

constexpr uint32_t unknownPlace = 10004809, cannotSaveHere = 19000110, cannotGoThere = 19000119;

// The id of the text that tells why not; 0 if the stage allows saved positions.
uint32_t objectionTo(uint32_t stageTid, uint32_t forbidden) {
    const auto stage = stageTid ? LowDataMgr::GetStageInfoInfo(stageTid) : nullptr;
    if (!stage) return unknownPlace;
    // Despite its name, a set LimitedUseMemory permits saved positions. Both the stage and its
    // area must have it set; if either has not, the caller's own text is returned.
    if (!stage->LimitedUseMemory) return forbidden;
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(stageTid);
    if (!area) return unknownPlace;
    return area->LimitedUseMemory ? 0 : forbidden;
}

bool passes(uint32_t objection, bool isShowMsg) {
    if (objection && isShowMsg) refuseWith(objection);
    return !objection;
}

// Only looks whether a scroll is there and takes none. The refusal names the item from its table
// row, or by a fixed text if the row is missing.
bool hasScroll() {
    constexpr uint32_t isNeeded = 19000410, usualName = 2010043;
    if (InventoryStore::instance()->GetItemCount(teleportScroll) > 0) return true;
    const auto scroll = LowDataMgr::GetItemInfo(teleportScroll);
    refuseWith(isNeeded, GetLocale(scroll ? scroll->ItemName : usualName));
    return false;
}

void teleportToSlot(auto request, uint32_t slot, const Action<>& callback) {
    // The order matters for the messages: each check tells the player its own reason, and the
    // second is not reached after the first fails, so only one appears.
    if (!mayTeleport() || !hasScroll()) return;
    request(slot, teleportScroll, replyTo([callback] {
                constexpr uint32_t onTheWay = 19000556;
                // Runs only once the server has agreed; until then neither the callback nor the
                // toast comes.
                callback();
                tellPlayer(onTheWay);
            }));
}

}  // namespace

bool isMemorySavePossible(uint32_t StageTid, bool isShowMsg) {
    return passes(objectionTo(StageTid, cannotSaveHere), isShowMsg);
}

bool IsMemoryTeleportPossible(uint32_t StageTid, bool isShowMsg) {
    const auto stage = LowDataMgr::GetStageInfoInfo(StageTid);
    // Guild dungeons are refused before their flags are looked at, so a stage that allows saved
    // positions is still no goal if it is one. An unknown stage falls through to objectionTo,
    // which objects to it.
    const bool isGuildDungeon = stage && eMapType(stage->MapType) == eMapType::GuildDungeon;
    return passes(isGuildDungeon ? cannotGoThere : objectionTo(StageTid, cannotGoThere), isShowMsg);
}

void ServerMemoryPositionTeleport(uint32_t inSlot, Action<> callback) {
    teleportToSlot(MClient::MemoryPositionTeleport, inSlot, callback);
}

void ServerMemoryPositionRemove(uint32_t inSlot, Action<> callback) {
    MClient::MemoryPositionRemove(inSlot, replyTo(callback));
}

void ServerMemoryPositionSlotChange(uint32_t inSlot1, uint32_t inSlot2, Action<> callback) {
    MClient::MemoryPositionSlotChange(inSlot1, inSlot2, replyTo(callback));
}

void ServerMemoryPositionNameChange(uint32_t inSlot, const std::string& inName, Action<> callback) {
    MClient::MemoryPositionNameChange(inSlot, inName, replyTo(callback));
}

// Goes the same way as the character's own teleport: the prison rule applies, and the same scroll
// is needed.
void ServerGuildMemoryPositionTeleport(uint32_t inSlot, Action<> callback) {
    teleportToSlot(MClient::GuildMemoryPositionTeleport, inSlot, callback);
}

void ServerGuildMemoryPositionRemove(uint32_t inSlot, Action<> callback) {
    MClient::GuildMemoryPositionRemove(inSlot, replyTo(callback));
}

void ServerGuildMemoryPositionSlotChange(uint32_t inSlot1, uint32_t inSlot2, Action<> callback) {
    MClient::GuildMemoryPositionSlotChange(inSlot1, inSlot2, replyTo(callback));
}

void ServerGuildMemoryPositionNameChange(uint32_t inSlot, const std::string& inName, Action<> callback) {
    MClient::GuildMemoryPositionNameChange(inSlot, inName, replyTo(callback));
}

}  // namespace halvard::UILogic
