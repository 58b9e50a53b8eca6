#include "client/world/hero/Hero.h"

#include "client/game/requests/StageRequests.h"
#include "client/game/store/NetData.h"
#include "client/world/hero/CombatRequests.h"

namespace halvard {

Ref<Unit> usableHero() {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    return hero && hero->Usable() ? hero : nullptr;
}

bool isInSkillOrStun(const Unit& hero) {
    return hero.CurrentState() == UnitState::Skill || hero.CurrentState() == UnitState::Adnormal;
}

void changeAndReport(Unit& hero, UnitState state, uint32_t TargetSuid) {
    MClient::ChangeState(state, TargetSuid);
    hero.ChangeState(state);
}

void giveUpTarget(Unit& hero) {
    // Once is enough: the request also ends a walk to an NPC, which may have begun since.
    hero.targets.ResetTargetInfo(hero.targets.TargetUnitSuid != 0);
    changeAndReport(hero, UnitState::Idle);
}

void stopAutoPlay() {
    MClient::SetAutoPlay(false);
    NetData::instance()->SetAutoGameMode(false);
}

}  // namespace halvard
