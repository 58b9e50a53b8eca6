/*
 * Brings records, table rows and kept views into one form. Each Add fills CurrentData through show
 * and then, for something owned, attaches the record. Questions about the kind of item go through
 * CurrentData's type and Tid to a table row, mostly by way of ofRow; questions about the owned
 * piece go to the attached record. Rows are looked up anew at each call, so changing CurrentData
 * alone changes what the getters tell.
 */
#include "client/game/rules/items/LowMainObject.h"

#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"

namespace halvard {

using namespace LowDataMgr;
using enum eItemType;

namespace {

constexpr uint32_t kFreeDiamonds = 10203;  // ItemType
// The ten lowest bits set: 1023 is 1024 - 1.
constexpr uint32_t kAllClasses = 1023;

// Locale 0 stands for no text and is not looked up.
std::string textOrNothing(uint32_t locale) {
    return locale ? GetLocale(locale) : std::string();
}

// Tables may write "none", in any case of letters, where there is no sprite; callers get an empty
// name for it.
std::string_view unlessNone(std::string_view sprite) {
    return equalIgnoringCase(sprite, "none") ? std::string_view() : sprite;
}

// Free diamonds are called by how many there are.
uint32_t nameOfFreeDiamonds(uint64_t count) {
    // So 10000 gives the first name, 100 to 9999 the second, and 99 or fewer the third.
    if (count > 9999) return 310003;
    return count > 99 ? 311394 : 311395;
}

template <class Step>
std::optional<LowMainObject::SellInfo> priceOf(Row<Step> step) {
    if (!step) return std::nullopt;
    return LowMainObject::SellInfo{step->SellPriceItem, step->SellPriceItemCount};
}

// The id for an enchant grade; the last one beyond the end.
uint32_t stepAt(const JsonCustomData& steps, uint32_t grade) {
    // Without this test, Count() - 1 would wrap round to the largest number and the clamp below
    // would let any grade through. With 5 steps, grade 2 reads index 2 and grade 7 reads index 4.
    if (steps.Count() == 0) return 0;
    return steps.GetUint(int32_t(std::min(grade, uint32_t(steps.Count()) - 1)));
}

}  // namespace

// Taken by value, because a caller may pass this object's own CurrentData, which Clear wipes
// before it is assigned.
void LowMainObject::show(ViewLowDataInfo view) {
    Clear();
    CurrentData = view;
    isEmptyData = false;
}

void LowMainObject::Add(Rec<EquipmentInfo> record) {
    if (!record) return Clear();
    show({.Tid = record->Tid,
          .CurrentItemType = eItemType_Equipment,
          .Gsn = record->Gsn,
          .ItemCount = 1,
          .EnchantGrade = record->Enchant,
          .ElementID = record->ElementId,
          .ElementGrade = record->ElementGrade});
    // Attached only after show, which clears the whole object and would drop the record again. The
    // other overloads for records keep the same order.
    NetEquipmentInfo = record;
}

void LowMainObject::Add(Rec<ItemInfo> record) {
    if (!record) return Clear();
    show({.Tid = record->Tid,
          .CurrentItemType = eItemType_Item,
          .Gsn = record->Tid,
          .ItemCount = record->Cnt,
          .isViewItemCount = true});
    NetItemInfo = record;
}

void LowMainObject::Add(Rec<UniqueItemInfo> record) {
    if (!record) return Clear();
    show({.Tid = record->item_id,
          .CurrentItemType = eItemType_Item,
          .Gsn = record->unique_item_gsn,
          .ItemCount = 1,
          .isViewItemCount = true});
    NetUniqueItemInfo = record;
}

void LowMainObject::Add(Rec<RuneInfo> record) {
    if (!record) return Clear();
    show({.Tid = record->Tid,
          .CurrentItemType = eItemType_Rune,
          .Gsn = record->Gsn,
          .ItemCount = 1,
          .EnchantGrade = record->EnchantGrade});
    NetRuneInfo = record;
}

void LowMainObject::Add(Rec<JewelInfo> record) {
    if (!record) return Clear();
    show({.Tid = uint32_t(record->Tid),
          .CurrentItemType = eItemType_Jewel,
          .Gsn = record->Gsn,
          .ItemCount = 1,
          .EnchantGrade = record->EnchantGrade});
    NetJewelInfo = record;
}

void LowMainObject::Add(Row<ItemLowData::ItemInfoInfo> row) {
    // A row describes a kind of item and not an owned one: no record is attached, and the fields
    // not named here keep their defaults.
    row ? show({.Tid = row->TID, .CurrentItemType = eItemType_Item}) : Clear();
}

void LowMainObject::Add(Row<EquipLowData::EquipInfoInfo> row) {
    row ? show({.Tid = row->TID, .CurrentItemType = eItemType_Equipment}) : Clear();
}

void LowMainObject::Add(Row<JewelLowData::JewelInfoInfo> row) {
    row ? show({.Tid = row->TID, .CurrentItemType = eItemType_Jewel}) : Clear();
}

void LowMainObject::Add(Row<SoulLowData::SoulInfoInfo> row) {
    row ? show({.Tid = row->TID, .CurrentItemType = eItemType_Rune}) : Clear();
}

void LowMainObject::Add(const ViewLowDataInfo& view) {
    show(view);
    // Without a number there is no owned piece to look for, as with a view made from a table row.
    if (!GSN()) return;
    // Read from CurrentData and not from `view`, which may refer to a part of this object that
    // show has just cleared and filled. Stacks and time-limited items are not looked up, so a view
    // of one has no record and, for the latter, no expiry time.
    const eItemType type = CurrentData.CurrentItemType;
    if (type == eItemType_Equipment) NetEquipmentInfo = InventoryStore::instance()->GetEquipment(GSN());
    if (type == eItemType_Rune) NetRuneInfo = InventoryStore::instance()->GetRune(GSN());
    if (type == eItemType_Jewel) NetJewelInfo = InventoryStore::instance()->GetJewelInfo(GSN());
}

void LowMainObject::Add(const ItemObject& any) {
    // The overload is chosen by the type that the object holds, so a new alternative of ItemObject
    // needs an Add of its own.
    std::visit([this](const auto& object) { Add(object); }, any);
}

Row<ItemLowData::ItemInfoInfo> LowMainObject::LowItemInfo() const {
    // The Tid alone does not tell the table, so the type is checked before the lookup. The three
    // getters below do the same, which is why at most one of the four gives a row.
    if (CurrentData.CurrentItemType != eItemType_Item) return {};
    return GetItemInfo(CurrentData.Tid);
}

Row<EquipLowData::EquipInfoInfo> LowMainObject::LowEquipInfo() const {
    if (CurrentData.CurrentItemType != eItemType_Equipment) return {};
    return GetEquipInfo(CurrentData.Tid);
}

Row<SoulLowData::SoulInfoInfo> LowMainObject::LowSoulInfo() const {
    if (CurrentData.CurrentItemType != eItemType_Rune) return {};
    return GetSoulInfoInfo(CurrentData.Tid);
}

Row<JewelLowData::JewelInfoInfo> LowMainObject::LowJewelInfo() const {
    if (CurrentData.CurrentItemType != eItemType_Jewel) return {};
    return GetJewelInfoInfo(CurrentData.Tid);
}

// What `read` makes of the row, whichever table it is in; a default value without one.
template <class Read>
auto LowMainObject::ofRow(Read read) const {
    using Result = decltype(read(*LowItemInfo()));
    if (auto row = LowItemInfo()) return read(*row);
    if (auto row = LowEquipInfo()) return read(*row);
    if (auto row = LowSoulInfo()) return read(*row);
    if (auto row = LowJewelInfo()) return read(*row);
    return Result();
}

bool LowMainObject::hasRow() const {
    // The default value of bool is false, and that is the answer when no table has the row.
    return ofRow([](const auto&) { return true; });
}

std::string LowMainObject::ItemName() const {
    // A count of 0, as for a bare kind of item, falls through to the name in the table.
    if (auto item = LowItemInfo(); item && item->ItemType == kFreeDiamonds && CurrentData.ItemCount)
        return GetLocale(nameOfFreeDiamonds(CurrentData.ItemCount));
    return ofRow([](const auto& row) {
        // The tables call this column by different names, so the branch is chosen for each row
        // type when compiling; a plain `if` would not compile for rows that lack the column.
        if constexpr (requires { row.ItemName; })
            return GetLocale(row.ItemName);
        else if constexpr (requires { row.JewelName; })
            return GetLocale(row.JewelName);
        else
            return GetLocale(row.Name);
    });
}

std::string LowMainObject::Description() const {
    return ofRow([](const auto& row) {
        if constexpr (requires { row.JewelDes; })
            return textOrNothing(row.JewelDes);
        else
            return textOrNothing(row.Des);
    });
}

std::string LowMainObject::GetItemTypeLocale() const {
    return ofRow([](const auto& row) { return GetLocale(row.ItemTypeLocale); });
}

std::string LowMainObject::SubCallFunctionLocale() const {
    auto item = LowItemInfo();
    return item ? textOrNothing(item->SubCallFunctionLocale) : std::string();
}

std::string LowMainObject::SubCallFunctionDesLocale() const {
    auto item = LowItemInfo();
    return item ? textOrNothing(item->SubCallFunctionDesLocale) : std::string();
}

std::string_view LowMainObject::IconName() const {
    return ofRow([](const auto& row) { return row.Icon; });
}

std::string_view LowMainObject::SubFunctionIcon() const {
    auto item = LowItemInfo();
    return item ? item->SubFunctionIcon : std::string_view();
}

std::string_view LowMainObject::AccessoryOptionIconName() const {
    auto equip = LowEquipInfo();
    return equip ? unlessNone(equip->AccessroyOptionIcon) : std::string_view();
}

std::string_view LowMainObject::JewelOptionIconName() const {
    auto jewel = LowJewelInfo();
    return jewel ? unlessNone(jewel->ApplyEquipIcon) : std::string_view();
}

uint8_t LowMainObject::ItemGrade() const {
    return ofRow([](const auto& row) { return row.ItemGrade; });
}

uint32_t LowMainObject::ItemTypeValue() const {
    return ofRow([](const auto& row) { return row.ItemType; });
}

uint32_t LowMainObject::CategoryKind() const {
    return ofRow([](const auto& row) { return row.CategoryKind; });
}

uint32_t LowMainObject::CategoryType() const {
    return ofRow([](const auto& row) { return row.CategoryType; });
}

uint8_t LowMainObject::BindType() const {
    // Optional, so that a missing row differs from a real 0: it becomes 255 at the end, while a
    // table without the column gives 1.
    const auto type = ofRow([](const auto& row) -> std::optional<uint8_t> {
        if constexpr (requires { row.BindType; })
            return row.BindType;
        else
            return 1;
    });
    return type.value_or(255);
}

uint32_t LowMainObject::UseClass() const {
    // A table without the column allows all classes, but a missing row gives 0, which is no class
    // at all.
    return ofRow([](const auto& row) {
        if constexpr (requires { row.UseClass; })
            return row.UseClass;
        else
            return kAllClasses;
    });
}

float LowMainObject::ItemWeight() const {
    return ofRow([](const auto& row) { return row.ItemWeight; });
}

bool LowMainObject::isGoods() const {
    auto item = LowItemInfo();
    return item && eItemCategory(item->CategoryType) == eItemCategory::Goods;
}

bool LowMainObject::isCashGoods() const {
    // isGoods comes first because it also makes sure that the Tid belongs to the item table.
    return isGoods() && CurrentData.Tid == GlobalValue::G_GOLDITEM_TID;
}

uint32_t LowMainObject::LimitedUseType() const {
    return ofRow([](const auto& row) { return row.LimitedUseType; });
}

bool LowMainObject::isLimitUseType(eLimitedUse type) const {
    // Read as (bits >> (type % 32)) & 1: for a type of 3, bits of 8 give 1 and bits of 4 give 0.
    // The remainder keeps the shift below the width of the number.
    return LimitedUseType() >> uint32_t(type) % 32 & 1;
}

std::string_view LowMainObject::UseEndDate() const {
    auto item = LowItemInfo();
    // The table writes "0" for no end date; callers see an empty text for that and for a missing
    // row alike.
    return item && item->UseEndDate != "0" ? item->UseEndDate : std::string_view();
}

bool LowMainObject::isExpiredEndDate() const {
    auto item = LowItemInfo();
    return item && UILogic::isExpiredEndDate(item);
}

std::optional<LowMainObject::SellInfo> LowMainObject::GetSellItemInfo() const {
    const uint32_t grade = CurrentData.EnchantGrade;
    // Equipment and jewels are priced by their enchant step, so the same Tid can sell for
    // different amounts. Items and runes have one price in their own row, whatever the grade. A
    // missing row or step gives no price, which differs from a price of 0.
    if (auto equip = LowEquipInfo())
        return priceOf(GetEquipEnchantInfo(stepAt(equip->EquipEnchantOption, grade)));
    if (auto jewel = LowJewelInfo()) return priceOf(GetJewelEnchantInfo(stepAt(jewel->JewelEnchant, grade)));
    if (auto item = LowItemInfo()) return priceOf(item);
    return priceOf(LowSoulInfo());
}

std::vector<uint32_t> LowMainObject::DropLocationInfo() const {
    return ofRow([](const auto& row) { return row.DropLocationInfo.ids(); });
}

uint32_t LowMainObject::GetMakeItemInfo() const {
    return ofRow([](const auto& row) { return row.GetMakeItemInfo; });
}

uint32_t LowMainObject::GetShopInfo() const {
    return ofRow([](const auto& row) { return row.GetShopTID; });
}

uint32_t LowMainObject::GetInfoLocale() const {
    return ofRow([](const auto& row) { return row.GetInfoLocale; });
}

bool LowMainObject::isNetData() const {
    return NetEquipmentInfo || NetItemInfo || NetRuneInfo || NetJewelInfo;
}

ItemObject LowMainObject::MainObject() const {
    // At most one record is set, so the order does not matter. A time-limited item is returned
    // here although isNetData does not count it, so the two must not be used in place of each
    // other.
    if (NetEquipmentInfo) return NetEquipmentInfo;
    if (NetItemInfo) return NetItemInfo;
    if (NetRuneInfo) return NetRuneInfo;
    if (NetJewelInfo) return NetJewelInfo;
    if (NetUniqueItemInfo) return NetUniqueItemInfo;
    return {};
}

// Equipment and runes are looked up in the presets by Gsn, while a jewel carries the Gsn of the
// piece it is set in. Stacks and mere views are never worn.
bool LowMainObject::EquipCheck() const {
    if (NetEquipmentInfo)
        return PresetStore::instance()->EquipCheck(ePresetType::ePresetType_Equipment, NetEquipmentInfo->Gsn);
    if (NetRuneInfo)
        return PresetStore::instance()->EquipCheck(ePresetType::ePresetType_Rune, NetRuneInfo->Gsn);
    return isEquipJewel();
}

bool LowMainObject::EquipPresetCheck() const {
    if (NetEquipmentInfo)
        return UILogic::IsContainsPresetEquip(ePresetType::ePresetType_Equipment, NetEquipmentInfo->Gsn);
    return NetRuneInfo && UILogic::IsContainsPresetEquip(ePresetType::ePresetType_Rune, NetRuneInfo->Gsn);
}

bool LowMainObject::isEquipJewel() const {
    return NetJewelInfo && NetJewelInfo->EquipmentGsn;
}

eLockType LowMainObject::LockType() const {
    if (!isNetData()) return eLockType::Not;
    // The table overrules the record: a kind that cannot be locked says so whatever its record
    // holds. Without a row ofRow gives false, and the record decides.
    if (ofRow([](const auto& row) { return row.UseLockType == 0; })) return eLockType::LockFunctionNotUse;
    if (NetEquipmentInfo) return eLockType(*NetEquipmentInfo->LockType);
    if (NetItemInfo) return eLockType(*NetItemInfo->LockType);
    if (NetRuneInfo) return eLockType(*NetRuneInfo->LockType);
    // Only a jewel is left here: isNetData has promised one of four records, and the other three
    // are handled above.
    return eLockType(*NetJewelInfo->LockType);
}

DateTime LowMainObject::GetExpireTime() const {
    if (!NetUniqueItemInfo) return {};
    // A date that cannot be parsed gives the same default as an item that does not expire.
    return DateTime::parse(NetUniqueItemInfo->item_expire_dt).value_or(DateTime());
}

}  // namespace halvard
