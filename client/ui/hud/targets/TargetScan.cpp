/*
 * Picks at most eight units around the hero that pass the filters ticked in the settings. isListed
 * tests a unit against the table for monsters or for players, where the position of a filter is
 * also its bit in the setting. By distance, one sweep asks every ticked filter; by priority, the
 * sweeps run from pass 0 to 5 and each asks only the filters of its pass, so the pass outranks the
 * distance. The Scan given to the filters carries the hero and the pass, and some of them answer
 * more strictly when there is a pass.
 */
#include "client/ui/hud/targets/TargetScan.h"

#include "client/data/QuestLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/texts/MonsterTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/quests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

struct Scan {
    // Borrowed for a single call of isListed; scanTargets holds the hero meanwhile.
    const Unit& hero;
    std::optional<int> pass;  // by priority; the search by distance has only one
};

namespace {

// True when the unit aims at the hero, whether or not the hero aims back.
bool fightsHero(const Unit& unit, const Scan& scan) {
    return unit.targets.TargetUnitSuid == scan.hero.Suid;
}

// Needs the monster's data row, which isListed has checked before it asks a filter. A missing
// quest row wants nothing, and grade 9 is turned down whatever the objectives say.
bool isWanted(const Unit& monster, Row<QuestLowData::QuestInfo> quest) {
    constexpr uint8_t neverWanted = 9;
    return quest && monster.monster->MonsterGrade != neverWanted &&
           std::ranges::any_of(LowDataMgr::GetQuestObjectiveInfos(quest->Objective), [&](const auto& wish) {
               return UIQuestHelper::IsCurrentQuestMonster(*wish, *monster.monster);
           });
}

// By priority, a finished quest of a line ends the question.
bool isWantedByQuests(const Unit& monster, const Scan& scan) {
    constexpr uint32_t firstQuest = 1;
    const auto quests = QuestStore::instance();
    for (eQuestGroup line : {eQuestGroup::Main, eQuestGroup::Sub}) {
        const auto record = UIQuestHelper::GetQuestNormalInfo(line);
        if (record && UIQuestHelper::isFinished(*record)) {
            // In a pass, a finished main quest also keeps the sub quest and the missions below
            // from being asked. By distance, only this line is skipped.
            if (scan.pass) return false;
            continue;
        }
        // Without a record yet, the main line is looked up at level 1 and the sub line at 0.
        const auto quest = record ? LowDataMgr::GetQuestInfo(uint32_t(line), record->quest_level)
                                  : LowDataMgr::GetQuestInfo(line == eQuestGroup::Main ? firstQuest : 0);
        if (isWanted(monster, quest)) return true;
    }
    // A completion date still in 1970, where Unix time starts, counts as not completed.
    return std::ranges::any_of(quests->QuestMissionInfos, [&](const auto& mission) {
        return UILogic::IsDateYear1970(mission->quest_complete_dt) &&
               isWanted(monster, LowDataMgr::GetQuestInfo(mission->quest_id));
    });
}

bool isAggressive(const Unit& monster, const Scan&) {
    constexpr uint32_t attacksOnSight = 2;
    return monster.monster->CognitionType == attacksOnSight;
}

// Leaves out aggressive monsters even of normal grade, so they are listed only if a different
// filter lets them in.
bool isPlainMonster(const Unit& monster, const Scan& scan) {
    return !isAggressive(monster, scan) &&
           eMonsterGrade(monster.monster->MonsterGrade) == eMonsterGrade::Normal;
}

bool isBossMonster(const Unit& monster, const Scan&) {
    return UILogic::isBossGrade(monster.monster->MonsterGrade);
}

bool isHolything(const Unit& monster, const Scan&) {
    return monster.isHolything();
}

bool isOnAlertList(const Unit& player, const Scan&) {
    return FriendStore::names(FriendStore::instance()->AlertUserInfos, player.MyUnitInfo->NickName);
}

bool isOfAlertGuild(const Unit& player, const Scan&) {
    return UIGuildHelper::IsAlertGuild(*player.MyUnitInfo->GuildName);
}

bool isOfMyGuild(const Unit& player, const Scan&) {
    const std::string& name = *player.MyUnitInfo->NickName;
    // Without this test, a player with no name would match a member record whose nickname is
    // empty.
    return !name.empty() &&
           findBy(GuildStore::instance()->GuildMemberInfos, &GuildMemberInfo::nickname, name);
}

// The search by priority leaves the own and hostile guilds to their filters.
bool isAnyPlayer(const Unit& player, const Scan& scan) {
    // By distance, or for a hero without a guild, this filter takes all players.
    if (!scan.pass || !GuildStore::instance()->m_GuildInfo) return true;
    return !UIGuildHelper::IsMyGuild(*player.MyUnitInfo->GuildName) && !isOfAlertGuild(player, scan);
}

// The place in the table is the bit in Setting::ScanMonster: the quest filter is 2 and the boss
// filter 16, so both together are saved as 18. Moving or inserting a row changes what saved
// settings mean; add new ones at the end.
constexpr ScanFilter ofMonsters[] = {
    {"CheckBoxCurrentBattle", 91300010, 1, fightsHero}, {"CheckBoxQuest", 91300011, 3, isWantedByQuests},
    {"CheckBoxAggressive", 91300012, 4, isAggressive},  {"CheckBoxNormal", 91300013, 4, isPlainMonster},
    {"CheckBoxBoss", 91300014, 4, isBossMonster},       {"CheckBoxHolything", 91300015, 4, isHolything}};
// Passes are shared with the monsters: a player who fights the hero comes in pass 0, before a
// monster that does so in pass 1.
constexpr ScanFilter ofPlayers[] = {{"CheckBoxCurrentBattle", 91300010, 0, fightsHero},
                                    {"CheckBoxAlert", 91300016, 5, isOnAlertList},
                                    {"CheckBoxEnemyGuild", 91300017, 2, isOfAlertGuild},
                                    {"CheckBoxMyGuild", 91300018, 5, isOfMyGuild},
                                    {"CheckBoxNormal", 91300019, 5, isAnyPlayer}};

bool isListed(const Unit& unit, const Scan& scan) {
    // The monster filters read the data row without a check, so a unit that is neither a player
    // nor has such a row stops here.
    if (!unit.isPlayer() && !unit.monster) return false;
    const int32_t chosen = get(unit.isPlayer() ? Setting::ScanPlayer : Setting::ScanMonster);
    int32_t bit = 1;
    for (const ScanFilter& filter : unit.isPlayer() ? playerFilters() : monsterFilters()) {
        // Holy things have a filter of their own.
        const bool concerns = !unit.isHolything() || filter.admits == isHolything;
        // Without a pass, value_or compares the filter's pass with itself, so all ticked filters
        // are asked.
        if (chosen & bit && concerns && scan.pass.value_or(filter.pass) == filter.pass &&
            filter.admits(unit, scan))
            return true;
        // Moves on for skipped filters too, or the bits would no longer match the table.
        bit <<= 1;
    }
    return false;
}

}  // namespace

