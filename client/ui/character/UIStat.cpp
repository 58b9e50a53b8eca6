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

std::vector<UIStat::Info> UIFormula::GetUIStatInfo(const std::optional<EquipmentStatTextInfo>& /*before*/,
                                                   const std::optional<EquipmentStatTextInfo>& /*after*/) {
    NOT_BUILT("UIFormula.GetUIStatInfo");
    return {};
}

std::vector<UIStat::Info> UIFormula::GetUIStatInfo(uint64_t /*runeBefore*/, uint64_t /*runeAfter*/) {
    NOT_BUILT("UIFormula.GetUIStatInfo");
    return {};
}

}  // namespace halvard
