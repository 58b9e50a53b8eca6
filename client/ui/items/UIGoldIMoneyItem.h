#pragma once

#include <array>

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace halvard {

class Label;

// An amount of money in gold, silver and copper, a hundred of each to the next. It ends at the right,
// whichever parts it needs.
class UIGoldIMoneyItem : public Component {
public:
    Ref<SceneObject> GoldObject, SilverObject, CopperObject;  // from left to right
    Ref<Label> GoldLabel, SilverLabel, CopperLabel;
    FIELDS(UIGoldIMoneyItem, GoldObject, SilverObject, CopperObject, GoldLabel, SilverLabel, CopperLabel)

    void SetData(int64_t amount);

    void onWake() override;

private:
    std::array<Vec3, 3> places_;  // of the parts, when all show
};

}  // namespace halvard
