#pragma once

// The raid of a guild, and the dungeons that it opens for one.

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/party.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// True for any other stage. A raid's has to be open, and the character in the raid of its guild.
bool mayEnterRaid(Character& me, const StageLowData::StageInfoInfo& stage);
bool isInRaid(const Character& me);
bool isInRaidDungeon(const Character& me);
std::vector<Character*> raidersWith(const Character& me, bool ofItsPartyOnly);  // and itself
void leaveRaid(Character& me);            // if it is in one, and its dungeon too
void tellRaidOfState(Character& member);  // if it has changed
void shareRaidTarget(Character& me, const ReqTargetShare& request);

}  // namespace halvard::practice
