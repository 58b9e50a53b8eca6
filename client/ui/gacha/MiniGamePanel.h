#pragma once

#include <string>

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

// The small game that needs no server: see UIMgr::ShowMiniGame.
class MiniGamePanel : public Component {
public:
    void Init() { NOT_BUILT("MiniGamePanel.Init"); }  // begins a round
    // The content is there: calls back when the player has left the game.
    void StartLoadEnd(const Action<>& left) {
        NOT_BUILT("MiniGamePanel.StartLoadEnd");
        left();
    }
    void ShowGaugePanel(const std::string& /*info*/, float /*curPer*/, float /*endPer*/) {
        NOT_BUILT("MiniGamePanel.ShowGaugePanel");
    }
};

}  // namespace halvard
