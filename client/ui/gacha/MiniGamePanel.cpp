/*
 * Answers the small game's calls at once: GetEquipInfo gives an empty row, on which a slot falls
 * back to its defaults, and StartLoadEnd calls left immediately, so its caller goes on.
 */
#include "client/ui/gacha/MiniGamePanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Row<MiniGameGachaLowData::MiniGameItemInfo> MiniGamePanel::GetEquipInfo(uint32_t /*tid*/) {
    NOT_BUILT("MiniGamePanel.GetEquipInfo");
    return {};
}

void MiniGamePanel::Init() {
    NOT_BUILT("MiniGamePanel.Init");
}

void MiniGamePanel::StartLoadEnd(const Action<>& left) {
    NOT_BUILT("MiniGamePanel.StartLoadEnd");
    left();
}

void MiniGamePanel::ShowGaugePanel(const std::string& /*info*/, float /*curPer*/, float /*endPer*/) {
    NOT_BUILT("MiniGamePanel.ShowGaugePanel");
}

}  // namespace halvard
