#pragma once

// Lookups of runes, jewels and magic bullets.

#include <vector>

#include "client/data/Codes.h"
#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

inline constexpr ById<SoulLowData::SoulInfoInfoList> GetSoulInfoInfo;
extern const LastBy<SoulLowData::SoulInfoInfo, uint32_t> GetSoulInfoBySetID;  // SetSortNum
extern const FirstBy<SoulLowData::SoulEnchantInfo, uint32_t, uint32_t>
    GetSoulEnchantInfo,      // ItemGrade, EnchantStep
    GetSoulNextEnchantInfo;  // ItemGrade, NextEnchantStep
// The first rule that a main rune of this enchant step meets.
Row<SoulLowData::SoulMixInfo> GetSoulMixInfo(uint32_t tid, uint32_t grade, uint32_t enchant);

inline constexpr ById<SoulLowData::SoulMainOptionGroupInfoList> GetSoulMainOptionGroupInfo;
inline constexpr ById<SoulLowData::SoulMainOptionValueInfoList> GetSoulMainOptionValueInfo;
extern const RowsBy<SoulLowData::SoulMainOptionGroupInfo, uint32_t> GetSoulMainOptionGroupInfoByClassType;
// Main options that a rune can have for a class: those for everybody, then its own.
std::vector<Row<SoulLowData::SoulMainOptionGroupInfo>> GetSoulMainOptionGroupInfoList_GroupID(
    uint32_t GroupID, eClassType player);
Row<SoulLowData::SoulMainOptionGroupInfo> GetSoulMainOptionGroupInfo_GroupID(uint32_t GroupID,
                                                                             eClassType player);
inline constexpr ById<SoulLowData::SoulSubOptionGroupInfoList> GetSoulSubOptionGroupInfo;
extern const RowsBy<SoulLowData::SoulSubOptionGroupInfo, uint32_t> GetSoulSubOptionGroupInfoList;
extern const RowsBy<SoulLowData::SoulSetOptionInfo, uint32_t> GetSoulSetOptionInfo;  // SetID

// A page of the rune guide; SubCategory 0 is all of it.
Rows<SoulLowData::SoulHelpInfoInfo> GetSoulHelpInfoList(uint32_t Category, uint32_t SubCategory);

inline constexpr ById<SoulCollectionLowData::SoulCollectionConditonInfoList> GetSoulCollectionConditonInfo;
inline constexpr AllRows<SoulCollectionLowData::SoulCollectionInfoList> GetSoulCollectionInfoList;

inline constexpr ById<JewelLowData::JewelInfoInfoList> GetJewelInfoInfo;
inline constexpr ById<JewelLowData::JewelEnchantInfoList> GetJewelEnchantInfo;
extern const FirstBy<JewelLowData::JewelEnchantInfo, uint32_t> GetJewelEnchanInfo_EnchantGrade;

extern const RowsBy<MagicBulletLowData::MagicBulletInfo, uint32_t> GetMagicBulletInfoList;  // BulletGroup
extern const FirstBy<MagicBulletLowData::MagicBulletTrainingPointInfo, uint32_t>
    GetMagicBulletTrainingPointInfo;

}  // namespace halvard::LowDataMgr
