#pragma once

// Records about items that rules make and screens show.

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/StatInfoTextInfo.h"
#include "client/data/tables/Forward.h"
#include "client/net/protocol/items.h"
#include "engine/core/Rec.h"

namespace halvard {

// A line of the item information popup. Lines of a source or a skill react to a tap.
enum class eItemInfoPopupTextContents {
    NormalText,
    JewelSocketInfo,
    DropLocation_Monster,
    DropLocation_MakeItem,
    DropLocation_Shop,
    DropLocation_Locale,
    SkillInfo
};

struct ItemLabelItemCollectionInfo {
    bool isComplete = false;
    uint8_t Enchant = 0;
    uint8_t CollectionItemType = 0;
};

struct ItemLabelInfo {
    eItemInfoPopupTextContents ContentsType = eItemInfoPopupTextContents::NormalText;
    std::string MainText;  // left
    std::string SubText;   // right
    std::string SubText2;  // compares with the worn item
    std::vector<uint32_t> DropLocationInfos;
    uint32_t MakeItemTid = 0;
    uint32_t ShopTid = 0;
    uint32_t GetInfoLocale = 0;
    uint64_t EquipGsn = 0;
    uint32_t SkillTid = 0;
    bool isShowLine = false;  // has a separator
    bool isEndLine = false;   // which stands below, not above
    std::vector<ItemLabelItemCollectionInfo> ItemLabelItemCollectionInfoList;
};

// One stat of an option row.
struct EquipOptionData {
    uint32_t StatType = 0;
    std::string StatName;  // filled only on request
    int32_t StatValue = 0;
};

// The stats of a piece of equipment at one enchant level.
struct EquipmentStatTextInfo {
    int32_t MinAtk = 0, MaxAtk = 0;  // of weapons
    std::string WeaponStatName;
    uint32_t JewelSlotCount = 0;
    bool isWeapon = false;
    std::vector<StatInfoTextInfo> StatInfoList;

    const StatInfoTextInfo* find(uint32_t statType) const {  // none if it is not listed
        for (const auto& stat : StatInfoList)
            if (stat.StatType == statType) return &stat;
        return nullptr;
    }
};

// What the server prepared for an item mix, and what the player took of it.
struct EquipEnchantItemMixInfo {
    uint32_t CurrentKeyValue = 0;  // sent back with the choice
    std::vector<Rec<EquipmentInfo>> ReadyEquipInfos;
    std::vector<Rec<ItemInfo>> ReadyItemInfos;
};
struct EquipEnchantItemMixSelectInfo {
    Rec<EquipmentInfo> GetEquipInfo;
    Rec<ItemInfo> GetItemInfo;
};

// A stat on the magic bullet screens, now and at the level chosen for comparison.
struct BulletEquipOptionData {
    uint32_t StatType = 0;
    std::string StatName;
    int32_t CurStatValue = 0;
    int32_t NextStatValue = 0;  // the increase
    std::string NextStatValueText;
    std::string CurStatValueText;
};

}  // namespace halvard
