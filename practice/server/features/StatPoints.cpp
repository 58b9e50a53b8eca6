// Spending stat points; levels bring them.

#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/net/protocol/status.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

ON_REQUEST(ReqChangeUnitStat) {
    const auto row = LowDataMgr::GetCharacterInfo(me.tid);
    UserInfo& user = me.user();
    // The numbers are 64 bits wide so that the sums below have room. The array is const, but spent
    // is a reference, so the second loop can still write to the character through it.
    struct {
        uint64_t added, own, limit;
        Opt<uint32_t>& spent;
    } const stats[] = {{request.StrStat, row->Strength, row->MaxStrengthLimit, user.StrStat},
                       {request.DexStat, row->Dexterity, row->MaxDexterityLimit, user.DexStat},
                       {request.IntStat, row->Intelligence, row->MaxIntelligenceLimit, user.IntStat},
                       {request.ConStat, row->Constitution, row->MaxConstitutionLimit, user.ConStat},
                       {request.WisStat, row->Wisdom, row->MaxWisdomLimit, user.WisStat}};
    uint64_t sum = 0;
    // Nothing is changed until every stat has passed. With 10 of its own, 5 spent and a limit of
    // 18, 3 more are accepted and 4 refuse the whole request. A stat that gets nothing is not
    // checked, so one at its limit does not block the others.
    for (const auto& stat : stats) {
        sum += stat.added;
        if (stat.added && stat.own + stat.spent + stat.added > stat.limit) return me.refuse();
    }
    if (sum == 0 || sum > user.StatPoint) return me.refuse();

    for (const auto& stat : stats) stat.spent += uint32_t(stat.added);
    user.StatPoint -= uint32_t(sum);
    me.send(ResChangeUnitStat{.Userinfo = me.saved.Userinfo});
    me.refreshStats();
}

ON(gifts, giveStatPoints, Character& me) {
    me.user().StatPoint += 10;
}

}  // namespace halvard::practice
