#pragma once

// Lookups of items and equipment, and of what is made of them: crafting, mixing, collections.

#include <string_view>
#include <vector>

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

// Items
inline constexpr ById<ItemLowData::ItemInfoInfoList> GetItemInfo;
extern const RowsBy<ItemLowData::ItemInfoInfo, uint32_t> GetItemInfoInfoByType, GetItemInfoInfoByGroup,
    GetItemInfoInfoByCategoryKind;
Row<ItemLowData::ItemInfoInfo> GetItemInfo_ItymType(uint32_t type);
Row<ItemLowData::ItemInfoInfo> GetItemInfo_ItemGroup(uint32_t ItemGroup);
// Items that call this skill, card, buff or gacha group when used.
Rows<ItemLowData::ItemInfoInfo> GetItemInfoList_CallFuntionId(uint32_t callFunctionId);
std::vector<Row<ItemLowData::ItemInfoInfo>> GetItemInfoInfoByMaxGrade(uint32_t maxGrade);  // below it
// The currencies that any sale pays, ascending.
std::vector<uint32_t> GetCachingSellPriceItemTids();

// Skill books
extern const FirstBy<ItemLowData::SkillBookMixInfo, uint32_t> GetSkillBookMixInfo;  // ConditionItemGrade
std::vector<std::string_view> GetSkillBookIconNameList_ItemGrade(uint32_t itemGrade);
// What mixing books of one grade can give in the next.
std::vector<std::string_view> GetSkillBookIconNameList_ItemGrade_MixOnly(uint32_t curGrade,
                                                                         uint32_t nextGrade);

// Equipment
inline constexpr ById<EquipLowData::EquipInfoInfoList> GetEquipInfo;
inline constexpr ById<EquipLowData::EquipEnchantInfoList> GetEquipEnchantInfo;
inline constexpr ByIds<EquipLowData::EquipEnchantInfoList> GetEquipEnchantInfoList;
inline constexpr ById<EquipLowData::EquipOptionInfoList> GetEquipOptionInfo;
inline constexpr ById<EquipLowData::EquipSetInfoInfoList> GetEquipSetInfo;
extern const RowsBy<EquipLowData::EquipInfoInfo, uint32_t> GetEquipmentListDictionary;  // CategoryKind
// A piece by chance, each grade below this one as likely as the others.
Row<EquipLowData::EquipInfoInfo> GetRandomGradeEquipInfoInfo(int32_t underGrade);
// Prices and stats of a piece at an enchant level.
Row<EquipLowData::EquipEnchantInfo> GetEquipEnchantInfoByEquipTid(uint32_t inTid, uint32_t inEnchant);
Row<EquipLowData::EquipOptionInfo> GetEquipOptionInfoByEquipTid(uint32_t inTid, uint32_t inEnchant);

// Elements of equipment
inline constexpr ById<AttributeLowData::AttributeInfoInfoList> GetAttribueteInfo;
extern const FirstBy<AttributeLowData::AttributeInfoInfo, uint32_t, uint32_t> GetAttribueteInfo_AttrGrade;
extern const FirstBy<AttributeLowData::AttributeEnchantInfoInfo, uint32_t> GetAttributeEnchantInfo;

// Crafting. A missing row is logged unless 0 is asked for.
Row<MakeItemLowData::MakeItemInfoInfo> GetMakeItemInfoInfo(uint32_t Tid);
Row<MakeItemLowData::MakeItemMaterialInfo> GetMakeItemMaterialInfo(uint32_t Tid);
Rows<MakeItemLowData::MakeItemInfoInfo> GetMakeItemInfoInfoList(uint32_t MainCategory);
Rows<MakeItemLowData::MakeItemInfoInfo> GetMakeItemInfoInfoList(uint32_t MainCategory, uint32_t SubCategory);
extern const RowsBy<MakeItemLowData::MakeItemMaterialInfo, uint32_t> GetMakeItemMaterialGroupList;

// Mixing: the points of all materials choose the row.
Row<ItemMixLowData::ItemMixInfo> GetItemMixInfo(uint32_t itemPoint);

// Collections
inline constexpr ById<ItemCollectionLowData::ItemCollectionInfoList> GetItemCollectionInfo;
inline constexpr ById<ItemCollectionLowData::ItemCollectionConditionInfoList> GetItemCollectionConditionInfo;
inline constexpr ById<CollectionGetOptionListLowData::CollectionGetOptionListInfoList> GetGetOptionList;
inline constexpr ById<EquipCollectionLowData::EquipCollectionInfoList> GetEquipCollectionInfo;
inline constexpr AllRows<EquipCollectionLowData::EquipCollectionInfoList> GetEquipCollectionInfoList;
inline constexpr ById<EquipCollectionLowData::EquipCollectionConditionInfoList>
    GetEquipCollectionConditionInfo;
bool IsContainsItemCollection(uint32_t EquipTid);  // whether a condition names it

struct ItemCollectionSlot {
    uint32_t CollectionTid;
    uint32_t Slot;  // from 0
    auto operator<=>(const ItemCollectionSlot&) const = default;
};
// The slots that an item at this enchant level can fill, itself or as a substitute.
std::vector<ItemCollectionSlot> ItemCollectionDic(uint32_t item, uint32_t enchant);
// The same at any level.
std::vector<ItemCollectionSlot> ItemCollectionDic(uint32_t item);

extern const RowsBy<DropLowData::DropLocationInfoInfo, uint32_t> GetDropLocationInfoList;

// What undoing a death costs
extern const FirstBy<PVPLowData::DeathExpRestoreCostInfo, uint32_t> GetDeathExpRestoreCostInfo;  // Level
extern const FirstBy<PVPLowData::DeathEuqipRestoreCostInfo, uint32_t, uint32_t, uint32_t>
    GetDeathEquipRestoreCostInfo;  // ItemGrade, CategoryKind, Enchant

}  // namespace halvard::LowDataMgr
