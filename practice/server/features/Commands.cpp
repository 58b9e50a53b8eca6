// What operators and testers ask for. Anybody may fall, and lose the connection.

#include "client/net/protocol/commands.h"

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/GuildLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/TestGetItemListLowData.h"
#include "client/net/protocol/guild.h"
#include "engine/data/Hash.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Cards.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Operator.h"
#include "practice/server/features/Relics.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Compares distances to the living enemies on the stage, leaving relics out. If there are none,
// the character itself is returned, so the caller has somebody to name as the striker in any case.
// The character must be on a stage.
Unit& nearestMonster(Character& me) {
    Unit* nearest = &me;
    float distance = INFINITY;
    for (Unit* unit : me.stage->units())
        if (unit->type == eUnitType::Enemy && unit->alive() && !relicOf(*unit) &&
            glm::distance(unit->position, me.position) < distance)
            distance = glm::distance((nearest = unit)->position, me.position);
    return *nearest;
}

// Goes through the card table of one kind and gives the character each card it lacks, except those
// with a time limit. Asking twice adds nothing the second time. The result refers to the saved
// list itself, so it holds the old cards as well as the new.
template <class Cards>
const Records<typename Cards::Card>& withEachCard(Character& me) {
    const auto& held = me.saved.*Cards::held;
    for (const CardRow& card : CardKind::of(Cards::type).cards())
        if (card.UseLimitTime == 0 && !findBy(held, &Cards::Card::Tid, card.Tid))
            gainCard<Cards>(me, card.Tid);
    return held;
}

// Searches by the GuildLevel column and not by the row's key. Null means that there is no such
// level.
Row<GuildLowData::GuildLevelInfo> guildLevel(uint32_t level) {
    for (const auto row : GuildLowData::GuildLevelInfoList)
        if (row->GuildLevel == level) return row;
    return nullptr;
}

}  // namespace

bool isOperator(const Account& account) {
    // Static, so the hash is computed at the first call only.
    static const std::string device = Hash128::of("operator").text();
    return account.device == device;
}

// Without health the character falls to the nearest monster.
ON_STAGE_REQUEST(ReqTest_SetHpMp) {
    // Zero becomes 1 here, because the death itself is left to hurt two lines below. With SetHp 0,
    // hp is set to 1 and a blow of 1 follows, so the character dies by a striker's hand. More than
    // maxHp is cut down to maxHp.
    me.hp = int32_t(std::clamp<uint32_t>(request.SetHp, 1, uint32_t(me.maxHp)));
    me.mp = int32_t(std::min<uint32_t>(request.SetMp, uint32_t(me.maxMp)));
    if (request.SetHp == 0u) hurt(nearestMonster(me), me, me.hp);
    // Read after the blow, so the reply tells the health that is left and not the one asked for.
    me.send(ResTest_SetHpMp{.CurrentHp = uint32_t(me.hp), .CurrentMp = uint32_t(me.mp)});
}

ON_REQUEST(ReqTestProtocol) {
    me.client->close();
}

ON_REQUEST(ReqGM_LevelUp) {
    // Found by nickname, so the one who gains the level may be another than the operator who asks.
    Character* who = me.server.character(*request.strNickName);
    const auto level = ExpLowData::ExpInfoList.find(request.uiLevel);
    // Works upwards only: a total equal to or below the present one is refused. This also keeps
    // the unsigned subtraction below from wrapping. With 4200 now and a TotalExp of 5000, the gain
    // is 800.
    if (!isOperator(me.account) || !who || !level || level->TotalExp <= who->user().ullExp)
        return me.refuse();
    me.send(ResGM_LevelUp{.bIsSuccess = true});
    who->gainExp(level->TotalExp - who->user().ullExp);
}

ON_REQUEST(ReqGM_GetEquipmentItem) {
    if (!isOperator(me.account) || !LowDataMgr::GetEquipInfo(request.uiEquipmentTID)) return me.refuse();
    me.send(ResGM_GetEquipmentItem{.equipmentInfo =
                                       gainPiece(me, request.uiEquipmentTID, request.ushEnchantGrade)});
    me.tellWeight();
}

