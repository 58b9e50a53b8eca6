#pragma once

// Layouts beside the engine's own grid and table.

#include "engine/ui/Grid.h"

namespace halvard {

class Sprite;

enum class GridActiveType { None, OnEnable, Update, Always };
NAMES(GridActiveType, None, OnEnable, Update, Always)

// Puts its children's widgets side by side, each behind the width that the one before really has. A hidden
// one takes no room.
class UIDynamicGrid : public Component {
public:
    GridActiveType ActiveType = GridActiveType::OnEnable;  // when it does so by itself
    float offset = 0;                                      // between two of them
    FIELDS(UIDynamicGrid, ActiveType, offset)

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
    Ref<Grid> AnchorGrid;      // without one, that on its own object
    Ref<Sprite> TargetSprite;  // the same
    Vec2 InitSpriteSize{0};    // for one line; 0 takes that of the sprite
    FIELDS(UIAnchorGrid, AnchorGrid, TargetSprite, InitSpriteSize)

    void onWake() override;

private:
    void OnEventSizeUpdate();
};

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

// Its children reach from one side of the scroll view to the other, or share its height by their place in
// the line.
class UIStretchGrid : public Grid {
public:
    Arrangement StretchAxis = Arrangement::Across;
    FIELDS(UIStretchGrid, StretchAxis)

    void reposition() override;
};
class UIStretchTable : public Table {
public:
    Arrangement StretchAxis = Arrangement::Across;
    FIELDS(UIStretchTable, StretchAxis)

    void reposition() override;
};

}  // namespace halvard
