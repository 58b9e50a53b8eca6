#pragma once

// The character, what it wears and its stats. Argument, if any: the tab.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class CharacterInfoPanel : public UIBasePanel {
public:
    enum class eTab { Equip, Rune, Stat };

    void OnClickTab(eTab tab);
};

}  // namespace halvard