ON_REQUEST(ReqGM_GetJewelItem) {
    if (!isOperator(me.account) || !LowDataMgr::GetJewelInfoInfo(request.uiJewelTID)) return me.refuse();
    const auto jewel = gainJewel(me, request.uiJewelTID);
    // Set before the reply goes out, so that the client sees the jewel with its grade.
    jewel->EnchantGrade = request.ushEnchantGrade;
    me.send(ResGM_GetJewelItem{.jewelInfo = jewel});
}

ON_REQUEST(ReqGM_GetItem) {
    const uint32_t item = request.uiItemTID;
    if (!isOperator(me.account) || !LowDataMgr::GetItemInfo(item)) return me.refuse();
    // What still fits before the count would overflow. Holding UINT64_MAX - 5 and asking for 10
    // gives 5.
    const uint64_t room = UINT64_MAX - me.count(item);
    me.send(ResGM_GetItem{.itemInfo = me.gain(item, std::min<uint64_t>(request.ullItemCount, room))});
    me.tellWeight();
}

// The reply tells how many there are now.
ON_REQUEST(ReqTest_GetItems) {
    const auto set = TestGetItemListLowData::ItemListInfoInfoList.find(request.Tid);
    if (!isOperator(me.account) || !set) return me.refuse();
    ResTest_GetItems reply;
    // Every item of the set comes in the same number, ItemCnt.
    for (uint32_t item : set->ItemTids.ids()) {
        const auto stack = reply.AddItemInfo.emplace_back(me.gain(item, set->ItemCnt));
        stack->Cnt = me.count(item);
    }
    me.send(reply);
    me.tellWeight();
}

ON_REQUEST(ReqTest_AddExp) {
    if (!isOperator(me.account)) return me.refuse();
    UserInfo& user = me.user();
    // The cast lets the request lower the tendency too, and the sum stops at the ends of int32_t
    // instead of overflowing.
    user.iTendency = saturatingAdd(*user.iTendency, int32_t(*request.AddTendency));
    me.looks[eUnitSyncFlagType_Tendency] = {{double(user.iTendency)}};
    // Cut so that the total can't pass UINT64_MAX. The reply tells this amount, which may be less
    // than was asked for.
    const uint64_t exp = std::min<uint64_t>(request.ullAddExp, UINT64_MAX - user.ullExp);
    me.send(ResTest_AddExp{.ullAddExp = exp, .AddTendency = request.AddTendency});
    me.gainExp(exp);
}

ON_REQUEST(ReqTest_GetAllPolymorph) {
    if (!isOperator(me.account)) return me.refuse();
    // The missing cards are gained while the reply is being built, so it lists the full
    // collection. The stats are refreshed afterwards because they have to take in the new cards.
    me.send(ResTest_GetAllPolymorph{.listPolymorphInfo = withEachCard<PolymorphCards>(me)});
    me.refreshStats();
}

ON_REQUEST(ReqTest_GetAllPet) {
    if (!isOperator(me.account)) return me.refuse();
    me.send(ResTest_GetAllPet{.listPetInfo = withEachCard<PuppetCards>(me)});
    me.refreshStats();
}

ON_REQUEST(ReqTest_GuildLevelUp) {
    Guild* guild = guildOf(me);
    const auto level = guildLevel(request.GuildLevel);
    // Checked together before anything is written, so a refusal leaves the guild as it was.
    if (!isOperator(me.account) || !guild || !level) return me.refuse();
    // The total is set outright, not added to, so a guild can also go down this way. Gaining 0
    // afterwards adds nothing and only lets the guild act on its new total before it is sent out.
    guild->info().ullExp = level->GuildTotalExp;
    guild->gainExp(0);
    me.send(ResTest_GuildLevelUp{.Guildinfo = guild->data.Guildinfo});
    guild->sendAll(NotiGuildInfoModify{.Guildinfo = guild->data.Guildinfo}, &me);
}

}  // namespace halvard::practice
