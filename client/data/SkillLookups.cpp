/*
 * Finds skill, buff and motion rows by columns other than their id. The lookup objects are each
 * bound to one sheet, and the two GetAniFXInfo overloads choose a motion within a group and an
 * animation list, one by combo number and the other by animation name.
 */
#include "client/data/SkillLookups.h"

#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/SkillLowData.h"

namespace halvard::LowDataMgr {

using namespace EffectLowData;
using namespace SkillLowData;

const FirstBy<SkillLearnInfo, uint32_t> GetSkillLearnInfo_SkillId(SkillLearnInfoList,
                                                                  &SkillLearnInfo::SkillID);
const RowsBy<SkillLowData::BuffInfo, uint32_t> GetBuffInfosByGroup(BuffInfoList,
                                                                   &SkillLowData::BuffInfo::BuffGroup);

const FirstBy<AniFXInfo, std::string_view> GetHitDirectionInfo(AniFXInfoList, &AniFXInfo::AniName);
static const LastBy<AniFXInfo, uint32_t, uint32_t, uint32_t> attackMotion(
    AniFXInfoList, &AniFXInfo::AniFxGroup, &AniFXInfo::NormalAttackConditionNum, &AniFXInfo::UnitAniListID);
static const RowsBy<AniFXInfo, uint32_t, uint32_t> motionsOfList(AniFXInfoList, &AniFXInfo::AniFxGroup,
                                                                 &AniFXInfo::UnitAniListID);

Row<AniFXInfo> GetAniFXInfo(uint32_t group, uint32_t combo, uint32_t AniTid) {
    return attackMotion(group, combo, AniTid);
}

// Narrows the motions down by group and list, then compares names. If several rows have the same
// name, the last one wins; without a match the result is an empty Row.
Row<AniFXInfo> GetAniFXInfo(uint32_t group, std::string_view Aniname, uint32_t AniTid) {
    Row<AniFXInfo> last;
    for (auto motion : motionsOfList(group, AniTid))
        if (motion->AniName == Aniname) last = motion;
    return last;
}

}  // namespace halvard::LowDataMgr
