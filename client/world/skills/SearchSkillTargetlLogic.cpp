/*
 * Turns a skill into the list of Suids that its request names. Each ability of the skill adds
 * candidates to one shared SkillSearch, and best then sorts and cuts the merged list. Friends are
 * told apart by sets of Cuids from the party and guild stores, whereas the candidates are kept by
 * Suid.
 */
#include "client/world/skills/SearchSkillTargetlLogic.h"

#include <glm/geometric.hpp>
#include <set>

#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

using Cuids = std::set<uint64_t>;

Cuids cuidsOf(const std::vector<Rec<PartyPlayerInfo>>& members, Cuids all = {}) {
    for (const auto& member : members) all.insert(member->Cuid);
    return all;
}

Cuids guildMates() {
    const auto guild = GuildStore::instance();
    Cuids all;
    if (guild->m_GuildInfo)
        for (const auto& member : guild->GuildMemberInfos) all.insert(member->unit_gsn);
    return all;
}

// Party and guild together; without a party it is the guild alone, and without either it is empty.
Cuids allies() {
    const auto party = PartyStore::instance()->m_PartyInfo;
    return party ? cuidsOf(party->PartyPlayerInfoList, guildMates()) : guildMates();
}

// During a guild raid the raid party replaces the ordinary one, and a hero in none of the raid's
// parties gets an empty set, so nobody is found. Outside a raid, having no party gives just the
// hero's own Cuid, which searchFriends answers with the hero.
Cuids partyMates(uint64_t own) {
    if (const auto raid = GuildStore::instance()->m_sGuildRaidInfo) {
        const auto party = raidPartyOf(*raid, own);
        return party ? cuidsOf(party->PartyPlayerInfoList) : Cuids();
    }
    const auto party = PartyStore::instance()->m_PartyInfo;
    return party ? cuidsOf(party->PartyPlayerInfoList) : Cuids{own};
}

class SkillSearch {
public:
    explicit SkillSearch(Unit& hero)
        : hero_(hero), selected_(hero.targets.IsTargetUnit() ? hero.targets.TargetUnit() : nullptr) {}

    // False for an ability that names nobody whom the client knows of.
    bool gather(const SkillLowData::SkillAbilityInfo& ability) {
        using enum eSkillAbilityApplyTargetType;
        constexpr float tolerance = 1.2f;
        // A Radius of 500 becomes 5, and 6 with the tolerance.
        const float radius = float(ability.Radius) * 0.01f * tolerance;
        // The largest count among the abilities holds for the merged list; the counts are not
        // added up.
        count_ = std::max<size_t>(count_, ability.ApplyTargetCount);
        const auto kind = eSkillAbilityApplyTargetType(ability.ApplyTarget);
        if (kind == eCaster) add({hero_.Suid});
        if (kind == eEnemy && selected_) add({selected_->Suid});
        if (kind == eEnemy_Range) SearchEnemyRange(radius, ability.TargetSearchPoint == 1);
        if (kind == eParty) searchFriends(radius, partyMates(hero_.MyUnitInfo->Cuid));
        if (kind == eAlly) searchFriends(radius, allies());
        if (kind == eGuild) searchFriends(radius, guildMates());
        // eEnemy_Attacker passes although it adds nobody; kinds beyond it make the caller give up
        // the whole skill.
        return kind <= eEnemy_Attacker;
    }

    std::vector<uint32_t> best() {
        // False sorts before true, so the preferred target leads and the rest follow by distance.
        // Candidates added without a distance have 0 and come right after it. The stable sort
        // keeps equal ones in the order of the abilities.
        std::ranges::stable_sort(
            found_, {}, [](const SearchData& one) { return std::pair(!one.isPreferred, one.distance); });
        std::vector<uint32_t> suids;
        for (size_t i = 0; i < std::min(count_, found_.size()); ++i) suids.push_back(found_[i].suid);
        return suids;
    }

private:
    struct SearchData {
        uint32_t suid;
        float distance = 0;
        bool isPreferred = false;
    };

    // The first entry of a unit wins: if a later ability finds it again, its distance and
    // preference stay as they were.
    void add(SearchData candidate) {
        if (candidate.suid && !std::ranges::count(found_, candidate.suid, &SearchData::suid))
            found_.push_back(candidate);
    }

    // The distance runs to where the server has the unit, and one exactly on the radius is still
    // in.
    void addIfWithin(const Unit& unit, Vec3 centre, float radius, bool isPreferred = false) {
        const float distance = glm::distance(centre, unit.serverPosition());
        if (unit.Usable() && distance <= radius) add({unit.Suid, distance, isPreferred});
    }

    void SearchEnemyRange(float radius, bool isAroundTarget) {
        // Without a selected target, a search around the target falls back to one around the hero.
        const Vec3 centre = isAroundTarget && selected_ ? selected_->position() : hero_.position();
        const Cuids friends = allies();
        const auto units = CharacterMgr::instance();
        for (const auto* list : {&units->InstantiatedEnemies(), &units->InstantiatedPlayers()})
            for (const auto& unit : *list) {
                if (!unit || unit->Suid == hero_.Suid) continue;
                const bool isFriend = unit->isPlayer() && friends.contains(unit->MyUnitInfo->Cuid);
                // Friends are spared unless the player has selected one, who is then also
                // preferred.
                if (!isFriend || unit == selected_) addIfWithin(*unit, centre, radius, unit == selected_);
            }
    }

    void searchFriends(float radius, const Cuids& members) {
        // A lone member is taken to be the hero, who needs no test of range.
        if (members.size() == 1) return add({hero_.Suid});
        for (const auto& unit : CharacterMgr::instance()->InstantiatedPlayers())
            if (unit && members.contains(unit->MyUnitInfo->Cuid))
                addIfWithin(*unit, hero_.position(), radius);
    }

    Unit& hero_;
    const Ref<Unit> selected_;
    std::vector<SearchData> found_;
    size_t count_ = 0;
};

}  // namespace

// Ability ids without a row are skipped, but one ability that gather refuses empties the whole
// result, even if earlier ones had found units.
std::vector<uint32_t> SearchSkillTargetlLogic::GetSearchSkillTarget(uint32_t inSkillTid) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const auto skill = LowDataMgr::GetSkillInfoInfo(inSkillTid);
    if (!hero || !hero->Usable() || !skill) return {};
    SkillSearch search(*hero);
    for (uint32_t id : skill->SkillAbilityID.ids())
        if (const auto ability = LowDataMgr::GetSkillAbilityInfo(id); ability && !search.gather(*ability))
            return {};
    return search.best();
}

}  // namespace halvard
