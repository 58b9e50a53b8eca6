#pragma once

// Enchanting and mixing runes.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class RuneEnchantPopupPanel : public UIBasePanel {
public:
    // Turns to the page that enchants, with this rune, and keeps it at the opening.
    void SetRuneData(uint64_t gsn);
    void OnCallCurrentPagingCallBack();  // draws its list again
};

}  // namespace halvard
