/*
 * Searches the gacha store for a bonus or hidden jackpot that is still open and asks the player
 * whether to go on with it. offerOpenJackpot waits, then has findOpenJackpot fill an OpenJackpot
 * by reference. Bonus kinds may first have to fetch their draws from the server, while hidden ones
 * are judged from the store alone. A bonus found to have no open draw is ended at the server and
 * cleared in the store along the way. If the player agrees, the type and point found are handed to
 * the gacha event.
 */
#include "client/ui/stage/JackpotOffer.h"

#include <algorithm>

#include "client/data/GachaLookups.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/GachaRequests.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/GachaStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/gacha.h"
#include "client/services/Popups.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/UIPopupQuestion.h"

namespace halvard {
namespace {

// A type of None means that nothing was found. The point is filled only for pet and polymorph
// bonuses and stays 0 for the other kinds.
struct OpenJackpot {
    eGachaJackpotType type = eGachaJackpotType::None;
    uint32_t point = 0;
};

// Fetches the draws of a bonus game unless they are held. `isOpen` stays empty if the server does not tell.
template <class Draw, class Fetch>
Routine lookAtDraws(Records<Draw> GachaStore::*draws, Fetch fetch, uint32_t gsn,
                    std::optional<bool>& isOpen) {
    if (((*GachaStore::instance()).*draws).empty()) {
        const Reply<bool> isFetched;
        fetch(gsn, isFetched);
        // The reply carries just a success flag, and the draws are read from the store afterwards.
        // On failure isOpen stays empty, so the callers neither offer the bonus nor end it.
        if (!co_await answerOf(isFetched, UILogic::Wait::Silent)) co_return;
    }
    // One draw in state 0 is enough. States 1, 0, 1 give true, while 1, 1, 1 or an empty list give
    // false, upon which the caller ends the bonus.
    isOpen = std::ranges::any_of((*GachaStore::instance()).*draws,
                                 [](const auto& draw) { return draw->state_type == 0; });
}

// An unchosen bonus is open without a look at its draws, and a chosen one depends on them. With
// another state isOpen stays empty and nothing happens.
Routine findEquipmentBonus(Rec<EquipGachaSelectBonusInfo> bonus, OpenJackpot& found) {
    enum { Unchosen, Chosen };
    std::optional<bool> isOpen;
    if (bonus->state_type == Unchosen) isOpen = true;
    if (bonus->state_type == Chosen)
        co_await lookAtDraws(&GachaStore::GachaJackpotBonusRewardInfos, &MClient::GetJackpotBonusEquipItems,
                             bonus->jackpot_list_equipment_gsn, isOpen);
    if (isOpen == true) found.type = eGachaJackpotType::BONUS_Equipment;
    // An empty optional is not equal to false, so a failed fetch does not end the bonus.
    if (isOpen == false) {
        MClient::EndJackpotBonusEquipItems(0);
        GachaStore::instance()->EquipGachaSelectBonusInfos.clear();
    }
}

template <class Bonus, class Draw, class Fetch, class End>
Routine findCardBonus(eGachaJackpotType type, Rec<Bonus> bonus, uint32_t gsn,
                      Records<Draw> GachaStore::*draws, Fetch fetch, End end, OpenJackpot& found) {
    constexpr uint32_t finished = 2;
    // found keeps None here, and hidden jackpots are not looked at either, because findOpenJackpot
    // has already settled on this kind.
    if (bonus->state_type != 0) co_return;
    std::optional<bool> isOpen;
    co_await lookAtDraws(draws, fetch, gsn, isOpen);
    if (isOpen == true) found = {type, bonus->point_id};
    if (isOpen == false) {
        end(0, {});
        bonus->state_type = finished;
        // findOpenJackpot tests for a point id other than 0, so it passes over this bonus from now
        // on.
        bonus->point_id = 0;
    }
}

eGachaJackpotType openHiddenJackpot(const GachaStore& store) {
    if (isUnplayed(*store.m_GachaJackpotHiddenEquipmentInfo)) return eGachaJackpotType::HIDDEN_Equipment;
    if (isUnplayed(*store.m_GachaJackpotHiddenPetInfo)) return eGachaJackpotType::HIDDEN_Pet;
    return isUnplayed(*store.m_GachaJackpotHiddenPolymorphInfo) ? eGachaJackpotType::HIDDEN_Polymorph
                                                                : eGachaJackpotType::None;
}

// The first kind of which the store has anything decides alone.
Routine findOpenJackpot(OpenJackpot& found) {
    const auto store = GachaStore::instance();
    if (!store->EquipGachaSelectBonusInfos.empty())
        return findEquipmentBonus(store->EquipGachaSelectBonusInfos.front(), found);
    if (const auto bonus = store->m_PetGachaBonusInfo; bonus->point_id != 0)
        return findCardBonus(eGachaJackpotType::BONUS_Pet, bonus, bonus->jackpot_list_pet_gsn,
                             &GachaStore::GachaJackpotBonusRewardPetInfos, &MClient::GetJackpotBonusPetItems,
                             &MClient::EndJackpotBonusPetItems, found);
    if (const auto bonus = store->m_PolymorphGachaBonusInfo; bonus->point_id != 0)
        return findCardBonus(eGachaJackpotType::BONUS_Polymorph, bonus, bonus->jackpot_list_polymorph_gsn,
                             &GachaStore::GachaJackpotBonusRewardPolymorphInfos,
                             &MClient::GetJackpotBonusPolymorphItems, &MClient::EndJackpotBonusPolymorphItems,
                             found);
    // Nothing has to be awaited for the hidden kinds, so the result is written at once and an
    // empty routine returned.
    found.type = openHiddenJackpot(*store);
    return {};
}

}  // namespace

// The text is taken by value because the routine outlives the call that started it.
Routine offerOpenJackpot(float delay, std::string text, Action<> onSuccess, Action<> onCancel,
                         bool showCancelBtn) {
    co_await seconds(delay);
    if (GlobalGachaEventManager::EventActive()) co_return;
    OpenJackpot jackpot;
    co_await findOpenJackpot(jackpot);
    static Ref<UIPopupQuestion> question;  // the login and the shop may ask at the same time
    // The event is tested a second time because one may have begun while the draws were being
    // fetched.
    if (jackpot.type == eGachaJackpotType::None || GlobalGachaEventManager::EventActive() || question)
        co_return;
    // Captures copies, as the player may answer long after this routine and its locals are gone.
    auto goOn = [jackpot, onSuccess] {
        GlobalGachaEventManager::CurrentGachaJackpotType = jackpot.type;
        UIPanelCloser::Leave({"-CharacterInfoPanel"});
        LowDataMgr::CachingBonusItemGachaDatas(jackpot.type, jackpot.point);
        GlobalGachaEventManager::StartEvent(true, {}, true);
        onSuccess();
    };
    question = UIMgr::ShowPopupPanel("", text, goOn, onCancel, false, 0, showCancelBtn);
}

}  // namespace halvard
