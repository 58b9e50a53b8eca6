/*
 * Sends the requests for the bonus games, the hidden item game and the gacha storage, each with
 * the caller's callback. A bonus game is fetched by gsn and then closed draw by draw with an
 * index, in matching pairs for equipment, pets and polymorphs. The hidden item game has three
 * steps that all name the same GachaType and Gsn. No progress is kept here, so the caller holds
 * these numbers between the calls.
 */
#include "client/game/requests/GachaRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/gacha.h"

namespace halvard {

void MClient::EquipGachaSelectBonus(uint32_t Group, OnReply<ResEquipGachaSelectBonus> callback) {
    ask(ReqEquipGachaSelectBonus{.GroupId = Group}, callback);
}

void MClient::GetJackpotBonusEquipItems(uint32_t gsn, OnReply<ResGetJackpotBonusEquipItems> callback) {
    ask(ReqGetJackpotBonusEquipItems{.gsn = gsn}, callback);
}

// CurrentIdx tells which draw was shown. The gsn is not repeated, so this request alone does not
// say which game it belongs to.
void MClient::EndJackpotBonusEquipItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusEquipItems> callback) {
    ask(ReqEndJackpotBonusEquipItems{.CurrentIdx = CurrentIdx}, callback);
}

void MClient::GetJackpotBonusPetItems(uint32_t gsn, OnReply<ResGetJackpotBonusPetItems> callback) {
    ask(ReqGetJackpotBonusPetItems{.gsn = gsn}, callback);
}

void MClient::EndJackpotBonusPetItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusPetItems> callback) {
    ask(ReqEndJackpotBonusPetItems{.CurrentIdx = CurrentIdx}, callback);
}

// Polymorphs have their own request and reply types, though the fields match those for equipment
// and pets.
void MClient::GetJackpotBonusPolymorphItems(uint32_t gsn,
                                            OnReply<ResGetJackpotBonusPolymorphItems> callback) {
    ask(ReqGetJackpotBonusPolymorphItems{.gsn = gsn}, callback);
}

void MClient::EndJackpotBonusPolymorphItems(uint32_t CurrentIdx,
                                            OnReply<ResEndJackpotBonusPolymorphItems> callback) {
    ask(ReqEndJackpotBonusPolymorphItems{.CurrentIdx = CurrentIdx}, callback);
}

void MClient::GetJackpotHiddenItems(uint32_t GachaType, uint32_t Gsn,
                                    OnReply<ResGetJackpotHiddenItems> callback) {
    ask(ReqGetJackpotHiddenItems{.GachaType = GachaType, .Gsn = Gsn}, callback);
}

void MClient::ChoiceJackpotHiddenItem(uint32_t Gsn, uint32_t GachaType, uint32_t position, uint32_t grade,
                                      OnReply<ResChoiceJackpotHiddenItem> callback) {
    // This call takes Gsn before GachaType, the reverse of the other two hidden item calls, and
    // the field names put them right. With arguments 7, 2, 3, 4 the request has Gsn 7, GachaType
    // 2, ChoicePosition 3 and ChoiceId 4, so grade ends up as the ChoiceId.
    const ReqChoiceJackpotHiddenItem request{
        .GachaType = GachaType, .Gsn = Gsn, .ChoicePosition = position, .ChoiceId = grade};
    ask(request, callback);
}

// Takes GachaType first again, as GetJackpotHiddenItems does.
void MClient::CompleteJackpotHiddenItem(uint32_t GachaType, uint32_t Gsn,
                                        OnReply<ResCompleteJackpotHiddenItem> callback) {
    ask(ReqCompleteJackpotHiddenItem{.GachaType = GachaType, .Gsn = Gsn}, callback);
}

// The list goes out whole, even when it is empty. SellGachaStorage takes the same record type, so
// the function called is what decides between taking and selling.
void MClient::GetGachaStorage(const Records<TargetSelectItemInfo>& list,
                              OnReply<ResGetGachaStorage> callback) {
    ask(ReqGetGachaStorage{.listTargetSelectItemInfo = list}, callback);
}

void MClient::SellGachaStorage(const Records<TargetSelectItemInfo>& list,
                               OnReply<ResSellGachaStorage> callback) {
    ask(ReqSellGachaStorage{.listTargetSelectItemInfo = list}, callback);
}

}  // namespace halvard
