#pragma once

// All units of the stage and their records. Handlers only queue what is to come and go; five times a second
// the queue is worked, the nearest first. It is built anew after each logout.

#include <map>
#include <unordered_map>
#include <vector>

#include "client/base/Singletons.h"
#include "client/net/protocol/forward/units.h"
#include "engine/core/Math.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Unit;
enum class UnitState;

class CharacterMgr : public Immortal<CharacterMgr> {
public:
    using Units = std::vector<Ref<Unit>>;
    struct SelectUnitData {
        float magnitude;  // its distance
        Ref<Unit> Owner;
    };

    Ref<Unit> MainPlayer;  // none until CreateMainPlayer, and after its scene has gone
    Rec<UnitInfo> MainPlayerUnitInfo;

    Ref<Unit> GetUnit(uint64_t suid);                // none unless it has been made
    Rec<UnitInfo> GetUnitInfo(uint64_t suid) const;  // also of one that waits for that
    // In the order in which they were made. The main character is among the players.
    const Units& InstantiatedPlayers() const { return players_; }
    const Units& InstantiatedEnemies() const { return enemies_; }
    const Units& InstantiatedNpcs() const { return npcs_; }
    // The usable units of other teams, nearest to a place first; zero stands for that of the owner.
    std::vector<SelectUnitData> GetLiveTarget(const Ref<Unit>& Owner, Vec3 pos = Vec3(0)) const;
    Units GetLiveMyTeam(const Ref<Unit>& Owner) const;  // the owner, then the usable ones, nearest first

    // The queue. None of these touches the main character. A known unit is only made anew after its removal,
    // and a monster waits until there is ground below it.
    void AddRawUnitData(const Rec<UnitInfo>& record);
    void RemoveRawUnitData(uint32_t suid);
    void DeleteUnit(uint32_t suid,
                    bool DyingStatePass);  // tells listeners too; true spares one that is dying
    bool IsAddUnitInfo(uint32_t inSuid) const;

    // For two seconds after a monster has returned home, news of it are stale.
    void AddRetunTeleportEnemieInfo(uint32_t suid);
    bool IsActiveRetunTeleportEnemie(uint32_t suid) const;
    void RemoveRetunTeleportEnemieInfo(uint32_t suid) { RetunTeleportEnemies.erase(suid); }

    void PrepareNewScene();                                   // begins to work the queue
    void CreateMainPlayer(Rec<UnitInfo> mainUnit = nullptr);  // without a record, that of NetData
    Ref<Unit> Realize(const Rec<UnitInfo>& record);           // at once
    void OnLodingComplete();
    void ClearAll();              // when the stage is left, with who is queued for it
    void AllActive(bool active);  // whether they move and act

    // These do nothing, or are false, without a main player.
    void MainPlayerActive(bool active);
    void MainPlayerChangeState(UnitState state);
    void MainPlayerCancelCasting();
    bool IsMainPlayerCasting() const;
    bool IsMainPlayerCastingQuestTeleport() const;
    bool IsMainPlayerDead() const;
    bool isLongTimeMainPlyerIDLE() const;
    void ResetAutoPlayModeIdleTime();
    void AddMainPlayerReconnectOption(Vec3 SetUpdatePos);  // puts it and the camera there
    // Makes it anew from its record: idle, without a path or a target, and the camera jumps there.
    bool RestoreMainPlayer();

private:
    struct UnitAddRemoveData {
        bool removes = false;  // first
        Rec<UnitInfo> adds;
    };

    Routine InstantiateUnitAsync();
    Routine workQueue();
    Routine realizeWaiting();
    void verifySilentUnits();
    Ref<Unit> create(const Rec<UnitInfo>& record, bool isMain);
    void RemoveUnit(uint32_t suid);
    Units& listOf(const Unit& unit);

    std::map<uint32_t, UnitAddRemoveData> mAddRemoveUnits;
    std::unordered_map<uint32_t, Rec<UnitInfo>> mCurrentAllUnits;
    std::unordered_map<uint32_t, Ref<Unit>> AllInstantiatedUnits;
    Units players_, enemies_, npcs_;
    std::unordered_map<uint32_t, double> RetunTeleportEnemies;
    RoutineHandle creation_;
    double mLatestTimeToCheck = 0;
};

}  // namespace halvard
