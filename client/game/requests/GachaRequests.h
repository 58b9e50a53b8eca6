/*
 * Declares the calls for the bonus games, the hidden item game and the gacha storage. Where a game
 * takes several calls, the caller passes its numbers again each time.
 */
#pragma once

// The games that a draw may bring, and the gacha storage.

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/gacha.h"

namespace halvard::MClient {

// A bonus game: Get fetches its draws, End tells that one has been shown.
void EquipGachaSelectBonus(uint32_t Group, OnReply<ResEquipGachaSelectBonus> callback);
void GetJackpotBonusEquipItems(uint32_t gsn, OnReply<ResGetJackpotBonusEquipItems> callback);
// The End calls may go without a callback, as a caller often has nothing left to do; the Get calls
// need one to receive the draws.
void EndJackpotBonusEquipItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusEquipItems> callback = {});
void GetJackpotBonusPetItems(uint32_t gsn, OnReply<ResGetJackpotBonusPetItems> callback);
void EndJackpotBonusPetItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusPetItems> callback = {});
void GetJackpotBonusPolymorphItems(uint32_t gsn, OnReply<ResGetJackpotBonusPolymorphItems> callback);
void EndJackpotBonusPolymorphItems(uint32_t CurrentIdx,
                                   OnReply<ResEndJackpotBonusPolymorphItems> callback = {});

void GetJackpotHiddenItems(uint32_t GachaType, uint32_t Gsn, OnReply<ResGetJackpotHiddenItems> callback);
// Mind the order: Gsn comes before GachaType here, but after it in the calls above and below. All
// four numbers are uint32_t, so a swap compiles.
void ChoiceJackpotHiddenItem(uint32_t Gsn, uint32_t GachaType, uint32_t position, uint32_t grade,
                             OnReply<ResChoiceJackpotHiddenItem> callback);
void CompleteJackpotHiddenItem(uint32_t GachaType, uint32_t Gsn,
                               OnReply<ResCompleteJackpotHiddenItem> callback);

void GetGachaStorage(const Records<TargetSelectItemInfo>& list, OnReply<ResGetGachaStorage> callback);
// Takes the same list type as GetGachaStorage, but sells the entries.
void SellGachaStorage(const Records<TargetSelectItemInfo>& list, OnReply<ResSellGachaStorage> callback);

}  // namespace halvard::MClient
