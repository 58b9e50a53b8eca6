#pragma once

// A character's standing between lawful, from 0 up, and chaotic, below 0; and how it is shown.

#include <cstdint>
#include <string>
#include <string_view>

#include "client/data/tables/Forward.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"
#include "engine/objects/Object.h"

namespace halvard {

class Label;
class Sprite;

namespace UIPVPHelper {

enum class eTendencyType { None = -1, Lawful, Neutral, Chaotic };
using TendencyGrade = Row<PVPLowData::TendencyInfoInfo>;

// The ends of the scale, and from where on the colours are full; 0 without their rows.
int32_t TendencyLawfulMaxCount();
int32_t TendencyChaoticMaxCount();
inline int32_t TendencyChaoticMaxPnumCount() {
    return -TendencyChaoticMaxCount();
}
int32_t TendencyLawfulColorMaxCount();
int32_t TendencyChaoticColorMaxCount();
TendencyGrade FindMaxTendencyInfo(uint32_t configTid);

// A value beyond an end of the scale counts as that end. What follows takes a missing grade as no type.
TendencyGrade GetTendencyInfo(int32_t tendency);

std::string GetTendencyTypeString(TendencyGrade);
std::string_view GetTendencySpriteName(TendencyGrade);
float GetTendencyGraphFillAmountValue(TendencyGrade, int32_t tendency);  // 1 if neutral; not capped
Color GetTendencyColorType(int32_t tendency, TendencyGrade);             // from white to blue, or to red

std::string gradeBuffs(TendencyGrade, eSkillContinuanceTextType between);  // or that there are none

void SetTendencySprite(const Ref<Sprite>&, TendencyGrade);
void SetTendencyInfo(const Ref<Sprite>&, const Ref<Label>&, TendencyGrade);

}  // namespace UIPVPHelper

}  // namespace halvard
