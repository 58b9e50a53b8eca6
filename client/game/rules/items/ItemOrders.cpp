#include "client/game/rules/items/ItemOrders.h"

#include <algorithm>

#include "client/game/rules/items/EquipmentRules.h"

namespace halvard {

// Behind the last for what is not among them.
template <class T>
static ptrdiff_t placeAmong(T value, std::initializer_list<T> order) {
    return std::ranges::find(order, value) - order.begin();
}

static auto placeOfKind(const LowMainObject& thing) {
    using enum eItemType;
    return placeAmong(thing.CurrentData.CurrentItemType,
                      {eItemType_Equipment, eItemType_Rune, eItemType_Jewel, eItemType_Item});
}

// The higher, the earlier.
static auto worthOf(const LowMainObject& thing) {
    return std::tuple(thing.ItemGrade(), thing.ItemWeight(), thing.EnchantGrade(), thing.TID(), thing.GSN());
}

static bool comesFirst(const ItemObject& x, const ItemObject& y, auto placeOf) {
    const LowMainObject first(x), second(y);
    if (!first.hasRow() || !second.hasRow()) return first.hasRow();
    return std::pair(placeOf(first), worthOf(second)) < std::pair(placeOf(second), worthOf(first));
}

bool DefaultInvenSort::operator()(const ItemObject& x, const ItemObject& y) const {
    return comesFirst(x, y, [](const LowMainObject& thing) {
        using enum UILogic::EquipmentGroup;
        const auto group = thing.LowEquipInfo() ? UILogic::GetEquipmentType(thing.ItemTypeValue()) : None;
        return std::tuple(!thing.EquipCheck(), placeOfKind(thing),
                          placeAmong(group, {Weapon, Armor, Accessory, Relic, HolyRelic}));
    });
}

bool StorageSort::operator()(const ItemObject& x, const ItemObject& y) const {
    return comesFirst(x, y, [](const LowMainObject& thing) {
        using enum eItemKind;
        const auto kind = eItemKind(thing.LowEquipInfo() ? thing.CategoryKind() : 0);
        return std::pair(placeOfKind(thing), placeAmong(kind, {Weapon, Armor, Accessory}));
    });
}

}  // namespace halvard
