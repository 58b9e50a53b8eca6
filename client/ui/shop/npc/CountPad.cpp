/*
 * Lays a calculator over the screen, starting at the given count with 0 and the given most as
 * limits, and hands the number to the caller once the player confirms.
 */
#include "client/ui/shop/npc/CountPad.h"

#include "client/widgets/layout/Hints.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"

namespace halvard {

COMPONENT(CountPad)
HINTS(CountPad,
      stack("Cover", {shade("Shade"), part("Calculator").at(Pivot::Center)}).over().layer().hidden())

void CountPad::Ask(uint64_t count, uint64_t most, Action<uint64_t> confirmed) {
    const Action<> hide = bind(this, [this] { Cover->setActive(false); });
    Cover->setActive(true);
    Calculator->SetFunc({},
                        bind(this,
                             [=, this] {
                                 // Comes before the caller's action, so that a cover which that
                                 // action shows again is not hidden afterwards.
                                 hide();
                                 confirmed(uint64_t(Calculator->GetValue()));
                             }),
                        hide);
    Calculator->SetData(int64_t(count), 0, int64_t(most));
}

}  // namespace halvard
