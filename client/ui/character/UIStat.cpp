#include "client/ui/character/UIStat.h"

#include "client/ui/frame/UIMgr.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void UIStat::ShowOnHud(const std::vector<Info>& changes) {
    if (changes.empty()) return;
    if (auto screen = UIMgr::Open<UIStat>()) screen->OnAdd(changes, eUIStatPosition::HudPanelBase);
}

void UIStat::OnAdd(const std::vector<Info>& /*changes*/, eUIStatPosition) {
    NOT_BUILT("UIStat.OnAdd");
}

}  // namespace halvard
