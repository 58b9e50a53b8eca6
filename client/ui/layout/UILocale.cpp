/*
 * Captions reach a label in two ways: an id is kept in a component that looks up the text on
 * waking, while a plain text is set as soon as the hint runs. A path that leads to no label is
 * passed over.
 */
#include "client/ui/layout/UILocale.h"

#include "client/data/Locale.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(UILocale)
COMPONENT(UISimpleLocale)

static void showText(const SceneObject& object, uint32_t localeTid) {
    // An id of 0 leaves the label as the template made it. With another id the Label must be on
    // this very object.
    if (localeTid) object.get<Label>()->setText(LowDataMgr::GetLocale(localeTid));
}
void UILocale::onWake() {
    showText(*object(), LocaleTID);
}
void UISimpleLocale::onWake() {
    showText(*object(), LocaleTid);
}

static Ref<Label> labelAt(const Component& component, const std::string& path) {
    auto object = component.object()->child(path);
    return object ? object->inChildren<Label>(true) : nullptr;
}

Hint hint::caption(std::string path, uint32_t localeTid) {
    return made<Component>([=](Component& component) {
        if (auto label = labelAt(component, path))
            label->object()->getOrAdd<UILocale>()->LocaleTID = localeTid;
    });
}
Hint hint::caption(std::string path, std::string text) {
    return made<Component>([=](Component& component) {
        if (auto label = labelAt(component, path)) label->setText(text);
    });
}

}  // namespace halvard
