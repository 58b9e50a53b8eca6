#include "client/ui/items/UIGoldIMoneyItem.h"

#include <algorithm>

#include "engine/text/Format.h"
#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIGoldIMoneyItem, "Common/UIGoldIMoneyItem")

// A number and its coin.
static Hint coins(const std::string& metal, float x, Color color) {
    using namespace hint;
    const std::string group = metal + "Object", label = group + "/" + metal + "Label", coin = group + "/Coin";
    return all({in(group, {metal + "Label"}), look(group, StandIn::None), put(group, x, 0, 120, 40),
                put(label, -12, 0, 96, 30), font(label, 24, Pivot::Right), tint(label, color), child(coin),
                put(coin, 50, 0, 16, 16), tint(coin, color)});
}
HINTS(UIGoldIMoneyItem, sized(400, 56), coins("Gold", -125, rgb(255, 214, 71)),
      coins("Silver", 0, rgb(211, 211, 211)), coins("Copper", 125, rgb(215, 144, 74)))

void UIGoldIMoneyItem::onWake() {
    places_ = {GoldObject->localPosition(), SilverObject->localPosition(), CopperObject->localPosition()};
}

void UIGoldIMoneyItem::SetData(int64_t amount) {
    const int64_t all = std::max<int64_t>(amount, 0), gold = all / 10000, silver = all / 100 % 100,
                  copper = all % 100;
    const struct {
        SceneObject& object;
        Label& label;
        int64_t count;
    } parts[] = {{*GoldObject, *GoldLabel, gold},
                 {*SilverObject, *SilverLabel, silver},
                 {*CopperObject, *CopperLabel, copper}};
    const int first = gold ? 0 : silver ? 1 : 2;
    const int last = copper || all == 0 ? 2 : silver ? 1 : 0;
    for (int i = 0; i < 3; ++i) {
        parts[i].object.setActive(first <= i && i <= last);
        if (i <= last) parts[i].object.setLocalPosition(places_[size_t(i + 2 - last)]);
        parts[i].label.setText(formatText("{0:N0}", parts[i].count));
    }
}

}  // namespace halvard
