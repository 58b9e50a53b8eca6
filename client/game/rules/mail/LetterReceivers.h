#pragma once

// To whom a letter may go, as the writing screen offers them. Any other name may be typed.

#include <string>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild.h"

namespace halvard {

enum class ReceiverList { Friend, Alert, GuildRank, AlertGuild };

struct LetterReceiver {
    std::string Name;
    uint32_t Cid = 0;  // of a character; 0 for a guild
    uint32_t MarkFgId = 0, MarkBgId = 0;
    uint32_t Ranking = 0;  // 0 without one
};

std::vector<LetterReceiver> receiversIn(ReceiverList list);  // none of GuildRank, which the server tells
// By rank, but the player's own guild first, ranked or not.
std::vector<LetterReceiver> rankedGuilds(const Records<GuildRankingInfo>& ranking);

}  // namespace halvard
