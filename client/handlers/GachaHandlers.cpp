/*
 * Books the replies of bonus games, hidden jackpots and the gacha storage into the stores. A bonus
 * game starts in beginBonusGame, which keeps its draws in order and lays their drops out in one
 * flat list. Each finished draw first books its prizes through winIntoGachaStorage or winCards,
 * then endBonusDraw marks the next draw or, at the end of the game, clears them. Equipment, pets
 * and polymorphs have their own draw lists but share RealResultGachaBonusInfos, so starting one
 * game replaces the drops of another.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/items.h"

namespace halvard {
namespace {

// These numbers are compared with GachaType in the reply, so they must stay as they are: Pet is 2
// and Polymorph 3.
enum class HiddenJackpotKind : uint32_t { Equipment = 1, Pet, Polymorph };

// Names one of GachaStore's draw lists, which lets the same functions serve draws of different
// types.
template <class Draw>
using BonusDraws = Records<Draw> GachaStore::*;

template <class Draw>
void beginBonusGame(BonusDraws<Draw> kept, Records<Draw> draws) {
    const auto gacha = GachaStore::instance();
    // Draws arriving as 3, 1, 2 are kept as 1, 2, 3, and the drops below follow that order. The
    // draws were passed by value, so sorting leaves the message alone.
    std::ranges::stable_sort(draws, {}, [](const auto& draw) { return *draw->reward_sn; });
    gacha->RealResultGachaBonusInfos.clear();
    for (const auto& draw : draws)
        for (const auto& drop : GachaStore::GetDropInfo(*draw))
            gacha->RealResultGachaBonusInfos.push_back(drop);
    (*gacha).*kept = std::move(draws);
}

template <class Draw>
void endBonusDraw(BonusDraws<Draw> kept, const auto& reply) {
    const auto gacha = GachaStore::instance();
    auto& draws = (*gacha).*kept;
    // With the draws cleared, the loop below has nothing left to mark.
    if (reply.EndGame) {
        draws.clear();
        gacha->GetGachaBonusInfos.clear();
    }
    // NextIdx is one above the reward_sn it means: a NextIdx of 3 marks the draw with reward_sn 2.
    // Widening before the addition keeps the largest 32-bit number from wrapping to 0.
    for (const auto& draw : draws)
        if (uint64_t(draw->reward_sn) + 1 == reply.NextIdx) draw->state_type = 1;  // shown
}

// The records of a game tell what was won; the stores want what is held.
void winIntoGachaStorage(const Records<GachaStorageInfo>& prizes) {
    const auto gacha = GachaStore::instance();
    for (const auto& prize : prizes) {
        // With 10 held and 5 won, the prize record is rewritten to 15 before it is stored. The sum
        // goes into the message's own record, so the same prizes must not pass through here twice.
        if (const auto held = gacha->GetGachaStorageInfo(prize->item_id))
            prize->ullItemCount = saturatingAdd(*prize->ullItemCount, *held->ullItemCount);
        gacha->AddGachaStorageInfo(prize);
    }
}

template <class Card>
void winCards(const Records<Card>& prizes, const Records<Card>& owned) {
    for (const auto& prize : prizes) {
        if (const auto held = findBy(owned, &Card::Tid, prize->Tid))
            prize->Cnt = saturatingAdd(*prize->Cnt, *held->Cnt);
        // The second argument is true for the last prize only. Comparing addresses works because
        // the loop variable refers to the element itself, and an empty list does not get as far as
        // back().
        detail::gain(prize, &prize == &prizes.back());
    }
}

// These counts are already what remains, so they are stored as they come, without the addition
// that winIntoGachaStorage does. The event follows once, after the whole list.
void setGachaStorage(const Records<GachaStorageInfo>& remaining) {
    for (const auto& info : remaining) GachaStore::instance()->AddGachaStorageInfo(info);
    fire(OnUpdateGachaStorage);
}

}  // namespace

// Bonus games

HANDLER(OnEquipGachaSelectBonus, ResEquipGachaSelectBonus) {
    beginBonusGame(&GachaStore::GachaJackpotBonusRewardInfos, message->listGachaJackpotBonusRewardInfo);
}

HANDLER(OnGetJackpotBonusEquipItems, ResGetJackpotBonusEquipItems) {
    beginBonusGame(&GachaStore::GachaJackpotBonusRewardInfos, message->listGachaJackpotBonusRewardInfo);
}

HANDLER(OnGetJackpotBonusPetItems, ResGetJackpotBonusPetItems) {
    beginBonusGame(&GachaStore::GachaJackpotBonusRewardPetInfos, message->listGachaJackpotBonusRewardPetInfo);
}

HANDLER(OnGetJackpotBonusPolymorphItems, ResGetJackpotBonusPolymorphItems) {
    beginBonusGame(&GachaStore::GachaJackpotBonusRewardPolymorphInfos,
                   message->listGachaJackpotBonusRewardPolymorphInfo);
}

HANDLER(OnEndJackpotBonusEquipItems, ResEndJackpotBonusEquipItems) {
    winIntoGachaStorage(message->listGachaStorageInfo);
    endBonusDraw(&GachaStore::GachaJackpotBonusRewardInfos, *message);
    // Between draws the selection is kept, since the game is still running.
    if (message->EndGame) GachaStore::instance()->EquipGachaSelectBonusInfos.clear();
}

HANDLER(OnEndJackpotBonusPetItems, ResEndJackpotBonusPetItems) {
    winCards(message->listPetInfo, CardStore::instance()->PetInfos);
    gain(message->listPetReadyInfo);
    endBonusDraw(&GachaStore::GachaJackpotBonusRewardPetInfos, *message);
    if (message->EndGame) GachaStore::instance()->m_PetGachaBonusInfo->point_id = 0;
}

HANDLER(OnEndJackpotBonusPolymorphItems, ResEndJackpotBonusPolymorphItems) {
    winCards(message->listPolymorphInfo, CardStore::instance()->PolymorphInfos);
    gain(message->listPolymorphReadyInfo);
    endBonusDraw(&GachaStore::GachaJackpotBonusRewardPolymorphInfos, *message);
    if (message->EndGame) GachaStore::instance()->m_PolymorphGachaBonusInfo->point_id = 0;
}

// Hidden jackpots

HANDLER(OnGetJackpotHiddenItems, ResGetJackpotHiddenItems) {
    const auto gacha = GachaStore::instance();
    // A reply may carry only some of the choices; a kind it leaves out keeps what the store has.
    takeIfPresent(gacha->m_GachaJackpotHiddenEquipmentChoiceInfo, message->EquipmentChoiceinfo);
    takeIfPresent(gacha->m_GachaJackpotHiddenPetChoiceInfo, message->PetChoiceInfo);
    takeIfPresent(gacha->m_GachaJackpotHiddenPolymorphChoiceInfo, message->PolymorphChoiceInfo);
}

HANDLER(OnChoiceJackpotHiddenItem, ResChoiceJackpotHiddenItem) {}

HANDLER(OnCompleteJackpotHiddenItem, ResCompleteJackpotHiddenItem) {
    const auto gacha = GachaStore::instance();
    // The jackpot is a generic parameter because the three records differ in type. At most one
    // kind matches, and an unknown GachaType closes none, though the prizes below are still
    // booked.
    auto closeIf = [&](HiddenJackpotKind kind, const auto& jackpot) {
        if (message->GachaType != uint32_t(kind)) return;
        jackpot->reward_item_id = 0;
        jackpot->state_type = 1;
    };
    closeIf(HiddenJackpotKind::Equipment, gacha->m_GachaJackpotHiddenEquipmentInfo);
    closeIf(HiddenJackpotKind::Pet, gacha->m_GachaJackpotHiddenPetInfo);
    closeIf(HiddenJackpotKind::Polymorph, gacha->m_GachaJackpotHiddenPolymorphInfo);
    winIntoGachaStorage(message->AddGachaStorageInfos);
}

// The gacha storage

HANDLER(OnGetGachaStorage, ResGetGachaStorage) {
    gain(message->listEquipmentInfo);
    for (const auto& stack : message->listItemInfo) {
        InventoryStore::instance()->AddItem(stack);
        // Sent per stack with its Tid, after the stack is in the inventory, so a listener can look
        // up just that item.
        fire(ItemDataUpdateEvent, uint32_t(stack->Tid));
    }
    setGachaStorage(message->listGachaStorageInfo);
    fire(InventoryUpdateEvent, MoneyUpdate);
}

HANDLER(OnSellGachaStorage, ResSellGachaStorage) {
    gain(message->listItemInfo);
    setGachaStorage(message->listGachaStorageInfo);
    fire(InventoryUpdateEvent);
}

}  // namespace halvard
