#pragma once

// Products that the player means to buy together, from a merchant or in the dungeon shop.

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/data/Locale.h"
#include "client/game/rules/items/LowMainObject.h"

namespace halvard {

// What the player sees of a count: dungeon coins are counted in points.
uint64_t shownCount(uint32_t item, uint64_t count);

struct ShopProduct {
    Row<ShopLowData::ShopInfoInfo> info;
    Row<ShopLowData::ShopCostInfo> price;  // the first one, which is paid; there may be none
    Row<ShopLowData::ProductListInfo> content;

    ShopProduct() = default;
    explicit ShopProduct(Row<ShopLowData::ShopInfoInfo> info);

    bool isStack() const;  // else each unit is a piece of its own
    ItemObject view(uint64_t units = 1) const;
    std::map<uint32_t, uint64_t> prices() const;
    float weight() const;      // of a unit
    uint64_t buyable() const;  // the units that its limit leaves; none without a price
    // The units that would bring what the character has up to so many of them.
    uint64_t missing(uint64_t wanted) const;

    explicit operator bool() const { return info && content; }
    bool operator==(const ShopProduct& other) const { return info == other.info; }
};

// Each is the id of its text.
enum class BasketRefusal : uint32_t {
    SoldOut = 19000277,
    TooManyLines = texts::isMaximum,
    UnknownThing = 19000506,
    BagFull = texts::bagFull,
    TooExpensive = 19000142,
    TooHeavy = 19000508
};

class ProductBasket {
public:
    static constexpr size_t kMostLines = 20;

    struct Line {
        ShopProduct product;
        uint64_t units;
    };

    // As far as the limit allows. A stack is one line, and each other thing one of its own.
    std::optional<BasketRefusal> add(const ShopProduct& product, uint64_t units);
    std::optional<BasketRefusal> set(const ShopProduct& product, uint64_t units);  // in place of what it has
    void remove(size_t line) { lines_.erase(lines_.begin() + ptrdiff_t(line)); }
    void clear() { lines_.clear(); }

    const std::vector<Line>& lines() const { return lines_; }
    std::vector<ItemObject> things() const;
    uint64_t unitsOf(const ShopProduct& product) const;
    std::map<uint32_t, uint64_t> prices() const;  // of all, by currency
    float weight() const;

    // So many more until the character carries this share of what it can.
    uint64_t unitsUpToWeight(const ShopProduct& product, double share) const;
    std::optional<BasketRefusal> refusal() const;  // why it cannot be bought

private:
    std::vector<Line> lines_;
};

}  // namespace halvard
