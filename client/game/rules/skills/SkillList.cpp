/*
 * Joins table rows into what the skill screen shows: the class's skills with their learned state,
 * a title with the tier, and where the books of a skill come from.
 */
#include "client/game/rules/skills/SkillList.h"

#include <algorithm>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/SkillStore.h"

namespace halvard {

std::vector<SkillData> GetSkillList() {
    const uint32_t myClass = UILogic::GetMyClassType2();
    std::vector<SkillData> skills;
    for (const auto lesson : SkillLowData::SkillLearnInfoList) {
        if (lesson->ClassType != myClass) continue;
        // A lesson without a skill row is dropped, so the sort below can read each row.
        if (const auto skill = LowDataMgr::GetSkillInfoInfo(lesson->SkillID))
            skills.push_back(
                {skill, lesson->GetSkillType == 0 || SkillStore::instance()->isGranted(skill->TID)});
    }
    // The TID comes last to settle the order of skills with equal type and tier.
    std::ranges::sort(skills, {}, [](const SkillData& skill) {
        return std::tuple(skill.row->SkillType, skill.row->Tier, skill.row->TID);
    });
    return skills;
}

std::string skillTitle(const SkillLowData::SkillInfoInfo& skill) {
    constexpr uint32_t firstTierText = 10000592, tiers = 6;
    if (skill.Tier == 0 || skill.Tier > tiers) return "";
    // Tier 1 takes text 10000592 and tier 6 takes 10000597, each filled with the skill's name.
    return GetLocale(firstTierText + skill.Tier - 1, GetLocale(skill.SkillName));
}

ThingSources skillBookSources(uint32_t skillTid) {
    ThingSources sources;
    // Each field keeps its first nonzero value, so recipe and product may come from different
    // books.
    const auto keepFirst = [](uint32_t& kept, uint32_t found) { kept = kept ? kept : found; };
    for (const auto book : LowDataMgr::GetItemInfoList_CallFuntionId(skillTid)) {
        keepFirst(sources.recipe, book->GetMakeItemInfo);
        keepFirst(sources.product, book->GetShopTID);
        keepFirst(sources.hint, book->GetInfoLocale);
        if (!book->GetMakeItemInfo) sources.addDrops(book->DropLocationInfo);
    }
    return sources;
}

}  // namespace halvard
