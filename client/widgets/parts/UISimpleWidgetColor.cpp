/*
 * Walks the tree anew on each call, so widgets added later are coloured at the next one. The on
 * and off variant only picks which colour to pass.
 */
#include "client/widgets/parts/UISimpleWidgetColor.h"

#include <algorithm>

#include "client/data/UIConstants.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

COMPONENT(UISimpleWidgetColor)

void UISimpleWidgetColor::SetColor(Color color) {
    for (const auto& widget : object()->allInChildren<Widget>(true))
        if (std::ranges::find(MuteWidGets, widget) == MuteWidGets.end()) widget->color = color;
}

void UISimpleWidgetColor::SetOnOffColor(bool isOn) {
    SetColor(isOn ? UIConstants::ButtonEnableColor : UIConstants::ButtonDisableColor);
}

}  // namespace halvard
