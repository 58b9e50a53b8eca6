#pragma once

// A tab of the rune screen. It decides what the list beside it shows and what a tap there does.

#include "client/game/rules/runes/RuneRules.h"
#include "client/widgets/items/InvenObject.h"

namespace halvard {

class RuneEnchantPopupPanel;

class RuneEnchantPopup_Base : public Component {
public:
    virtual void LateInit() = 0;  // its tab was chosen; no rune is any more
    virtual bool isBusy() const = 0;

    virtual Runes GetItemLists(uint32_t set, uint32_t slot) const = 0;
    virtual InvenObject::eInitState SlotState() const { return InvenObject::eInitState::None; }
    virtual void InvenObjectUpdate(InvenObject&) const = 0;  // marks it
    virtual void InvenObjectClk(const InvenObject&) = 0;

protected:
    Ref<RuneEnchantPopupPanel> host() const;
};

}  // namespace halvard
