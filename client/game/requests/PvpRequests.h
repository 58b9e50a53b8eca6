#pragma once

// The player's fights with other players.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/pvp.h"

namespace halvard::MClient {

void PvpListInfo(OnReply<ResPvpListInfo> = {});
void PvpDetailInfo(uint64_t ullPvpListGsn, OnReply<ResPvpDetailInfo> = {});
// What the opponent gets to read.
void SetPvpText(const std::string& Wintext, const std::string& Losetext, const std::string& Teasetext,
                OnReply<ResSetPvpText> = {});
void PvpMockery(uint64_t pvp_list_gsn, OnReply<ResPvpMockery> = {});
void PvpRevenge(uint64_t pvp_list_gsn, OnReply<ResPvpRevenge> = {});

}  // namespace halvard::MClient
