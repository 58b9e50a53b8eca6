/*
 * Looks screens up by class name and closes or hides the instance that is active in the scene.
 */
#include "client/widgets/frame/UIPanelCloser.h"

#include "client/base/Logger.h"

namespace halvard::UIPanelCloser {

Ref<UIBasePanel> shownScreen(std::string_view className) {
    const ClassInfo* type = classNamed(className);
    if (!type) {
        Logger::Error("There is no screen " + std::string(className));
        return nullptr;
    }
    for (Component* instance : type->instances)
        if (instance->object()->activeInHierarchy()) return instance->object()->get<UIBasePanel>();
    return nullptr;
}

void Leave(std::initializer_list<std::string_view> classes, const ClassInfo* spared) {
    for (std::string_view name : classes) {
        const bool hides = name.starts_with('-');
        // hides counts as 1 or 0 here, so "-Shop" is looked up as "Shop".
        const auto screen = shownScreen(name.substr(hides));
        // The exact type is compared, so a class derived from the spared one still goes.
        if (screen && &screen->type() != spared) hides ? screen->Hide() : screen->Close();
    }
}

}  // namespace halvard::UIPanelCloser
