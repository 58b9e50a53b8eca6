/*
 * Packs commands of operators and testers into protocol messages, without checking levels, counts
 * or rights on the way. Commands with a callback use ask and can be waited for; the five without
 * one use send, and their caller gets no result. Some functions share their name with the message
 * they send, which decides how the message type has to be written.
 */
#include "client/game/requests/CommandRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/settings.h"

namespace halvard {

void MClient::GM_LevelUp(const std::string& strNickName, uint32_t uiLevel, OnReply<ResGM_LevelUp> callback) {
    ask(ReqGM_LevelUp{.strNickName = strNickName, .uiLevel = uiLevel}, callback);
}

// The grade has 16 bits, so callers must keep it within 65535: a wider 70000 would be cut to 4464
// before it gets here.
void MClient::GM_GetEquipmentItem(uint32_t uiEquipmentTID, uint16_t ushEnchantGrade,
                                  OnReply<ResGM_GetEquipmentItem> callback) {
    ask(ReqGM_GetEquipmentItem{.uiEquipmentTID = uiEquipmentTID, .ushEnchantGrade = ushEnchantGrade},
        callback);
}

void MClient::GM_GetItem(uint32_t uiItemTID, uint64_t ullItemCount, OnReply<ResGM_GetItem> callback) {
    ask(ReqGM_GetItem{.uiItemTID = uiItemTID, .ullItemCount = ullItemCount}, callback);
}

void MClient::GM_GetJewelItem(uint32_t uiJewelTID, uint16_t ushEnchantGrade,
                              OnReply<ResGM_GetJewelItem> callback) {
    ask(ReqGM_GetJewelItem{.uiJewelTID = uiJewelTID, .ushEnchantGrade = ushEnchantGrade}, callback);
}

// The three progress values keep their order: 5, 0, 2 sends uiProgress_1 as 5, uiProgress_2 as 0
// and uiProgress_3 as 2. A zero is a value like the others, not a sign to skip that one.
void MClient::GM_SetGuildQuestProgress(uint64_t ullGuildGsn, uint32_t uiGuildQuestTID, uint32_t uiProgress_1,
                                       uint32_t uiProgress_2, uint32_t uiProgress_3,
                                       OnReply<ResGM_SetGuildQuestProgress> callback) {
    ask(ReqGM_SetGuildQuestProgress{.ullGuildGsn = ullGuildGsn,
                                    .uiGuildQuestTID = uiGuildQuestTID,
                                    .uiProgress_1 = uiProgress_1,
                                    .uiProgress_2 = uiProgress_2,
                                    .uiProgress_3 = uiProgress_3},
        callback);
}

void MClient::ReqTest_AddExp(uint64_t ullAddExp, uint32_t AddTendency, OnReply<ResTest_AddExp> callback) {
    // Inside this function the bare name ReqTest_AddExp finds the function itself, which hides the
    // message type of the same name. Without halvard:: this would not compile; the other functions
    // whose names start with Req need it for the same reason.
    ask(halvard::ReqTest_AddExp{.ullAddExp = ullAddExp, .AddTendency = AddTendency}, callback);
}

// Both values travel in one message, so a caller that wants to change only one must still supply
// the other.
void MClient::ReqTest_SetHpMp(uint32_t SetHp, uint32_t SetMp, OnReply<ResTest_SetHpMp> callback) {
    ask(halvard::ReqTest_SetHpMp{.SetHp = SetHp, .SetMp = SetMp}, callback);
}

void MClient::Test_SetQuestAddProgress(uint64_t QuestTid, uint32_t Progress_1, uint32_t Progress_2,
                                       uint32_t Progress_3, OnReply<ResTest_SetQuestAddProgress> callback) {
    // No halvard:: is needed here, as the function's name lacks the Req of the message.
    ask(ReqTest_SetQuestAddProgress{.QuestTid = QuestTid,
                                    .Progress_1 = Progress_1,
                                    .Progress_2 = Progress_2,
                                    .Progress_3 = Progress_3},
        callback);
}

// GuildGsn is always 0, so the caller cannot choose a guild.
void MClient::Test_ResetGuildDatas() {
    send(ReqTest_ResetGuildDatas{.GuildGsn = 0});
}

void MClient::ReqTest_GetAllPolymorph(OnReply<ResTest_GetAllPolymorph> callback) {
    ask(halvard::ReqTest_GetAllPolymorph{.Test = true}, callback);
}

void MClient::ReqTest_GetAllPet(OnReply<ResTest_GetAllPet> callback) {
    ask(halvard::ReqTest_GetAllPet{.Test = true}, callback);
}

void MClient::Test_SetMainQuest(uint32_t QuestTid, OnReply<ResTest_SetMainQuest> callback) {
    ask(ReqTest_SetMainQuest{.QuestTid = QuestTid}, callback);
}

void MClient::Test_GuildLevelUp(uint32_t GuildLevel, OnReply<ResTest_GuildLevelUp> callback) {
    ask(ReqTest_GuildLevelUp{.GuildLevel = GuildLevel}, callback);
}

// The whole list goes out in a single request, and there is one answer for it.
void MClient::Test_AddItemCollection(const std::vector<uint32_t>& Tid,
                                     OnReply<ResTest_AddItemCollection> callback) {
    ask(ReqTest_AddItemCollection{.Tid = Tid}, callback);
}

void MClient::ReqTest_GetItems(uint32_t Tid, OnReply<ResTest_GetItems> callback) {
    ask(halvard::ReqTest_GetItems{.Tid = Tid}, callback);
}

// The message is sent without setting a field, and nothing tells the caller when the tables are
// loaded.
void MClient::TableReLoad() {
    send(ReqTableReLoad());
}

void MClient::TestProtocol(uint32_t TestValue_1) {
    send(ReqTestProtocol{.TestValue_1 = TestValue_1});
}

// Both numbers are passed on as they are; no unit is converted and no limit applied.
void MClient::SetDBSleep(uint32_t Cnt, uint32_t Time) {
    send(ReqSetDBSleep{.Cnt = Cnt, .Time = Time});
}

// Despite the name nothing is returned: the call only reports Suid and the position, split into
// its three coordinates.
void MClient::GetMyServerPos(uint32_t Suid, Vec3 Pos) {
    send(ReqGetMyServerPos{.Suid = Suid, .CurrentX = Pos.x, .CurrentY = Pos.y, .CurrentZ = Pos.z});
}

}  // namespace halvard
