/*
 * Declares the questions about castles, sieges and their records. Each function takes a reply
 * handler typed by its own answer, and the handler defaults to an empty one, so a caller may leave
 * it out.
 */
#pragma once

// Castles, and the wars of guilds for them.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/siege.h"

namespace halvard::MClient {

void EarlSiegeDeclare(uint32_t uiCastleListTID, OnReply<ResEarlSiegeDeclare> = {});
void CastleInfo(uint32_t uiCastleListTID, OnReply<ResCastleInfo> = {});
void CastleInfoListList(OnReply<ResCastleInfoList> = {});
void SiegeGuildInfoList(uint32_t uiCastleListTID, OnReply<ResSiegeGuildInfoList> = {});
void SiegeRecord(OnReply<ResSiegeRecord> = {});
void SiegeRankingGuild(OnReply<ResSiegeRankingGuild> = {});
void SiegeRankingUser(OnReply<ResSiegeRankingUser> = {});

}  // namespace halvard::MClient
