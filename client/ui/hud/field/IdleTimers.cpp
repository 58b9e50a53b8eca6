/*
 * Keeps two counts of seconds, one that leads to the sleep screen and one that leads to the
 * logout. Both grow with every frame and start again at a touch, a mouse press or Escape. The
 * limits are looked at about once a second, and each count has further reasons of its own to go
 * back to zero.
 */
#include "client/ui/hud/field/IdleTimers.h"

#include "client/data/ConfigLookups.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(IdleTimers)

void IdleTimers::onLateFrame() {
    untouchedSeconds_ += Time::frame();
    idleSeconds_ += Time::frame();
    if (!input().touches().empty() || input().mousePressed(1) || input().released(Key::Escape))
        OnInitLifeTime();
    if ((sinceLook_ += Time::frame()) <= 1) return;
    sinceLook_ = 0;
    SleepModeTimeUpdate();
    kickIfIdle();
}

void IdleTimers::SleepModeTimeUpdate() {
    constexpr double never = 0, secondsBySetting[] = {never, 300, 600, 1800};
    const auto setting = size_t(get(Setting::SavePowerMode));
    // The setting is an index: 1 stands for 300 seconds, 3 for 1800. A value beyond the table,
    // also a negative one that the cast makes huge, means never.
    const double limit = setting < std::size(secondsBySetting) ? secondsBySetting[setting] : never;
    if (limit == never || UIMgr::IsNotOpenSleepPanel() || StageStore::instance()->isInfinityTowerPlaying ||
        GlobalGachaEventManager::EventActive())
        untouchedSeconds_ = 0;
    else if (untouchedSeconds_ >= limit && !MonsterBattleMgr::MonsterBattleActive()) {
        // A monster battle holds the screen back without resetting the count, so it can open at
        // the first look after the battle.
        untouchedSeconds_ = 0;
        if (openScreen("SleepModePanel")) UIPanelCloser::OnCloseHUDFrontPanels();
    }
}

void IdleTimers::kickIfIdle() {
    constexpr uint32_t secondsAllowed = 91001;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    if ((hero && hero->CurrentState() != UnitState::Idle) || GlobalGachaEventManager::EventActive())
        return void(idleSeconds_ = 0);
    if (idleSeconds_ < double(LowDataMgr::GetConfigValue(secondsAllowed, 1'000'000))) return;
    // Zeroed before the logout, or the next look a second later would ask for it again.
    OnInitLifeTime();
    NetData::instance()->GameClientLoginType = eGameClientLoginType::MoveServerSelect;
    UILogic::GameLogout();
}

}  // namespace halvard
