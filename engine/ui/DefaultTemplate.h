#pragma once

// Screens without a drawn template. A screen class names its template; as long as nobody has drawn it, one
// is generated from the class's hints, above all from its boxes (engine/ui/UiBox.h):
//
//     SCREEN(UIHelpPopup, "Popup/Common/UIHelpPopup")
//     HINTS(UIHelpPopup, depth(40),
//           popup(720, {heading("TitleLabel"), label("DescLabel"), answer("CloseButton")}))
//
// Both stand in the source of the class. The hints of a widget or row class hold wherever it is used, and
// those of a base class for all classes derived from it, but for its boxes if these have their own.
//
// Every field that refers to objects needs a box: one without is an error in the log, and so shows a misspelt
// name. A class without any box gets its fields side by side, so that it can be opened and touched.

#include "engine/ui/UiBox.h"

namespace halvard {

// The hidden tree to make copies of, by class name, by path or by the last part of the path in any case;
// none if there is no such class.
Ref<SceneObject> templateOf(std::string_view name);

struct ScreenClass {
    const ClassInfo* type;
    std::string_view path;
};
const std::vector<ScreenClass>& screenClasses();
std::string_view screenPath(const ClassInfo& type);  // empty if the class has none

// What the hints of a class ask for, before it is built.
struct Plan {
    UiBoxes boxes;  // one over the other
    bool isScreen = false;
    int depth = 0;
    std::vector<std::string> absent;
    std::vector<std::function<void(Component&)>> finish;
};

struct Hint {
    Hint(const UiBox& box);
    explicit Hint(std::function<void(Plan&)> change) : change(std::move(change)) {}
    std::function<void(Plan&)> change;
};

namespace hint {

Hint screen();          // a panel as large as the narrowest view; others are as their box
Hint depth(int depth);  // of the screen's panel
Hint absent(std::vector<std::string> fields);  // these stay empty
Hint all(std::vector<Hint> hints);             // several as one

// Anything else, done once all objects are there but not yet laid out.
template <class Class>
Hint made(std::function<void(Class&)> finish) {
    return Hint([=](Plan& plan) {
        plan.finish.push_back([=](Component& component) { finish(dynamic_cast<Class&>(component)); });
    });
}
// The value of an authored field.
template <class Class, class T, class Value>
Hint set(T Class::*field, Value value) {
    return made<Class>([=](Class& component) { component.*field = T(value); });
}

}  // namespace hint

namespace detail {

void addScreen(const ClassInfo& type, std::string_view path);
void addHints(int generation, bool (*concerns)(const Component&), std::vector<Hint> (*hints)());

// Counts the classes with fields from the first base class on.
template <class T>
constexpr int generation() {
    if constexpr (HasFields<T>) {
        using Owner = typename T::FieldOwner;
        return (std::is_same_v<T, Owner> ? 1 : 2) + generation<FieldParent<Owner>>();
    }
    return 0;
}

}  // namespace detail

}  // namespace halvard

#define SCREEN(Class, path)           \
    COMPONENT(Class)                  \
    static const bool screen##Class = \
        (::halvard::detail::addScreen(::halvard::classInfo<Class>(), path), true);

#define HINTS(Class, ...)                                                                             \
    static const bool hinted##Class =                                                                 \
        (::halvard::detail::addHints(                                                                 \
             ::halvard::detail::generation<Class>(),                                                  \
             [](const ::halvard::Component& c) { return dynamic_cast<const Class*>(&c) != nullptr; }, \
             [] {                                                                                     \
                 using namespace ::halvard::hint;                                                     \
                 return std::vector<::halvard::Hint>{__VA_ARGS__};                                    \
             }),                                                                                      \
         true);
