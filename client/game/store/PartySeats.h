#pragma once

// A party, and each one of a raid, keeps its members and their buffs in parallel lists.

#include <algorithm>
#include <utility>

#include "client/game/store/Records.h"
#include "client/net/protocol/party.h"

namespace halvard {

// After the last one for a stranger.
size_t seatOf(const auto& party, uint64_t cuid) {
    const auto& members = party.PartyPlayerInfoList;
    return size_t(std::ranges::find(members, cuid, [](const auto& member) { return *member->Cuid; }) -
                  members.begin());
}

// Gives buffs to those who have come without any.
void pairBuffs(auto& party) {
    party.PartyPlayerBuffInfoList.resize(party.PartyPlayerInfoList.size());
    for (auto& buffs : party.PartyPlayerBuffInfoList)
        if (!buffs) buffs = makeRec<PartyPlayerBuffInfo>();
}

void vacateSeat(auto& party, size_t seat) {
    auto& buffs = party.PartyPlayerBuffInfoList;
    party.PartyPlayerInfoList.erase(party.PartyPlayerInfoList.begin() + ptrdiff_t(seat));
    if (seat < buffs.size()) buffs.erase(buffs.begin() + ptrdiff_t(seat));
}

// Tells who was in it. Who still holds the record finds it empty.
Records<PartyPlayerInfo> disband(auto& party) {
    party.PartyPlayerBuffInfoList.clear();
    return std::exchange(party.PartyPlayerInfoList, {});
}

}  // namespace halvard
