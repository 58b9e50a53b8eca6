#pragma once

// Places that a character or a guild has saved, by their slots. Both kinds of record have the same fields.

#include "client/game/store/Records.h"
#include "practice/server/Server.h"
#include "practice/server/features/Crime.h"

namespace halvard::practice {

inline constexpr uint32_t kSavedPlaces = 50;

template <class Place>
Rec<Place> placeAt(const Records<Place>& places, uint32_t slot) {
    return findBy(places, &Place::memory_slot, slot);
}

// Where the character stands. None if there is no such slot.
template <class Place>
Rec<Place> savePlace(const Character& me, Records<Place>& places, uint32_t slot, const std::string& name) {
    if (slot >= kSavedPlaces) return nullptr;
    auto place = placeAt(places, slot);
    if (!place) place = places.emplace_back(makeRec<Place>());
    place->memory_slot = slot;
    place->place_name = name;
    place->stage_id = me.user().LastStageId;
    place->position_x = me.position.x, place->position_y = me.position.y, place->position_z = me.position.z;
    place->place_reg_dt = place->last_upd_dt = Server::date();
    return place;
}

// These give none if there is nothing in the slot.
template <class Place>
Rec<Place> clearPlace(const Records<Place>& places, uint32_t slot) {
    const auto place = placeAt(places, slot);
    if (!place) return nullptr;
    *place = {};
    place->memory_slot = slot;
    return place;
}

template <class Place>
Rec<Place> renamePlace(const Records<Place>& places, uint32_t slot, const std::string& name) {
    const auto place = placeAt(places, slot);
    if (!place || !place->stage_id) return nullptr;
    place->place_name = name;
    place->last_upd_dt = Server::date();
    return place;
}

template <class Place>
Records<Place> swapPlaces(Records<Place>& places, uint32_t first, uint32_t second) {
    const auto from = placeAt(places, first);
    if (!from || second >= kSavedPlaces) return {};
    auto to = placeAt(places, second);
    if (!to) to = places.emplace_back(makeRec<Place>());
    std::swap(*from, *to);
    from->memory_slot = first;
    to->memory_slot = second;
    return {from, to};
}

// Costs one of this item. Refuses the request if it cannot be.
template <class Reply, class Place>
void travelToPlace(Character& me, const Rec<Place>& place, uint32_t scroll) {
    if (!place || !place->stage_id || !mayTravel(me)) return me.refuse();
    Reply reply;
    reply.UseItemInfo = me.spend(scroll, 1);
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.teleport(place->stage_id, {*place->position_x, *place->position_y, *place->position_z});
}

}  // namespace halvard::practice
