#pragma once

// A message or question inside a gacha presentation.

#include <string>

#include "engine/core/Action.h"
#include "engine/core/NotBuilt.h"
#include "engine/core/SceneObject.h"

namespace halvard {

class GachaPopupBasePanel : public Component {
public:
    void Init(const std::string& /*InfoStr*/, Action<> /*confirm*/, Action<> close, bool /*isLink*/) {
        NOT_BUILT("GachaPopupBasePanel.Init");
        close();
    }
};

// Sent with the event "GlobalGachaOpenPopupPanel".
struct GlobalGachaPopupPanelData {
    std::string PanelName;
    Action<const Ref<SceneObject>&> CB;  // gets the opened panel
};

}  // namespace halvard
