/*
 * Keeps the arena's races and bets in lists where a record with a known key is overwritten in
 * place and a new one is added. MonsterBattleInfos and MonsterBattleBattingInfos are sorted at
 * insertion, which lets mergeSorted and GetMonsterBattleInfo use a binary search. The lists are
 * public, so code that writes to these two directly must keep their order and leave out nulls. The
 * other lists take new records at the end, and some are sorted again afterwards.
 */
#include "client/game/store/ArenaStore.h"

#include <unordered_map>

#include "client/net/protocol/arena_betting.h"
#include "client/net/protocol/arena_war.h"

namespace halvard {

namespace {

// The second dereference unwraps the field itself, so that the algorithms compare plain values.
auto valueOf(auto field) {
    return [field](const auto& record) { return *((*record).*field); };
}

// As merge does one by one, in a time that grows only with the lists. Tells whether any record was new.
template <class T>
bool mergeAll(Records<T>& list, const Records<T>& records, auto serial, auto isSame) {
    const size_t before = list.size();
    // The map shares its records with the list, so writing through an entry changes the list too.
    // It is a multimap because several records may have the same serial and differ only by isSame.
    std::unordered_multimap<uint64_t, Rec<T>> listed;
    for (const auto& one : list)
        if (one) listed.emplace((*one).*serial, one);
    for (const auto& record : records) {
        if (!record) continue;
        const auto [first, last] = listed.equal_range((*record).*serial);
        const auto known =
            std::find_if(first, last, [&](auto& entry) { return isSame(*entry.second, *record); });
        // A new record enters the map as well as the list. If its key comes twice in one batch,
        // the second overwrites the first instead of being listed again.
        if (known != last)
            *known->second = *record;
        else
            listed.emplace((*record).*serial, list.emplace_back(record));
    }
    // Nothing is removed above, so a longer list means that something was new.
    return list.size() > before;
}

// For lists that are in the order of their keys.
template <class T>
auto placeInOrder(auto& list, const T& key, auto field, auto order) {
    // The order must be the one the list is sorted by. With std::greater() and the keys 9, 7, 4,
    // the key 7 gives the place of 7; the key 8 gives that place too, and 8 belongs in front of
    // it.
    return std::ranges::lower_bound(list, key, order, valueOf(field));
}

template <class T>
void mergeSorted(Records<T>& list, const Rec<T>& record, auto field, auto order) {
    // A null in the list would break the next search, which dereferences the entries it visits.
    if (!record) return;
    const auto key = valueOf(field)(record);
    const auto place = placeInOrder(list, key, field, order);
    // A place is found for a missing key too, so the key there has to be compared before anything
    // is overwritten.
    if (place != list.end() && valueOf(field)(*place) == key)
        **place = *record;
    else
        list.insert(place, record);
}

constexpr auto raceId = &MonsterBattleInfo::monster_battle_race_id;

}  // namespace

void ArenaStore::AddPrevMonsterWarRaceInfos(const Rec<MonsterWarRaceInfo>& race) {
    merge(PrevMonsterWarRaceInfos, race, &MonsterWarRaceInfo::monster_battle_gsn);
}

void ArenaStore::AddPrevMonsterWarRaceInfos(const Records<MonsterWarRaceInfo>& races) {
    // Here the serial alone identifies a race, so isSame accepts whatever has the same one.
    mergeAll(PrevMonsterWarRaceInfos, races, &MonsterWarRaceInfo::monster_battle_gsn,
             [](const auto&, const auto&) { return true; });
}

void ArenaStore::AddMonsterWarBattingInfo(const Rec<MonsterWarBattingInfo>& bet) {
    AddMonsterWarBattingInfos({bet});
}

// Only a new bet sorts them: a row does not jump when it changes.
void ArenaStore::AddMonsterWarBattingInfos(const Records<MonsterWarBattingInfo>& bets) {
    // The serial is not enough for these bets: monster_battle_gsn has to agree too, or the bet is
    // listed separately.
    const auto ofOneRace = [](const auto& a, const auto& b) {
        return *a.monster_battle_gsn == *b.monster_battle_gsn;
    };
    if (mergeAll(MonsterWarBattingInfos, bets, &MonsterWarBattingInfo::monster_battle_batting_gsn, ofOneRace))
        std::ranges::stable_sort(MonsterWarBattingInfos, std::greater(),
                                 valueOf(&MonsterWarBattingInfo::monster_battle_race_id));
}

void ArenaStore::AddMonsterBattleInfo(const Rec<MonsterBattleInfo>& race) {
    mergeSorted(MonsterBattleInfos, race, raceId, std::greater());
}

Rec<MonsterBattleInfo> ArenaStore::GetMonsterBattleInfo(uint64_t monster_battle_race_id) const {
    // This has to be the same order as in AddMonsterBattleInfo, or listed races would be missed.
    const auto place = placeInOrder(MonsterBattleInfos, monster_battle_race_id, raceId, std::greater());
    return place != MonsterBattleInfos.end() && (*place)->monster_battle_race_id == monster_battle_race_id
               ? *place
               : nullptr;
}

void ArenaStore::AddCurrentMonsterBattleInfo(const Rec<MonsterBattleInfo>& race) {
    // merge returns the listed record, which is race itself only if it was new. An update to a
    // known race therefore leaves the order alone.
    if (race && merge(CurrentMonsterBattleInfos, race, raceId) == race)
        std::ranges::stable_sort(CurrentMonsterBattleInfos, {}, valueOf(&MonsterBattleInfo::BattleCnt));
}

void ArenaStore::AddMonsterBattleBattingInfo(const Rec<MonsterBattleBattingInfo>& bet) {
    mergeSorted(MonsterBattleBattingInfos, bet, &MonsterBattleBattingInfo::monster_battle_batting_gsn,
                std::less());
}

Rec<MonsterBattleBattingInfo> ArenaStore::GetCurrentMonsterBattleBattingInfo(
    uint64_t monster_battle_race_id, uint32_t batting_monster_id) const {
    // The list is sorted by the serial of the bet, not by this pair, so placeInOrder cannot be
    // used here.
    const auto key = [](const auto& bet) {
        return std::pair(*bet.monster_battle_race_id, *bet.batting_monster_id);
    };
    return findBy(MonsterBattleBattingInfos, key, std::pair(monster_battle_race_id, batting_monster_id));
}

}  // namespace halvard
