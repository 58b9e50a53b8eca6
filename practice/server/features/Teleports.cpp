// Ways to another place: home, by a gatekeeper, by the world map, to a saved place.

#include "practice/server/features/Teleports.h"

#include "client/data/tables/TeleportLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/teleport.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

static constexpr uint32_t kSavedPlaces = 50;

uint32_t payForTeleport(Character& me, uint32_t tid) {
    const auto row = TeleportLowData::TelelportInfoInfoList.find(tid);
    if (!row || !me.alive()) return me.refuse(), 0;
    if (row->PriceItemCount && !me.take(row->PriceItemID, row->PriceItemCount))
        return me.refuse(NetError::NotItemCnt), 0;
    return row->TeleportPoint;
}

static Rec<MemoryPositionInfo> savedPlace(const Character& me, uint32_t slot) {
    return findBy(me.saved.listMemoryPositionInfo, &MemoryPositionInfo::memory_slot, slot);
}

ON_REQUEST(ReqReturnHome) {
    if (!me.alive()) me.revive();
    me.leaveWorld();  // the client waits for a change of stage, also at home
    me.teleport(Server::kHomeStage, startOf(Server::kHomeStage));
}

ON_REQUEST(ReqNpcTeleport) {
    ResNpcTeleport reply;
    reply.TeleportPointTid = payForTeleport(me, request.TeleportTid);
    if (!reply.TeleportPointTid) return;
    reply.Success = true;
    me.send(reply);
    me.teleport(reply.TeleportPointTid);
}

ON_REQUEST(ReqWorldmapTeleport) {
    const uint32_t point = payForTeleport(me, request.TeleportTid);
    if (!point) return;
    me.send(ResWorldmapTeleport{.Success = true});
    me.teleport(point);
}

ON_REQUEST(ReqAddMemoryPosition) {
    if (request.Slot >= kSavedPlaces) return me.refuse();
    auto place = savedPlace(me, request.Slot);
    if (!place) place = me.saved.listMemoryPositionInfo.emplace_back(makeRec<MemoryPositionInfo>());
    place->memory_slot = request.Slot;
    place->place_name = request.Title;
    place->stage_id = me.user().LastStageId;
    place->position_x = me.position.x, place->position_y = me.position.y, place->position_z = me.position.z;
    place->place_reg_dt = place->last_upd_dt = Server::date();
    me.send(ResAddMemoryPosition{.MemoryPositioninfo = place});
}

ON_REQUEST(ReqMemoryPositionRemove) {
    const auto place = savedPlace(me, request.Slot);
    if (!place) return me.refuse();
    *place = {};
    place->memory_slot = request.Slot;
    me.send(ResMemoryPositionRemove{.MemoryPositioninfo = place});
}

ON_REQUEST(ReqMemoryPositionNameChange) {
    const auto place = savedPlace(me, request.Slot);
    if (!place || !place->stage_id) return me.refuse();
    place->place_name = request.Title;
    place->last_upd_dt = Server::date();
    me.send(ResMemoryPositionNameChange{.MemoryPositioninfo = place});
}

ON_REQUEST(ReqMemoryPositionSlotChange) {
    auto from = savedPlace(me, request.Slot_1), to = savedPlace(me, request.Slot_2);
    if (!from || request.Slot_2 >= kSavedPlaces) return me.refuse();
    if (!to) to = me.saved.listMemoryPositionInfo.emplace_back(makeRec<MemoryPositionInfo>());
    std::swap(*from, *to);
    from->memory_slot = request.Slot_1;
    to->memory_slot = request.Slot_2;
    me.send(ResMemoryPositionSlotChange{.listMemoryPositionInfo = {from, to}});
}

ON_REQUEST(ReqMemoryPositionTeleport) {
    const auto place = savedPlace(me, request.TargetSlot);
    if (!place || !place->stage_id || !me.alive()) return me.refuse();
    ResMemoryPositionTeleport reply;
    reply.UseItemInfo = me.spend(request.UseItemId, 1);
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.teleport(place->stage_id, {*place->position_x, *place->position_y, *place->position_z});
}

}  // namespace halvard::practice
