#pragma once

// A player, monster or NPC in the world. It has the server's record and a state; all else is in its parts:
//
//     if (unit->Usable() && unit->movement.CalculatePath(place)) unit->ChangeState(UnitState::Move);
//     unit->animation.PlayAnim(eAnimName::Die_1);
//
// Units are pooled. What is to outlast a frame keeps the Suid, and asks CharacterMgr for the unit.

#include <memory>

#include "client/data/Codes.h"
#include "client/net/protocol/forward/relics.h"
#include "client/net/protocol/units.h"
#include "client/world/hero/HeroWalk.h"
#include "client/world/units/UnitAnimation.h"
#include "client/world/units/UnitBody.h"
#include "client/world/units/UnitEffects.h"
#include "client/world/units/UnitLook.h"
#include "client/world/units/UnitMarks.h"
#include "client/world/units/UnitMovement.h"
#include "client/world/units/UnitPet.h"
#include "client/world/units/UnitSounds.h"
#include "client/world/units/UnitState.h"
#include "client/world/units/UnitTargets.h"
#include "client/world/units/UnitTeleport.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Time.h"

namespace halvard {

class BuffController;
namespace FSM {
template <class EVENT, class STATE, class PARENT>
class FSM;
}
using UnitMachine = FSM::FSM<UnitEvent, UnitState, Unit>;

// The ItemType of a main weapon.
enum class eWeaponType : uint32_t { LongSword = 50101, GreatSword, Bow, Staff };

// The plain values of one life of a unit. Times are those of Time::now().
struct UnitLife {
    bool InitDone = false;     // its models have come
    bool isActive = false;     // it has appeared, and neither a teleport nor a reconnect holds it
    bool ReadyActive = false;  // it waits for the start of a game, and does not obey
    bool isNotDying = false;   // a holy thing
    double LatestTimeToReceivePacket = 0;

    // From its rows
    Row<MonsterLowData::MonsterInfo> monster;  // none for other kinds and for the fighters of the arena
    Row<ResourceLowData::UnitResourceInfo> _ResourcesInfo;  // none for a player in its own body
    uint32_t Grade = 0;                                     // of a monster
    bool ShowBloodEffect = false;

    // Its attack, as the server has told it
    uint8_t CurCombo = 0, MaxCombo = 0;
    bool AttackCri = false;
    float AttackTargetRange = 0;
    uint32_t UseSkillTid = 0;
    bool IsMagicBulletUsed = false;

    // What its states share
    bool DyingReady = true;
    double EnemySearchDelay = 0, EnterIdleTime = 0;
    float AutoPlayModeIdleTime = 0;
    int32_t isMainPlyerIdleCount = 0;
    uint32_t FunctionNPCTargetSuid = 0;  // the NPC whose function opens when it gets there

    std::shared_ptr<BuffController> buffController;  // none for NPCs
    Ref<SceneObject> serverPositionMarker;

protected:
    uint32_t mEquipMagicBulletTid = 0;
    bool hasAppeared_ = false, mNeedPolymorphEffect = false;
};

class Unit : public Component, public UnitLife {
public:
    static constexpr int layer = 8;

    static bool NotPlayerModelLoad();   // so many are there that others get a stand-in body
    static inline float GridSize = 20;  // edge of a cell of the server's grid, in world units
    static int32_t GetGridCoordnate(float x) {
        return GridSize > 0 ? roundToInt(std::trunc(x / GridSize)) : 0;
    }

    Rec<UnitInfo> MyUnitInfo = makeRec<UnitInfo>();  // always there
    uint32_t Suid = 0, TeamID = 0;
    eUnitType UnitType = eUnitType::Player;
    bool IsMain = false;

    UnitBody body{*this};
    UnitLook look{*this};
    UnitAnimation animation{*this};
    UnitMovement movement{*this};
    HeroWalk heroWalk{*this};  // of the main character alone
    UnitTargets targets{*this};
    UnitEffects effects{*this};
    UnitMarks marks{*this};
    UnitSounds sounds{*this};
    UnitPet pet{*this};
    UnitTeleport teleport{*this};

    // Begins a life: asks for the models, and appears when they have come.
    virtual void Init(const Rec<UnitInfo>& record, bool isMain = false);
    // Ends it: gives back what it holds, and makes the values and all parts anew.
    virtual void Clear();
    void later(float seconds, std::function<void()> call);  // unless its life ends before

