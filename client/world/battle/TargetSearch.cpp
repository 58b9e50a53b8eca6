/*
 * Chooses whom the hero fights next. searchTarget builds a Search, which reads the hero's
 * position, the settings and the tether once, and run then goes from threats to ordinary monsters,
 * narrowing lists of candidates on the way. The outcome is a unit, nothing, or the order to walk
 * back to the circle's centre. Distances are compared as squares throughout. A search also has
 * effects: it strikes lost attackers off the hero's list and puts drifted units back in place.
 */
#include "client/world/battle/TargetSearch.h"

#include <algorithm>

#include "client/app/settings/Settings.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/net/NetData.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/stage.h"
#include "client/net/store/FriendStore.h"
#include "client/net/store/GuildStore.h"
#include "client/ui/party/PartyLogic.h"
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

float GetSearchingDistance() {
    constexpr float bySetting[] = {20, 30, 40, 50};
    // Outside the automatic battle the widest distance, 50, applies. Settings above 3 are also
    // read as 3.
    const uint32_t setting = NetData::instance()->AutoGameMode() ? get(Setting::AutoAtkSearchDist) : 3;
    return bySetting[std::min(setting, 3u)];
}

// The circle that the automatic battle keeps to.
struct Tether {
    Vec3 centre;
    float radius;
    bool holds(Vec3 place) const { return sqrDistance(centre, place) <= squared(radius); }
};

std::optional<Tether> tetherOf(Unit& hero) {
    constexpr float bySetting[] = {30, 50};
    const uint32_t setting = get(Setting::AutoAtkComeBackDist);
    const auto centre = autoStartCentre();
    const auto selected = hero.targets.TargetUnit();
    // A selected unit that is not a player lifts the tether, so a fight already begun may lead out
    // of the circle. A setting beyond the table means no tether at all.
    if (!centre || setting >= std::size(bySetting) || (selected && !selected->isPlayer())) return {};
    return Tether{*centre, bySetting[setting]};
}

