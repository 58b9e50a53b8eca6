/*
 * Builds the lookups of items, equipment, attributes, recipes, collections and drops, and answers
 * questions that need more than one table. Simple ones go through an index on one or more columns;
 * others follow ids from row to row, such as from a skill book mix through its drop groups to
 * items, or from equipment through its enchant step to an option. The hardest finds the collection
 * slots that an item can fill, directly or as a substitute. Indexes made inside functions are
 * built at the first call and kept.
 */
#include "client/data/ItemLookups.h"

#include <algorithm>
#include <string>

#include "client/data/Codes.h"
#include "client/data/GachaLookups.h"
#include "client/data/RandomRow.h"
#include "client/data/tables/AttributeLowData.h"
#include "client/data/tables/DropLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ItemMixLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/data/tables/PVPLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "engine/core/Log.h"

namespace halvard::LowDataMgr {

using namespace AttributeLowData;
using namespace DropLowData;
using namespace EquipLowData;
using namespace ItemCollectionLowData;
using namespace ItemLowData;
using namespace ItemMixLowData;
using namespace MakeItemLowData;
using namespace PVPLowData;

const RowsBy<ItemInfoInfo, uint32_t> GetItemInfoInfoByType(ItemInfoInfoList, &ItemInfoInfo::ItemType);
const RowsBy<ItemInfoInfo, uint32_t> GetItemInfoInfoByGroup(ItemInfoInfoList, &ItemInfoInfo::ItemGroup);
const RowsBy<ItemInfoInfo, uint32_t> GetItemInfoInfoByCategoryKind(ItemInfoInfoList,
                                                                   &ItemInfoInfo::CategoryKind);
// CallFunctionID can hold several ids, and an item is filed under each of them, not just under the
// first.
static const Index callers(ItemInfoInfoList,
                           [](const ItemInfoInfo& row) { return row.CallFunctionID.ids(); });
const FirstBy<SkillBookMixInfo, uint32_t> GetSkillBookMixInfo(SkillBookMixInfoList,
                                                              &SkillBookMixInfo::ConditionItemGrade);

const RowsBy<EquipInfoInfo, uint32_t> GetEquipmentListDictionary(EquipInfoInfoList,
                                                                 &EquipInfoInfo::CategoryKind);
static const RowsBy<EquipInfoInfo, uint32_t> equipsOfGrade(EquipInfoInfoList, &EquipInfoInfo::ItemGrade);

const FirstBy<AttributeInfoInfo, uint32_t, uint32_t> GetAttribueteInfo_AttrGrade(
    AttributeInfoInfoList, &AttributeInfoInfo::AttributeType, &AttributeInfoInfo::AttributeGrade);
const FirstBy<AttributeEnchantInfoInfo, uint32_t> GetAttributeEnchantInfo(
    AttributeEnchantInfoInfoList, &AttributeEnchantInfoInfo::EquipAttributeGrade);

// Recipes have two indexes, one by main category alone and one by main and sub category together,
// for the two overloads of GetMakeItemInfoInfoList.
static const RowsBy<MakeItemInfoInfo, uint32_t> recipesOfMain(MakeItemInfoInfoList,
                                                              &MakeItemInfoInfo::MainCategory);
static const RowsBy<MakeItemInfoInfo, uint32_t, uint32_t> recipesOfSub(MakeItemInfoInfoList,
                                                                       &MakeItemInfoInfo::MainCategory,
                                                                       &MakeItemInfoInfo::SubCategory);
const RowsBy<MakeItemMaterialInfo, uint32_t> GetMakeItemMaterialGroupList(
    MakeItemMaterialInfoList, &MakeItemMaterialInfo::MaterialGroup);

static const RowsBy<ItemCollectionConditionInfo, uint32_t> conditionsForItem(
    ItemCollectionConditionInfoList, &ItemCollectionConditionInfo::ConditionItemID);
// The enchant is part of the key and must match exactly; a condition for enchant 5 is not found
// with 6.
static const RowsBy<ItemCollectionConditionInfo, uint32_t, uint32_t> conditionsForLevel(
    ItemCollectionConditionInfoList, &ItemCollectionConditionInfo::ConditionItemID,
    &ItemCollectionConditionInfo::ConditionEquipEnchant);

const RowsBy<DropLocationInfoInfo, uint32_t> GetDropLocationInfoList(
    DropLocationInfoInfoList, &DropLocationInfoInfo::DropLocationGroupID);

const FirstBy<DeathExpRestoreCostInfo, uint32_t> GetDeathExpRestoreCostInfo(DeathExpRestoreCostInfoList,
                                                                            &DeathExpRestoreCostInfo::Level);
// Grade, kind and enchant must all match; there is no step down to a lower enchant.
const FirstBy<DeathEuqipRestoreCostInfo, uint32_t, uint32_t, uint32_t> GetDeathEquipRestoreCostInfo(
    DeathEuqipRestoreCostInfoList, &DeathEuqipRestoreCostInfo::ItemGrade,
    &DeathEuqipRestoreCostInfo::CategoryKind, &DeathEuqipRestoreCostInfo::Enchant);

// Several items can share a type; the first of them stands for all.
Row<ItemInfoInfo> GetItemInfo_ItymType(uint32_t type) {
    return GetItemInfoInfoByType(type).front();
}

Row<ItemInfoInfo> GetItemInfo_ItemGroup(uint32_t ItemGroup) {
    return GetItemInfoInfoByGroup(ItemGroup).front();
}

Rows<ItemInfoInfo> GetItemInfoList_CallFuntionId(uint32_t callFunctionId) {
    return callers.all(callFunctionId);
}

// The bound itself is left out: a maxGrade of 4 gives items of grade 3 and below.
std::vector<Row<ItemInfoInfo>> GetItemInfoInfoByMaxGrade(uint32_t maxGrade) {
    std::vector<Row<ItemInfoInfo>> items;
    for (auto item : ItemInfoInfoList)
        if (item->ItemGrade < maxGrade) items.push_back(item);
    return items;
}

// Collects the ids of all items that serve as a sell price in four tables, each id once and in
// rising order.
std::vector<uint32_t> GetCachingSellPriceItemTids() {
    std::vector<uint32_t> currencies;
    auto collect = [&]<class Info>(Sheet<Info>& sheet) {
        // The lambda is a template, so each row type has its own static index. A second sheet with
        // the same row type would wrongly get the index of the first.
        static const Index byCurrency(sheet, &Info::SellPriceItem);
        const auto& keys = byCurrency.keys();
        // The keys are sorted and may repeat. Starting above 0 skips rows without a price item,
        // and each further search jumps past the equal keys: 0, 0, 5, 5, 9 gives 5 and 9.
        for (auto key = std::ranges::upper_bound(keys, 0u); key != keys.end();
             key = std::upper_bound(key, keys.end(), *key))
            currencies.push_back(*key);
    };
    collect(ItemInfoInfoList);
    collect(EquipEnchantInfoList);
    collect(SoulLowData::SoulInfoInfoList);
    collect(JewelLowData::JewelEnchantInfoList);
    // Each sheet gives its own ids once, but two sheets can name the same currency. unique removes
    // only neighbours, so the sort has to come first.
    std::ranges::sort(currencies);
    currencies.erase(std::unique(currencies.begin(), currencies.end()), currencies.end());
    return currencies;
}

// The names are views that own no text, so they must not be kept longer than the table's rows.
// Books that share an icon give it more than once.
std::vector<std::string_view> GetSkillBookIconNameList_ItemGrade(uint32_t itemGrade) {
    std::vector<std::string_view> icons;
    for (auto book : GetItemInfoInfoByCategoryKind(uint32_t(eItemKind::SkillBook)))
        if (book->ItemGrade == itemGrade) icons.push_back(book->Icon);
    return icons;
}

std::vector<std::string_view> GetSkillBookIconNameList_ItemGrade_MixOnly(uint32_t curGrade,
                                                                         uint32_t nextGrade) {
    std::vector<std::string_view> icons;
    auto mix = GetSkillBookMixInfo(curGrade);
    // A grade without a mix row gives no icons.
    if (!mix) return icons;
    for (auto group : GetResultDropGroupInfos(mix->ResultGroupID))
        for (auto result : GetGachaDropResultInfos(group->GachaDropResult))
            if (auto item = GetItemInfo(result->RewardID); item && item->ItemGrade == nextGrade)
                icons.push_back(item->Icon);
    return icons;
}

// Draws in two steps, first one piece from each grade below underGrade and then one among those. A
// grade with a hundred pieces so weighs no more in the second draw than a grade with two. With
// underGrade 3 the grades 0, 1 and 2 take part; grades without equipment add nothing, and 0 or
// less leaves no candidates.
Row<EquipInfoInfo> GetRandomGradeEquipInfoInfo(int32_t underGrade) {
    std::vector<Row<EquipInfoInfo>> onePerGrade;
    for (int32_t grade = 0; grade < underGrade && grade <= UINT8_MAX; ++grade)
        if (auto equip = randomRow(equipsOfGrade(uint32_t(grade)))) onePerGrade.push_back(equip);
    return randomRow(onePerGrade);
}

Row<EquipEnchantInfo> GetEquipEnchantInfoByEquipTid(uint32_t inTid, uint32_t inEnchant) {
    auto equip = GetEquipInfo(inTid);
    if (!equip) return {};
    auto& steps = equip->EquipEnchantOption;
    // The enchant is the position in the list of steps, counted from 0, so a list of 10 steps
    // serves enchants 0 to 9. This check must stay ahead of the read below, and a higher enchant
    // gives an empty row instead of the last step.
    if (!steps.IsVaild() || inEnchant >= uint32_t(steps.Count())) return {};
    return GetEquipEnchantInfo(steps.GetUint(int32_t(inEnchant)));
}

// Goes from the equipment to its enchant step and from there to the option; if the first part
// finds nothing, the result is empty too.
Row<EquipOptionInfo> GetEquipOptionInfoByEquipTid(uint32_t inTid, uint32_t inEnchant) {
    auto step = GetEquipEnchantInfoByEquipTid(inTid, inEnchant);
    return step ? GetEquipOptionInfo(step->EquipOption) : Row<EquipOptionInfo>();
}

Row<MakeItemInfoInfo> GetMakeItemInfoInfo(uint32_t Tid) {
    auto row = MakeItemInfoInfoList.find(Tid);
    // An id of 0 gives an empty row without a log line; only a missing row for a real id is worth
    // a message.
    if (!row && Tid) logMessage("GetMakeItemInfoInfo null " + std::to_string(Tid));
    return row;
}

Row<MakeItemMaterialInfo> GetMakeItemMaterialInfo(uint32_t Tid) {
    auto row = MakeItemMaterialInfoList.find(Tid);
    if (!row && Tid) logMessage("GetMakeItemMaterialInfo null " + std::to_string(Tid));
    return row;
}

Rows<MakeItemInfoInfo> GetMakeItemInfoInfoList(uint32_t MainCategory) {
    return recipesOfMain(MainCategory);
}

Rows<MakeItemInfoInfo> GetMakeItemInfoInfoList(uint32_t MainCategory, uint32_t SubCategory) {
    return recipesOfSub(MainCategory, SubCategory);
}

Row<ItemMixInfo> GetItemMixInfo(uint32_t itemPoint) {
    for (auto mix : ItemMixInfoList) {
        auto& range = mix->PointRange;
        // Both ends belong to the range: 100 and 199 take in 100, 150 and 199, but not 200. Rows
        // without exactly two numbers are skipped, and where ranges overlap the first row wins.
        if (range.Count() == 2 && range.GetUint(0) <= itemPoint && itemPoint <= range.GetUint(1)) return mix;
    }
    return {};
}

// Looks only at conditions that name the item itself, whatever their enchant.
bool IsContainsItemCollection(uint32_t EquipTid) {
    return !conditionsForItem(EquipTid).empty();
}

// Turns conditions into the collection slots that they fill. Say collection 7 lists conditions 21
// and 22, and condition 22 accepts 30 as a substitute. Then condition 22 leads to slot 1 of
// collection 7, and condition 30 leads to the same slot by way of 22.
static std::vector<ItemCollectionSlot> slotsOf(Rows<ItemCollectionConditionInfo> conditions) {
    // Files a condition under the ids of its substitutes, so the search can go backwards from a
    // substitute to the conditions that accept it.
    static const Index substituted(
        ItemCollectionConditionInfoList,
        [](const ItemCollectionConditionInfo& row) { return row.SubstitutionConditionID.ids(); });
    using Place = std::pair<uint32_t, uint32_t>;  // a condition, and the slot where it stands
    static const Index collections(ItemCollectionInfoList, [](const ItemCollectionInfo& row) {
        std::vector<Place> places;
        // The size is read before the new place is added, so the slots count from 0 in the order
        // of the list.
        for (uint32_t id : row.CollectionConditionID.ids()) places.emplace_back(id, uint32_t(places.size()));
        return places;
    });
    std::vector<ItemCollectionSlot> slots;
    auto addSlotsOf = [&](uint32_t condition) {
        const auto& places = collections.keys();
        // Places sort by condition and then by slot, so (condition, 0) is the lowest that can
        // belong to it. The upper bound then moves to the next distinct place, since a place
        // shared by several collections repeats among the keys and all() already gives each of
        // them.
        for (auto place = std::ranges::lower_bound(places, Place(condition, 0));
             place != places.end() && place->first == condition;
             place = std::upper_bound(place, places.end(), *place))
            for (auto collection : collections.all(*place)) slots.push_back({collection->TID, place->second});
    };
    for (auto condition : conditions) {
        addSlotsOf(condition->TID);
        // Follows one step of substitution only; a substitute of a substitute does not count.
        for (auto main : substituted.all(condition->TID)) addSlotsOf(main->TID);
    }
    // A slot can be reached both directly and through a substitute, or from two conditions of one
    // item. Sorting brings these repeats together so that each slot is given once.
    std::ranges::sort(slots);
    slots.erase(std::unique(slots.begin(), slots.end()), slots.end());
    return slots;
}

// Slots for the item at exactly this enchant; the overload below takes conditions of any enchant.
std::vector<ItemCollectionSlot> ItemCollectionDic(uint32_t item, uint32_t enchant) {
    return slotsOf(conditionsForLevel(item, enchant));
}

std::vector<ItemCollectionSlot> ItemCollectionDic(uint32_t item) {
    return slotsOf(conditionsForItem(item));
}

}  // namespace halvard::LowDataMgr
