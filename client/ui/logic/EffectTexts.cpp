/*
 * Answers for the texts of lasting effects with empty values: both functions report their name
 * through NOT_BUILT, so callers get no stats and an empty string.
 */
#include "client/ui/logic/EffectTexts.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

std::vector<StatInfoTextInfo> UIFormula::SkillContinuanceIDProcess(const JsonCustomData&) {
    NOT_BUILT("UIFormula.SkillContinuanceIDProcess");
    return {};
}

std::string UIFormula::GetSkillContinuanceTextValueColor(const std::vector<StatInfoTextInfo>&,
                                                         eSkillContinuanceTextType,
                                                         eGetSkillContinuanceType) {
    NOT_BUILT("UIFormula.GetSkillContinuanceTextValueColor");
    return {};
}

}  // namespace halvard
