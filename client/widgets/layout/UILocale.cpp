/*
 * Looks up a text by its id for a caption when its object wakes; showCaptionsAnew() repeats this
 * for the instances of both classes by calling onWake() again.
 */
#include "client/widgets/layout/UILocale.h"

#include "client/data/Locale.h"
#include "engine/ui/Controls.h"

namespace halvard {

COMPONENT(UILocale)
COMPONENT(UISimpleLocale)

static void showText(const SceneObject& object, uint32_t localeTid) {
    // Id 0 keeps the text that the template has.
    if (!localeTid) return;
    if (auto field = object.get<InputField>()) return field->setPlaceholder(GetLocale(localeTid));
    object.get<Label>()->setText(GetLocale(localeTid));
}
void UILocale::onWake() {
    showText(*object(), LocaleTID);
}
void UISimpleLocale::onWake() {
    showText(*object(), LocaleTid);
}

void showCaptionsAnew() {
    for (Component* caption : classInfo<UILocale>().instances) caption->onWake();
    for (Component* caption : classInfo<UISimpleLocale>().instances) caption->onWake();
}

}  // namespace halvard
