/*
 * Fills and sends the GM and test requests. Those with a callback go through ask; the others go
 * through send, and their callers are told nothing here. Values are passed on unchecked, so ranges
 * and unknown ids are not caught on this side. Some methods have the same name as the request they
 * send, which decides how the request type must be written. ReqRayTest alone takes its data from
 * the world instead of from its arguments.
 */
#include "client/net/requests/CommandRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/settings.h"
#include "client/net/protocol/units.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

// The nickname goes out exactly as typed, neither trimmed nor tested for being empty.
void MClient::GM_LevelUp(const std::string& strNickName, uint32_t uiLevel, OnReply<ResGM_LevelUp> callback) {
    ReqGM_LevelUp request;
    request.strNickName = strNickName;
    request.uiLevel = uiLevel;
    ask(request, callback);
}

// The grade is only 16 bits wide, so a larger number is cut by the conversion at the call, before
// the request is filled. The same goes for GM_GetJewelItem.
void MClient::GM_GetEquipmentItem(uint32_t uiEquipmentTID, uint16_t ushEnchantGrade,
                                  OnReply<ResGM_GetEquipmentItem> callback) {
    ReqGM_GetEquipmentItem request;
    request.uiEquipmentTID = uiEquipmentTID;
    request.ushEnchantGrade = ushEnchantGrade;
    ask(request, callback);
}

void MClient::GM_GetItem(uint32_t uiItemTID, uint64_t ullItemCount, OnReply<ResGM_GetItem> callback) {
    ReqGM_GetItem request;
    request.uiItemTID = uiItemTID;
    request.ullItemCount = ullItemCount;
    ask(request, callback);
}

void MClient::GM_GetJewelItem(uint32_t uiJewelTID, uint16_t ushEnchantGrade,
                              OnReply<ResGM_GetJewelItem> callback) {
    ReqGM_GetJewelItem request;
    request.uiJewelTID = uiJewelTID;
    request.ushEnchantGrade = ushEnchantGrade;
    ask(request, callback);
}

// The three progress values are plain numbers of one type in a row, and their order is all that
// tells them apart. All three are set at every call, so a value that should stay must be passed
// again.
void MClient::GM_SetGuildQuestProgress(uint64_t ullGuildGsn, uint32_t uiGuildQuestTID, uint32_t uiProgress_1,
                                       uint32_t uiProgress_2, uint32_t uiProgress_3,
                                       OnReply<ResGM_SetGuildQuestProgress> callback) {
    ReqGM_SetGuildQuestProgress request;
    request.ullGuildGsn = ullGuildGsn;
    request.uiGuildQuestTID = uiGuildQuestTID;
    request.uiProgress_1 = uiProgress_1;
    request.uiProgress_2 = uiProgress_2;
    request.uiProgress_3 = uiProgress_3;
    ask(request, callback);
}

void MClient::ReqTest_AddExp(uint64_t ullAddExp, uint32_t AddTendency, OnReply<ResTest_AddExp> callback) {
    // Inside MClient the bare name means this method, which hides the struct. Without halvard::
    // the line would not compile.
    halvard::ReqTest_AddExp request;
    request.ullAddExp = ullAddExp;
    request.AddTendency = AddTendency;
    ask(request, callback);
}

void MClient::ReqTest_SetHpMp(uint32_t SetHp, uint32_t SetMp, OnReply<ResTest_SetHpMp> callback) {
    // Qualified for the same reason as in ReqTest_AddExp. Both values are set, so there is no way
    // to send only one of them.
    halvard::ReqTest_SetHpMp request;
    request.SetHp = SetHp;
    request.SetMp = SetMp;
    ask(request, callback);
}

