/*
 * Chooses the next unit for the automatic battle to fight. A Search lives for one call: it notes
 * the hero's place, the settings and the circle to keep to, and then run() tries threats before it
 * turns to monsters. Candidates pass through a chain of filters that keep them sorted by distance
 * and cut off whatever comes before the first one in sight; the later steps rely on both. The
 * search also has effects outside itself, on the hero's list of attackers and on monsters that
 * have drifted.
 */
#include "client/world/hero/TargetSearch.h"

#include <algorithm>

#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/stage.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/world/Collider.h"

namespace halvard {
namespace {

// The bits of Setting::AutoTargetPriority
enum Priority { AlertPlayers = 1, AttackingMonsters = 2, HostileGuilds = 4, Aggressive = 8, Quests = 16 };

constexpr float squared(float length) {
    return length * length;
}

// Settings 0 to 3 give 20 to 50, and a larger one counts as 3. Without automatic play it is 50 as
// well.
float GetSearchingDistance() {
    constexpr float bySetting[] = {20, 30, 40, 50};
    const uint32_t setting = NetData::instance()->AutoGameMode() ? get(Setting::AutoAtkSearchDist) : 3;
    return bySetting[std::min(setting, 3u)];
}

// The circle that the automatic battle keeps to.
struct Tether {
    Vec3 centre;
    float radius;
    bool holds(Vec3 place) const { return sqrDistance(centre, place) <= squared(radius); }
};

// There is no circle without a centre, with a setting of 2 or more, or while the hero has
// something other than a player selected. A fight with a monster can therefore lead out of the
// circle, and the way back is only considered once that monster is no longer selected.
std::optional<Tether> tetherOf(Unit& hero) {
    constexpr float bySetting[] = {30, 50};
    const uint32_t setting = get(Setting::AutoAtkComeBackDist);
    const auto centre = autoStartCentre();
    const auto selected = hero.targets.TargetUnit();
    if (!centre || setting >= std::size(bySetting) || (selected && !selected->isPlayer())) return {};
    return Tether{*centre, bySetting[setting]};
}

// Needs no sorted list. Null if the list is empty.
Ref<Unit> nearestOf(const Candidates& candidates) {
    if (candidates.empty()) return nullptr;
    return std::ranges::min(candidates, {}, &Candidate::SqrDistanceFromMain).unit;
}

// A unit that has drifted from where the server has it is put back, and passed over.
bool CheckVaildPosition(Unit& unit) {
    if (sqrDistance(unit.position(), unit.serverPosition()) <= squared(1.5f)) return true;
    unit.movement.ClearPath();
    unit.movement.SetUpdatePos(unit.serverPosition());
    return false;
}

// Whom the server lets nobody fight; the search would choose him again and again.
bool isMate(const Unit& player) {
    const uint64_t cuid = player.MyUnitInfo->Cuid;
    const auto raid = GuildStore::instance()->m_sGuildRaidInfo;
    return PartyStore::instance()->member(cuid) || (raid && raidPartyOf(*raid, cuid));
}

bool isAggressive(const Unit& unit) {
    constexpr uint8_t attacksOnSight = 2;
    return unit.monster && unit.monster->CognitionType == attacksOnSight;
}

// The sight range is in hundredths: 600 reaches 6, so a monster 5 away from the target would join
// (25 <= 36). The first test also makes sure that there is a monster row to read.
bool wouldJoin(const Unit& other, const Unit& target) {
    return isAggressive(other) &&
           other.GetSqrDistanceBetweenUnit(target) <= squared(float(other.monster->SightRange) * 0.01f);
}

// By whoever has selected it. A blow in passing claims no monster.
bool isTakenByOthers(const Unit& monster, bool sharesWithFriends) {
    return std::ranges::any_of(CharacterMgr::instance()->InstantiatedPlayers(), [&](const Ref<Unit>& player) {
        return player && !player->IsMain && player->targets.TargetUnitSuid == monster.Suid &&
               !(sharesWithFriends && UILogic::IsPartyGuildMemberCheck(player->MyUnitInfo->Cuid));
    });
}

// The end of the band of distance in which a monster stands, squared.
float endOfBand(const Candidate& monster) {
    for (float end : {squared(20), squared(30)})
        if (monster.SqrDistanceFromMain < end) return end;
    return endless;
}

// Ray casts are what a search costs. So its lists are sorted by distance, and only the first of each is known
// to be in sight.
class Search {
public:
    explicit Search(Unit& hero) : hero_(hero) {}

