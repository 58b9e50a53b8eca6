#include "client/game/store/CardStore.h"

#include "client/base/EventListner.h"
#include "client/data/CardLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/events/CardEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/net/protocol/cards.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

uint32_t polymorphPointsOf(const PolymorphInfo& card) {
    const auto row = LowDataMgr::GetPolymorphInfoInfo(card.Tid);
    return row && card.Cnt != 0 ? row->GetPolymorphPoint : 0;
}

struct PointTier {
    Row<PolymorphLowData::PolymorphPointInfo> row;
    uint32_t number = 0;  // from 1
};

PointTier tierReachedWith(uint32_t points) {
    PointTier best;
    uint32_t number = 0;
    for (auto row : PolymorphLowData::PolymorphPointInfoList) {
        ++number;
        if (row->PolymorphPointMin > points) continue;
        if (!best.row || row->PolymorphPointMin >= best.row->PolymorphPointMin) best = {row, number};
    }
    return best;
}

void dropSettledCards(auto& cards) {
    std::erase_if(cards, [](const auto& card) { return card->StateType != 0; });
}

}  // namespace

Rec<PolymorphInfo> CardStore::GetPolymorphInfo(uint32_t tid) const {
    return findBy(PolymorphInfos, &PolymorphInfo::Tid, tid);
}

Rec<PetInfo> CardStore::GetPetInfo(uint32_t tid) const {
    return findBy(PetInfos, &PetInfo::Tid, tid);
}

void CardStore::AddPolymorphInfo(const Rec<PolymorphInfo>& card, bool isCallEvent) {
    if (!card) return;
    const bool isNew = !GetPolymorphInfo(card->Tid);
    if (isNew) OnShowMessagePanelInCurrentPolymorphPoint(*card);
    merge(PolymorphInfos, card, &PolymorphInfo::Tid);
    if (isNew) fire(PolymorphAddEvent, card->Tid);
    if (!isCallEvent) return;
    fire(PolymorphUpdateEvent);
    RedDotManager::OnEventUpdatePolymorphCard();
}

void CardStore::AddPetInfo(const Rec<PetInfo>& card, bool isCallEvent) {
    if (!card) return;
    const bool isNew = !GetPetInfo(card->Tid);
    merge(PetInfos, card, &PetInfo::Tid);
    if (isNew) fire(PuppetAddEvent, card->Tid);
    if (!isCallEvent) return;
    fire(PuppetUpdateEvent);
    RedDotManager::OnEventUpdatePetCard();
}

void CardStore::AddPolymorphReadyInfo(const Rec<PolymorphReadyInfo>& card, bool isCallEvent) {
    if (!merge(PolymorphReadyInfos, card, &PolymorphReadyInfo::Gsn)) return;
    dropSettledCards(PolymorphReadyInfos);
    if (isCallEvent) fire(PolymorphUpdateEvent);
}

void CardStore::AddPetReadyInfo(const Rec<PetReadyInfo>& card, bool isCallEvent) {
    if (!replace(PetReadyInfos, card, &PetReadyInfo::Gsn)) return;
    dropSettledCards(PetReadyInfos);
    if (isCallEvent) fire(PuppetUpdateEvent);
}

void CardStore::OnShowMessagePanelInCurrentPolymorphPoint(const PolymorphInfo& CurInfo) const {
    constexpr uint32_t tierReached = 10003760;
    uint32_t owned = 0;
    for (const auto& card : PolymorphInfos) owned += polymorphPointsOf(*card);
    const PointTier tier = tierReachedWith(owned + polymorphPointsOf(CurInfo));
    if (tier.row == tierReachedWith(owned).row) return;

    MessageData message;
    message.Title = GetLocale(tierReached, tier.number);
    for (const auto& stat : UIFormula::GetAllEquipOptionData_EquipOptionTid(tier.row->PolymorphPointOption))
        message.Desc += (message.Desc.empty() ? "" : " , ") + stat.StatName + " " + stat.GetNormalValue();
    GlobalData::instance().MessageData.EnqueueMessage(eGlobalMessageType::PolymorphAdd, std::move(message));
}

}  // namespace halvard
