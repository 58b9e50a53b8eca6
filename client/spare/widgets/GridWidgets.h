#pragma once

// Layouts beside the engine's own grid and table.

#include "engine/ui/Grid.h"

namespace halvard {

class Sprite;

enum class GridAxisType { Horizontal, Vertical };
NAMES(GridAxisType, Horizontal, Vertical)

enum class GridActiveType { None, OnEnable, Update, Always };
NAMES(GridActiveType, None, OnEnable, Update, Always)

// Puts its children's widgets side by side, each behind the width that the one before really has. A hidden
// one takes no room.
class UIDynamicGrid : public Component {
public:
    GridAxisType AxisType = GridAxisType::Horizontal;      // along the other one nothing moves
    GridActiveType ActiveType = GridActiveType::OnEnable;  // when it does so by itself
    float offset = 0;                                      // between two of them
    FIELDS(UIDynamicGrid, AxisType, ActiveType, offset)

    void Reposition();

    void onEnable() override;
    void onFrame() override;
};

// A grid whose widgets then move to the left of the next one in their line; the last one goes to x 0.
class UICustomGrid : public Grid {
public:
    float spacingX = 8;
    FIELDS(UICustomGrid, spacingX)

    void reposition() override;
    void OnRepositionPolymorphAndPet();  // the same for cards, whose place is their right side
    void SetSpacing(float spacing) { spacingX = spacing; }

private:
    void pack(float (*widthOf)(const Widget&));
};

// Makes a sprite higher by a cell for each further line of a grid.
class UIAnchorGrid : public Component {
public:
    enum class ePivot { Top, Bouttom, Left, Right };

    ePivot PivotType = ePivot::Top;  // it grows only from there
    Ref<Grid> AnchorGrid;            // without one, that on its own object
    Ref<Sprite> TargetSprite;        // the same
    Vec2 InitSpriteSize{0};          // for one line; 0 takes that of the sprite
    FIELDS(UIAnchorGrid, PivotType, AnchorGrid, TargetSprite, InitSpriteSize)

    void onWake() override;

private:
    void OnEventSizeUpdate();
};
NAMES(UIAnchorGrid::ePivot, Top, Bouttom, Left, Right)

// Something in a FoldableGrid that may be hidden.
class FoldableItem : public Component {
public:
    Ref<Widget> TargetWidget;  // without one, that on its own object
    FIELDS(FoldableItem, TargetWidget)

    void onWake() override;
};

// Puts the items below it under each other, each as high as it is, without room for hidden ones.
class FoldableGrid : public Component {
public:
    void RePosition();

    void onStart() override { RePosition(); }
};

// On a child of a stretching grid or table: what it leaves free at the left or top, and at the right or
// bottom.
struct StretchMargins : Component {
    float before = 0, behind = 0;
    FIELDS(StretchMargins, before, behind)
};

// Its children reach from one side of the scroll view to the other, or share its height by their place in
// the line, also when the view changes its size.
template <class Base>
class Stretching : public Base {
public:
    Arrangement StretchAxis = Arrangement::Across;
    FIELDS(Stretching, StretchAxis)

    void reposition() override;
    void onLateFrame() override;

private:
    Vec2 viewSize_{0};
};
extern template class Stretching<Grid>;
extern template class Stretching<Table>;

struct UIStretchGrid : Stretching<Grid> {};
struct UIStretchTable : Stretching<Table> {};

}  // namespace halvard
