/*
 * Puts texts on labels found by path. A caption with a locale number leaves it in a UILocale,
 * which fetches the text when it wakes, while a plain text is set directly. A number of 0 or a
 * path without a label changes nothing.
 */
#include "client/ui/UILocale.h"

#include "client/data/Locale.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(UILocale)

void UILocale::onWake() {
    if (LocaleTID) object()->get<Label>()->setText(LowDataMgr::GetLocale(LocaleTID));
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

// The path holds a placeholder for the digit: "Key{0}" captions Key0 to Key9 with 0 to 9.
Hint hint::digits(std::string path) {
    return [=](Plan& plan) {
        for (int digit = 0; digit < 10; ++digit)
            caption(formatText(path, digit), std::to_string(digit))(plan);
    };
}

}  // namespace halvard
