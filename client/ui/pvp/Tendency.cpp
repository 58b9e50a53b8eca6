/*
 * Turns a signed tendency value into a grade and the grade into a name, sprite, bar length, colour
 * and list of buffs. Positive values are lawful and negative ones chaotic, and the table is
 * expected to run from the most lawful row to the most chaotic. GetTendencyInfo finds the row; the
 * other functions take it and cope with a missing one, so its result can be handed on unchecked.
 */
#include "client/ui/pvp/Tendency.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/PVPLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "engine/ui/Label.h"

namespace halvard::UIPVPHelper {

namespace {

using PVPLowData::TendencyInfoInfoList;

// Types beyond Chaotic become None as well, which keeps the name and sprite lookups within their
// arrays of three.
eTendencyType typeOf(TendencyGrade grade) {
    return grade && grade->TendencyType <= uint8_t(eTendencyType::Chaotic)
               ? eTendencyType(grade->TendencyType)
               : eTendencyType::None;
}

// The bound farther from zero, hence negative for a chaotic grade.
int32_t outerBound(TendencyGrade grade) {
    return grade ? grade->MaxTendencyPoint : 0;
}

// Two negatives give a positive share: -50 of -200 is 0.25. A bound of 0 gives 0 instead of a
// division by zero.
float shareOf(int32_t tendency, int32_t full) {
    return full != 0 ? std::abs(float(tendency) / float(full)) : 0;
}

}  // namespace

int32_t TendencyLawfulMaxCount() {
    return TendencyInfoInfoList.empty() ? 0 : outerBound(TendencyInfoInfoList[0]);
}

int32_t TendencyChaoticMaxCount() {
    // The last row, as the table ends with the most chaotic grade.
    return TendencyInfoInfoList.empty() ? 0
                                        : outerBound(TendencyInfoInfoList[TendencyInfoInfoList.size() - 1]);
}

int32_t TendencyLawfulColorMaxCount() {
    // The configuration names the grade at which the colour is full, so that can happen before the
    // end of the scale.
    constexpr uint32_t bluestGrade = 10000033;
    return outerBound(FindMaxTendencyInfo(bluestGrade));
}

int32_t TendencyChaoticColorMaxCount() {
    constexpr uint32_t reddestGrade = 10000034;
    return outerBound(FindMaxTendencyInfo(reddestGrade));
}

TendencyGrade FindMaxTendencyInfo(uint32_t configTid) {
    return TendencyInfoInfoList.find(uint32_t(LowDataMgr::GetConfigValue(configTid)));
}

TendencyGrade GetTendencyInfo(int32_t tendency) {
    const bool isChaotic = tendency < 0;
    // Values past either end are pulled back to it, so they get the outermost grade: with a limit
    // of 30000, 35000 is looked up as 30000.
    const int32_t value = isChaotic ? std::max(tendency, TendencyChaoticMaxCount())
                                    : std::min(tendency, TendencyLawfulMaxCount());
    for (auto grade : TendencyInfoInfoList) {
        const int32_t inner = grade->MinTendencyPoint, outer = grade->MaxTendencyPoint;
        // Chaotic rows run away from zero, so their "max" is the lower number: with min -100 and
        // max -500, -300 fits as -500 <= -300 <= -100. Both bounds belong to the row, and where
        // two rows share one, the earlier wins.
        if (isChaotic ? outer <= value && value <= inner : inner <= value && value <= outer) return grade;
    }
    // Reached with an empty table or a value in a gap between rows.
    return nullptr;
}

std::string GetTendencyTypeString(TendencyGrade grade) {
    // Indexed by eTendencyType, so the order must follow the enum, as with the sprites below.
    constexpr uint32_t names[] = {10000279, 10000278, 10000277};  // lawful, neutral, chaotic
    const auto type = typeOf(grade);
    return type != eTendencyType::None ? GetLocale(names[size_t(type)]) : "";
}

std::string_view GetTendencySpriteName(TendencyGrade grade) {
    constexpr std::string_view sprites[] = {"tendency_lawful", "tendency_netural", "tendency_chaotic"};
    const auto type = typeOf(grade);
    return type != eTendencyType::None ? sprites[size_t(type)] : "";
}

float GetTendencyGraphFillAmountValue(TendencyGrade grade, int32_t tendency) {
    if (typeOf(grade) == eTendencyType::Lawful) return shareOf(tendency, TendencyLawfulMaxCount());
    if (typeOf(grade) == eTendencyType::Chaotic) return shareOf(tendency, TendencyChaoticMaxCount());
    // Neutral and unknown grades fill the whole bar, having no direction to measure.
    return 1;
}

Color GetTendencyColorType(int32_t tendency, TendencyGrade grade) {
    const auto shade = [&](int32_t full, int r, int g, int b) {
        // Capped, because the colour may be full well before the tendency ends; a larger share
        // would push the channels past their end values.
        const float share = std::min(shareOf(tendency, full), 1.f);
        // Fades from white to the end colour. Half way to full lawful, 70 gives 255 - 185 * 0.5 =
        // 162.5, cut to 162, 90 gives 172, and 255 stays: a pale blue.
        const auto part = [&](int end) { return int(255 - float(255 - end) * share); };
        return rgb(part(r), part(g), part(b));
    };
    if (typeOf(grade) == eTendencyType::Lawful) return shade(TendencyLawfulColorMaxCount(), 70, 90, 255);
    if (typeOf(grade) == eTendencyType::Chaotic) return shade(TendencyChaoticColorMaxCount(), 255, 30, 30);
    return rgb(255, 255, 255);
}

std::string gradeBuffs(TendencyGrade grade, eSkillContinuanceTextType between) {
    constexpr uint32_t none = 10000502;
    const std::string buffs = grade ? UIFormula::GetSkillContinuanceTextValueColor(
                                          UIFormula::SkillContinuanceIDProcess(grade->SkillContinuanceID),
                                          between, eGetSkillContinuanceType::TendencyInfo)
                                    : "";
    // A missing grade and a grade without buffs read the same to the player.
    return buffs.empty() ? GetLocale(none) : buffs;
}

void SetTendencySprite(const Ref<Sprite>& sprite, TendencyGrade grade) {
    UIMgr::SetSprite(sprite, GetTendencySpriteName(grade));
}

void SetTendencyInfo(const Ref<Sprite>& sprite, const Ref<Label>& label, TendencyGrade grade) {
    // Without a grade both the sprite name and the label text are empty, so no earlier grade's
    // name stays on the label.
    SetTendencySprite(sprite, grade);
    label->setText(GetTendencyTypeString(grade));
}

}  // namespace halvard::UIPVPHelper
