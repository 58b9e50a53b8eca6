#include "client/game/store/ArenaStore.h"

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

}  // namespace

void ArenaStore::AddPrevMonsterWarRaceInfos(const Rec<MonsterWarRaceInfo>& race) {
    merge(PrevMonsterWarRaceInfos, race, &MonsterWarRaceInfo::monster_battle_gsn);
}

void ArenaStore::AddMonsterWarBattingInfo(const Rec<MonsterWarBattingInfo>& bet) {
    const auto key = [](const auto& one) {
        return std::pair(*one.monster_battle_gsn, *one.monster_battle_batting_gsn);
    };
    mergeInOrder(MonsterWarBattingInfos, bet, key, std::greater(),
                 &MonsterWarBattingInfo::monster_battle_race_id);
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
