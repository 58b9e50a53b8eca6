// Monsters leave behind, now and then, what they are advertised with. What the settings of its finder exclude
// stays where it lies.

#include "practice/server/features/Loot.h"

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/settings.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {

// With the next thing he might carry so much that he cannot fight.
static bool isLoaded(const Character& me) {
    // The value of the row is a share of the weight limit in ten-thousandths, and oneThing takes a
    // further twentieth of the limit off it. If the row held 9000, most would be 0.9 - 0.05 =
    // 0.85, and with a limit of 1000 he would count as loaded from 850 on.
    constexpr uint32_t overloadedFrom = 10000306;  // in ten-thousandths of the limit
    constexpr float oneThing = 0.05f;
    const auto limit = me.stats.find(eUnitStat::UnitStat_Weight);
    const float most = float(LowDataMgr::GetConfigValue(overloadedFrom)) * 1e-4f - oneThing;
    // Without a weight limit among the stats nobody is loaded. The test for end() must come first,
    // as limit is read after it.
    return limit != me.stats.end() && me.weight() >= limit->second * most;
}

bool picksUp(const Character& me, eGameOptionType kind) {
    // An option that was never saved excludes nothing; a saved one does so with any value but 0.
    const auto excludes = [&me](eGameOptionType option) {
        const auto chosen = findBy(me.saved.listGameOptionInfo, &GameOptionInfo::GameOptionType, option);
        return chosen && chosen->OptionValue != 0u;
    };
    // The weight option has a say only once isLoaded holds. Until then the option for the kind
    // decides alone.
    return !excludes(kind) &&
           !(isLoaded(me) && excludes(eGameOptionType::eGameOptionType_DropItemLimitWeight));
}

// The option that leaves such a thing lying.
static eGameOptionType limitOf(eItemType kind, uint32_t tid) {
    using enum eGameOptionType;
    // Only equipment and runes are told apart by kind alone. Stacks need their row in the item
    // table, and whatever is left, jewels included, falls under the Etc option.
    if (kind == eItemType::eItemType_Equipment) return eGameOptionType_DropItemLimitEquipment;
    if (kind == eItemType::eItemType_Rune) return eGameOptionType_DropItemLimitRune;
    const auto item = kind == eItemType::eItemType_Item ? LowDataMgr::GetItemInfo(tid) : nullptr;
    return item && eItemCategory(item->CategoryType) == eItemCategory::Etc
               ? eGameOptionType_DropItemLimitMakingMaterial
               : eGameOptionType_DropItemLimitEtc;
}

// Kept for each character through extra. Both start at 0, so the first full bag is told of without
// a wait.
struct KillCount {
    uint32_t kills = 0;
    double nextComplaint = 0;
};

// Tells of a full bag at most once a minute. Bag and runes share the one pause, so a complaint
// about either keeps the other quiet too.
static void tellOfFullBag(Character& me, eItemType kind) {
    constexpr uint32_t bagIsFull = 91210900, noRoomForRunes = 91210901;
    constexpr double pause = 60;  // seconds
    // A reference, so that the new time set below stays with the character.
    double& next = me.extra<KillCount>().nextComplaint;
    if (me.server.time() < next) return;
    next = me.server.time() + pause;
    me.send(
        NotiSendSystemMsg{.SystemMsgTid = kind == eItemType::eItemType_Rune ? noRoomForRunes : bagIsFull});
}

// Kills are counted for the one who killed, but settings, room and gain are those of the finder,
// who may be another of the party. Nothing is rolled: the count alone decides when something is
// found and which thing it is.
ON(looting, findSomething, Character& me, const Unit& monster, NotiMonsterDrop& drop) {
    constexpr uint32_t killsForOne = 3;
    const auto row = MonsterLowData::MonsterInfoList.find(monster.tid);
    const auto things = LowDataMgr::GetMonsterCoreDropList(row->CoreDropGroupInfo);
    const bool isBoss = eMonsterGrade(row->MonsterGrade) >= eMonsterGrade::FieldBoss;
    uint32_t& kills = me.extra<KillCount>().kills;
    // A find is due whenever the count passes a multiple of three. From 5 kills, a boss leads to
    // 8, and finds goes from 1 to 2; a common monster leads to 6, with the same result. As a boss
    // adds three, it brings a find each time.
    const uint32_t before = kills / killsForOne;
    kills += isBoss ? killsForOne : 1;
    const uint32_t finds = kills / killsForOne;
    if (things.empty() || finds == before) return;

    // The finds go through the monster's list in turn and start over at its end: with four things,
    // find 6 takes the entry at index 2.
    const auto thing = things[finds % things.size()];
    const auto kind = eItemType(thing->TableType);
    Character& finder = whoseTurn(me);
    // The kills stay counted when the finder leaves the thing or has no room, so the next find is
    // again three kills away.
    if (!picksUp(finder, limitOf(kind, thing->ItemID))) return;
    if (!hasRoom(finder, kind, thing->ItemID)) return tellOfFullBag(finder, kind);
    const auto party = partyOf(me);
    NotiMonsterDrop toldToAll{.PlayerSuid = finder.suid, .MonsterSuid = monster.suid};
    // Alone, the find goes into the drop message that was handed in. In a party it goes into a
    // message of its own for the mates, and drop stays as it was.
    NotiMonsterDrop& found = party.empty() ? drop : toldToAll;
    if (kind == eItemType::eItemType_Equipment)
        found.listEquipmentInfo.push_back(gainPiece(finder, thing->ItemID));
    else if (kind == eItemType::eItemType_Rune)
        found.listRuneInfo.push_back(gainRune(finder, thing->ItemID));
    else if (kind == eItemType::eItemType_Jewel)
        found.listJewelInfo.push_back(gainJewel(finder, thing->ItemID));
    else
        found.listItemInfo.push_back(finder.gain(thing->ItemID, 1));
    // Without a party the list is empty and nothing is sent here.
    for (Character* mate : party) mate->send(toldToAll);
    finder.tellWeight();
}

}  // namespace halvard::practice
