#include "client/ui/jewel/JewelEquipPopupPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void JewelEquipPopupPanel::SetEquipItemInfo(const Rec<EquipmentInfo>&) {
    NOT_BUILT("JewelEquipPopupPanel.SetEquipItemInfo");
}

void JewelEquipPopupPanel::CloseInfoPanel() {
    NOT_BUILT("JewelEquipPopupPanel.CloseInfoPanel");
}

}  // namespace halvard
