#pragma once

#include <string>

#include "engine/core/Action.h"
#include "engine/core/Component.h"

namespace halvard {

// The small game that needs no server: see UIMgr::ShowMiniGame.
class MiniGamePanel : public Component {
public:
    void Init();  // begins a round
    // The content is there: calls back when the player has left the game.
    void StartLoadEnd(const Action<>& left);
    void ShowGaugePanel(const std::string& info, float curPer, float endPer);
};

}  // namespace halvard
