/*
 * Two components that work from their fields alone: one ties a click to the closing of its panel
 * when it wakes, the other starts a timer whenever it is enabled.
 */
#include "client/widgets/parts/SmallComponents.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

COMPONENT(UIAddCloseButton)
COMPONENT(UIActiveTimer)

void UIAddCloseButton::onWake() {
    if (ParentPanel) onClick(object(), eUISoundCommon::Close, bind<&UIBasePanel::Close>(ParentPanel.get()));
}

void UIActiveTimer::onEnable() {
    after(LifeTime, "LifeTime", [this] { object()->setActive(false); });
}

}  // namespace halvard
