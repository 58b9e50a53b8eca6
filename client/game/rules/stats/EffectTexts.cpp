/*
 * Turns the ids of lasting effects into stat entries and those into text. Both forms of
 * SkillContinuanceIDProcess use statsOfEffects, which goes from effect to buffs to stat rows and
 * appends an entry for each stat row it finds. The text functions then write name and value, plain
 * or with colour tags, and join the entries with the separator that the caller picks.
 */
#include "client/game/rules/stats/EffectTexts.h"

#include "client/base/Join.h"
#include "client/data/SkillLookups.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/stats/StatTexts.h"
#include "engine/text/Format.h"

namespace halvard::UIFormula {
namespace {

// Indexed by the number of eSkillContinuanceTextType, so both must keep the same order.
constexpr UIConstants::Table kEffectSeparators{std::string_view("\n"), ", ", "/ ", " / "};

// Appends without clearing, which lets statsOfEffects gather many buffs in one list.
void addBuffStats(std::vector<StatInfoTextInfo>& stats, const JsonCustomData& statTids) {
    for (uint32_t tid : statTids.ids())
        if (const auto stat = LowDataMgr::GetBuffStatValueInfo(tid))
            stats.push_back(GetStatInfoTextInfo(stat));
}

// Entries keep the order of the ids and aren't summed: two buffs that raise the same stat give two
// entries.
std::vector<StatInfoTextInfo> statsOfEffects(const std::vector<uint32_t>& continuanceTids) {
    std::vector<StatInfoTextInfo> stats;
    for (uint32_t tid : continuanceTids)
        if (const auto effect = LowDataMgr::GetSkillContinuanceInfo(tid))
            for (uint32_t buffTid : effect->SkillContinuanceValue.ids())
                if (const auto buff = LowDataMgr::GetBuffInfo(buffTid))
                    addBuffStats(stats, buff->BuffFunctionValue);
    return stats;
}

}  // namespace

StatInfoTextInfo GetStatInfoTextInfo(Row<SkillLowData::BuffStatValueInfo> stat) {
    return GetDefaultStatInfoTextInfo(stat->StatType, stat->StatValue);
}

std::vector<StatInfoTextInfo> GetBuffStatInfoTextInfo(const JsonCustomData& BuffFunctionValue) {
    std::vector<StatInfoTextInfo> stats;
    addBuffStats(stats, BuffFunctionValue);
    return stats;
}

std::vector<StatInfoTextInfo> SkillContinuanceIDProcess(uint32_t continuanceTid) {
    // The braces make a list holding this one id, not a list of that length.
    return statsOfEffects({continuanceTid});
}

std::vector<StatInfoTextInfo> SkillContinuanceIDProcess(const JsonCustomData& continuanceTids) {
    return statsOfEffects(continuanceTids.ids());
}

std::string GetSkillContinuanceText(const StatInfoTextInfo& stat) {
    return stat.StatName + " " + stat.GetNormalValue();
}

std::string GetSkillContinuanceText(const std::vector<StatInfoTextInfo>& stats,
                                    eSkillContinuanceTextType between) {
    return join(stats, kEffectSeparators[int(between)],
                [](const auto& stat) { return GetSkillContinuanceText(stat); });
}

std::string GetSkillContinuanceTextValueColor(const StatInfoTextInfo& stat, eGetSkillContinuanceType look) {
    using enum eGetSkillContinuanceType;
    // The buff panel and the tendency view tint the name as well; the other looks leave it in the
    // label's own colour. PVPRankingReward shares the colours of Normal but, unlike it, doesn't go
    // through signedValue.
    const auto format = look == BuffPanel      ? "[d3d3d3]{0}[-] [FFBD3D]{1}[-]"
                        : look == TendencyInfo ? "[d3d3d3]{0}[-] [f7c056]{1}[-]"
                                               : "{0} [FFBD3D]{1}[-]";
    return formatText(format, stat.StatName,
                      look == Normal || look == PVPRanking ? signedValue(stat) : stat.GetNormalValue());
}

std::string GetSkillContinuanceTextValueColor(const std::vector<StatInfoTextInfo>& stats,
                                              eSkillContinuanceTextType between,
                                              eGetSkillContinuanceType look) {
    // Separators are placed between finished entries, so they stay outside the colour tags.
    return join(stats, kEffectSeparators[int(between)],
                [look](const auto& stat) { return GetSkillContinuanceTextValueColor(stat, look); });
}

}  // namespace halvard::UIFormula
