/*
 * Reads the numbers out of a race id and turns a list of past fights into a score and its text.
 */
#include "client/game/rules/arena/BattleRecord.h"

#include <charconv>
#include <ranges>

#include "client/data/Locale.h"
#include "client/net/protocol/arena_betting.h"

namespace halvard {

MonsterBattleMgr::BattleNumbers MonsterBattleMgr::GetBattleCnt(uint64_t monster_battle_race_id) {
    constexpr size_t lengthOfFirst = 8;
    const std::string digits = std::to_string(monster_battle_race_id);
    // The id 1234567812 gives 12345678 and 12. With eight digits or fewer the second range is
    // empty, so from_chars leaves BattleCnt at 0.
    const size_t cut = std::min(digits.size(), lengthOfFirst);
    BattleNumbers numbers;
    std::from_chars(digits.data(), digits.data() + cut, numbers.BattleNumber);
    std::from_chars(digits.data() + cut, digits.data() + digits.size(), numbers.BattleCnt);
    return numbers;
}

std::string MonsterBattleMgr::BattleScore::text() const {
    constexpr uint32_t noneText = 10000484, recordText = 10000485;
    const int32_t all = WinCnt + LoseCnt;
    // Without fights there is another text, which also avoids dividing by zero. The percentage is
    // cut off: 1 win and 2 losses give 33.
    return all == 0 ? GetLocale(noneText) : GetLocale(recordText, WinCnt, LoseCnt, WinCnt * 100 / all);
}

MonsterBattleMgr::BattleScore MonsterBattleMgr::scoreOf(const Records<MonsterBattleInfo>& fights,
                                                        uint32_t monster) {
    constexpr size_t most = 10;
    BattleScore score;
    for (const auto& fight : fights | std::views::take(most)) {
        // A monster that is not the first of the pair is taken to be the second.
        const uint32_t own = fight->monster_id_1 == monster ? *fight->monster_id_1 : *fight->monster_id_2;
        ++(fight->win_monster_id == own ? score.WinCnt : score.LoseCnt);
    }
    return score;
}

}  // namespace halvard
