#pragma once

// What a gacha can give, and the cards that its presentation shows beside the result that the server drew.

#include <vector>

#include "client/data/Lookups.h"
#include "engine/core/Reflect.h"

namespace halvard {

enum class eGachaJackpotType {
    None,
    BONUS_Equipment,
    BONUS_Pet,
    BONUS_Polymorph,
    HIDDEN_Equipment,
    HIDDEN_Pet,
    HIDDEN_Polymorph
};
NAMES(eGachaJackpotType, None, BONUS_Equipment, BONUS_Pet, BONUS_Polymorph, HIDDEN_Equipment, HIDDEN_Pet,
      HIDDEN_Polymorph)

namespace LowDataMgr {

extern const RowsBy<GachaLowData::GachaInfoInfo, uint32_t> GetGachaInfoList;  // GachaID
extern const RowsBy<GachaLowData::ResultDropGroupInfo, uint32_t> GetResultDropGroupInfos;
inline constexpr auto& GetGachaResultDropGroupInfos = GetResultDropGroupInfos;
extern const RowsBy<GachaLowData::GachaDropResultInfo, uint32_t> GetGachaDropResultInfos;  // ResultGroupID
extern const FirstBy<GachaLowData::GachaJackpotInfo, uint32_t> GetGachaJackpotInfo_JackpotType;
extern const RowsBy<GachaLowData::BonusGachaDropGroupInfo, uint32_t>
    GetGachaBonusDropGroupInfoList_DropGroupID;
// How many cards the award of this many items shows.
uint32_t GetAwardGachaCardInfo(uint32_t ItemTid, uint32_t ItemCnt);

// Gather what may be shown beside the result of a used item, or of a jackpot bonus. Until the next call the
// lookups below pick from it.
void CachingUseItemGachaDatas(uint32_t ItemTid);
void CachingBonusItemGachaDatas(eGachaJackpotType JackPotType, uint32_t PointID);

std::vector<Row<ItemLowData::ItemInfoInfo>> GetGachaItems(bool isBonus);
std::vector<Row<EquipLowData::EquipInfoInfo>> GetGachaEquipments(bool isBonus);
// An open weapon or armour of them by chance; grade 0 is any.
Row<EquipLowData::EquipInfoInfo> GetEquipInfoByRandomAndGrade(uint32_t Grade);
// The same for cards, but any card serves if no open one has the grade.
Row<PetLowData::PetInfoInfo> GetRandomPetInfoByGachaInfo(uint32_t TargetGrade);
Row<PolymorphLowData::PolymorphInfoInfo> GetRandomPolymorphInfoByGachaInfo(uint32_t TargetGrade);

}  // namespace LowDataMgr
}  // namespace halvard
