#pragma once

// The market of the players.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UITradeMarketPanel : public UIBasePanel {
public:
    void SetShotCut(const std::string& itemName);  // searches for it
};

}  // namespace halvard
