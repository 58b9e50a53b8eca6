#include "client/game/requests/StageRequests.h"
#include "client/game/store/NetData.h"
#include "client/services/Hud.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/HeroStates.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"

namespace halvard {

static Ref<Unit> wantedNpcWithin(const Unit& hero, float distance) {
    const uint32_t wanted = NetData::instance()->SelectQuestTargetSubValue;
    for (const auto& npc : CharacterMgr::instance()->InstantiatedNpcs())
        if (npc && npc->MyUnitInfo->Cid == wanted &&
            hero.GetSqrDistanceBetweenUnit(*npc) < distance * distance)
            return npc;
    return nullptr;
}

void HeroIdleState::enter() {
    IdleState::enter();
    EffectMgr::instance()->FreeMapTouchEffect();
    unit().isMainPlyerIdleCount = unit().isMainPlyerIdleCount % (INT32_MAX - 1) + 1;
    if (JoyStickPanel::JoystickActive) JoyStickPanel::PrevJoystickPos = Vec2(0);
    PlayerController::instance()->resumeOrders();
}

void HeroIdleState::onFrame() {
    if (PlayerController::instance()->ReadyMoveTargetPos != Vec3(0))
        return PlayerController::instance()->resumeOrders();
    IdleState::onFrame();
    if (unit().isActive) decide();
}

void HeroIdleState::decide() {
    Unit& hero = unit();
    const auto net = NetData::instance();
    if (net->AutoGameMode()) {
        hero.AutoPlayModeIdleTime += Time::frame();
        if (hero.AutoPlayModeIdleTime >= PlayerController::GetAutoPlayMaxIdleTimeValue()) {
            hero.AutoPlayModeIdleTime = 0;
            return PlayerController::instance()->MovePositionAutoStartCenter();
        }
    }
    if (hero.EnemySearchDelay > Time::now() || engage()) return;
    hero.EnemySearchDelay = Time::now() + 0.2;

    if (net->SelectQuestTargetType() == eQuestNextStateType::None) return hero.NpcFunctionOpen();
    if (net->QuestTeleport) return;  // the goal counts from there on, if it is reached
    net->SetAutoStartCenterPos(Vec3(0));
    if (MClient::isAtQuestTarget())
        arriveAtQuestTarget();
    else
        walkToQuestTarget();
}

// True if it goes for its attack target.
bool HeroIdleState::engage() {
    constexpr float MaxSearchingRange = 65 * 65;
    Unit& hero = unit();
    const auto selected = hero.targets.TargetUnit();
    if (!selected) return false;
    if (!selected->Usable() || hero.GetSqrDistanceBetweenUnit(*selected) > MaxSearchingRange) {
        hero.targets.ResetTargetInfo(true);
        return false;
    }
    if (!hero.targets.AttackTargetUnit()) return false;
    if (JoyStickPanel::JoystickActive)
        changeAndReport(hero, UnitState::Move);
    else if (hero.targets.CheckAttackRange())
        changeAndReport(hero, UnitState::Attack, hero.targets.TargetUnitSuid);
    else
        changeAndReport(hero, UnitState::MoveToAttack);
    return true;
}

void HeroIdleState::walkToQuestTarget() {
    const auto net = NetData::instance();
    const bool isNpcMove = net->SelectQuestTargetType() == eQuestNextStateType::ShopNpcMove;
    MClient::SetMoveTarget(net->SelectQuestTargetPos, isNpcMove);
    if (!isNpcMove) unit().targets.ResetTargetInfo(true);  // which would end it
    unit().EnemySearchDelay = Time::now() + 0.5;
}

void HeroIdleState::arriveAtQuestTarget() {
    using enum eQuestNextStateType;
    const auto net = NetData::instance();
    const eQuestNextStateType purpose = net->SelectQuestTargetType();
    const auto npc = wantedNpcWithin(unit(), purpose == NpcTalk ? 20 : 3);
    if (!npc && (purpose == NpcTalk || purpose == ShopNpcMove)) return;

    if (purpose == MonterKill) {
        const auto controller = PlayerController::instance();
        MClient::SetAutoPlay(true);
        net->SetAutoGameMode(true);
        if (const auto target = controller->GetAutoSearchTarget()) controller->SetTarget(target, true, false);
    } else {
        unit().targets.ResetTargetInfo(true);  // which ends the walk to an NPC, too
        MClient::SetAutoPlay(false);
    }
    net->SetSelectQuestTargetType(None);
    if (purpose == NpcTalk) walkToTalk(unit(), *npc);
}

}  // namespace halvard
