/*
 * Answers questions about units from the loaded tables, by index where a key fits and by scanning
 * the rows where a range or a choice decides. The indexes at the top pair a table with the columns
 * that form its key, and the functions below combine them with lookups by id. A search without a
 * result mostly gives an empty Row, which callers must test before use; GetLevel and
 * GetLuannaLowDataByMinMax fall back to a lowest or first value instead.
 */
#include "client/data/UnitLookups.h"

#include <algorithm>
#include <string>

#include "client/data/tables/AmbLowData.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/LuannaBlessLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/data/tables/SoundLowData.h"
#include "client/data/tables/StatInfoLowData.h"
#include "engine/core/Log.h"

namespace halvard::LowDataMgr {

using namespace CharacterLowData;
using namespace ExpLowData;
using namespace MonsterLowData;
using namespace MonsterWarLowData;

// Arguments are passed in the order of these columns. Both are uint32_t, so swapping race and
// order compiles and quietly finds the wrong rows.
const RowsBy<CharacterCustomizingInfo, uint32_t, uint32_t> GetCharacterCustomizingInfo_PartsOrder(
    CharacterCustomizingInfoList, &CharacterCustomizingInfo::RaceType, &CharacterCustomizingInfo::PartsOrder);
const RowsBy<CharacterCustomizingInfo, uint32_t, uint32_t> GetCharacterCustomizingInfo_PartsType(
    CharacterCustomizingInfoList, &CharacterCustomizingInfo::RaceType, &CharacterCustomizingInfo::PartsType);
// Kept to this source file, as only GetCharacterCustomizingInfo_HairList needs the colour as a
// third key.
static const RowsBy<CharacterCustomizingInfo, uint32_t, uint32_t, uint32_t> stylesInColour(
    CharacterCustomizingInfoList, &CharacterCustomizingInfo::RaceType, &CharacterCustomizingInfo::PartsOrder,
    &CharacterCustomizingInfo::HairColorNum);

const RowsBy<MonsterCoreDropInfoInfo, uint32_t> GetMonsterCoreDropList(
    MonsterCoreDropInfoInfoList, &MonsterCoreDropInfoInfo::CoreDropInfoGroup);
const RowsBy<MonsterAIInfo, uint32_t> GetAIInfoList(MonsterAIInfoList, &MonsterAIInfo::AIGroup);
const FirstBy<BattleMonsterMaterialInfo, uint32_t> GetMonsterWarMaterialInfo(
    BattleMonsterMaterialInfoList, &BattleMonsterMaterialInfo::MinsterID);
const FirstBy<MonsterBattleRewardInfo, uint32_t> GetMonsterBattleRewardInfo(
    MonsterBattleRewardInfoList, &MonsterBattleRewardInfo::TicketID);
const FirstBy<StatInfoLowData::StatInfoInfo, uint32_t> GetStatInfo(StatInfoLowData::StatInfoInfoList,
                                                                   &StatInfoLowData::StatInfoInfo::StatType);

Rows<CharacterCustomizingInfo> GetCharacterCustomizingInfo_HairList(uint32_t hairTID, uint32_t PartsOrder) {
    auto hair = GetCharacterCustomizingInfo(hairTID);
    if (!hair) return {};
    // Race and colour come from the given hair and only the order from the caller, so the result
    // stays within what that character can wear in its present colour.
    return stylesInColour(hair->RaceType, PartsOrder, hair->HairColorNum);
}

Row<CharacterCustomizingInfo> GetCharacterCustomizingInfo_HairColor(uint32_t hairTID, uint32_t HairColorNum) {
    auto hair = GetCharacterCustomizingInfo(hairTID);
    if (!hair) return {};
    for (auto row : CharacterCustomizingInfoList) {
        // A hair tied to a face is matched by that face and its PartsOrder is ignored; with
        // ConditionFaceID 0 the PartsOrder decides. A hair with face 7 and order 2 thus matches a
        // row with face 7 and order 5.
        const bool sameStyle = hair->ConditionFaceID ? row->ConditionFaceID == hair->ConditionFaceID
                                                     : row->PartsOrder == hair->PartsOrder;
        if (row->RaceType == hair->RaceType && row->HairColorNum == HairColorNum && sameStyle) return row;
    }
    return {};
}

// Takes the highest level whose threshold is reached, whatever the order of the rows. With
// thresholds 0, 100 and 300 for levels 1 to 3, 250 gives 2. The result is at least 1, even without
// rows.
uint32_t GetLevel(uint64_t ullExp) {
    uint32_t level = 1;
    for (auto row : ExpInfoList)
        if (row->TotalExp <= ullExp) level = std::max(level, row->Level);
    return level;
}

Row<ExpInfo> GetExpInfo(uint64_t ullExp) {
    // The first test keeps the subtraction from wrapping below zero, and subtracting avoids a sum
    // that could overflow. A row with TotalExp 100 and NeedExp 200 covers 100 to 299.
    for (auto row : ExpInfoList)
        if (row->TotalExp <= ullExp && ullExp - row->TotalExp < row->NeedExp) return row;
    // Here the order of the table matters: its last row has to be the top level.
    auto top = ExpInfoList.rows().back();
    return top && top->TotalExp <= ullExp ? top : Row<ExpInfo>();
}

std::map<uint32_t, int32_t> GetCurrentTotalExpStatDic(uint64_t ullExp) {
    std::map<uint32_t, int32_t> stats;
    for (auto row : ExpInfoList) {
        // Skips the row instead of ending the loop, so the rows need not be sorted by experience.
        if (row->TotalExp > ullExp) continue;
        // Type 0 marks an unused slot. The same stat adds up over slots and levels: 10 at level 2
        // and 15 at level 3 make 25.
        if (row->GetStatType1) stats[row->GetStatType1] += row->GetStatValue1;
        if (row->GetStatType2) stats[row->GetStatType2] += row->GetStatValue2;
        if (row->GetStatType3) stats[row->GetStatType3] += row->GetStatValue3;
    }
    return stats;
}

std::vector<uint32_t> GetMonsterSkillTIDList(uint32_t AIGroup) {
    std::vector<uint32_t> skills;
    for (auto pattern : GetAIInfoList(AIGroup)) {
        auto used = pattern->UseSkill.ids();
        // A leading 0 means that the pattern uses no skill, so any ids after it are ignored too.
        if (used.empty() || used[0] == 0) continue;
        // The search through the result drops repeats without sorting: patterns with 3, 5 and then
        // 5, 8 give 3, 5, 8.
        for (uint32_t skill : used)
            if (std::ranges::find(skills, skill) == skills.end()) skills.push_back(skill);
    }
    return skills;
}

Row<ResourceLowData::UnitResourceInfo> GetResourcesInfo(uint32_t id) {
    auto row = ResourceLowData::UnitResourceInfoList.find(id);
    if (!row) logMessage("[ERROR][GetResourcesInfo] " + std::to_string(id));
    return row;
}

Row<ResourceLowData::UnitAniListInfo> GetUnitAniListInfo(uint32_t id) {
    auto row = ResourceLowData::UnitAniListInfoList.find(id);
    if (!row) logMessage("[ERROR][UnitAniListInfo] " + std::to_string(id));
    return row;
}

Row<SoundLowData::SoundInfo> GetSoundInfo(uint32_t Tid) {
    return SoundLowData::SoundInfoList.find(Tid);
}

Row<SoundLowData::SoundInfo> GetSoundInfo(std::string_view inKey) {
    // Made at the first call and kept for later ones.
    static const Index byKey(SoundLowData::SoundInfoList, &SoundLowData::SoundInfo::SoundKey);
    // "None" is how a column says that there is no sound, so it is not looked up as a key.
    if (inKey.empty() || inKey == "None") return {};
    return byKey.last(inKey);
}

Row<AmbLowData::AMBInfoInfo> GetAmbSoundInfo(uint32_t ambType, uint32_t targetTid) {
    // One row can serve several targets and is entered once for each: type 3 with targets 10 and
    // 11 gives the keys {3, 10} and {3, 11}. Rows of a type outside 1 to 4 get no key and are not
    // found.
    static const Index byTarget(AmbLowData::AMBInfoInfoList, [](const AmbLowData::AMBInfoInfo& row) {
        std::vector<std::pair<uint32_t, uint32_t>> targets;
        if (row.AMBType >= 1 && row.AMBType <= 4)
            for (uint32_t target : row.AMBTargetTID.ids()) targets.emplace_back(row.AMBType, target);
        return targets;
    });
    return byTarget.last({ambType, targetTid});
}

std::string_view GetSoundFilename(uint32_t ambType, uint32_t targetTid) {
    auto row = GetAmbSoundInfo(ambType, targetTid);
    return row ? row->AMBSound : std::string_view();
}

Row<LuannaBlessLowData::LuannaBlessInfoInfo> GetLuannaLowDataByMinMax(uint64_t count) {
    auto grades = GetLuannaLowDataList();
    // Both bounds belong to the grade, and where ranges overlap the earlier row wins.
    for (auto grade : grades)
        if (grade->MinCount <= count && count <= grade->MaxCount) return grade;
    return grades.front();
}

}  // namespace halvard::LowDataMgr
