#pragma once

// A player, monster or NPC in the world.

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/data/Codes.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eItemType : int32_t;
enum class eUnitType : int32_t;
struct BuffInfo;
struct UnitInfo;

enum class UnitState {
    Idle,
    Move,
    Attack,
    Skill,
    MoveToAttack,
    MoveToSkill,
    Wander,
    Adnormal,
    Dying,
    Dead,
    Casting
};

class Unit : public Component {
public:
    // From this many players in a stage on, further ones get a stand-in body. The tables set it.
    static inline int32_t CreateDummyModelCnt = 99999;
    static inline int32_t CreatePlayerCnt = 0;
    static inline bool _NotPlayerModelLoad = false;  // that many have been made
    static inline float GridSize = 0;                // edge of a cell, in world units; 0 if there is no grid

    uint32_t Suid = 0;
    eUnitType UnitType{};
    Rec<UnitInfo> MyUnitInfo;
    eClassType ClassType{}, OrgClassType{};  // as it is now, and without a polymorph
    bool Usable = false;
    bool ReadyActive = false;  // it waits for the start of a game, and does not obey
    uint32_t TeamID = 0;

    // Where it walks
    static constexpr int walkableAreas = 0b1001;  // of the navigation mesh
    Vec3 TargetPos{0}, JoystickLook{0};
    std::vector<Vec3> movePath;          // its corners
    bool CalculatePath(Vec3 targetPos);  // TargetPos becomes its end
    void ClearPath() { movePath.clear(); }
    void ChangeState(UnitState state);

    Ref<Unit> FunctionNPCTargetUnit;  // whose function opens when it gets there
    void NpcFunctionDelete();
    void ShowTalking();  // of an NPC

    Ref<Unit> TargetUnit() const;
    void forgetOpponents();  // its TargetUnit, AttackTargetUnit and AttackerUnits
    void playIdleAnim(float crossFade);
    void SetBuff(const Rec<BuffInfo>& buff);
    // The row of the first buff on it with this function, from its BuffController.
    Row<SkillLowData::BuffInfo> GetBuffByBuffFunction(uint32_t function) const;

    void RequestToInstantiateWeapon();
    Ref<SceneObject> SpawnEffect(Row<EffectLowData::EffectInfo> effect,
                                 float size = 1);  // at the row's socket
    void SpawnEffectBottom(std::string_view effect, Vec3 offset = Vec3(0), float size = 1);

    // Numbers that float over it.
    void TakeFlorin(uint64_t count);
    void TakeExp(uint64_t count);
    void TakeDungeonCoin(uint32_t tid, uint64_t count);
    // A dropped thing flies to it; money does not.
    void OnDropItem(const Ref<SceneObject>& from, eItemType kind, uint32_t tid);
};

}  // namespace halvard