// QuestTid has 64 bits here but 32 in Test_SetMainQuest, so an id cannot be handed from one to the
// other without regard to its width.
void MClient::Test_SetQuestAddProgress(uint64_t QuestTid, uint32_t Progress_1, uint32_t Progress_2,
                                       uint32_t Progress_3, OnReply<ResTest_SetQuestAddProgress> callback) {
    ReqTest_SetQuestAddProgress request;
    request.QuestTid = QuestTid;
    request.Progress_1 = Progress_1;
    request.Progress_2 = Progress_2;
    request.Progress_3 = Progress_3;
    ask(request, callback);
}

void MClient::Test_ResetGuildDatas() {
    // The caller names no guild: GuildGsn goes out as 0, and no reply is passed back.
    send(with(&ReqTest_ResetGuildDatas::GuildGsn, 0));
}

void MClient::ReqTest_GetAllPolymorph(OnReply<ResTest_GetAllPolymorph> callback) {
    // The field is a fixed true, since the caller has nothing to choose. The struct needs its
    // namespace here too, even behind the member pointer.
    ask(with(&halvard::ReqTest_GetAllPolymorph::Test, true), callback);
}

void MClient::ReqTest_GetAllPet(OnReply<ResTest_GetAllPet> callback) {
    ask(with(&halvard::ReqTest_GetAllPet::Test, true), callback);
}

void MClient::Test_SetMainQuest(uint32_t QuestTid, OnReply<ResTest_SetMainQuest> callback) {
    ask(with(&ReqTest_SetMainQuest::QuestTid, QuestTid), callback);
}

void MClient::Test_GuildLevelUp(uint32_t GuildLevel, OnReply<ResTest_GuildLevelUp> callback) {
    ask(with(&ReqTest_GuildLevelUp::GuildLevel, GuildLevel), callback);
}

void MClient::Test_AddItemCollection(const std::vector<uint32_t>& Tid,
                                     OnReply<ResTest_AddItemCollection> callback) {
    // The whole list travels in one request, so there is one callback for all its entries, not one
    // for each.
    ask(with(&ReqTest_AddItemCollection::Tid, Tid), callback);
}

void MClient::ReqTest_GetItems(uint32_t Tid, OnReply<ResTest_GetItems> callback) {
    ask(with(&halvard::ReqTest_GetItems::Tid, Tid), callback);
}

void MClient::ReqRayTest() {
    // MainPlayer can be null, and so can its target. In both cases the method returns without
    // sending or reporting anything.
    const auto player = CharacterMgr::instance()->MainPlayer;
    const auto unit = player ? player->targets.TargetUnit() : nullptr;
    if (!unit) return;
    // Read once, at the moment of the call; a target that moves afterwards does not change what is
    // sent.
    const Vec3 target = unit->object()->position();
    halvard::ReqRayTest request;
    // The nested record has to be created before it can be filled. `position` refers to the same
    // record as the request does, so the coordinates written below are part of what is sent.
    const auto position = request.TargetPositionInfo = makeRec<PositionInfo>();
    position->x = target.x;
    position->y = target.y;
    position->z = target.z;
    send(request);
}

void MClient::TableReLoad() {
    // Sent with no field set: the type of the request says everything.
    send(ReqTableReLoad());
}

void MClient::TestProtocol(uint32_t TestValue_1) {
    send(with(&ReqTestProtocol::TestValue_1, TestValue_1));
}

// Cnt and Time have the same type, so swapped arguments would compile and go out unnoticed.
void MClient::SetDBSleep(uint32_t Cnt, uint32_t Time) {
    ReqSetDBSleep request;
    request.Cnt = Cnt;
    request.Time = Time;
    send(request);
}

// The vector is split into three separate fields, unlike in ReqRayTest, which nests them in a
// PositionInfo.
void MClient::GetMyServerPos(uint32_t Suid, Vec3 Pos) {
    ReqGetMyServerPos request;
    request.Suid = Suid;
    request.CurrentX = Pos.x;
    request.CurrentY = Pos.y;
    request.CurrentZ = Pos.z;
    send(request);
}

}  // namespace halvard
