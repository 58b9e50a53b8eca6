/*
 * Works out how many sockets a piece has, at which enchant level they appear, and whether its kind
 * is open for jewels. Socket counts go from the equipment row through its enchant step to an
 * option row. The opening checks first turn an item type or category into an eJewelOpenType, and
 * then ask for the content flag of that type.
 */
#include "client/game/rules/jewels/JewelRules.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/net/protocol/items.h"

namespace halvard {

bool UILogic::isOpenPossibleJewelOpenType(eJewelOpenType type) {
    using UIContentsDefineSetting::IsOpenContents;
    if (type == eJewelOpenType::Equipment) return IsOpenContents(eServerContentsOpenFlag::EquipmentJewel);
    // None is never open, so kinds that take no jewels fail here without a flag of their own.
    return type == eJewelOpenType::Accessory && IsOpenContents(eServerContentsOpenFlag::Jewel);
}

bool UILogic::isFindEquipJewel(const Records<EquipmentJewelInfo>& sockets) {
    // A socket with EquipJewelGsn 0 is empty.
    return std::ranges::any_of(sockets, [](const auto& socket) { return socket->EquipJewelGsn != 0; });
}

bool UILogic::IsEquipmentJewelEquiped(const Rec<EquipmentInfo>& equipInfo) {
    return equipInfo && isFindEquipJewel(equipInfo->listEquipmentJewelInfo);
}

bool UILogic::IsJewelEquiped(const Rec<JewelInfo>& jewelInfo) {
    return jewelInfo && jewelInfo->EquipmentGsn != 0;
}

uint32_t UILogic::GetJewelSlotCount(Row<EquipLowData::EquipInfoInfo> lowEquipInfo, uint32_t Enchant) {
    const auto step = enchantStepOf(lowEquipInfo, Enchant);
    // Without a step or an option row the count is 0, so callers need no check of their own.
    const auto option = step ? LowDataMgr::GetEquipOptionInfo(step->EquipOption) : nullptr;
    return option ? option->JewelSlotcount : 0;
}

uint32_t UILogic::GetJewelSlotCount(const Rec<EquipmentInfo>& equipmentInfo, bool isMaximum) {
    const auto row = equipmentInfo ? LowDataMgr::GetEquipInfo(equipmentInfo->Tid) : nullptr;
    // The maximum is the count at the row's highest enchant grade; otherwise the piece's present
    // enchant decides.
    return row ? GetJewelSlotCount(row, isMaximum ? row->MaxEnchantGrade : *equipmentInfo->Enchant) : 0;
}

uint32_t UILogic::GetJewelSlotLimitEnchantLevel(const Rec<EquipmentInfo>& equipmentInfo, uint32_t slotIndex) {
    const auto row = equipmentInfo ? LowDataMgr::GetEquipInfo(equipmentInfo->Tid) : nullptr;
    // Slot indexes count from 0, so the count has to exceed the index. With counts 0, 0, 1, 2 at
    // levels 0 to 3, slot 0 gives level 2 and slot 1 gives level 3. A result of 0 can also mean
    // that the socket is there from the start.
    for (uint32_t level = 0; row && level < uint32_t(row->EquipEnchantOption.Count()); ++level)
        if (GetJewelSlotCount(row, level) > slotIndex) return level;
    return 0;
}

eJewelOpenType UILogic::GetJewelOpenType(uint32_t ApplyEquipType) {
    const auto group = GetEquipmentType(ApplyEquipType);
    if (group == EquipmentGroup::Weapon || group == EquipmentGroup::Armor) return eJewelOpenType::Equipment;
    return group == EquipmentGroup::Accessory ? eJewelOpenType::Accessory : eJewelOpenType::None;
}

eJewelOpenType UILogic::GetJewelOpenType(const JsonCustomData& ApplyEquipType) {
    return ApplyEquipType.IsVaild() ? GetJewelOpenType(ApplyEquipType.GetUint(0)) : eJewelOpenType::None;
}

// Goes by the category of an item, where GetJewelOpenType goes by the equipment type; both end in
// the same three answers.
eJewelOpenType UILogic::jewelOpenTypeOfKind(uint32_t CategoryKind) {
    const auto kind = eItemKind(CategoryKind);
    if (kind == eItemKind::Weapon || kind == eItemKind::Armor) return eJewelOpenType::Equipment;
    return kind == eItemKind::Accessory ? eJewelOpenType::Accessory : eJewelOpenType::None;
}

bool UILogic::isOpenPossibleJewelOpenType(const JsonCustomData& ApplyEquipType) {
    return isOpenPossibleJewelOpenType(GetJewelOpenType(ApplyEquipType));
}

bool UILogic::isOpenPossibleJewelEquipCategoryKind(uint32_t CategoryKind) {
    return isOpenPossibleJewelOpenType(jewelOpenTypeOfKind(CategoryKind));
}

}  // namespace halvard
