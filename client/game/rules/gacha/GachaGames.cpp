/*
 * Puts the three kinds of bonus and of hidden award behind one interface each, over records in
 * GachaStore whose types and field names differ. Templates take the list, the serial and the
 * request of a kind, and BonusKind::of hands them out as a table of function pointers. What
 * changes something goes to the server through MClient and reports through a callback; in test
 * mode the callback is called at once with true instead.
 */
#include "client/game/rules/gacha/GachaGames.h"

#include <algorithm>

#include "client/game/requests/GachaRequests.h"
#include "client/game/store/GachaStore.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"

namespace halvard {
namespace {

GachaStore& store() {
    return *GachaStore::instance();
}

template <auto draws>
std::vector<BonusTurn> turnsOf() {
    std::vector<BonusTurn> turns;
    for (const auto& draw : store().*draws)
        turns.push_back({draw->reward_sn, draw->state_type != 0, GachaStore::GetDropInfo(*draw)});
    return turns;
}

// The serial is read only when the server is asked, so test mode needs no bonus record in the
// store.
template <auto request, uint32_t (*serial)()>
void fetch(Action<bool> isFetched) {
    GachaTestMode ? isFetched(true) : request(serial(), isFetched);
}

template <auto draws, auto request>
void endTurn(uint32_t serial, Action<bool> isTold) {
    if (!GachaTestMode) return request(serial, isTold);
    auto& all = store().*draws;
    // In test mode the turns are dropped here, up to and including the one told: of serials 7, 8
    // and 9, ending 8 leaves 9.
    std::erase_if(all, [serial](const auto& draw) { return draw->reward_sn <= serial; });
    isTold(true);
}

// The first offer speaks for all of them; 0 if there is none.
uint32_t equipmentSerial() {
    const auto& offers = store().EquipGachaSelectBonusInfos;
    return offers.empty() ? 0 : *offers.front()->jackpot_list_equipment_gsn;
}
uint32_t petSerial() {
    return store().m_PetGachaBonusInfo->jackpot_list_pet_gsn;
}
uint32_t polymorphSerial() {
    return store().m_PolymorphGachaBonusInfo->jackpot_list_polymorph_gsn;
}

// Emblems are numbered by ascending drop group: offers of groups 30, 10 and 20 are emblems 2, 0
// and 1. Whoever passes an emblem's number relies on this order.
Records<EquipGachaSelectBonusInfo> offersByEmblem() {
    auto offers = store().EquipGachaSelectBonusInfos;
    std::ranges::stable_sort(offers, {}, [](const auto& offer) { return *offer->BonusEqupGachaDropGroup; });
    return offers;
}

// The serial's name differs in each kind of record.
template <class Award, class Choices>
HiddenAward awardOf(uint32_t type, const Award& award, const Choices& choices, auto serialOf) {
    HiddenAward found{type, serialOf(award), award.reward_item_id, award.reward_item_cnt, {}};
    // Choices with another serial belong to another award and are ignored, which leaves picks
    // empty. Entries at position 0 are left out too.
    if (serialOf(choices) == found.Gsn)
        for (const JackpotPick& pick : picksOf(choices))
            if (pick.position != 0) found.picks.push_back(pick);
    return found;
}

}  // namespace

const BonusKind* BonusKind::of(eGachaJackpotType type) {
    using namespace MClient;
    constexpr auto equipment = &GachaStore::GachaJackpotBonusRewardInfos;
    constexpr auto pets = &GachaStore::GachaJackpotBonusRewardPetInfos;
    constexpr auto polymorphs = &GachaStore::GachaJackpotBonusRewardPolymorphInfos;
    // The order must follow the enum from BONUS_Equipment on, for the type's distance from it is
    // the index.
    static constexpr BonusKind kinds[] = {
        {turnsOf<equipment>, fetch<&GetJackpotBonusEquipItems, equipmentSerial>,
         endTurn<equipment, &EndJackpotBonusEquipItems>},
        {turnsOf<pets>, fetch<&GetJackpotBonusPetItems, petSerial>, endTurn<pets, &EndJackpotBonusPetItems>},
        {turnsOf<polymorphs>, fetch<&GetJackpotBonusPolymorphItems, polymorphSerial>,
         endTurn<polymorphs, &EndJackpotBonusPolymorphItems>}};
    // A type before BONUS_Equipment wraps round to a huge number, so the one comparison below
    // rejects both sides.
    const auto place = size_t(type) - size_t(eGachaJackpotType::BONUS_Equipment);
    return place < std::size(kinds) ? &kinds[place] : nullptr;
}

bool hasEmblemToPick() {
    return std::ranges::any_of(store().EquipGachaSelectBonusInfos,
                               [](const auto& offer) { return offer->state_type == 0; });
}

size_t emblemCount() {
    return store().EquipGachaSelectBonusInfos.size();
}

// An emblem out of range is refused without asking the server. The server is told the drop group,
// while SelectGroupIdx keeps the emblem's number.
void pickEmblem(size_t emblem, Action<bool> isPicked) {
    constexpr uint32_t chosen = 1;
    const auto offers = offersByEmblem();
    if (emblem >= offers.size()) return isPicked(false);
    // Holds the offers by value, as the answer may come after this function has returned. All of
    // them are marked, not just the picked one, so hasEmblemToPick turns false; this is done
    // before isPicked runs, which can then rely on it.
    const auto accept = [=](bool isAccepted) {
        if (isAccepted) {
            GachaCardWappenEventMgr::SelectGroupIdx = int(emblem);
            for (const auto& offer : offers) offer->state_type = chosen;
        }
        isPicked(isAccepted);
    };
    GachaTestMode ? accept(true)
                  : MClient::EquipGachaSelectBonus(offers[emblem]->BonusEqupGachaDropGroup, accept);
}

// The numbers of the enum go to the server as GachaType. For the type asked for, the store must
// hold both the award and its choices, as both are dereferenced.
std::optional<HiddenAward> HiddenAward::of(eGachaJackpotType type) {
    enum { Equipment = 1, Pet, Polymorph };
    const GachaStore& held = store();
    switch (type) {
        case eGachaJackpotType::HIDDEN_Equipment:
            return awardOf(Equipment, *held.m_GachaJackpotHiddenEquipmentInfo,
                           *held.m_GachaJackpotHiddenEquipmentChoiceInfo,
                           [](const auto& record) { return uint32_t(record.jackpot_list_equipment_gsn); });
        case eGachaJackpotType::HIDDEN_Pet:
            return awardOf(Pet, *held.m_GachaJackpotHiddenPetInfo, *held.m_GachaJackpotHiddenPetChoiceInfo,
                           [](const auto& record) { return uint32_t(record.jackpot_list_pet_gsn); });
        case eGachaJackpotType::HIDDEN_Polymorph:
            return awardOf(Polymorph, *held.m_GachaJackpotHiddenPolymorphInfo,
                           *held.m_GachaJackpotHiddenPolymorphChoiceInfo,
                           [](const auto& record) { return uint32_t(record.jackpot_list_polymorph_gsn); });
        default:
            return std::nullopt;
    }
}

void HiddenAward::get(Action<bool> isFetched) const {
    GachaTestMode ? isFetched(true) : MClient::GetJackpotHiddenItems(GachaType, Gsn, isFetched);
}

// The request takes the serial before the type, the reverse of get and complete. Both are
// uint32_t, so the compiler would not notice a swap.
void HiddenAward::turn(size_t position, uint32_t design, Action<bool> isTurned) const {
    GachaTestMode ? isTurned(true)
                  : MClient::ChoiceJackpotHiddenItem(Gsn, GachaType, uint32_t(position), design, isTurned);
}

void HiddenAward::complete(Action<bool> isDone) const {
    GachaTestMode ? isDone(true) : MClient::CompleteJackpotHiddenItem(GachaType, Gsn, isDone);
}

}  // namespace halvard
