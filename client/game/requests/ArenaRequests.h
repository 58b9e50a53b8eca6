#pragma once

// The arena, in which players bet tickets on fighting monsters.

#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/arena_betting.h"
#include "client/net/protocol/forward/arena_war.h"

namespace halvard::MClient {

void MonsterBattleEnter(OnReply<ResMonsterWarEnter> = {});
void MonsterBattleLeave(OnReply<ResMonsterWarLeave> = {});

void MonsterBattleBatting(uint32_t BattleGsn, uint32_t MonsterId, uint32_t ItemTid,
                          OnReply<ResMonsterWarBatting> = {});
// Settles a bet.
void MonsterBattleCalculate(uint64_t BattleBattingGsn, OnReply<ResMonsterWarCalculate> = {});
// Cheers for a monster. There is no reply.
void MonsterWarBuffClick(uint64_t BattleGsn, uint32_t MonsterTid);

void GetMonsterWarResult(const std::vector<uint64_t>& BattleGsns, OnReply<ResGetMonsterWarResult> = {});
// Their earlier fights with each other.
void GetMonsterWarMatchData(uint32_t MonsterTid1, uint32_t MonsterTid2,
                            OnReply<ResGetMonsterWarMatchData> = {});
void GetMonsterWarBattingData(OnReply<ResGetMonsterWarBattingData> = {});
// The same as GetMonsterWarMatchData in the older arena.
void GetMonsterBattleScore(uint32_t MonsterId_1, uint32_t MonsterId_2,
                           OnReply<ResGetMonsterBattleScore> = {});
// There gold is bet.
void BetOnMonster(uint64_t BattleId, uint32_t MonsterId, uint32_t BuyCnt,
                  OnReply<ResMonsterBattleBatting> = {});
void ClaimMonsterBet(uint32_t BattleBattingGsn, OnReply<ResMonsterBattleCalculate> = {});

}  // namespace halvard::MClient
