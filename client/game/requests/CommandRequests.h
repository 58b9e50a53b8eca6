/*
 * Declares commands that raise levels, hand out items, set progress or act on the server itself.
 * Those with a callback require one, if only {}, and their answers can be awaited with answerOf.
 * The others are sent and forgotten, so a caller must not count on their effect when the call
 * returns.
 */
#pragma once

// Commands of operators and testers. The server decides who may give them.

#include <string>
#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/commands.h"
#include "engine/core/Math.h"

namespace halvard::MClient {

void GM_LevelUp(const std::string& strNickName, uint32_t uiLevel, OnReply<ResGM_LevelUp> callback);
// The enchant grade here and for jewels is a uint16_t, so larger numbers are cut without an error.
void GM_GetEquipmentItem(uint32_t uiEquipmentTID, uint16_t ushEnchantGrade,
                         OnReply<ResGM_GetEquipmentItem> callback);
void GM_GetItem(uint32_t uiItemTID, uint64_t ullItemCount, OnReply<ResGM_GetItem> callback);
void GM_GetJewelItem(uint32_t uiJewelTID, uint16_t ushEnchantGrade, OnReply<ResGM_GetJewelItem> callback);
void GM_SetGuildQuestProgress(uint64_t ullGuildGsn, uint32_t uiGuildQuestTID, uint32_t uiProgress_1,
                              uint32_t uiProgress_2, uint32_t uiProgress_3,
                              OnReply<ResGM_SetGuildQuestProgress> callback);

// This and the other functions starting with Req have the same names as message types in halvard.
// Code inside MClient must write halvard:: to reach the types.
void ReqTest_AddExp(uint64_t ullAddExp, uint32_t AddTendency, OnReply<ResTest_AddExp> callback);
void ReqTest_SetHpMp(uint32_t SetHp, uint32_t SetMp, OnReply<ResTest_SetHpMp> callback);
// The quest number has 64 bits here but 32 in Test_SetMainQuest.
void Test_SetQuestAddProgress(uint64_t QuestTid, uint32_t Progress_1, uint32_t Progress_2,
                              uint32_t Progress_3, OnReply<ResTest_SetQuestAddProgress> callback);
void Test_ResetGuildDatas();
void ReqTest_GetAllPolymorph(OnReply<ResTest_GetAllPolymorph> callback);
void ReqTest_GetAllPet(OnReply<ResTest_GetAllPet> callback);
void Test_SetMainQuest(uint32_t QuestTid, OnReply<ResTest_SetMainQuest> callback);
void Test_GuildLevelUp(uint32_t GuildLevel, OnReply<ResTest_GuildLevelUp> callback);
void Test_AddItemCollection(const std::vector<uint32_t>& Tid, OnReply<ResTest_AddItemCollection> callback);
void ReqTest_GetItems(uint32_t Tid, OnReply<ResTest_GetItems> callback);

void TableReLoad();
void TestProtocol(uint32_t TestValue_1);
void SetDBSleep(uint32_t Cnt, uint32_t Time);
void GetMyServerPos(uint32_t Suid, Vec3 Pos);

}  // namespace halvard::MClient
