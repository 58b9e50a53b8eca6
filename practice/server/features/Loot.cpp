// What any monster leaves behind now and then. What the settings of its finder exclude stays where it lies.

#include "practice/server/features/Loot.h"

#include <algorithm>

#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/settings.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {

bool picksUp(const Character& me, eGameOptionType kind) {
    const auto excludes = [&me](eGameOptionType option) {
        const auto chosen = findBy(me.saved.listGameOptionInfo, &GameOptionInfo::GameOptionType, option);
        return chosen && chosen->OptionValue != 0u;
    };
    const auto limit = me.stats.find(eUnitStat::UnitStat_Weight);
    const bool isOverloaded = limit != me.stats.end() && me.weight() >= limit->second;
    return !excludes(kind) &&
           !(isOverloaded && excludes(eGameOptionType::eGameOptionType_DropItemLimitWeight));
}

struct KillCount {
    uint32_t kills = 0;
};

ON(looting, findSomething, Character& me, const Unit& monster, NotiMonsterDrop& drop) {
    using enum eGameOptionType;
    constexpr uint32_t killsForOne = 3;
    constexpr std::pair<eGameOptionType, uint32_t> finds[] = {
        {eGameOptionType_DropItemLimitMakingMaterial, 902100062},  // a pelt
        {eGameOptionType_DropItemLimitEquipment, 902100001},       // a notched blade
        {eGameOptionType_DropItemLimitEtc, 303310011},             // a scroll
        {eGameOptionType_DropItemLimitRune, 902100041}};
    const uint32_t kills = ++me.extra<KillCount>().kills;
    if (kills % killsForOne != 0) return;
    const auto [kind, tid] = finds[kills / killsForOne % std::size(finds)];
    Character& finder = whoseTurn(me);
    if (!picksUp(finder, kind)) return;
    if (kind == eGameOptionType_DropItemLimitRune && !hasRoom(finder, eItemType::eItemType_Rune, tid)) return;
    const auto party = partyOf(me);
    NotiMonsterDrop toldToAll{.PlayerSuid = finder.suid, .MonsterSuid = monster.suid};
    NotiMonsterDrop& found = party.empty() ? drop : toldToAll;
    if (kind == eGameOptionType_DropItemLimitEquipment)
        found.listEquipmentInfo.push_back(gainPiece(finder, tid));
    else if (kind == eGameOptionType_DropItemLimitRune)
        found.listRuneInfo.push_back(gainRune(finder, tid));
    else
        found.listItemInfo.push_back(finder.gain(tid, 1));
    for (Character* mate : party) mate->send(toldToAll);
    finder.tellWeight();
}

}  // namespace halvard::practice
