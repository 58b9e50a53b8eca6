#include "client/net/requests/GachaRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/gacha.h"

namespace halvard {

void MClient::EquipGachaSelectBonus(uint32_t Group, OnReply<ResEquipGachaSelectBonus> callback) {
    ReqEquipGachaSelectBonus request;
    request.GroupId = Group;
    ask(request, callback);
}

void MClient::GetJackpotBonusEquipItems(uint32_t gsn, OnReply<ResGetJackpotBonusEquipItems> callback) {
    ReqGetJackpotBonusEquipItems request;
    request.gsn = gsn;
    ask(request, callback);
}

void MClient::EndJackpotBonusEquipItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusEquipItems> callback) {
    ReqEndJackpotBonusEquipItems request;
    request.CurrentIdx = CurrentIdx;
    ask(request, callback);
}

void MClient::GetJackpotBonusPetItems(uint32_t gsn, OnReply<ResGetJackpotBonusPetItems> callback) {
    ReqGetJackpotBonusPetItems request;
    request.gsn = gsn;
    ask(request, callback);
}

void MClient::EndJackpotBonusPetItems(uint32_t CurrentIdx, OnReply<ResEndJackpotBonusPetItems> callback) {
    ReqEndJackpotBonusPetItems request;
    request.CurrentIdx = CurrentIdx;
    ask(request, callback);
}

void MClient::GetJackpotBonusPolymorphItems(uint32_t gsn,
                                            OnReply<ResGetJackpotBonusPolymorphItems> callback) {
    ReqGetJackpotBonusPolymorphItems request;
    request.gsn = gsn;
    ask(request, callback);
}

void MClient::EndJackpotBonusPolymorphItems(uint32_t CurrentIdx,
                                            OnReply<ResEndJackpotBonusPolymorphItems> callback) {
    ReqEndJackpotBonusPolymorphItems request;
    request.CurrentIdx = CurrentIdx;
    ask(request, callback);
}

void MClient::GetJackpotHiddenItems(uint32_t GachaType, uint32_t Gsn,
                                    OnReply<ResGetJackpotHiddenItems> callback) {
    ReqGetJackpotHiddenItems request;
    request.GachaType = GachaType;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::ChoiceJackpotHiddenItem(uint32_t Gsn, uint32_t GachaType, uint32_t position, uint32_t grade,
                                      OnReply<ResChoiceJackpotHiddenItem> callback) {
    ReqChoiceJackpotHiddenItem request;
    request.Gsn = Gsn;
    request.GachaType = GachaType;
    request.ChoicePosition = position;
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
    ReqGetGachaStorage request;
    request.listTargetSelectItemInfo = list;
    ask(request, callback);
}

void MClient::SellGachaStorage(const Records<TargetSelectItemInfo>& list,
                               OnReply<ResSellGachaStorage> callback) {
    ReqSellGachaStorage request;
    request.listTargetSelectItemInfo = list;
    ask(request, callback);
}

}  // namespace halvard
