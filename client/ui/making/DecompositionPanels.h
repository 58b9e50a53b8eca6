#pragma once

// Decomposing equipment and runes.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// Argument: the tab.
class DecompositionPanel_New : public UIBasePanel {
public:
    void SelectItemUpdate();
    void OnItemAddSetting(uint64_t equipmentGsn);  // chooses it
};

// Argument: the Records<ItemInfo> gained.
class DecompositionResultPanel : public UIBasePanel {};

}  // namespace halvard
