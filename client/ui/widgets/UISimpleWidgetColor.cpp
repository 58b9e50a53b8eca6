/*
 * Paints the widgets below an object in one colour, or in the one for an enabled or a disabled
 * button.
 */
#include "client/ui/widgets/UISimpleWidgetColor.h"

#include <algorithm>

#include "client/game/rules/shared/UIConstants.h"
#include "engine/core/SceneObject.h"

namespace halvard {

COMPONENT(UISimpleWidgetColor)

void UISimpleWidgetColor::SetColor(Color color) {
    // Those listed in MuteWidGets keep the colour they have.
    for (const auto& widget : object()->allInChildren<Widget>(true))
        if (std::ranges::find(MuteWidGets, widget) == MuteWidGets.end()) widget->color = color;
}

void UISimpleWidgetColor::SetOnOffColor(bool isOn) {
    SetColor(isOn ? UIConstants::ButtonEnableColor : UIConstants::ButtonDisableColor);
}

}  // namespace halvard
