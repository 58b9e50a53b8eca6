/*
 * Each method reports its own name through NOT_BUILT and uses neither its arguments nor OpenType,
 * and the two with a result have an empty value after that report.
 */
#include "client/ui/jewel/JewelEquipPopupPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void JewelEquipPopupPanel::SetEquipItemInfo(const Rec<EquipmentInfo>&) {
    NOT_BUILT("JewelEquipPopupPanel.SetEquipItemInfo");
}

void JewelEquipPopupPanel::CloseInfoPanel() {
    NOT_BUILT("JewelEquipPopupPanel.CloseInfoPanel");
}

bool JewelEquipPopupPanel::IsSelectedEquipment() const {
    NOT_BUILT("JewelEquipPopupPanel.IsSelectedEquipment");
    // Empty means false here, so no piece counts as selected.
    return {};
}

uint64_t JewelEquipPopupPanel::GetEquipedSlotJewelGsn(uint32_t) const {
    NOT_BUILT("JewelEquipPopupPanel.GetEquipedSlotJewelGsn");
    // Empty means 0 here, which stands for no jewel.
    return {};
}

void JewelEquipPopupPanel::ExcuteEquipJewel(const Rec<JewelInfo>&) {
    NOT_BUILT("JewelEquipPopupPanel.ExcuteEquipJewel");
}

void JewelEquipPopupPanel::ExcuteUnEquipJewel(const Rec<JewelInfo>&) {
    NOT_BUILT("JewelEquipPopupPanel.ExcuteUnEquipJewel");
}

void JewelEquipPopupPanel::Refresh() {
    NOT_BUILT("JewelEquipPopupPanel.Refresh");
}

}  // namespace halvard
