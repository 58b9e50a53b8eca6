// Units come and go.

#include "client/world/units/CharacterMgr.h"

#include <glm/geometric.hpp>

#include "client/assets/SimpleGameObjectPool.h"
#include "client/base/EventListner.h"
#include "client/base/TransformHelper.h"
#include "client/game/store/NetData.h"
#include "client/game/store/UnitStore.h"
#include "client/services/Leaving.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/units/Enemy.h"
#include "client/world/units/Npc.h"
#include "client/world/units/Player.h"
#include "client/world/units/UnitEvents.h"
#include "engine/core/Budget.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

constexpr double shareOfFrame = 0.002;

// Waits for the next frame once this one's share is spent.
Routine inTime(Budget& budget) {
    // Tested after a piece of work, so one slow unit can overrun the share. The caller's budget
    // comes by reference and is renewed for the new frame.
    if (!budget.spent()) co_return;
    co_await nextFrame();
    budget = Budget(shareOfFrame);
}

// The pools are of three types, so `use` must be generic and return the same type for each. What
// is neither player nor enemy goes to the NPCs.
auto withPoolOf(eUnitType type, auto use) {
    if (type == eUnitType::Player) return use(SimpleGameObjectPool<Player>::Instance());
    if (type == eUnitType::Enemy) return use(SimpleGameObjectPool<Enemy>::Instance());
    return use(SimpleGameObjectPool<Npc>::Instance());
}

// Goes by the record in NetData and not by MainPlayer, so it holds before that unit is made;
// MyUnitInfo must be set by then.
bool isMainCharacter(uint32_t suid) {
    return suid == NetData::instance()->MyUnitInfo->Suid;
}

bool hasGround(const UnitInfo& record) {
    // Only monsters with a Suid above lastArenaSuid need ground. One of these without a position
    // counts as having none, and waits.
    if (record.Suid <= Unit::lastArenaSuid || eUnitType(*record.UnitType) != eUnitType::Enemy) return true;
    return record.Positioninfo && nearestGround(ConvertPositionInfoToVector3(*record.Positioninfo),
                                                UnitMovement::NavMeshSearchRange);
}

}  // namespace

Ref<Unit> CharacterMgr::GetUnit(uint64_t suid) {
    const auto found = AllInstantiatedUnits.find(uint32_t(suid));
    return found != AllInstantiatedUnits.end() && found->second ? found->second : nullptr;
}

// A known record counts before one queued to be added, as workQueue() does not replace it either.
// Once its removal is queued, what is to follow it counts: A known and {removes, B} queued gives
// B; {removes, nothing} gives none.
Rec<UnitInfo> CharacterMgr::GetUnitInfo(uint64_t suid) const {
    const auto queued = mAddRemoveUnits.find(uint32_t(suid));
    const bool isQueued = queued != mAddRemoveUnits.end();
    const auto known = mCurrentAllUnits.find(uint32_t(suid));
    if (known != mCurrentAllUnits.end() && !(isQueued && queued->second.removes)) return known->second;
    return isQueued ? queued->second.adds : nullptr;
}

void CharacterMgr::AddRawUnitData(const Rec<UnitInfo>& record) {
    if (record->Suid == 0 || record->UnitType > uint32_t(eUnitType::Npc) || isMainCharacter(record->Suid))
        return;
    // Sets only `adds`, so a removal queued before stays in force and comes first. A later record
    // for the same Suid replaces the queued one.
    mAddRemoveUnits[record->Suid].adds = record;
}

void CharacterMgr::RemoveRawUnitData(uint32_t suid) {
    if (isMainCharacter(suid)) return;
    // The latest word counts, so a record queued earlier is dropped in both branches. Removal then
    // arrival leaves {true, B}, and the unit is made anew from B; arrival then removal of an
    // unknown one leaves nothing.
    if (mCurrentAllUnits.contains(suid))
        mAddRemoveUnits[suid] = {true, nullptr};
    else
        mAddRemoveUnits.erase(suid);
}

void CharacterMgr::DeleteUnit(uint32_t suid, bool DyingStatePass) {
    const auto unit = GetUnit(suid);
    // Its death will remove it; but a player would lie there for ever.
    const bool isSpared =
        DyingStatePass && unit && !unit->isPlayer() && unit->CurrentState() == UnitState::Dying;
    if (isMainCharacter(suid) || isSpared) return;
    // Fired also for a Suid without a unit. The removal is only queued, so a unit stands until
    // workQueue() reaches it.
    fire(DeleteUnitEvent, suid);
    RemoveRawUnitData(suid);
    UnitStore::instance()->GetSyncDataReadyLists.erase(suid);
}

bool CharacterMgr::IsAddUnitInfo(uint32_t inSuid) const {
    const auto queued = mAddRemoveUnits.find(inSuid);
    return queued != mAddRemoveUnits.end() && queued->second.adds;
}

void CharacterMgr::AddRetunTeleportEnemieInfo(uint32_t suid) {
    RetunTeleportEnemies[suid] = Time::now() + 2;
}

