#pragma once

// Lookups of skills, buffs, projectiles and effects.

#include <string_view>

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

inline constexpr uint8_t LowActiveType = 1;  // the SkillType of what the player starts himself

inline constexpr ById<SkillLowData::SkillInfoInfoList> GetSkillInfoInfo;
inline constexpr auto GetSkillActionInfo = GetSkillInfoInfo;
inline constexpr ById<SkillLowData::SkillLearnInfoList> GetSkillLearnInfo_Tid;
inline constexpr auto GetSkillLearnInfo = GetSkillLearnInfo_Tid;
extern const FirstBy<SkillLowData::SkillLearnInfo, uint32_t> GetSkillLearnInfo_SkillId;
inline constexpr ById<SkillLowData::SkillContinuanceInfoList> GetSkillContinuanceInfo;
inline constexpr ById<SkillLowData::SkillAbilityInfoList> GetSkillAbilityInfo;
inline constexpr ById<SkillLowData::ProjectTileInfoList> GetProjectTileInfo;

inline constexpr ById<SkillLowData::BuffInfoList> GetBuffInfo;
inline constexpr ById<SkillLowData::BuffStatValueInfoList> GetBuffStatValueInfo;
extern const RowsBy<SkillLowData::BuffInfo, uint32_t> GetBuffInfosByGroup;

inline constexpr ById<EffectLowData::EffectInfoList> GetEffectLowData;
extern const FirstBy<EffectLowData::AniFXInfo, std::string_view> GetHitDirectionInfo;  // AniName
// The motion of a normal attack: combo counts from 1 and is 4 for a critical hit.
Row<EffectLowData::AniFXInfo> GetAniFXInfo(uint32_t group, uint32_t combo, uint32_t AniTid);
// The motion of a skill.
Row<EffectLowData::AniFXInfo> GetAniFXInfo(uint32_t group, std::string_view Aniname, uint32_t AniTid);

}  // namespace halvard::LowDataMgr
