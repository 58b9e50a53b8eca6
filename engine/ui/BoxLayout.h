#pragma once

// What a box asks for, and how boxes get their places. For the makers of templates and of new kinds of boxes.

#include "engine/ui/UiBox.h"

namespace halvard {

inline constexpr Vec2 narrowestView{1224, 720}, widestView{1656, 720};  // others get black bars

struct BoxPlan {
    enum Kind { Stack, Row, Column, Grid, Cells } kind = Stack;
    std::string name;
    UiBoxes children;

    struct Binding {
        std::string field;
        int place;  // in a list; -1 for its end
    };
    std::vector<Binding> bindings = {};
    bool nameIsField = true;
    const ClassInfo* part = nullptr;
    std::vector<const ClassInfo*> components = {};
    std::vector<std::function<void(SceneObject&)>> made = {}, placed = {};

    Vec2 size{0};
    Vec2 least{0};  // without a size and without content
    Vec2 flex{0};   // 1 on the axes on which it takes more room if there is some
    float share = 0, scale = 1;
    enum Place { InLine, At, Over, Cover } place = InLine;
    Pivot side = Pivot::Center;
    float inset = 0;
    Vec2 moved{0};

    Vec2 padding{0};
    float gap = 8;
    Pivot align = Pivot::Center;
    int columns = 1, lines = 1;
};

// A box with the object that was made for it.
struct BoxNode {
    UiBox box;
    SceneObject* object = nullptr;  // of a box without a name only its look, which holds nothing
    bool holdsChildren = false;
    bool isOwnLayout = false;  // that of the class on its parent's object: it has the same room
    std::vector<BoxNode> children = {};

    Vec2 size{0}, fixed{0}, flex{0};  // as measured
};

// Gives every object its place and size. Rows and columns that overflow are errors in the log.
void layOut(BoxNode& root, std::string_view owner);

}  // namespace halvard
