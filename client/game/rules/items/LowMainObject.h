#pragma once

// The one view of any item that item screens read, whatever they were given: an owned piece, a stack, a table
// row, or a view kept earlier. A screen holds one per slot and refills it. Without a table row every text is
// empty and every number 0.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/data/Codes.h"
#include "client/data/ItemObject.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class eLockType { Open, Lock, LockFunctionNotUse, Not };

class LowMainObject {
public:
    struct SellInfo {
        uint32_t SellItemTid;
        uint64_t SellItemCount;  // for one unit
    };

    ViewLowDataInfo CurrentData;
    // The owned record that is shown; at most one is set.
    Rec<EquipmentInfo> NetEquipmentInfo;
    Rec<ItemInfo> NetItemInfo;
    Rec<UniqueItemInfo> NetUniqueItemInfo;
    Rec<RuneInfo> NetRuneInfo;
    Rec<JewelInfo> NetJewelInfo;
    bool isEmptyData = true;

    LowMainObject() = default;
    template <class Object>
    explicit LowMainObject(const Object& LowObj) {
        Add(LowObj);
    }

    // Shows another item; an empty record or row shows none.
    void Add(Rec<EquipmentInfo> record);
    void Add(Rec<ItemInfo> record);
    void Add(Rec<UniqueItemInfo> record);
    void Add(Rec<RuneInfo> record);
    void Add(Rec<JewelInfo> record);
    void Add(Row<ItemLowData::ItemInfoInfo> row);
    void Add(Row<EquipLowData::EquipInfoInfo> row);
    void Add(Row<JewelLowData::JewelInfoInfo> row);
    void Add(Row<SoulLowData::SoulInfoInfo> row);
    void Add(const ViewLowDataInfo& view);  // finds the owned piece again
    void Add(const Rec<ViewLowDataInfo>& view) { view ? Add(*view) : Clear(); }
    void Add(std::monostate) { Clear(); }
    void Add(const ItemObject& any);
    void Clear() { *this = {}; }

    bool IsEmpty() const { return isEmptyData; }
    bool hasRow() const;
    uint32_t TID() const { return CurrentData.Tid; }
    uint64_t GSN() const { return CurrentData.Gsn; }
    uint32_t EnchantGrade() const { return CurrentData.EnchantGrade; }
    uint64_t ItemCount() const { return CurrentData.ItemCount; }
    ViewLowDataInfo DeepCopyViewLowData() const { return CurrentData; }
    // These two change only the view: the owned record stays, and an empty object stays empty.
    void AddViewObjectData(const ViewLowDataInfo& view) { CurrentData = view; }
    void ViewObjectDataClear() { CurrentData.Clear(); }

    // The table row; the others are empty.
    Row<ItemLowData::ItemInfoInfo> LowItemInfo() const;
    Row<EquipLowData::EquipInfoInfo> LowEquipInfo() const;
    Row<SoulLowData::SoulInfoInfo> LowSoulInfo() const;
    Row<JewelLowData::JewelInfoInfo> LowJewelInfo() const;

    std::string ItemName() const;
    std::string Description() const;
    std::string GetItemTypeLocale() const;
    std::string SubCallFunctionLocale() const;
    std::string SubCallFunctionDesLocale() const;
    std::string_view IconName() const;
    std::string_view SubFunctionIcon() const;
    std::string_view AccessoryOptionIconName() const;
    std::string_view JewelOptionIconName() const;

    uint8_t ItemGrade() const;
    uint32_t ItemTypeValue() const;
    uint32_t CategoryKind() const;
    uint32_t CategoryType() const;
    uint8_t BindType() const;   // 255 without a row
    uint32_t UseClass() const;  // class bits
    float ItemWeight() const;
    bool isGoods() const;             // a currency
    bool isCashGoods() const;         // gold
    uint32_t LimitedUseType() const;  // bits, see eLimitedUse
    bool isLimitUseType(eLimitedUse type) const;
    std::string_view UseEndDate() const;
    bool isExpiredEndDate() const;
    std::optional<SellInfo> GetSellItemInfo() const;

    // Where to get it: drop locations, a recipe, a shop, a text.
    std::vector<uint32_t> DropLocationInfo() const;
    uint32_t GetMakeItemInfo() const;
    uint32_t GetShopInfo() const;
    uint32_t GetInfoLocale() const;

    // What the owned record tells.
    bool isNetData() const;         // whether there is one; that of a time-limited item does not count
    ItemObject MainObject() const;  // the record itself, or none
    bool EquipCheck() const;        // worn, or set in a piece
    bool EquipPresetCheck() const;  // worn in any preset
    bool isEquipJewel() const;
    eLockType LockType() const;
    DateTime GetExpireTime() const;  // the earliest date for never

private:
    template <class Read>
    auto ofRow(Read read) const;
    void show(ViewLowDataInfo view);
};

}  // namespace halvard
