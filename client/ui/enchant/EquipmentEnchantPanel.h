#pragma once

// Enchanting equipment and its attributes.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

enum class eItemType : int32_t;

class EquipmentEnchantPanel : public UIBasePanel {
public:
    void OnChangPanelTab(int32_t tab);
    // Sets SelectInvenItemTid of the page that shows, and lists what this scroll can enchant.
    void SelectScroll(uint32_t itemTid);
    void SelectPiece(eItemType kind,
                     uint64_t gsn);  // equipment or a jewel; lists its scrolls, without protection

    void onEnable() override;
    void onDisable() override;
};

}  // namespace halvard