Ref<Unit> nearestOf(const Candidates& candidates) {
    // The minimum of an empty range is undefined, so this case has to leave first.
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

Ref<Unit> nearestInPlace(Candidates candidates) {
    if (candidates.empty()) return nullptr;
    std::ranges::sort(candidates, {}, &Candidate::SqrDistanceFromMain);
    for (const Candidate& candidate : candidates)
        if (CheckVaildPosition(*candidate.unit)) return candidate.unit;
    // If every candidate had drifted, the nearest is taken anyway. A list with entries therefore
    // always yields a unit, which searchMonsters needs before it dereferences the result.
    return candidates.front().unit;
}

bool isAggressive(const Unit& unit) {
    constexpr uint8_t attacksOnSight = 2;
    return unit.monster && unit.monster->CognitionType == attacksOnSight;
}

// An aggressive monster that would join the fight with the target.
Ref<Unit> GetPreemtiveEnemy(const Unit& target, Candidates band) {
    std::erase_if(band, [&](const Candidate& other) {
        // SightRange is scaled by 0.01: 800 reaches 8, compared as 64. isAggressive comes first
        // because it also makes sure that the unit has monster data.
        return !isAggressive(*other.unit) || sqrDistance(other.unit->position(), target.position()) >
                                                 squared(float(other.unit->monster->SightRange) * 0.01f);
    });
    return nearestInPlace(std::move(band));
}

bool isTakenByOthers(const Unit& monster, bool sharesWithFriends) {
    const auto units = CharacterMgr::instance();
    const auto& attackers = monster.targets.AttackerUnits;
    auto hasSelectedIt = [&](const Ref<Unit>& player) {
        return player && !player->IsMain && player->targets.TargetUnitSuid == monster.Suid;
    };
    auto isFriend = [&](uint32_t suid) {
        const auto attacker = units->GetUnit(suid);
        return attacker && UILogic::IsPartyGuildMemberCheck(attacker->MyUnitInfo->Cuid);
    };
    // With no attackers yet, another player's selection is enough to make the monster taken.
    if (attackers.empty()) return std::ranges::any_of(units->InstantiatedPlayers(), hasSelectedIt);
    // With attackers it is taken, unless sharing is on and at least one of them belongs to the
    // party or guild. The hero is not left out of the attackers here; MannerModeTargetCheck spares
    // the hero's own target instead.
    return !sharesWithFriends || std::ranges::none_of(attackers, isFriend);
}

// Leaves others their monsters, unless that leaves none.
void MannerModeTargetCheck(const Unit& hero, Candidates& monsters) {
    // The value 0 switches the check on; any other value leaves the monsters as they are.
    if (get(Setting::MannerMode) != 0) return;
    const bool sharesWithFriends = get(Setting::MannerModePartyGuildExcept) == 1;
    // Works on a copy, so the full list is still there if nothing remains.
    Candidates free = monsters;
    std::erase_if(free, [&](const Candidate& monster) {
        return monster.unit->Suid != hero.targets.TargetUnitSuid &&
               isTakenByOthers(*monster.unit, sharesWithFriends);
    });
    if (!free.empty()) monsters = std::move(free);
}

class Search {
public:
    explicit Search(Unit& hero) : hero_(hero) {}

    FoundTarget run(bool mayFightPlayers) {
        // Outside the circle even an attacker is ignored: walking back goes before everything
        // else.
        if (tether_ && !tether_->holds(origin_)) return {.walksBack = true};
        Ref<Unit> threat;
        // Each step runs only if its bit is set and the steps before found no one. With 1 and 16
        // set, attacking alert players come first, then monsters with quests preferred. Threats
        // are not tested against the tether.
        if (priorities_ & AlertPlayers) threat = nearestAttacker(isAlertPlayer);
        if (!threat && priorities_ & AttackingMonsters) threat = nearestAttacker(isPlainMonster);
        if (!threat && priorities_ & HostileGuilds && mayFightPlayers) threat = SearchHostileGuildPlayer();
        return threat ? FoundTarget{threat} : searchMonsters();
    }

private:
    static bool isAlertPlayer(const Unit& unit) {
        return unit.isPlayer() && FriendStore::instance()->isAlertUseInfo(unit.MyUnitInfo->Cuid);
    }
    static bool isPlainMonster(const Unit& unit) { return !unit.isPlayer() && !unit.isHolything(); }

    // Sorts attackers three ways: one that does not count here stays on the list untouched, one
    // that counts and is within 17 becomes a candidate, and one that is gone or farther away is
    // removed.
    Ref<Unit> nearestAttacker(bool (*counts)(const Unit&)) {
        constexpr float CheckAttackRange = 17;  // less than any distance of the search
        Candidates found;
        // Iterates over a copy, since removeAttacker changes the original list inside the loop.
        for (uint32_t suid : std::vector(hero_.targets.AttackerUnits)) {
            const auto unit = CharacterMgr::instance()->GetUnit(suid);
            const bool isThere = unit && unit->Usable();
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
        // Guilds are matched by name, and only alerts with state_type 0 are considered.
        Candidates found = inRange(CharacterMgr::instance()->InstantiatedPlayers(), [&](const Unit& player) {
            return !player.IsMain && std::ranges::any_of(guild->GuildAlertInfos, [&](const auto& alert) {
                return alert->state_type == 0 && *alert->GuildName == *player.MyUnitInfo->GuildName;
            });
        });
        // Rays are cast last, for the few players that passed the cheaper tests.
        std::erase_if(found, [this](const Candidate& player) { return !isInSight(player); });
        return nearestOf(found);
    }

    FoundTarget searchMonsters() const {
        const bool sparesGraded = get(Setting::AutoAtkExceptMonster) != 0;
        const Candidates all =
            inRange(CharacterMgr::instance()->InstantiatedEnemies(), [&](const Unit& unit) {
                return !unit.isHolything() &&
                       !(sparesGraded && unit.monster && unit.monster->MonsterGrade != 0);
            });
        const Candidates band = nearestBandInSight(all);
        // With nothing in sight, the nearest monster in range is returned although a wall is in
        // between. Quests, manners and the tether are not consulted for it.
        if (band.empty()) return {nearestOf(all)};

        Candidates chosen = priorities_ & Quests ? SearchQuestMonsters(band) : Candidates();
        // Quest monsters are a preference: without one in the band, the whole band stays eligible.
        if (chosen.empty()) chosen = band;
        MannerModeTargetCheck(hero_, chosen);
        if (tether_) {
            std::erase_if(chosen,
                          [&](const Candidate& one) { return !tether_->holds(one.unit->position()); });
            // The hero stays put within 2 of the centre, so it does not keep walking back to a
            // spot it has practically reached.
            if (chosen.empty()) return {.walksBack = sqrDistance(origin_, tether_->centre) > squared(2)};
        }
        const auto target = nearestInPlace(std::move(chosen));
        if (!(priorities_ & Aggressive) || isAggressive(*target)) return {target};
        // Searched in the whole band rather than in the chosen ones, so a bystander may be one
        // that the quest, manner or tether step left out.
        const auto bystander = GetPreemtiveEnemy(*target, band);
        return {bystander ? bystander : target};
    }

    // No ray is cast into a band while a nearer one has a monster.
    Candidates nearestBandInSight(const Candidates& monsters) const {
        Candidates band;
        float inner = 0;
        // The bands are 0 to 20, 20 to 30 and beyond; a monster at exactly 20 belongs to the
        // second. If one at 12 is behind a wall and another at 25 is visible, the second band is
        // returned.
        for (float outer : {squared(20), squared(30), endless}) {
            for (const Candidate& monster : monsters)
                if (monster.SqrDistanceFromMain >= inner && monster.SqrDistanceFromMain < outer &&
                    isInSight(monster))
                    band.push_back(monster);
            if (!band.empty()) break;
            inner = outer;
        }
        return band;
    }

    template <class Counts>
    Candidates inRange(const CharacterMgr::Units& units, Counts counts) const {
        Candidates found;
        for (const auto& unit : units) {
            // The null check must come first, and counts runs last, so the callers' conditions can
            // rely on a usable unit.
            if (!unit || isReservedSuid(unit->Suid) || !unit->Usable() || !counts(*unit)) continue;
            if (const float distance = sqrDistanceTo(*unit); distance <= sqrMaxSearchingRange)
                found.push_back({unit.get(), distance});
        }
        return found;
    }

    float sqrDistanceTo(const Unit& unit) const { return sqrDistance(origin_, unit.position()); }
    bool isInSight(const Candidate& candidate) const {
        return !isWallBetween(origin_, candidate.unit->position());
    }

    // Members are initialised in the order of declaration: origin_ and tether_ read hero_, so it
    // has to stay first.
    Unit& hero_;
    const Vec3 origin_ = hero_.position();
    const int32_t priorities_ = get(Setting::AutoTargetPriority);
    const float sqrMaxSearchingRange = squared(GetSearchingDistance());
    const std::optional<Tether> tether_ = tetherOf(hero_);
};

}  // namespace

FoundTarget searchTarget(Unit& hero, bool mayFightPlayers) {
    return Search(hero).run(mayFightPlayers);
}

// Applies no range, wall or setting, and measures from the given unit instead of the hero.
Ref<Unit> nearestMonster(const Unit& centre) {
    Candidates usable;
    for (const auto& unit : CharacterMgr::instance()->InstantiatedEnemies())
        if (unit && unit->Usable()) usable.push_back({unit.get(), centre.GetSqrDistanceBetweenUnit(*unit)});
    return nearestOf(usable);
}

std::optional<Vec3> autoStartCentre() {
    const auto net = NetData::instance();
    // A centre of all zeros means that none has been set.
    if (!net->AutoGameMode() || net->AutoStartCenterPos() == Vec3(0)) return {};
    return net->AutoStartCenterPos();
}

bool isSafeArea(Row<StageLowData::StageAreaInfo> area) {
    return area && EStageAreaType(area->AreaType) == EStageAreaType::eSAT_PK_Impossible;
}

bool isWallBetween(Vec3 from, Vec3 to) {
    const float length = std::sqrt(sqrDistance(from, to));
    // The ray ends at the target, so walls behind it do not count. Two equal places have no
    // direction and would divide by zero, hence the length test.
    return length > 0 && rayCast(Ray{from, (to - from) / length}, length, mWallLayerMask);
}

}  // namespace halvard
