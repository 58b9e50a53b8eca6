#pragma once

// The character stands in the meadow, with the HUD around it.

#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {

struct HudFieldTest : FieldTest {
    template <class Part>
    static Ref<Part> part() {
        return HUDPanel::part<Part>();
    }
    static bool isShown(std::string_view path) { return UIMgr::HUDPanel()->child(path)->activeInHierarchy(); }
};

}  // namespace halvard
