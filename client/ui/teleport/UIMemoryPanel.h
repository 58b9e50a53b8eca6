#pragma once

// The saved positions.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIMemoryPanel : public UIBasePanel {
public:
    enum class eTab { Normal, Guild };

    void TabShotCut(eTab tab);
};

}  // namespace halvard
