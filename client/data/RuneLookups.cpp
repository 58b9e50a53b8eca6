/*
 * Ties sheets of runes, jewels and magic bullets to the columns they are searched by, and answers
 * the questions that take more than one such search. The constants each name a sheet and one or
 * two key columns; the functions at the end combine the static ones. Two keys have a special 0:
 * class 0 holds the options open to everybody, and SubCategory 0 asks for a whole help page.
 */
#include "client/data/RuneLookups.h"

#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/data/tables/SoulLowData.h"

namespace halvard::LowDataMgr {

using namespace JewelLowData;
using namespace MagicBulletLowData;
using namespace SoulLowData;

const LastBy<SoulInfoInfo, uint32_t> GetSoulInfoBySetID(SoulInfoInfoList, &SoulInfoInfo::SetSortNum);
const FirstBy<SoulEnchantInfo, uint32_t, uint32_t> GetSoulEnchantInfo(SoulEnchantInfoList,
                                                                      &SoulEnchantInfo::ItemGrade,
                                                                      &SoulEnchantInfo::EnchantStep);
// Same sheet as above, searched from the other end: a row with EnchantStep 3 and NextEnchantStep 4
// is found by 3 there and by 4 here.
const FirstBy<SoulEnchantInfo, uint32_t, uint32_t> GetSoulNextEnchantInfo(SoulEnchantInfoList,
                                                                          &SoulEnchantInfo::ItemGrade,
                                                                          &SoulEnchantInfo::NextEnchantStep);
static const RowsBy<SoulMixInfo, uint32_t, uint32_t> mixRules(SoulMixInfoList, &SoulMixInfo::MainSoulID,
                                                              &SoulMixInfo::MainSoulItemGrade);

static const RowsBy<SoulMainOptionGroupInfo, uint32_t, uint32_t> optionsOfClass(
    SoulMainOptionGroupInfoList, &SoulMainOptionGroupInfo::GroupID, &SoulMainOptionGroupInfo::ClassType);
const RowsBy<SoulMainOptionGroupInfo, uint32_t> GetSoulMainOptionGroupInfoByClassType(
    SoulMainOptionGroupInfoList, &SoulMainOptionGroupInfo::ClassType);
const RowsBy<SoulSubOptionGroupInfo, uint32_t> GetSoulSubOptionGroupInfoList(
    SoulSubOptionGroupInfoList, &SoulSubOptionGroupInfo::GroupID);
const RowsBy<SoulSetOptionInfo, uint32_t> GetSoulSetOptionInfo(SoulSetOptionInfoList,
                                                               &SoulSetOptionInfo::SetID);
static const RowsBy<SoulHelpInfoInfo, uint32_t> helpPage(SoulHelpInfoInfoList, &SoulHelpInfoInfo::Category);
static const RowsBy<SoulHelpInfoInfo, uint32_t, uint32_t> helpTab(SoulHelpInfoInfoList,
                                                                  &SoulHelpInfoInfo::Category,
                                                                  &SoulHelpInfoInfo::SubCategory);

const FirstBy<JewelEnchantInfo, uint32_t> GetJewelEnchanInfo_EnchantGrade(JewelEnchantInfoList,
                                                                          &JewelEnchantInfo::EnchantGrade);
const RowsBy<MagicBulletInfo, uint32_t> GetMagicBulletInfoList(MagicBulletInfoList,
                                                               &MagicBulletInfo::BulletGroup);
const FirstBy<MagicBulletTrainingPointInfo, uint32_t> GetMagicBulletTrainingPointInfo(
    MagicBulletTrainingPointInfoList, &MagicBulletTrainingPointInfo::TrainingLevel);

// The order of the rules decides, not the closest step. With rules for steps 6 and 0 in that
// order, enchant 7 gets the first and enchant 5 the second; were 0 to stand first, it would win
// for both. If no rule is low enough the row is empty.
Row<SoulMixInfo> GetSoulMixInfo(uint32_t tid, uint32_t grade, uint32_t enchant) {
    for (auto rule : mixRules(tid, grade))
        if (rule->MainSoulEnchantStep <= enchant) return rule;
    return {};
}

std::vector<Row<SoulMainOptionGroupInfo>> GetSoulMainOptionGroupInfoList_GroupID(uint32_t GroupID,
                                                                                 eClassType player) {
    auto common = optionsOfClass(GroupID, 0);
    // Copied to a vector because the two runs of rows belong to different keys, with other classes
    // possibly between them.
    std::vector<Row<SoulMainOptionGroupInfo>> options(common.begin(), common.end());
    if (player != eClassType::None)
        for (auto option : optionsOfClass(GroupID, uint32_t(player))) options.push_back(option);
    return options;
}

Row<SoulMainOptionGroupInfo> GetSoulMainOptionGroupInfo_GroupID(uint32_t GroupID, eClassType player) {
    // Only the first row of each run competes, and the lower TID wins: 115 of the class beats 120
    // of everybody. If one run is empty the other's row is returned, and if both are, an empty
    // row.
    auto common = optionsOfClass(GroupID, 0).front(), own = optionsOfClass(GroupID, uint32_t(player)).front();
    if (!common || !own) return common ? common : own;
    return own->TID < common->TID ? own : common;
}

Rows<SoulHelpInfoInfo> GetSoulHelpInfoList(uint32_t Category, uint32_t SubCategory) {
    return SubCategory ? helpTab(Category, SubCategory) : helpPage(Category);
}

}  // namespace halvard::LowDataMgr
