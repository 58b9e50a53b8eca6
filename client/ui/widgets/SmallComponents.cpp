/*
 * Lets a click on an object close its panel, or hides an object some time after it was enabled.
 */
#include "client/ui/widgets/SmallComponents.h"

#include "client/ui/frame/Buttons.h"
#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

COMPONENT(UIAddCloseButton)
COMPONENT(UIActiveTimer)

void UIAddCloseButton::onWake() {
    if (ParentPanel) onClick(object(), eUISoundCommon::Close, bind<&UIBasePanel::Close>(ParentPanel.get()));
}

void UIActiveTimer::onEnable() {
    // The object is only made inactive, so it can be enabled again for another LifeTime.
    after(LifeTime, "LifeTime", [this] { object()->setActive(false); });
}

}  // namespace halvard
