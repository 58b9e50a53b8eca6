#pragma once

// Layouts of an object's active children, in their order. An enabled one lays itself out once at its
// start; later whoever changes the children calls reposition(), which works on a disabled one too.

#include "engine/objects/Action.h"
#include "engine/ui/Widget.h"

namespace halvard {

class Layout : public Component {
public:
    // The point of the whole that lies at the object's place.
    Pivot pivot = Pivot::TopLeft;
    Action<> onReposition;  // after each reposition()

    std::vector<Ref<SceneObject>> children() const;  // the active ones
    virtual void reposition() = 0;

    void onStart() override { reposition(); }
    FIELDS(Layout, pivot)
};

enum class Arrangement { Across, Down };
NAMES(Arrangement, Across, Down)

class Grid : public Layout {
public:
    float cellWidth = 100, cellHeight = 100;
    int maxPerLine = 0;  // 0 puts all in one line
    Arrangement arrangement = Arrangement::Across;

    void reposition() override;
    FIELDS(Grid, cellWidth, cellHeight, maxPerLine, arrangement)
};

// Each row is as high and each column as wide as the widgets in it.
class Table : public Layout {
public:
    int columns = 0;  // 0 puts all in one row
    Vec2 padding{0};  // on every side of each cell

    void reposition() override;
    FIELDS(Table, columns, padding)
};

}  // namespace halvard
