#pragma once

// Lookups of pet and polymorph cards, and cards picked by chance for presentations.

#include <vector>

#include "client/data/Codes.h"
#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

inline constexpr ById<PetLowData::PetInfoInfoList> GetPetInfo;
inline constexpr AllRows<PetLowData::PetInfoInfoList> GetPetInfos;
extern const RowsBy<PetLowData::PetInfoInfo, uint32_t> GetPetInfoGrade;
extern const RowsBy<PetLowData::PetMixInfo, uint32_t> GetPetMixInfoGrade;
Row<PetLowData::PetMixInfo> GetPetMixInfo(uint32_t inGrade);
inline constexpr ById<PetLowData::PetSoulInfoList> GetPetSoulInfo;
inline constexpr ById<PetLowData::PetCollectionInfoList> GetPetCollectionInfo;
inline constexpr AllRows<PetLowData::PetCollectionInfoList> GetPetCollectionInfos;
Rows<PetLowData::PetCollectionInfo> PetCollectionDic(uint32_t cardTid);  // the collections with this card

inline constexpr ById<PolymorphLowData::PolymorphInfoInfoList> GetPolymorphInfoInfo;
inline constexpr AllRows<PolymorphLowData::PolymorphInfoInfoList> GetPolymorphInfoList;
extern const RowsBy<PolymorphLowData::PolymorphInfoInfo, uint32_t> GetPolymorphInfoInfoByGrade;
extern const RowsBy<PolymorphLowData::PolymorphMixInfo, uint32_t> GetPolymorphMixInfoGrade;
Row<PolymorphLowData::PolymorphMixInfo> GetPolymorphMixInfo(uint32_t inGrade);
inline constexpr ById<PolymorphLowData::PolymorphSoulInfoList> GetPolymorphSoulInfo;
inline constexpr ById<PolymorphLowData::PolymorphCollectionInfoList> GetPolymorphCollectionInfo;
Rows<PolymorphLowData::PolymorphCollectionInfo> GetPolymorphCollectionPolymorphID(uint32_t cardTid);
// The unit resource that shows a card: the one for the player's class if the card fits all, 0 for none.
uint32_t GetLowResourceInfo(Row<PolymorphLowData::PolymorphInfoInfo> info, eClassType player);

extern const FirstBy<GetCardChangeLowData::GetCardChangeInfo, uint32_t, uint32_t>
    GetCardChangeInfoList;  // CardGetType, ConditionGrade

// An open card of the grade by chance.
Row<PetLowData::PetInfoInfo> GetPetInfoByRandomAndGrade(uint32_t Grade);
Row<PolymorphLowData::PolymorphInfoInfo> GetPolymorphInfoByRandomAndGrade(uint32_t Grade);

// A card that exchanging one of this grade can give. `seen`, which may be null, collects the cards drawn, so
// that none comes twice. When all have come it starts again, holding only the real result.
Row<PetLowData::PetInfoInfo> GetPetInfoByGetCardChangeInfo(uint32_t Grade, std::vector<uint32_t>* seen,
                                                           uint32_t resultTid);
Row<PolymorphLowData::PolymorphInfoInfo> GetPolymorphInfoByGetCardChangeInfo(uint32_t Grade,
                                                                             std::vector<uint32_t>* seen,
                                                                             uint32_t resultTid);

}  // namespace halvard::LowDataMgr
