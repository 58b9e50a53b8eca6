#pragma once

// Steers the main character's fights, by hand or by itself. It only chooses targets and tells the server:
// the answers (client/handlers/CombatHandlers.cpp) begin the approach and the attack.
//
//     PlayerController::instance()->SetTarget(wolf, false, false);   // selects it; once more attacks it

#include <optional>
#include <unordered_map>

#include "client/base/Singletons.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Math.h"
#include "engine/objects/Action.h"

namespace halvard {

class Unit;

class PlayerController : public Immortal<PlayerController> {
public:
    Row<StageLowData::StageAreaInfo> StageArea;  // in which it stands; the HUD keeps this up to date
    Vec3 ReadyMoveTargetPos{0};                  // where it walks after its skill; zero for nowhere
    Action<> keptSelection;     // tells the server after a skill or stun whom it has chosen meanwhile
    bool walkCameLast = false;  // of its orders to walk and to attack
    double walkOrderTime = 0;
    bool showsRefusals = true;  // why it cannot attack, and the server's system messages
    struct SkillUse {
        std::optional<uint32_t> automaticSlot;  // from which automatic play asked for it; none by hand
        double pauseEnd = 0;                    // until then automatic play leaves it alone
    };
    std::unordered_map<uint32_t, SkillUse> skillUses;  // the last of each skill

    // By hand, a new target is only selected, unless the automatic battle is on; the attack button also
    // switches an attack off. False if it is refused.
    bool SetTarget(const Ref<Unit>& target, bool Auto, bool UseAtkButton);
    void ResetTarget(bool SendPacket);
    void OnEventAttackButton();
    void RequestAttack();  // at the end of an approach
    void UseSkill(uint32_t skillTid);

    bool isOnOrderedWalk() const;  // which late news of an earlier attack do not end
    bool hasJustSetOut() const;    // on one, which those of an earlier stop do not end either
    void keepWalk();               // an automatic skill only interrupts it
    void resumeOrders();           // the walk and the choice of a target that came during a skill or stun
    void forgetWalks();            // the kept one, the errand to an NPC and the quest's goal
    void MovePositionAutoStartCenter();
    static float GetAutoPlayMaxIdleTimeValue();  // seconds without a fight, until it walks back there

    // Whom to fight next; none if there is nobody, or if it has to walk back first, which it then does.
    Ref<Unit> GetAutoSearchTarget();

    // These tell the player why not.
    bool IsWeightAttackAble();
    bool CheckAttakableArea(const Unit& unit);  // no fights between players in safe areas
    // False for a holy thing of the player's own guild, and with isAuto for all.
    static bool CheckAttackTargetByMyHolything(const Ref<Unit>& unit, bool isAuto, bool isShowMsg);
    void RefreshHolythingAttackTarget();

    // Whether a wall stands between the main character and a unit; true if one of them is missing.
    static bool CheckWall(const Ref<Unit>& target);

    void onFrame() override;

private:
    static constexpr float patience = 0.5f;

    void ProcessAutoBattle(Unit& hero);
    void ProcessManualBattle(Unit& hero);
    void SetNextTarget();
    bool attack(Unit& hero, const Ref<Unit>& target, bool isAuto);
    bool isTooSoonFor(uint32_t suid);

    // The earliest times of the next tick, search and messages
    double UpdateRecordTime = 0, UpdateSearchTime = 0;
    double ErrorWeightMsgDelay = 0, CheckAttakableAreaMessageCoolTime = 0;
    std::unordered_map<uint32_t, double> SetAttackDelay;  // and of the next automatic choice of a unit

    float moveToAttackDelay = patience;  // an approach loses one frame's time of it at each tick
};

}  // namespace halvard
