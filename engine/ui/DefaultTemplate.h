#pragma once

// Screens without a drawn template. A screen class names its template; as long as nobody has drawn it, one
// is generated from the class's fields, and hints say what the fields cannot:
//
//     SCREEN(UIDeletePanel, "Popup/Common/UIDeletePanel")
//     HINTS(UIDeletePanel, popup(), count("AddButtonLists", 10, "Button_{0}"), child<Label>("Top/Label"))
//
// Both stand in the source of the class. Hints of a base class hold for all classes derived from it, and
// those of a widget or row class wherever it is used, so a list can say once how lists are built.
//
// Each reference becomes an object with the field's name, placed in the order of the fields so that nothing
// overlaps: a Label, Sprite or other component with all that it needs in turn, or for a plain scene object a
// sprite, with a child "Label" if "Button" is in its name. Single sprites whose names begin with Check or
// Select start hidden; "SelectButton" does not. Whatever gets a touch handler can be touched. Buttons that
// begin with Confirm or Yes stand out, and so does a screen's label with "Title" in its name.

#include <functional>
#include <map>

#include "engine/ui/Sprite.h"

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
    struct Part {
        std::vector<std::string> items;  // names of a list's items; one without hints
        std::string group;               // where the field lies
        std::string place;               // of an object that is there for another reason
        const ClassInfo* row = nullptr;  // of a grid, table or list
        bool holdsRow = true;            // or only has room for them
        int columns = 1;
        bool covers = false;
    };
    std::map<std::string, Part, std::less<>> parts;  // by field

    enum Frame { Group, Screen, Popup, Overlay } frame = Group;
    int depth = 0;
    Vec2 size{0};                        // of a row or widget that places its parts itself
    std::map<std::string, Rect> places;  // by path, so the outer ones come first

    struct Child {
        std::string path;
        const ClassInfo* type;  // none for a plain object
    };
    std::vector<Child> children;
    // Runs when everything is there but not yet laid out.
    std::vector<std::function<void(Component&)>> finish;
};
using Hint = std::function<void(Plan&)>;

namespace detail {

template <class T>
const ClassInfo* classOf() {
    if constexpr (std::is_same_v<T, SceneObject>)
        return nullptr;
    else
        return &classInfo<T>();
}
Hint child(std::string path, const ClassInfo* type, int count, int firstNumber);
Hint rows(std::string field, const ClassInfo& type, int columns, bool holdsRow);

}  // namespace detail

namespace hint {

// The items of a list, "Field_{0}" if not named otherwise, or one by one. "Bar/Tabs" is the list Tabs of the
// component in the field Bar.
Hint count(std::string field, int count, std::string names = {}, int firstNumber = 0);
Hint items(std::string field, std::vector<std::string> names);
// The first row of a grid, table, scroll view or list.
template <class T>
Hint rows(std::string field, int columns = 1) {
    return detail::rows(std::move(field), classInfo<T>(), columns, true);
}
// Only the cells, for a list that makes its rows from the template of their class.
template <class T>
Hint cells(std::string field, int columns = 1) {
    return detail::rows(std::move(field), classInfo<T>(), columns, false);
}
// Fields that lie in a group, or in the object of another field.
Hint in(std::string group, std::vector<std::string> fields);
// A field that refers to what already lies at a path, or to a component on it.
Hint at(std::string path, std::string field);

// What code looks up by name: "A/B", where A may be a field; of a list field each item gets the child. With
// a count the path holds a {0}. T is a component, or SceneObject for a plain sprite.
template <class T = SceneObject>
Hint child(std::string path, int count = 1, int firstNumber = 0) {
    return detail::child(std::move(path), detail::classOf<T>(), count, firstNumber);
}
// Several below one parent.
template <class T = SceneObject>
Hint children(std::string parent, std::vector<std::string> names) {
    return [=](Plan& plan) {
        for (const std::string& name : names) child<T>(parent + "/" + name)(plan);
    };
}

// A full screen with a background, a window in front of one, or single things that let touches through.
Hint screen();
Hint popup();
Hint overlay();
Hint depth(int depth);                  // of the screen's panel
Hint cover(std::string field);          // the whole screen, behind everything else
Hint sized(float width, float height);  // a row or widget whose parts are put

// These take a path of objects, "" for the class's own.
// Where its middle lies, from the middle of its parent, and how large it is if not as usual; the text of a
// label then shrinks to fit. What is not put flows.
Hint put(std::string path, float x, float y, float width = 0, float height = 0);
Hint look(std::string path, StandIn standIn);
Hint tint(std::string path, Color color);
Hint font(std::string path, int size, Pivot side = Pivot::Center);

Hint all(std::vector<Hint> hints);  // several as one

// Anything else, done once all objects are there but not yet laid out.
template <class Class>
Hint made(std::function<void(Class&)> finish) {
    return [=](Plan& plan) {
        plan.finish.push_back([=](Component& component) { finish(dynamic_cast<Class&>(component)); });
    };
}
// The value of an authored field.
template <class Class, class T, class Value>
Hint set(T Class::*field, Value value) {
    return made<Class>([=](Class& component) { component.*field = T(value); });
}

}  // namespace hint

namespace detail {

void addScreen(const ClassInfo& type, std::string_view path);
void addHints(int generation, bool (*concerns)(const Component&), std::vector<Hint> hints);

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

#define HINTS(Class, ...)                                                                            \
    static const bool hinted##Class = [] {                                                           \
        using namespace ::halvard::hint;                                                             \
        ::halvard::detail::addHints(                                                                 \
            ::halvard::detail::generation<Class>(),                                                  \
            [](const ::halvard::Component& c) { return dynamic_cast<const Class*>(&c) != nullptr; }, \
            {__VA_ARGS__});                                                                          \
        return true;                                                                                 \
    }();
