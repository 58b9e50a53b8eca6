#pragma once

// The character's party. It is never in a party and in a guild raid at once.

#include <cstdint>
#include <string>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/party.h"

namespace halvard {

struct PartyStore : Store<PartyStore> {
    Rec<PartyInfo> m_PartyInfo;  // none outside a party; its members and their buffs are parallel lists

    Rec<PartyPlayerInfo> member(uint64_t Cuid) const;  // none if there is none

    // All of these tell the name plates, and nobody else.
    void join(const Rec<PartyInfo>&);
    void DropParty();  // who still holds the record finds it without members
    // Only in a party. One who is a member already is replaced.
    void addMember(const Rec<PartyPlayerInfo>&, const Rec<PartyPlayerBuffInfo>&);
    void removeMember(uint64_t Cuid);
};

// "Party 1" for the index 0.
std::string GetPartyLocaleName(uint32_t inPartyIndex);

// The copy shares no record with the original, and keeps its own where that has none.
void DeepCopyPartyPlayerInfo(Rec<PartyPlayerInfo>& inToInfo, const Rec<PartyPlayerInfo>& inFromInfo,
                             uint32_t inPartySlot);

}  // namespace halvard
