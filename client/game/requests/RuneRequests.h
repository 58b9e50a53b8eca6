/*
 * Declares the requests that appraise, enchant and mix runes.
 */
#pragma once

// Appraising and improving runes.

#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/runes.h"

namespace halvard::MClient {

// Takes serials already cut to 32 bits, so the caller has to check their range.
void RuneAppraise(const std::vector<uint32_t>& Gsns, OnReply<ResRuneAppraise> callback);
void RuneEnchant(uint64_t Gsn, OnReply<ResRuneEnchant> callback);
void RuneMix(uint64_t MainGsn, uint64_t SubGsn, OnReply<ResRuneMix> callback);

}  // namespace halvard::MClient
