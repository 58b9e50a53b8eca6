#pragma once

// Finding company.

#include "client/net/protocol/forward/party.h"
#include "practice/server/Character.h"

namespace halvard::practice {

inline constexpr auto kNobodyOfThatName = NetError(14004), kNotOnline = NetError(-3124);

Character* onlineOther(Character& me, std::string_view name);  // none if nobody else of that name is playing
std::vector<Character*> partyOf(Character& me);                // its leader first; empty without a party
void leaveParty(Character& me);                                // and takes its invitations back
// Whoever is with the killer learns as much from it, and his quests count it.
void teachMates(const Character& killer, const std::vector<Character*>& mates, const Unit& monster);
Character& whoseTurn(Character& killer);  // who gets what a monster leaves, by the party's rule

// A member as the others see it on the HUD
Rec<PartyPlayerInfo> playerInfo(const Character& member);
Rec<PartyPlayerBuffInfo> buffInfo(const Character& member);

}  // namespace halvard::practice
