/*
 * Builds a window at the top right, with a heading box above a page and a list. The list has a
 * fixed width and the page fills what is left.
 */
#include "client/ui/character/BesideCharacter.h"

#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

UiBox besideCharacter(const UiBox& top, const UiBox& page, const UiBoxes& list) {
    using namespace hint;
    constexpr float width = 740, height = 616, listScale = 0.84f;
    // Laid out at the grid's own width and then scaled down as a whole.
    const UiBox things = column("ListGroup", list).gap(10).width(ItemGrid::kWidth).scaled(listScale);
    const UiBox all = column("TweenObject", {top, row({page.fill(), things}).gap(12).fill()})
                          .size(width, height)
                          .pad(14)
                          .gap(10)
                          .look(theme::window)
                          .touchable();
    return anchored("Anchor_TR", Pivot::TopRight, {sliding(all, {width, 0})}).pad(8);
}

}  // namespace halvard