    Vec3 position() const { return object()->position(); }
    Vec3 serverPosition() const;  // where its record has it
    float GetSqrDistanceBetweenUnit(const Unit& other) const;

    bool isPlayer() const { return UnitType == eUnitType::Player; }
    bool isEnemy() const { return UnitType == eUnitType::Enemy; }
    bool isNpc() const { return UnitType == eUnitType::Npc; }
    bool isBoss() const { return isEnemy() && Grade >= uint32_t(eMonsterGrade::FieldBoss); }
    bool isHolything() const { return isNotDying; }
    bool CheckMonsterBattle() const { return isEnemy() && Suid <= lastArenaSuid; }  // a fighter of the arena
    static constexpr uint32_t lastArenaSuid = 10;
    eClassType ClassType() const;     // as it is now
    eClassType OrgClassType() const;  // without a polymorph

    bool TalkUsable() const;  // it stands in the world, dead or alive
    bool Usable() const;      // it takes part in play

    // Its state
    UnitState CurrentState() const;
    bool isDead() const;  // or dying
    // False if it is refused: Dying and Dead end only by Coercion, Adnormal also by death. Attack in Attack
    // is another blow.
    bool ChangeState(UnitState newState, bool Coercion = false);
    void repeatState();               // see UnitStateBase::Repeat
    void StaticState(bool doStatic);  // puts it into Idle, where it can or cannot walk; the dead stay dead
    void InitUnitIdleState();
    void Revival();

    // Its models, after its record has changed
    bool showsAsDummy() const { return isPlayer() && !IsMain && NotPlayerModelLoad(); }
    void Polymorph(bool active);  // true shows the change
    void RequestToInstantiateWeapon();
    virtual void SetupPolymorphRimLight() {}
    virtual eAnimName GetAttackAniName() const;
    virtual void BeginToDie() {}  // what the kind adds to its death

    // Fights
    bool CheckAttackable(bool isShowMsg) const;  // false for a polymorph without a weapon
    int32_t GetAttackDamageType() const;         // 0 none, 1 sword, 2 bow, 3 staff
    // A hit as the server tells it. _CurrentHp is what is left.
    void TakeDamage(const Ref<Unit>& Attacker, uint32_t _CurrentHp, uint32_t _Damage, bool isCri, bool isMiss,
                    uint32_t SkillInfoTid, uint32_t AbilityTid);
    // Shows a hit. With the direction 0 a monster does not flinch.
    void ProcessDamage(const Ref<Unit>& attacker, bool isCri, uint32_t skillTid, int32_t attackDirection);

    uint32_t EquipMagicBulletTid() const { return mEquipMagicBulletTid; }
    void SetEquipMagicBulletTid(uint32_t tid);
    void UseDefenseMagicBullet();
    void ReloadMagicBullet();  // whichever is equipped

    void SetBuff(const Rec<BuffInfo>& buff);
    void ChangeBuffs();  // takes the list in its record, which has come with other news of the unit
    // The row of the first buff on it with this function.
    Row<SkillLowData::BuffInfo> GetBuffWithBuffFunction(uint32_t function) const;

    // Of an NPC. Its talks are done in client/ui/stage/NpcFunctions.cpp.
    void ShowTalking();      // its quest, or else its function
    bool ShowNPCFunction();  // false if nothing opens
    // Of the main character: opens the reserved function if that NPC is near, and forgets it.
    void NpcFunctionOpen();
    void NpcFunctionDelete() { FunctionNPCTargetSuid = 0; }

    void FollowCamera();  // the camera jumps to it and follows it

    void onWake() override;
    void onFrame() override;
    void onDisable() override;
    void onDestroy() override;

protected:
    // These ask `body` for models. The weapons are those of the resource row, unless a kind knows better.
    virtual void RequestToInstantiateModel() {}
    virtual void requestWeapons();
    // The body of the resource row, from among the monsters.
    void requestForm(float percent, JsonCustomData colliderSize);

private:
    friend class UnitBody;
    void Init_FSM();
    void LoadingComplete();
    void ActiveDoneUpdate();
    void appear();
    void OnEventHolythingDestroy(const Rec<NotiGuildHolyThingDestroy>& notice);
    void endStates();
    void OnQuestMonsterCheck() { marks.OnRefreshQuestMonsterCheck(); }

    std::shared_ptr<UnitMachine> fsm;
};

}  // namespace halvard
