#pragma once

#include "engine/ui/Widget.h"

namespace halvard {

// Colours all widgets on and below its object at once: shop, mail and guild buttons that are on or off.
class UISimpleWidgetColor : public Component {
public:
    std::vector<Ref<Widget>> MuteWidGets;  // keep their own colour
    FIELDS(UISimpleWidgetColor, MuteWidGets)

    void SetColor(Color color);
    void SetOnOffColor(bool isOn);
};

}  // namespace halvard
