#pragma once

// Wearing, appraising and improving runes.

#include <span>
#include <vector>

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResRuneAppraise;
struct ResRuneDecomposition;
struct ResRuneEnchant;
struct ResRuneEquip;
struct ResRuneMix;
struct ResRuneUnEquip;

namespace MClient {

void RuneEquip(uint64_t Gsn, OnReply<ResRuneEquip> callback);
void RuneUnEquip(uint64_t Gsn, OnReply<ResRuneUnEquip> callback);
void RuneAppraise(const std::vector<uint32_t>& Gsns, OnReply<ResRuneAppraise> callback);
void RuneEnchant(uint64_t Gsn, OnReply<ResRuneEnchant> callback);
void RuneMix(uint64_t MainGsn, uint64_t SubGsn, OnReply<ResRuneMix> callback);
void RuneDecomposition(std::span<const uint64_t> Gsns, OnReply<ResRuneDecomposition> callback);

}  // namespace MClient
}  // namespace halvard
