/*
 * Offers two steps that callers chain: the functions that take ids or table cells return stat
 * entries, and the text functions turn these entries into a string. Entries are listed as found,
 * so a stat granted twice appears twice.
 */
#pragma once

// What lasting effects grant. An effect names buffs, and a buff names stats; missing rows are passed over.

#include <string>
#include <vector>

#include "client/data/JsonCustomData.h"
#include "client/data/StatInfoTextInfo.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

// The values index a separator table in EffectTexts.cpp; change both together.
enum class eSkillContinuanceTextType { Enter, CommaSpace, Slash, Slash2 };  // what stands between two
// Picks the colours and whether the value goes through signedValue.
enum class eGetSkillContinuanceType { Normal, BuffPanel, PVPRanking, PVPRankingReward, TendencyInfo };

namespace UIFormula {

StatInfoTextInfo GetStatInfoTextInfo(Row<SkillLowData::BuffStatValueInfo> stat);
// Starts from a buff's own cell of stat ids, without an effect above it.
std::vector<StatInfoTextInfo> GetBuffStatInfoTextInfo(const JsonCustomData& BuffFunctionValue);
std::vector<StatInfoTextInfo> SkillContinuanceIDProcess(uint32_t continuanceTid);
// Takes a cell that may name several effects and returns their stats in one list.
std::vector<StatInfoTextInfo> SkillContinuanceIDProcess(const JsonCustomData& continuanceTids);

std::string GetSkillContinuanceText(const StatInfoTextInfo& stat);
std::string GetSkillContinuanceText(const std::vector<StatInfoTextInfo>& stats,
                                    eSkillContinuanceTextType between = eSkillContinuanceTextType::Enter);
std::string GetSkillContinuanceTextValueColor(const StatInfoTextInfo& stat, eGetSkillContinuanceType look);
std::string GetSkillContinuanceTextValueColor(const std::vector<StatInfoTextInfo>& stats,
                                              eSkillContinuanceTextType between,
                                              eGetSkillContinuanceType look);

}  // namespace UIFormula
}  // namespace halvard