    FoundTarget run(Row<StageLowData::StageAreaInfo> area) {
        // Comes before all else: outside the circle, not even an attacker is fought.
        if (tether_ && !tether_->holds(origin_)) return {.walksBack = true};
        Ref<Unit> threat;
        if (priorities_ & AlertPlayers && !isSafeArea(area)) threat = nearestAttacker(isAlertPlayer);
        if (!threat && priorities_ & AttackingMonsters) threat = nearestAttacker(isPlainMonster);
        // Unlike the alert list, this needs a known area; isSafeArea() alone would let a missing
        // one pass.
        if (!threat && priorities_ & HostileGuilds && area && !isSafeArea(area))
            threat = SearchHostileGuildPlayer();
        return threat ? FoundTarget{threat} : searchMonsters();
    }

private:
    static bool isAlertPlayer(const Unit& unit) {
        return unit.isPlayer() && FriendStore::instance()->isAlertUseInfo(unit.MyUnitInfo->Cuid) &&
               !isMate(unit);
    }
    static bool isPlainMonster(const Unit& unit) { return !unit.isPlayer() && !unit.isHolything(); }

    // Looks at distance only, not at walls: whoever attacks is a target even when out of sight.
    Ref<Unit> nearestAttacker(bool (*counts)(const Unit&)) {
        constexpr float CheckAttackRange = 17;  // less than any distance of the search
        Candidates found;
        // A copy, because removeAttacker() changes the list during the loop.
        for (uint32_t suid : std::vector(hero_.targets.AttackerUnits)) {
            const auto unit = CharacterMgr::instance()->GetUnit(suid);
            const bool isThere = unit && unit->Usable();
            // Those of the other sort stay on the list whatever their distance, for the pass that
            // counts them.
            if (isThere && !counts(*unit)) continue;
            if (isThere && sqrDistanceTo(*unit) <= squared(CheckAttackRange))
                found.push_back({unit.get(), sqrDistanceTo(*unit)});
            else
                hero_.targets.removeAttacker(suid);
        }
        return nearestOf(found);
    }

    Ref<Unit> SearchHostileGuildPlayer() const {
        const auto guild = GuildStore::instance();
        Candidates found = inRange(CharacterMgr::instance()->InstantiatedPlayers(), [&](const Unit& player) {
            return !player.IsMain && !isMate(player) &&
                   std::ranges::any_of(guild->GuildAlertInfos, [&](const auto& alert) {
                       // Without the test for an empty name, such an alert would match any player
                       // whose guild name is empty too.
                       return alert->state_type == 0 && !alert->GuildName->empty() &&
                              *alert->GuildName == *player.MyUnitInfo->GuildName;
                   });
        });
        // The list is sorted, so the nearest of what is left is the first one in sight.
        return nearestOf(fromFirstInSight(std::move(found)));
    }

    FoundTarget searchMonsters() const {
        const bool sparesGraded = get(Setting::AutoAtkExceptMonster) != 0;
        const Candidates all =
            inRange(CharacterMgr::instance()->InstantiatedEnemies(), [&](const Unit& unit) {
                return !unit.isHolything() &&
                       !(sparesGraded && unit.monster && unit.monster->MonsterGrade != 0);
            });
        Candidates band = fromFirstInSight(all);
        // With nobody in sight it takes the nearest behind a wall, or null if nobody is in range.
        // The circle is not asked here.
        if (band.empty()) return {nearestOf(all)};
        // Keeps only the band of the nearest visible monster. If that one stands at 12, the limit
        // is 400, and one at 21 (441) is dropped.
        std::erase_if(band, [end = endOfBand(band.front())](const Candidate& one) {
            return one.SqrDistanceFromMain >= end;
        });

        // A quest only decides among the monsters of this band, and if none of them serves one,
        // the whole band stays.
        Candidates chosen = priorities_ & Quests ? SearchQuestMonsters(band, origin_) : Candidates();
        if (chosen.empty()) chosen = band;
        if (get(Setting::MannerMode) == 0) MannerModeTargetCheck(chosen);
        if (tether_) {
            // If the circle holds none of them, the hero walks back, unless he is within 2 of the
            // centre already; then the result is neither a unit nor a walk.
            chosen = those(chosen, [&](const Unit& unit) { return tether_->holds(unit.position()); });
            if (chosen.empty()) return {.walksBack = sqrDistance(origin_, tether_->centre) > squared(2)};
        }
        // The list cannot be empty here, as nearestInPlace() requires: the band had a first
        // monster, and each filter that could empty it has been dealt with.
        const auto target = nearestInPlace(chosen);
        if (!(priorities_ & Aggressive) || isAggressive(*target)) return {target};
        // A peaceful target gives way to an aggressive monster that would join the fight. These
        // are drawn from the whole band, not just from the chosen ones.
        const Candidates bystanders =
            those(band, [&](const Unit& other) { return wouldJoin(other, *target); });
        return {bystanders.empty() ? target : nearestInPlace(bystanders)};
    }

