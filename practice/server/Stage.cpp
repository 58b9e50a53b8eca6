/*
 * Keeps the units of one stage and turns changes to their fields into notices for players.
 * Characters and creatures share units_, which only points at them; creatures_ owns the creatures.
 * synchronise compares the units once with what was last told of them, then writes each character
 * with a client its own notice, because viewers differ in which units they have seen.
 */
#include "practice/server/Stage.h"

#include "client/data/Locale.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "engine/core/Log.h"
#include "practice/server/Server.h"

namespace halvard::practice {
namespace {

void shape(Creature& monster, const MonsterLowData::MonsterInfo& row) {
    monster.name = GetLocale(row.Name);
    monster.hp = monster.maxHp = int32_t(row.MaxHealthPoint);
    // The last of the listed values counts; a row without a list still hits for 1.
    monster.attack = row.MeleeWeaponAttack.Count() ? int32_t(row.MeleeWeaponAttack.ids().back()) : 1;
    monster.defence = int32_t(row.PhysicalDefense);
    monster.attackSpeed = float(row.AttackSpeed);
    monster.moveSpeed = float(row.BaseMoveSpeed);
    monster.walkSpeed = float(row.WalkSpeed);
    monster.weaponSkill = row.NormalAttack;
    // Half the depth of the body on top of 1.2: a third value of 2 gives a reach of 2.2.
    if (row.BoxColliderSize.Count() >= 3) monster.reach = 1.2f + placeIn(row.BoxColliderSize).z / 2;
}

bool isTimedByServer(double state) {
    return state == double(UnitState_Skill) || state == double(UnitState_Casting);
}

}  // namespace

// std::stof throws on text that is no number, which spawnAll catches for a bad row.
Vec3 placeIn(const JsonCustomData& cell, int32_t first) {
    return {std::stof(cell[first]), std::stof(cell[first + 1]), std::stof(cell[first + 2])};
}

Vec3 startOf(uint32_t stageTid) {
    return placeIn(StageLowData::StageInfoInfoList.find(stageTid)->DefaultStartPoint);
}

Unit* Stage::find(uint32_t suid) const {
    const auto found = units_.find(suid);
    return found == units_.end() ? nullptr : found->second;
}

std::vector<Unit*> Stage::units() const {
    std::vector<Unit*> all;
    for (const auto& [suid, unit] : units_) all.push_back(unit);
    return all;
}

std::vector<Character*> Stage::characters() const {
    std::vector<Character*> all;
    for (const auto& [suid, unit] : units_)
        if (unit->type == eUnitType::Player) all.push_back(static_cast<Character*>(unit));
    return all;
}

// Takes what the unit is now as already told, except its state, so the next takeChanges reports
// that even if it stays the same.
void Stage::add(Unit& unit) {
    unit.stage = this;
    unit.shown = unit.entries();
    unit.shown.erase(eUnitSyncFlagType_CurrentState);  // a character's client knows no reach without it
    units_[unit.suid] = &unit;
}

// The number is copied first, for erasing from creatures_ destroys a creature. A character is not
// owned here and lives on.
void Stage::remove(Unit& unit) {
    const uint32_t suid = unit.suid;
    unit.stage = nullptr;
    units_.erase(suid);
    creatures_.erase(suid);
}

Creature& Stage::spawn(eUnitType type, uint32_t row, Vec3 place) {
    auto creature = std::make_unique<Creature>();
    creature->suid = server.newSuid();
    creature->type = type;
    creature->tid = row;
    creature->position = creature->home = place;
    if (type == eUnitType::Enemy)
        shape(*creature, *MonsterLowData::MonsterInfoList.find(row));
    else
        creature->name = GetLocale(NpcLowData::NpcInfoInfoList.find(row)->NpcName);
    // add stores a plain pointer, which stays good because moving the unique_ptr does not move the
    // creature.
    add(*creature);
    const uint32_t suid = creature->suid;
    return *(creatures_[suid] = std::move(creature));
}

void Stage::populate(bool isLocked) {
    for (auto row : StageLowData::SpawnInfoInfoList)
        if (row->StageID == tid && bool(row->SpawnLock) == isLocked) spawnAll(*row);
}

// A mistake in the row must not keep players out.
void Stage::spawnAll(const StageLowData::SpawnInfoInfo& row) try {
    // Three elements make a point: six give two creatures, read from 0 and from 3. If a later
    // point throws, the earlier creatures stay.
    for (int32_t at = 0; at < row.SpawnPointList.Count(); at += 3) {
        Creature& creature = spawn(eUnitType(row.UnitType), row.UnitID, placeIn(row.SpawnPointList, at));
        creature.roaming = float(row.RoamingRange) / 100;
        creature.returns = !row.SpawnLock;
    }
} catch (const std::exception& error) {
    logError(formatText("Row {0} of Stage_SpawnInfo does not fit: {1}", row.TID, error.what()));
}

// Replaces shown while comparing, so a change comes out of one call only and must then reach all
// viewers.
std::vector<Stage::Change> Stage::takeChanges() {
    std::vector<Change> changes;
    for (Unit* unit : units()) {
        const SyncEntries before = std::exchange(unit->shown, unit->entries());
        SyncEntries changed = unit->shown;
        std::erase_if(changed, [&](const auto& entry) {
            return before.contains(entry.first) && before.at(entry.first) == entry.second;
        });
        const auto last = before.find(eUnitSyncFlagType_CurrentState);
        const bool attacks = unit->state == UnitState_Attack;  // a client times its own further blows
        // With no state told before, the state is the server's unless it is an attack. Otherwise
        // it is the server's for an attack, and on entering or leaving a skill or a cast.
        const bool isServers = last == before.end() ? !attacks
                                                    : attacks || isTimedByServer(last->second.values[0]) ||
                                                          isTimedByServer(double(unit->state));
        if (!changed.empty()) changes.push_back({unit, std::move(changed), isServers});
    }
    return changes;
}

void Stage::tell(Character& viewer, const std::vector<Change>& changes) const {
    NotiUnitSyncData notice;
    const auto total = notice.TotalUnitSyncinfo = makeRec<TotalUnitSyncInfo>(happenings);
    // The entries are copied for this viewer, so erasing the state here does not take it from the
    // others.
    for (auto [unit, entries, stateIsServers] : changes) {
        if (unit == &viewer && !stateIsServers) entries.erase(eUnitSyncFlagType_CurrentState);
        // A unit not yet seen is skipped, since its full group follows below.
        if (entries.empty() || (unit != &viewer && !viewer.seen.contains(unit->suid))) continue;
        const auto info = total->listUnitSyncInfo.emplace_back(makeRec<UnitSyncMainInfo>());
        info->Suid = unit->suid;
        info->UnitSyncGroupinfo = unit->group(entries);
    }
    for (const auto& [suid, unit] : units_) {
        // alive is asked before the insert, so a dead unit is not marked as seen and can still be
        // introduced once it lives again.
        if (unit == &viewer || !unit->alive() || !viewer.seen.insert(suid).second) continue;
        const auto added = notice.listAddUnitGroupInfo.emplace_back(makeRec<AddUnitGroupInfo>());
        added->StageTid = tid;
        added->UnitSyncGroupinfo = unit->fullGroup();
    }
    for (uint32_t suid : viewer.seen)
        if (!find(suid)) notice.RemoveUnitSuids.push_back(suid);
    for (uint32_t suid : notice.RemoveUnitSuids) viewer.seen.erase(suid);
    viewer.send(notice);
}

void Stage::synchronise() {
    for (const auto& hit : happenings.listTakeDamageInfo)  // a potion may have followed it
        if (const Unit* victim = find(hit->TargetSuid)) hit->TargetCurrentHp = victim->hp;
    const std::vector<Change> changes = takeChanges();
    for (Character* viewer : characters())
        if (viewer->client) tell(*viewer, changes);
    // Cleared only after the last viewer, as tell copies it into each notice.
    happenings = {};
}

}  // namespace halvard::practice
