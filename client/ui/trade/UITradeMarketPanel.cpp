#include "client/ui/trade/UITradeMarketPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UITradeMarketPanel::SetShotCut(const std::string&) {
    NOT_BUILT("UITradeMarketPanel.SetShotCut");
}

}  // namespace halvard
