/*
 * Answers questions about one item or stat by asking its table rows and records in a fixed order,
 * where the first match decides.
 */
#include "client/game/rules/items/UseRules.h"

#include "client/data/StatInfoTextInfo.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/game/store/MyCharacter.h"

namespace halvard {

eActionType UILogic::actionOf(const LowMainObject& thing) {
    using enum eActionType;
    if (isNothing(thing.MainObject())) return Not;
    // An item row settles it here, so runes and equipment are the only things that reach the lines
    // below.
    if (auto item = thing.LowItemInfo()) return item->UsedByInventory == 1 ? Use : Not;
    if (thing.NetRuneInfo && thing.NetRuneInfo->AppraiseType == 0) return Appraise;
    return thing.EquipCheck() ? UnEquip : Equip;
}

uint32_t UILogic::myClassFor(const LowMainObject& thing) {
    const bool isWeapon = thing.LowEquipInfo() && eItemKind(thing.CategoryKind()) == eItemKind::Weapon;
    // Things other than weapons, and a shape of 0, fall back to GetMyClassType2.
    const uint32_t shape = isWeapon ? GetMyCharacterClassType() : 0;
    return shape ? shape : GetMyClassType2();
}

uint32_t UILogic::actionText(eActionType action) {
    using enum eActionType;
    constexpr std::pair<eActionType, uint32_t> texts[] = {
        {Equip, 10000510}, {UnEquip, 10000143}, {Change, 10000470}, {Use, 10000511}, {Appraise, 10000512}};
    // Not has no entry and so ends at 0.
    for (auto [known, text] : texts)
        if (known == action) return text;
    return 0;
}

bool UILogic::EquipPhysicalDefenseCompare(const StatInfoTextInfo& x, const StatInfoTextInfo& y) {
    constexpr uint32_t physical = 37, magic = 38;
    // Lower ranks come first: stats 38, 12, 37 become 37, 38, 12. All others share rank 2, so a
    // stable sort keeps their order.
    const auto rank = [](uint32_t stat) { return stat == physical ? 0 : stat == magic ? 1 : 2; };
    return rank(x.StatType) < rank(y.StatType);
}

}  // namespace halvard
