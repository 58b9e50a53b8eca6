#include "client/ui/teleport/UITeleportCostPopup.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Ref<UITeleportCostPopup> UITeleportCostPopup::ask(const std::string&, const std::string&, uint32_t, uint64_t,
                                                  Action<>) {
    NOT_BUILT("UITeleportCostPopup.ask");
    return {};
}

void UITeleportCostPopup::Init() {
    NOT_BUILT("UITeleportCostPopup.Init");
}

void UITeleportCostPopup::LateInit() {
    NOT_BUILT("UITeleportCostPopup.LateInit");
}

}  // namespace halvard
