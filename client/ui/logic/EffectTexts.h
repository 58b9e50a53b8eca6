#pragma once

// What lasting effects grant, as texts.

#include <string>
#include <vector>

#include "client/data/JsonCustomData.h"
#include "client/data/StatInfoTextInfo.h"

namespace halvard {

enum class eSkillContinuanceTextType { Enter, CommaSpace, Slash, Slash2 };  // what stands between two
enum class eGetSkillContinuanceType { Normal, BuffPanel, PVPRanking, PVPRankingReward, TendencyInfo };

namespace UIFormula {

std::vector<StatInfoTextInfo> SkillContinuanceIDProcess(const JsonCustomData& ids);
std::string GetSkillContinuanceTextValueColor(const std::vector<StatInfoTextInfo>& stats,
                                              eSkillContinuanceTextType, eGetSkillContinuanceType);

}  // namespace UIFormula

}  // namespace halvard
