/*
 * Sends gacha requests for bonus selection, jackpot items, hidden items and the gacha storage.
 * Requests with one value are built by with, whose member pointer picks both the request type and
 * the field to set; the others are filled field by field. Either way ask receives the request and
 * the callback. Nothing is kept between calls, so the caller carries the numbers from one step to
 * the next.
 */
#include "client/net/requests/GachaRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/gacha.h"

namespace halvard {

void MClient::EquipGachaSelectBonus(uint32_t Group, OnReply<ResEquipGachaSelectBonus> callback) {
    ask(with(&ReqEquipGachaSelectBonus::GroupId, Group), callback);
}

void MClient::GetJackpotBonusEquipItems(uint32_t gsn, OnReply<ResGetJackpotBonusEquipItems> callback) {
    ask(with(&ReqGetJackpotBonusEquipItems::gsn, gsn), callback);
}

// Takes an index rather than the gsn used by GetJackpotBonusEquipItems. Both are uint32_t, so the
// compiler won't notice one passed for the other; the pet and polymorph pairs work the same way.
void MClient::EndJackpotBonusEquipItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusEquipItems> callback) {
    ask(with(&ReqEndJackpotBonusEquipItems::CurrentIdx, CurrentIdx), callback);
}

void MClient::GetJackpotBonusPetItems(uint32_t gsn, OnReply<ResGetJackpotBonusPetItems> callback) {
    ask(with(&ReqGetJackpotBonusPetItems::gsn, gsn), callback);
}

void MClient::EndJackpotBonusPetItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusPetItems> callback) {
    ask(with(&ReqEndJackpotBonusPetItems::CurrentIdx, CurrentIdx), callback);
}

void MClient::GetJackpotBonusPolymorphItems(uint32_t gsn,
                                            OnReply<ResGetJackpotBonusPolymorphItems> callback) {
    ask(with(&ReqGetJackpotBonusPolymorphItems::gsn, gsn), callback);
}

void MClient::EndJackpotBonusPolymorphItems(uint32_t CurrentIdx,
                                            OnReply<ResEndJackpotBonusPolymorphItems> callback) {
    ask(with(&ReqEndJackpotBonusPolymorphItems::CurrentIdx, CurrentIdx), callback);
}

void MClient::GetJackpotHiddenItems(uint32_t GachaType, uint32_t Gsn,
                                    OnReply<ResGetJackpotHiddenItems> callback) {
    ReqGetJackpotHiddenItems request;
    request.GachaType = GachaType;
    request.Gsn = Gsn;
    ask(request, callback);
}

// Gsn comes before GachaType here, the reverse of GetJackpotHiddenItems and
// CompleteJackpotHiddenItem. For type 2 and gsn 900, call this with (900, 2, ...) but those with
// (2, 900, ...); a swap compiles silently.
void MClient::ChoiceJackpotHiddenItem(uint32_t Gsn, uint32_t GachaType, uint32_t position, uint32_t grade,
                                      OnReply<ResChoiceJackpotHiddenItem> callback) {
    ReqChoiceJackpotHiddenItem request;
    request.Gsn = Gsn;
    request.GachaType = GachaType;
    request.ChoicePosition = position;
    // The grade argument travels as ChoiceId, separate from the position above.
    request.ChoiceId = grade;
    ask(request, callback);
}

void MClient::CompleteJackpotHiddenItem(uint32_t GachaType, uint32_t Gsn,
                                        OnReply<ResCompleteJackpotHiddenItem> callback) {
    ReqCompleteJackpotHiddenItem request;
    request.GachaType = GachaType;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::GetGachaStorage(const Records<TargetSelectItemInfo>& list,
                              OnReply<ResGetGachaStorage> callback) {
    ask(with(&ReqGetGachaStorage::listTargetSelectItemInfo, list), callback);
}

// Takes the same record list type as GetGachaStorage, so only the function chosen decides between
// taking and selling.
void MClient::SellGachaStorage(const Records<TargetSelectItemInfo>& list,
                               OnReply<ResSellGachaStorage> callback) {
    ask(with(&ReqSellGachaStorage::listTargetSelectItemInfo, list), callback);
}

}  // namespace halvard
