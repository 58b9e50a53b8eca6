#pragma once

// Lookups of characters, monsters and NPCs, and of what units look and sound like.

#include <map>
#include <string_view>
#include <vector>

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

// Characters, and the faces and hair styles of their races
inline constexpr ById<CharacterLowData::CharacterInfoList> GetCharacterInfo;
inline constexpr auto GetPlayerInfo = GetCharacterInfo;
inline constexpr ById<CharacterLowData::CharacterCustomizingInfoList> GetCharacterCustomizingInfo;
extern const RowsBy<CharacterLowData::CharacterCustomizingInfo, uint32_t, uint32_t>
    GetCharacterCustomizingInfo_PartsOrder,  // RaceType, PartsOrder
    GetCharacterCustomizingInfo_PartsType;   // RaceType, PartsType
// The styles with this number in the colour of a hair row.
Rows<CharacterLowData::CharacterCustomizingInfo> GetCharacterCustomizingInfo_HairList(uint32_t hairTID,
                                                                                      uint32_t PartsOrder);
// A hair row in another colour.
Row<CharacterLowData::CharacterCustomizingInfo> GetCharacterCustomizingInfo_HairColor(uint32_t hairTID,
                                                                                      uint32_t HairColorNum);

// Levels. ullExp is the total experience of a character.
uint32_t GetLevel(uint64_t ullExp);
Row<ExpLowData::ExpInfo> GetExpInfo(uint64_t ullExp);  // beyond the top level the last row
inline constexpr ById<ExpLowData::ExpInfoList> GetExpInfo_Level;
// What all levels reached have granted, by stat type.
std::map<uint32_t, int32_t> GetCurrentTotalExpStatDic(uint64_t ullExp);

// Monsters
inline constexpr ById<MonsterLowData::MonsterInfoList> GetEnemyInfo;
extern const RowsBy<MonsterLowData::MonsterCoreDropInfoInfo, uint32_t> GetMonsterCoreDropList;
inline constexpr auto& GetCoreDropInfoInfoList = GetMonsterCoreDropList;
inline constexpr ById<MonsterLowData::MonsterAIInfoList> GetMonsterAIInfo;
extern const RowsBy<MonsterLowData::MonsterAIInfo, uint32_t> GetAIInfoList;  // AIGroup
// The skills of an AI group in the order of their first use.
std::vector<uint32_t> GetMonsterSkillTIDList(uint32_t AIGroup);

// The monster arena
inline constexpr ById<MonsterWarLowData::BattleMonsterInfoInfoList> GetBattleMonsterInfoInfo;
inline constexpr auto GetWarMonsterInfoInfo = GetBattleMonsterInfoInfo;
inline constexpr ById<MonsterWarLowData::BattleMonsterMaterialInfoList> GetBattleMonsterMaterialInfo;
inline constexpr auto GetMonsterWarMaterialInfoForColorID = GetBattleMonsterMaterialInfo;
extern const FirstBy<MonsterWarLowData::BattleMonsterMaterialInfo, uint32_t> GetMonsterWarMaterialInfo;
inline constexpr ById<MonsterWarLowData::MonaterBattleConditionInfoList> GetMonaterBattleConditionInfo;
inline constexpr ById<MonsterWarLowData::MonsterBattleHelpBuffInfoList> GetMonsterBattleHelpBuffInfo;
extern const FirstBy<MonsterWarLowData::MonsterBattleRewardInfo, uint32_t>
    GetMonsterBattleRewardInfo;  // ticket

inline constexpr ById<NpcLowData::NpcInfoInfoList> GetNpcInfoInfo;
inline constexpr ByIds<NpcLowData::NpcInfoInfoList> GetNpcInfoInfoList;

// Looks. A missing row is logged.
Row<ResourceLowData::UnitResourceInfo> GetResourcesInfo(uint32_t id);
Row<ResourceLowData::UnitAniListInfo> GetUnitAniListInfo(uint32_t id);

// Sounds
Row<SoundLowData::SoundInfo> GetSoundInfo(uint32_t Tid);
Row<SoundLowData::SoundInfo> GetSoundInfo(std::string_view inKey);
// ambType tells what the target is: 1 a stage, 2 a stage area, 3 an NPC, 4 a monster.
Row<AmbLowData::AMBInfoInfo> GetAmbSoundInfo(uint32_t ambType, uint32_t targetTid);
std::string_view GetSoundFilename(uint32_t ambType, uint32_t targetTid);

extern const FirstBy<StatInfoLowData::StatInfoInfo, uint32_t> GetStatInfo;  // StatType

// Blessings
inline constexpr AllRows<LuannaBlessLowData::LuannaBlessInfoInfoList> GetLuannaLowDataList;
// The grade for a count; the first one for a count that none covers.
Row<LuannaBlessLowData::LuannaBlessInfoInfo> GetLuannaLowDataByMinMax(uint64_t count);

}  // namespace halvard::LowDataMgr
