/*
 * Picks pieces and a scroll for enchanting many at once, from settings kept in the preferences of
 * the device. A caller loads the settings with saved(), gets up to twenty pieces from pieces(),
 * and hands these to scrollFor(), which looks for a scroll of the same kind. Both draw their
 * candidates from EnchantLists and narrow them by kind.
 */
#include "client/game/rules/enchant/AutoChoice.h"

#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/enchant/EnchantLists.h"
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "engine/services/Preferences.h"

namespace halvard {
namespace {

struct KindInfo {
    UILogic::EquipmentGroup group;  // none for jewels
    uint32_t scrollType;
};
// Indexed by eItemTypeSelectBox, so the rows must keep the order of that enum.
constexpr KindInfo kKinds[] = {
    {UILogic::EquipmentGroup::Weapon, 30331},    {UILogic::EquipmentGroup::Armor, 30332},
    {UILogic::EquipmentGroup::Accessory, 30333}, {UILogic::EquipmentGroup::None, 30334},
    {UILogic::EquipmentGroup::Relic, 30337},     {UILogic::EquipmentGroup::HolyRelic, 30338}};

// The Cuid in the key separates the characters on one device; MainUserInfo must be there before
// anything is loaded or saved.
std::string keyOf(std::string_view value) {
    return "EquipMultiAutoButton_" + std::to_string(*NetData::instance()->MainUserInfo->Cuid) +
           std::string(value);
}

}  // namespace

AutoChoice AutoChoice::saved() {
    AutoChoice choice;
    const auto kind = preferences().getInt(keyOf("ItemType"), 0);
    // A stored number outside the enum would index past kKinds, so it leaves the default kind.
    if (kind > 0 && kind < int(eItemTypeSelectBox::Max)) choice.kind = eItemTypeSelectBox(kind);
    choice.itemGrades = uint32_t(preferences().getInt(keyOf("ItemGrade"), int(choice.itemGrades)));
    choice.enchantGrades = uint32_t(preferences().getInt(keyOf("EnchantGrade"), int(choice.enchantGrades)));
    return choice;
}

void AutoChoice::save() const {
    preferences().setInt(keyOf("ItemType"), int(kind));
    preferences().setInt(keyOf("ItemGrade"), int(itemGrades));
    preferences().setInt(keyOf("EnchantGrade"), int(enchantGrades));
}

std::vector<ItemKey> AutoChoice::pieces() const {
    const auto isWanted = [this](const LowMainObject& thing) {
        const uint32_t grade = thing.ItemGrade(), level = thing.EnchantGrade();
        // Grade 0 has no bit and is turned away before grade - 1 could wrap. With itemGrades 6,
        // grades 2 and 3 pass; with enchantGrades 255, +0 to +7 pass.
        if (grade == 0 || !(itemGrades >> (grade - 1) % 32 & 1) || !(enchantGrades >> level % 32 & 1))
            return false;
        if (kind == eItemTypeSelectBox::Jewel) return thing.NetJewelInfo && !thing.isEquipJewel();
        return thing.NetEquipmentInfo && !UILogic::IsEquipAllPreset(thing.GSN()) &&
               UILogic::GetEquipmentType(thing.ItemTypeValue()) == kKinds[size_t(kind)].group;
    };
    std::vector<ItemKey> chosen;
    for (const auto& thing : EnchantLists::piecesForMany(0, {})) {
        const auto key = ItemKey::of(thing);
        if (isWanted(LowMainObject(thing)) && !EnchantLevel::of(key).isAtMaximum()) chosen.push_back(key);
        if (chosen.size() == kMostPieces) break;
    }
    return chosen;
}

uint32_t AutoChoice::scrollFor(const std::vector<ItemKey>& pieces) const {
    uint32_t scroll = 0;
    // The last piece stands for all of them.
    for (const auto& thing : EnchantLists::scrollsForMany(pieces.empty() ? ItemKey() : pieces.back())) {
        const LowMainObject item(thing);
        const bool isBound = item.BindType() != 0;
        // The first match is taken, and after it just bound ones replace it: unbound A, bound B,
        // unbound C gives B.
        if (item.ItemTypeValue() == kKinds[size_t(kind)].scrollType && (scroll == 0 || isBound))
            scroll = item.TID();
    }
    return scroll;
}

}  // namespace halvard
