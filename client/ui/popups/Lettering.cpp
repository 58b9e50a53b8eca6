/*
 * Each function returns a hint that finds the label under the popup and sets its look. The lambda
 * holds its own copy of the path, as it outlives the call.
 */
#include "client/ui/popups/Lettering.h"

#include "engine/ui/Label.h"

namespace halvard {

Hint hint::heading(std::string path) {
    return made<Component>([=](Component& popup) {
        auto label = popup.object()->child(path)->get<Label>();
        label->setFontSize(32);
        label->color = {0.97f, 0.86f, 0.62f, 1};
    });
}

Hint hint::prose(std::string path) {
    return made<Component>([=](Component& popup) {
        auto label = popup.object()->child(path)->get<Label>();
        label->setFontSize(24);
        label->setSpacingY(8);
        label->setMaxWidth(740);
    });
}

}  // namespace halvard
