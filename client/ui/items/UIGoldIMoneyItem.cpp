/*
 * Shows an amount of money as up to three coin parts that close up to the right. onWake notes
 * where the parts stand in the full layout, and SetData places them by these notes, so it must not
 * run before onWake.
 */
#include "client/ui/items/UIGoldIMoneyItem.h"

#include <algorithm>

#include "client/ui/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIGoldIMoneyItem, "Common/UIGoldIMoneyItem")

// A number and its coin.
static UiBox coins(const std::string& metal, Color color) {
    using namespace hint;
    // The names made here, such as GoldLabel and GoldObject, match the component's fields.
    const UiBox number = label(metal + "Label").font(theme::largeFont).right().tint(color);
    return row(metal + "Object", {number, icon("Coin", theme::whiteDisc, 18).tint(color)}).size(120, 40);
}
HINTS(UIGoldIMoneyItem, row({coins("Gold", rgb(255, 214, 71)), coins("Silver", rgb(211, 211, 211)),
                             coins("Copper", rgb(215, 144, 74))})
                            .size(400, 56)
                            .centered())

void UIGoldIMoneyItem::onWake() {
    places_ = {GoldObject->localPosition(), SilverObject->localPosition(), CopperObject->localPosition()};
}

void UIGoldIMoneyItem::SetData(int64_t amount) {
    // 1020305 gives 102 gold, 3 silver and 5 copper. A negative amount counts as 0.
    const int64_t all = std::max<int64_t>(amount, 0), gold = all / 10000, silver = all / 100 % 100,
                  copper = all % 100;
    const struct {
        SceneObject& object;
        Label& label;
        int64_t count;
    } parts[] = {{*GoldObject, *GoldLabel, gold},
                 {*SilverObject, *SilverLabel, silver},
                 {*CopperObject, *CopperLabel, copper}};
    // The first and last parts that aren't zero. A zero between them still shows: 10005 is 1, 0,
    // 5. An amount of 0 shows copper alone.
    const int first = gold ? 0 : silver ? 1 : 2;
    const int last = copper || all == 0 ? 2 : silver ? 1 : 0;
    for (int i = 0; i < 3; ++i) {
        parts[i].object.setActive(first <= i && i <= last);
        // Shifts the parts so that the last one takes the rightmost place: with 20000, last is 0
        // and gold moves to place 2. Parts after the last are hidden and would index past the
        // array.
        if (i <= last) parts[i].object.setLocalPosition(places_[size_t(i + 2 - last)]);
        parts[i].label.setText(formatText("{0:N0}", parts[i].count));
    }
}

}  // namespace halvard