    // Leaves others their monsters, unless that leaves none.
    void MannerModeTargetCheck(Candidates& monsters) const {
        const bool sharesWithFriends = get(Setting::MannerModePartyGuildExcept) == 1;
        Candidates free = those(monsters, [&](const Unit& monster) {
            return monster.Suid == hero_.targets.TargetUnitSuid ||
                   !isTakenByOthers(monster, sharesWithFriends);
        });
        if (!free.empty()) monsters = std::move(free);
    }

    // Must not get an empty list. If each one is hidden or has drifted, the first is taken all the
    // same, so that the search still has a result.
    Ref<Unit> nearestInPlace(const Candidates& candidates) const {
        for (const Candidate& candidate : candidates)
            if (isInSight(candidate) && CheckVaildPosition(*candidate.unit)) return candidate.unit;
        return candidates.front().unit;
    }

    template <class Counts>
    Candidates those(Candidates candidates, Counts counts) const {
        // Dropping some may remove the one that was known to be in sight, so the start of the list
        // has to be found anew.
        std::erase_if(candidates, [&](const Candidate& one) { return !counts(*one.unit); });
        return fromFirstInSight(std::move(candidates));
    }

    // Casts rays only until one gets through. If none does, the list ends up empty.
    Candidates fromFirstInSight(Candidates candidates) const {
        candidates.erase(candidates.begin(), std::ranges::find_if(candidates, [this](const Candidate& one) {
                             return isInSight(one);
                         }));
        return candidates;
    }

    template <class Counts>
    Candidates inRange(const CharacterMgr::Units& units, Counts counts) const {
        Candidates found;
        for (const auto& unit : units) {
            if (!unit || isReservedSuid(unit->Suid) || !unit->Usable() || !counts(*unit)) continue;
            if (const float distance = sqrDistanceTo(*unit); distance <= sqrMaxSearchingRange)
                found.push_back({unit.get(), distance});
        }
        // The cuts by sight and by band, and the quest search, all depend on this order.
        std::ranges::sort(found, {}, &Candidate::SqrDistanceFromMain);
        return found;
    }

    float sqrDistanceTo(const Unit& unit) const { return sqrDistance(origin_, unit.position()); }
    bool isInSight(const Candidate& candidate) const {
        return !isWallBetween(origin_, candidate.unit->position());
    }

    // These are initialised in the order they stand in, so the hero has to come first: his
    // position and his circle are read from him.
    Unit& hero_;
    const Vec3 origin_ = hero_.position();
    const int32_t priorities_ = get(Setting::AutoTargetPriority);
    const float sqrMaxSearchingRange = squared(GetSearchingDistance());
    const std::optional<Tether> tether_ = tetherOf(hero_);
};

}  // namespace

FoundTarget searchTarget(Unit& hero, Row<StageLowData::StageAreaInfo> area) {
    return Search(hero).run(area);
}

// Knows no limit of distance and does not look for walls.
Ref<Unit> nearestMonster(const Unit& centre) {
    Candidates usable;
    for (const auto& unit : CharacterMgr::instance()->InstantiatedEnemies())
        if (unit && unit->Usable()) usable.push_back({unit.get(), centre.GetSqrDistanceBetweenUnit(*unit)});
    return nearestOf(usable);
}

// A centre of zero means that none has been set.
std::optional<Vec3> autoStartCentre() {
    const auto net = NetData::instance();
    if (!net->AutoGameMode() || net->AutoStartCenterPos() == Vec3(0)) return {};
    return net->AutoStartCenterPos();
}

// A missing area does not count as safe.
bool isSafeArea(Row<StageLowData::StageAreaInfo> area) {
    return area && EStageAreaType(area->AreaType) == EStageAreaType::eSAT_PK_Impossible;
}

bool isWallBetween(Vec3 from, Vec3 to) {
    const float length = std::sqrt(sqrDistance(from, to));
    // Two equal places have no wall between them; the test of the length also prevents a division
    // by zero. The ray is only as long as the way, so a wall behind the goal does not count.
    return length > 0 && rayCast(Ray{from, (to - from) / length}, length, mWallLayerMask);
}

}  // namespace halvard