bool CharacterMgr::IsActiveRetunTeleportEnemie(uint32_t suid) const {
    const auto mark = RetunTeleportEnemies.find(suid);
    return mark != RetunTeleportEnemies.end() && mark->second >= Time::now();
}

void CharacterMgr::PrepareNewScene() {
    stop(creation_);
    creation_ = start(InstantiateUnitAsync());
}

Routine CharacterMgr::InstantiateUnitAsync() {
    for (;;) {
        co_await workQueue();
        co_await realizeWaiting();
        verifySilentUnits();
        // Emptied as it is read, so a Suid is asked for again only when it is listed anew.
        if (const auto unknown = std::exchange(UnitStore::instance()->GetSyncDataSendLists, {});
            !unknown.empty())
            MClient::GetUnitSyncData(unknown);
        co_await seconds(0.2f);
    }
}

Routine CharacterMgr::workQueue() {
    // Handlers change the queue between two frames, so the place in it is kept by its key.
    uint32_t suid = 0;
    Budget budget(shareOfFrame);
    // If 5 and 9 are queued while this waits at 7, then 9 is still worked in this pass and 5 in
    // the next.
    for (auto entry = mAddRemoveUnits.begin(); entry != mAddRemoveUnits.end();
         entry = mAddRemoveUnits.upper_bound(suid)) {
        suid = entry->first;
        // Taken out before it is worked: news of the same Suid during the wait makes a fresh
        // entry, which is not lost.
        const auto [removes, adds] = mAddRemoveUnits.extract(entry).mapped();
        if (removes) RemoveUnit(suid);
        if (adds && hasGround(*adds))
            mCurrentAllUnits.emplace(suid, adds);
        else if (adds)
            mAddRemoveUnits[suid].adds = adds;
        co_await inTime(budget);
    }
}

Routine CharacterMgr::realizeWaiting() {
    if (!MainPlayer) co_return;
    std::vector<std::pair<float, uint32_t>> waiting;  // distance and Suid
    for (const auto& [suid, record] : mCurrentAllUnits) {
        if (GetUnit(suid)) continue;
        const Vec3 way = record->Positioninfo
                             ? ConvertPositionInfoToVector3(*record->Positioninfo) - MainPlayer->position()
                             : Vec3(0);
        // The square ranks like the distance: 3 along x and 4 along z give 25, and height is left
        // out. Equal ones go by Suid.
        waiting.emplace_back(way.x * way.x + way.z * way.z, suid);
    }
    std::ranges::sort(waiting);
    Budget budget(shareOfFrame);
    for (const auto& [distance, suid] : waiting) {
        const auto record = mCurrentAllUnits.find(suid);
        const auto queued = mAddRemoveUnits.find(suid);
        // Frames may have passed since the list was made, and the unit may have gone or be about
        // to.
        if (record == mCurrentAllUnits.end() || (queued != mAddRemoveUnits.end() && queued->second.removes))
            continue;
        // The copy keeps the record alive: create() begins with RemoveUnit(), which erases the map
        // entry that this reference comes from.
        guarded(this, [&] { Realize(Rec(record->second)); });
        co_await inTime(budget);
    }
}

// The server is asked whether those of whom it has said nothing for a minute are still there.
void CharacterMgr::verifySilentUnits() {
    constexpr double pause = 2, silence = 60;
    const double now = Time::now();
    // While the client signs in, those of before are still there.
    if (now - mLatestTimeToCheck <= pause || !NetData::instance()->IsLodingComplete) return;
    mLatestTimeToCheck = now;
    std::erase_if(RetunTeleportEnemies, [now](const auto& mark) { return mark.second < now; });
    std::vector<uint32_t> silent;
    for (const Units* kind : {&players_, &enemies_})
        for (const auto& unit : *kind) {
            if (!unit || unit->IsMain || unit->CheckMonsterBattle() || !unit->Usable() ||
                now - unit->LatestTimeToReceivePacket <= silence)
                continue;
            // Counts as heard from now, so a unit that stays silent is asked about at most once in
            // 60 seconds and not at each check.
            unit->LatestTimeToReceivePacket = now;
            silent.push_back(unit->Suid);
        }
    if (!silent.empty()) MClient::CheckValidCharacter(silent);
}

void CharacterMgr::CreateMainPlayer(Rec<UnitInfo> mainUnit) {
    MainPlayerUnitInfo = mainUnit ? mainUnit : NetData::instance()->MyUnitInfo;
    // create() removes only what bears the new record's Suid, so an old main player of another
    // Suid must go here. The comparison spares a unit that has since been listed under the old
    // Suid in its place.
    if (MainPlayer && GetUnit(MainPlayer->Suid) == MainPlayer) RemoveUnit(MainPlayer->Suid);
    create(MainPlayerUnitInfo, true);
}

Ref<Unit> CharacterMgr::Realize(const Rec<UnitInfo>& record) {
    const auto unit = create(record, false);
    if (!unit->isNpc()) fire(unit->isPlayer() ? CreatePlayerUnitEvent : CreateEnemyUnitEvent, unit->Suid);
    return unit;
}

