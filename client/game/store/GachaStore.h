#pragma once

// What gachas have given and still owe.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/gacha.h"
#include "client/net/protocol/forward/inventory.h"
#include "client/net/protocol/forward/items.h"

namespace halvard {

class GachaStore : public Store<GachaStore> {
public:
    GachaStore();  // the single records start empty, not absent

    // Items that were won and wait to be taken
    Records<GachaStorageInfo> GachaStorageInfoList;
    Rec<GachaStorageInfo> GetGachaStorageInfo(uint32_t Tid) const;
    // Sets the count, and tells by how much it grew.
    int64_t AddGachaStorageInfo(const Rec<GachaStorageInfo>&);
    void AddGachaStorageInfo(uint32_t ItemTid, uint64_t AddCnt);

    // Bonuses
    Records<EquipGachaSelectBonusInfo> EquipGachaSelectBonusInfos;
    void setOpenBonuses(Records<EquipGachaSelectBonusInfo> bonuses);  // leaves out those that are taken
    Rec<PetGachaBonusInfo> m_PetGachaBonusInfo;
    Rec<PolymorphGachaBonusInfo> m_PolymorphGachaBonusInfo;

    // The draws of a jackpot's bonus game
    Records<GachaJackpotBonusRewardInfo> GachaJackpotBonusRewardInfos;
    Records<GachaJackpotBonusRewardPetInfo> GachaJackpotBonusRewardPetInfos;
    Records<GachaJackpotBonusRewardPolymorphInfo> GachaJackpotBonusRewardPolymorphInfos;
    // The five cards of a draw as the presentation shows them, empty ones included.
    static Records<DropInfo> GetDropInfo(const GachaJackpotBonusRewardInfo&);
    static Records<DropInfo> GetDropInfo(const GachaJackpotBonusRewardPetInfo&);
    static Records<DropInfo> GetDropInfo(const GachaJackpotBonusRewardPolymorphInfo&);

    // Hidden jackpots, and the cards picked in them
    Rec<GachaJackpotHiddenEquipmentInfo> m_GachaJackpotHiddenEquipmentInfo;
    Rec<GachaJackpotHiddenPetInfo> m_GachaJackpotHiddenPetInfo;
    Rec<GachaJackpotHiddenPolymorphInfo> m_GachaJackpotHiddenPolymorphInfo;
    Rec<GachaJackpotHiddenEquipmentChoiceInfo> m_GachaJackpotHiddenEquipmentChoiceInfo;
    Rec<GachaJackpotHiddenPetChoiceInfo> m_GachaJackpotHiddenPetChoiceInfo;
    Rec<GachaJackpotHiddenPolymorphChoiceInfo> m_GachaJackpotHiddenPolymorphChoiceInfo;

    // What the presentation shows next
    uint32_t GachaJackpotEventType = 0;
    Rec<DropInfo> LastDropInfo;
    Records<DropInfo> GetGachaDefaultInfos, GetGachaBonusInfos;
    Records<DropInfo> RealResultGachaBonusInfos;  // the bonuses as they were granted
};

}  // namespace halvard
