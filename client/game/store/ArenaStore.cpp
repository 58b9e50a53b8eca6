#include "client/game/store/ArenaStore.h"

#include <map>

#include "client/net/protocol/monster_battle.h"
#include "client/net/protocol/monster_war.h"

namespace halvard {

namespace {

// Only a new record sorts the list: a row does not jump when it changes.
template <class T>
void mergeInOrder(Records<T>& list, const Rec<T>& record, auto key, auto order, auto sortField) {
    if (record && merge(list, record, key) == record)
        std::ranges::stable_sort(list, order, [&](const Rec<T>& one) { return *((*one).*sortField); });
}

// A player may have thousands, so each is looked up once. True if some are new.
template <class T>
bool mergeAll(Records<T>& list, const Records<T>& records, auto key) {
    std::map<decltype(key(std::declval<const T&>())), Rec<T>> known;
    for (const auto& one : list) known.emplace(key(*one), one);
    const size_t before = list.size();
    for (const auto& record : records) {
        if (!record) continue;
        const auto [listed, isNew] = known.emplace(key(*record), record);
        if (isNew)
            list.push_back(record);
        else if (listed->second != record)
            *listed->second = *record;
    }
    return list.size() > before;
}

}  // namespace

void ArenaStore::AddPrevMonsterWarRaceInfos(const Records<MonsterWarRaceInfo>& races) {
    mergeAll(PrevMonsterWarRaceInfos, races, [](const auto& race) { return *race.monster_battle_gsn; });
}

void ArenaStore::AddMonsterWarBattingInfos(const Records<MonsterWarBattingInfo>& bets) {
    const auto key = [](const auto& bet) {
        return std::pair(*bet.monster_battle_gsn, *bet.monster_battle_batting_gsn);
    };
    if (mergeAll(MonsterWarBattingInfos, bets, key))
        std::ranges::stable_sort(MonsterWarBattingInfos, std::greater(),
                                 [](const auto& bet) { return *bet->monster_battle_race_id; });
}

void ArenaStore::AddMonsterBattleInfo(const Rec<MonsterBattleInfo>& race) {
    const auto id = &MonsterBattleInfo::monster_battle_race_id;
    mergeInOrder(MonsterBattleInfos, race, id, std::greater(), id);
}

void ArenaStore::AddCurrentMonsterBattleInfo(const Rec<MonsterBattleInfo>& race) {
    mergeInOrder(CurrentMonsterBattleInfos, race, &MonsterBattleInfo::monster_battle_race_id, std::less(),
                 &MonsterBattleInfo::BattleCnt);
}

Rec<MonsterBattleBattingInfo> ArenaStore::GetCurrentMonsterBattleBattingInfo(
    uint64_t monster_battle_race_id, uint32_t batting_monster_id) const {
    const auto key = [](const auto& bet) {
        return std::pair(*bet.monster_battle_race_id, *bet.batting_monster_id);
    };
    return findBy(MonsterBattleBattingInfos, key, std::pair(monster_battle_race_id, batting_monster_id));
}

}  // namespace halvard