// It is listed before it begins: with models from the pool it appears at once, and its states look for it.
Ref<Unit> CharacterMgr::create(const Rec<UnitInfo>& record, bool isMain) {
    RemoveUnit(record->Suid);
    const auto unit = withPoolOf(isMain ? eUnitType::Player : eUnitType(*record->UnitType),
                                 [](auto& pool) -> Ref<Unit> { return pool.Instantiate(); });
    // RemoveUnit() has erased the record too, so it is listed again.
    mCurrentAllUnits[record->Suid] = record;
    AllInstantiatedUnits[record->Suid] = unit;
    listOf(*unit).push_back(unit);
    if (isMain) MainPlayer = unit;
    unit->Init(record, isMain);
    return unit;
}

void CharacterMgr::RemoveUnit(uint32_t suid) {
    mCurrentAllUnits.erase(suid);
    const auto entry = AllInstantiatedUnits.extract(suid);
    if (!entry) return;
    const Ref<Unit>& unit = entry.mapped();
    // Comes before the test for null, so an empty Ref sweeps the empty ones from the lists.
    for (Units* kind : {&players_, &enemies_, &npcs_}) std::erase(*kind, unit);
    if (!unit) return;

    unit->Clear();
    if (unit == MainPlayer) MainPlayer = nullptr;
    SceneObject& object = *unit->object();
    // The pool hands the object out again, and a leftover child would show up on the next unit.
    if (object.childCount() > 0) {
        Logger::WarningFormat("[CharacterMgr::ResetUnit] There is child transform which is not cleared({0})",
                              object.child(0)->name());
        TransformExtension::DestroyChildren(object);
    }
    withPoolOf(unit->UnitType, [&](auto& pool) { pool.Free(&object); });
}

CharacterMgr::Units& CharacterMgr::listOf(const Unit& unit) {
    return unit.isPlayer() ? players_ : unit.isEnemy() ? enemies_ : npcs_;
}

void CharacterMgr::ClearAll() {
    // Who is queued now stays behind with this stage. The scene is cleared later, and who has been queued
    // by then belongs to the next one.
    if (!creation_.done()) mAddRemoveUnits.clear();
    stop(creation_);
    // A reconnect stays in the scene. Otherwise the units go with that.
    if (UILogic::IsReconnectTrying())
        while (!AllInstantiatedUnits.empty()) RemoveUnit(AllInstantiatedUnits.begin()->first);
    // Emptied before the loop, so what Clear() sets off finds no units here.
    for (const auto& [suid, unit] : std::exchange(AllInstantiatedUnits, {}))
        if (unit) unit->Clear();
    mCurrentAllUnits.clear();
    players_ = enemies_ = npcs_ = {};
    for (const eUnitType type : {eUnitType::Player, eUnitType::Enemy, eUnitType::Npc})
        withPoolOf(type, [](auto& pool) { pool.Clear(); });
}

void CharacterMgr::AllActive(bool active) {
    // The braces copy the lists, so the loop is not upset if StaticState() leads to a change in
    // them.
    for (const Units& kind : {players_, enemies_, npcs_})
        for (const auto& unit : kind)
            if (unit) unit->StaticState(!active);
}

// Of those that `counts` accepts among the usable others.
static std::vector<CharacterMgr::SelectUnitData> nearestFirst(const CharacterMgr& all, const Unit& owner,
                                                              Vec3 from, auto counts) {
    std::vector<CharacterMgr::SelectUnitData> found;
    for (const auto* kind : {&all.InstantiatedPlayers(), &all.InstantiatedEnemies(), &all.InstantiatedNpcs()})
        for (const auto& unit : *kind)
            if (unit && unit->Suid != owner.Suid && unit->Usable() && counts(*unit))
                found.push_back({glm::distance(from, unit->position()), unit});
    // Stable, so equal distances keep the order players, enemies, NPCs, each in the order made.
    std::ranges::stable_sort(found, {}, &CharacterMgr::SelectUnitData::magnitude);
    return found;
}

std::vector<CharacterMgr::SelectUnitData> CharacterMgr::GetLiveTarget(const Ref<Unit>& Owner,
                                                                      Vec3 pos) const {
    if (!Owner) return {};
    return nearestFirst(*this, *Owner, pos == Vec3(0) ? Owner->position() : pos, [&](const Unit& unit) {
        return unit.TeamID != Owner->TeamID && unit.object()->layer == Owner->object()->layer;
    });
}

CharacterMgr::Units CharacterMgr::GetLiveMyTeam(const Ref<Unit>& Owner) const {
    if (!Owner) return {};
    // nearestFirst() leaves out the owner by its Suid, so it is put in here, usable or not.
    Units team{Owner};
    const auto isMate = [&](const Unit& unit) { return unit.TeamID == Owner->TeamID; };
    for (const auto& mate : nearestFirst(*this, *Owner, Owner->position(), isMate))
        team.push_back(mate.Owner);
    return team;
}

}  // namespace halvard
