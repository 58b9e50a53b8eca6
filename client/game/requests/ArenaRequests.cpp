/*
 * Turns each arena call into one protocol message and hands it to the connection. Calls with a
 * callback go through ask, which brings the answer back to it; the cheer goes through send, as
 * nothing answers it. MonsterWar messages belong to the newer arena and MonsterBattle messages to
 * the older one, whatever the function is called. No state is kept here, so battle, monster and
 * bet numbers have to come from the caller.
 */
#include "client/game/requests/ArenaRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/arena_betting.h"
#include "client/net/protocol/arena_war.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace halvard {

void MClient::MonsterBattleEnter(OnReply<ResMonsterWarEnter> callback) {
    ask(ReqMonsterWarEnter{.Cuid = 0}, callback);
}

void MClient::MonsterBattleLeave(OnReply<ResMonsterWarLeave> callback) {
    ask(ReqMonsterWarLeave{.Cuid = 0}, callback);
}

// The message orders its fields differently from the parameters: a call with 7, 3, 50 sends
// ItemTid 50, BattingGsn 7 and MonsterTid 3. All three are uint32_t, so arguments in the wrong
// order still compile.
void MClient::MonsterBattleBatting(uint32_t BattleGsn, uint32_t MonsterId, uint32_t ItemTid,
                                   OnReply<ResMonsterWarBatting> callback) {
    logMessage(formatText("BattleGsn {0} , MonsterId {1} , ItemTid {2}", BattleGsn, MonsterId, ItemTid));
    ask(ReqMonsterWarBatting{.ItemTid = ItemTid, .BattingGsn = BattleGsn, .MonsterTid = MonsterId}, callback);
}

void MClient::MonsterBattleCalculate(uint64_t BattleBattingGsn, OnReply<ResMonsterWarCalculate> callback) {
    ask(ReqMonsterWarCalculate{.BattingGsn = BattleBattingGsn}, callback);
}

void MClient::MonsterWarBuffClick(uint64_t BattleGsn, uint32_t MonsterTid) {
    send(ReqMonsterWarBuffClick{.CurrentMonsterWarGsn = BattleGsn, .TargetMonsterTid = MonsterTid});
}

// One request covers the whole list; an empty list is sent as well, not answered here.
void MClient::GetMonsterWarResult(const std::vector<uint64_t>& BattleGsns,
                                  OnReply<ResGetMonsterWarResult> callback) {
    ask(ReqGetMonsterWarResult{.MonsterWarGsn = BattleGsns}, callback);
}

void MClient::GetMonsterWarMatchData(uint32_t MonsterTid1, uint32_t MonsterTid2,
                                     OnReply<ResGetMonsterWarMatchData> callback) {
    ask(ReqGetMonsterWarMatchData{.MonsterTid_1 = MonsterTid1, .MonsterTid_2 = MonsterTid2}, callback);
}

// Cuid is fixed at 1 here, whereas entering and leaving send 0.
void MClient::GetMonsterWarBattingData(OnReply<ResGetMonsterWarBattingData> callback) {
    ask(ReqGetMonsterWarBattingData{.Cuid = 1}, callback);
}

void MClient::GetMonsterBattleScore(uint32_t MonsterId_1, uint32_t MonsterId_2,
                                    OnReply<ResGetMonsterBattleScore> callback) {
    ask(ReqGetMonsterBattleScore{.MonsterId_1 = MonsterId_1, .MonsterId_2 = MonsterId_2}, callback);
}

// BuyCnt goes out as given; neither a limit nor the gold at hand is checked here.
void MClient::BetOnMonster(uint64_t BattleId, uint32_t MonsterId, uint32_t BuyCnt,
                           OnReply<ResMonsterBattleBatting> callback) {
    ask(ReqMonsterBattleBatting{.BattleId = BattleId, .MonsterId = MonsterId, .BuyCnt = BuyCnt}, callback);
}

void MClient::ClaimMonsterBet(uint32_t BattleBattingGsn, OnReply<ResMonsterBattleCalculate> callback) {
    ask(ReqMonsterBattleCalculate{.BattleBattingGsn = BattleBattingGsn}, callback);
}

}  // namespace halvard
