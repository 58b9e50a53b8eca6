#pragma once

// An amount of money in gold, silver and copper, a hundred of each to the next.

#include <array>

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;

class CoinSplit : public Component {
public:
    Ref<SceneObject> GoldObject, SilverObject, CopperObject;  // from left to right, evenly
    Ref<Label> GoldLabel, SilverLabel, CopperLabel;
    FIELDS(CoinSplit, GoldObject, SilverObject, CopperObject, GoldLabel, SilverLabel, CopperLabel)

    void SetColor(Color color);  // of the numbers

protected:
    struct Coins {
        explicit Coins(uint64_t amount)
            : gold(amount / 10000), silver(amount / 100 % 100), copper(amount % 100) {}
        uint64_t gold, silver, copper;
    };
    // The parts that show move together: to the left at side 0, to the right at 1.
    void Show(const Coins& coins, std::array<bool, 3> shown, float side);

private:
    std::vector<Vec3> places_;  // of the first and the last part, when all show
};

// From its highest part to its lowest, at the right.
class UIGoldIMoneyItem : public CoinSplit {
public:
    void SetData(int64_t amount);
};

// From its highest part down to copper, or gold alone; in the middle.
class UIGoldIMoneyItem_Center : public CoinSplit {
public:
    void SetData(int64_t amount);
};

// Only the parts that are not 0, at the left.
class UIGoldIcon_new : public CoinSplit {
public:
    void SetData(uint64_t amount);
};

}  // namespace halvard
