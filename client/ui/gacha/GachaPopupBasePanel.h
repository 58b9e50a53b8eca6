#pragma once

// A message or question inside a gacha presentation.

#include <string>

#include "client/base/Event.h"
#include "engine/core/Action.h"
#include "engine/core/SceneObject.h"

namespace halvard {

class GachaPopupBasePanel : public Component {
public:
    void Init(const std::string& InfoStr, Action<> confirm, Action<> close, bool isLink);
};

struct GlobalGachaPopupPanelData {
    std::string PanelName;
    Action<const Ref<SceneObject>&> CB;  // gets the opened panel
};

EVENT(GlobalGachaOpenPopupPanel, GlobalGachaPopupPanelData)

}  // namespace halvard
