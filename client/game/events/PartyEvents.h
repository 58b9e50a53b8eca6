#pragma once

// Changes of the party.

#include <string>

#include "client/base/Event.h"
#include "client/net/protocol/forward/party.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class ePartyEvent {
    OnInvitationPartyAccpet,
    OnNotiEnterParty,
    OnLeaveParty,
    OnNotiLeaveParty,
    OnNotiDestroyParty,
    OnNotiUpdatePartyPlayerInfo,
    OnNotiPartyMemberKick,
    OnNotiPartyMasterDelegate
};

EVENT(InvitationCreateParty, Rec<NotiInvitationCreateParty>)
EVENT(InvitationParty, Rec<NotiInvitationParty>)
EVENT(CreateParty)
EVENT(UpdateParty, ePartyEvent)
EVENT(RefreshHudParty)

// For name plates
EVENT(OnUnitNameUIPartyAdd, std::string /*nickname*/)
EVENT(OnUnitNameUIPartyDelete, std::string /*nickname*/)
EVENT(OnPartyPlayerInfoUnitUpdate, Rec<PartyPlayerInfo>)  // also of a member of the guild raid

}  // namespace halvard
