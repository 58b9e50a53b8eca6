#include "client/game/rules/gacha/GlobalGachaEventManager.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool GlobalGachaEventManager::EventActive() {
    NOT_BUILT("GlobalGachaEventManager.EventActive");
    return false;
}

bool GlobalGachaEventManager::isCardEventActive() {
    NOT_BUILT("GlobalGachaEventManager.isCardEventActive");
    return false;
}

void GlobalGachaEventManager::FirstSceneLoad() {
    NOT_BUILT("GlobalGachaEventManager.FirstSceneLoad");
}

void GlobalGachaEventManager::CloseEvent() {
    NOT_BUILT("GlobalGachaEventManager.CloseEvent");
}

void GlobalGachaEventManager::StartEvent(bool /*isBonusScene*/, Action<> onEnd, bool /*isOneEvent*/) {
    NOT_BUILT("GlobalGachaEventManager.StartEvent");
    onEnd();
}

}  // namespace halvard
