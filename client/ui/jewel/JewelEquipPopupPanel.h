#pragma once

// Sets jewels and takes them out. Argument, if any: true for weapons and armour, false for accessories.

#include "client/ui/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

struct EquipmentInfo;
struct JewelInfo;
enum class eJewelOpenType;

class JewelEquipPopupPanel : public UIBasePanel {
public:
    eJewelOpenType OpenType{};  // which pieces it shows

    void SetEquipItemInfo(const Rec<EquipmentInfo>& piece);
    void CloseInfoPanel();
    bool IsSelectedEquipment() const;
    uint64_t GetEquipedSlotJewelGsn(uint32_t SameEquipGroup) const;  // in that piece; 0 for none
    void ExcuteEquipJewel(const Rec<JewelInfo>& jewel);
    void ExcuteUnEquipJewel(const Rec<JewelInfo>& jewel);
    void Refresh();
};

}  // namespace halvard