std::span<const ScanFilter> monsterFilters() {
    return ofMonsters;
}

std::span<const ScanFilter> playerFilters() {
    return ofPlayers;
}

std::vector<Ref<Unit>> scanTargets() {
    enum Mode { ByDistance, ByPriority };
    constexpr size_t most = 8;
    // Has to reach the highest pass in both tables; a filter with a higher one would not be asked
    // by priority.
    constexpr int lastPass = 5;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const int32_t mode = get(Setting::ScanTarget);
    std::vector<Ref<Unit>> found;
    // A saved mode other than these two finds nothing.
    if (!hero || (mode != ByDistance && mode != ByPriority)) return found;
    const auto nearestFirst = CharacterMgr::instance()->GetLiveTarget(hero);
    const auto addListed = [&](std::optional<int> pass) {
        // A unit can pass in several sweeps: a boss that fights the hero is taken in pass 1 and
        // would match again in pass 4, so units already found are skipped. Testing the size first
        // spares the filters once eight are found.
        for (const auto& [distance, unit] : nearestFirst)
            if (found.size() < most && std::ranges::find(found, unit) == found.end() &&
                isListed(*unit, {*hero, pass}))
                found.push_back(unit);
    };
    if (mode == ByDistance)
        addListed(std::nullopt);
    else
        for (int pass = 0; pass <= lastPass; ++pass) addListed(pass);
    return found;
}

}  // namespace halvard
