/*
 * Answers questions about equipment from two sides: by table row or type number, and by the Gsn of
 * a single piece. The Gsn lookups first fetch the owned piece from InventoryStore and then use its
 * Tid and Enchant to reach the table row. Whatever cannot be found comes back as a null row, 0 or
 * None, so callers must check rows before reading them.
 */
#include "client/game/rules/items/EquipmentRules.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/items.h"

namespace halvard {

UILogic::EquipmentGroup UILogic::GetEquipmentType(uint32_t itemType) {
    using enum EquipmentGroup;
    // Both ends belong to the range: 50104 is still a Weapon, while 50105 lies in no range and
    // gives None.
    constexpr struct {
        uint32_t first, last;
        EquipmentGroup group;
    } types[] = {{50101, 50104, Weapon},
                 {50201, 50210, Armor},
                 {50301, 50304, Accessory},
                 {50401, 50401, Relic},
                 {50402, 50402, HolyRelic}};
    for (auto [first, last, group] : types)
        if (itemType >= first && itemType <= last) return group;
    return None;
}

std::string UILogic::GetClassTypeStr(eClassType classtype) {
    constexpr uint32_t classCount = 5, everybodyText = 1000, firstText = 1001;
    const auto classes = uint32_t(classtype);
    if (isAllUseClass(classes)) return GetLocale(everybodyText);
    std::string text;
    // Each bit stands for one class, the lowest for text 1001. A mask of 5 has bits 0 and 2 set
    // and joins texts 1001 and 1003 with a slash.
    for (uint32_t bit = 0; bit < classCount; ++bit)
        if (classes >> bit & 1) text += (text.empty() ? "" : "/") + GetLocale(firstText + bit);
    return text;
}

Row<EquipLowData::EquipEnchantInfo> UILogic::enchantStepOf(Row<EquipLowData::EquipInfoInfo> piece,
                                                           uint32_t Enchant) {
    // The level is itself the index, starting at 0: with 10 entries, levels 0 to 9 have a row and
    // 10 has none. This must be checked before GetUint reads the entry.
    if (!piece || Enchant >= uint32_t(piece->EquipEnchantOption.Count())) return nullptr;
    const auto kind = eItemKind(piece->CategoryKind);
    if (kind != eItemKind::Weapon && kind != eItemKind::Armor && kind != eItemKind::Accessory) return nullptr;
    return LowDataMgr::GetEquipEnchantInfo(piece->EquipEnchantOption.GetUint(int32_t(Enchant)));
}

uint32_t UILogic::GetItemMixItemPoint(Row<EquipLowData::EquipInfoInfo> lowEquipInfo, uint32_t Enchant) {
    const auto step = enchantStepOf(lowEquipInfo, Enchant);
    return step ? step->ItemPoint : 0;
}

bool UILogic::isRestoreEquip(uint64_t gsn) {
    return gsn != 0 &&
           findBy(DeathStore::instance()->RestoreEquipInfos, &RestoreEquipInfo::EquipmentGsn, gsn);
}

Row<EquipLowData::EquipEnchantInfo> LowDataMgr::GetEquipEnchantInfo_EquipGsn(uint64_t Gsn) {
    auto owned = InventoryStore::instance()->GetEquipment(Gsn);
    return owned ? GetEquipEnchantInfoByEquipTid(owned->Tid, owned->Enchant) : nullptr;
}

Row<EquipLowData::EquipOptionInfo> LowDataMgr::GetEquipOptionInfoByGsn(uint64_t inGsn) {
    auto owned = InventoryStore::instance()->GetEquipment(inGsn);
    return owned ? GetEquipOptionInfoByEquipTid(owned->Tid, owned->Enchant) : nullptr;
}

}  // namespace halvard
