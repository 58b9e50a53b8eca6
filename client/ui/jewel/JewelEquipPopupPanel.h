#pragma once

// Sets jewels and takes them out. Argument, if any: true for weapons and armour, false for accessories.

#include "client/ui/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

struct EquipmentInfo;

class JewelEquipPopupPanel : public UIBasePanel {
public:
    void SetEquipItemInfo(const Rec<EquipmentInfo>& piece);
    void CloseInfoPanel();
};

}  // namespace halvard
