#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

// The small game that needs no server: see UIMgr::ShowMiniGame.
class MiniGamePanel : public Component {
public:
    void Init() { NOT_BUILT("MiniGamePanel.Init"); }  // begins a round
    void ShowGaugePanel(const std::string& /*info*/, float /*curPer*/, float /*endPer*/) {
        NOT_BUILT("MiniGamePanel.ShowGaugePanel");
    }
};

}  // namespace halvard
