/*
 * Decides from the hero's state and buffs whether it may walk or be sent somewhere. Both checks
 * look buffs up through buffOn and share isSenseless, but they time paralysis differently: one
 * counts from the buff's start, the other from its end and remaining time.
 */
#include "client/world/battle/Hindrances.h"

#include "client/data/Locale.h"
#include "client/net/protocol/stats.h"
#include "client/ui/logic/Dates.h"
#include "client/ui/toasts/Toasts.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

constexpr double secondsUntilLamed = 5;

// Null both without a buff controller and without such a buff, so callers can test the result
// directly.
Rec<BuffInfo> buffOn(const Unit& unit, eAbnormalBuffFunction function) {
    const Buff* buff =
        unit.buffController ? unit.buffController->GetBuffByBuffFunction(uint32_t(function)) : nullptr;
    return buff ? buff->m_BuffInfo : nullptr;
}

bool isSenseless(const Unit& unit) {
    using enum eAbnormalBuffFunction;
    return buffOn(unit, STURN) || buffOn(unit, SLEEP) || buffOn(unit, SHOCK);
}

double secondsSince(const std::string& date) {
    return (UILogic::serverTime() - UILogic::GetDate(date)).totalSeconds();
}

}  // namespace

bool isKeptFromWalking(const Unit& hero) {
    const UnitState state = hero.CurrentState();
    if (state == UnitState::Skill || state == UnitState::Adnormal || hero.isDead() || isSenseless(hero))
        return true;
    // Paralysis is looked up only when there is no HOLD buff. Either one counts once 5 seconds
    // have passed since its start: begun at 12:00:00, it stops walking from 12:00:05.
    auto laming = buffOn(hero, eAbnormalBuffFunction::HOLD);
    if (!laming) laming = buffOn(hero, eAbnormalBuffFunction::PARALYSIS);
    return laming && secondsSince(laming->BuffStartDT) >= secondsUntilLamed;
}

bool UILogic::isActionPossibleCheck_Move(bool isShowMsg, bool isTeleport) {
    constexpr uint32_t cannotMoveText = 19000482;
    constexpr auto noTravel = eAbnormalBuffFunction(40601);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return true;
    const auto paralysis = buffOn(*hero, eAbnormalBuffFunction::PARALYSIS);
    const bool isParalysed =
        paralysis &&
        secondsSince(paralysis->BuffEndDT) + double(paralysis->RemainMileSecond) / 1000 > secondsUntilLamed;
    // A teleport is possible under HOLD, but not under the other hindrances.
    const bool isHindered = isSenseless(*hero) || isParalysed || buffOn(*hero, noTravel) ||
                            (!isTeleport && buffOn(*hero, eAbnormalBuffFunction::HOLD));
    if (isHindered && isShowMsg) UIMgr::ShowToastErrorMessagePanel(LowDataMgr::GetLocale(cannotMoveText));
    return !isHindered;
}

}  // namespace halvard
