#pragma once

namespace halvard::GlobalGachaEventManager {

// Whether a gacha presentation runs.
bool EventActive();
// Whether it turns cards just now.
bool isCardEventActive();
void FirstSceneLoad();
void CloseEvent();

}  // namespace halvard::GlobalGachaEventManager
