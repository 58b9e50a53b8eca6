#pragma once

#include <cstdint>

#include "engine/core/Action.h"

namespace halvard {

enum class eGachaJackpotType;

namespace GlobalGachaEventManager {

// What the next presentation shows.
inline eGachaJackpotType CurrentGachaJackpotType{};
inline uint32_t LastUseItemTid = 0;
void StartEvent(bool isBonusScene = false, Action<> onEnd = {}, bool isOneEvent = false);

// Whether a gacha presentation runs.
bool EventActive();
// Whether it turns cards just now.
bool isCardEventActive();
void FirstSceneLoad();
void CloseEvent();

}  // namespace GlobalGachaEventManager
}  // namespace halvard
