/*
 * Stores client settings with the server. The SaveClientData functions return what send reports
 * and expect no answer, whereas the inventory sorting goes through ask and its callback. The texts
 * are passed on unread.
 */
#include "client/net/requests/SettingRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/settings.h"
#include "client/net/protocol/storage.h"

namespace halvard {

bool MClient::SaveClientDataOption(const std::string& strData) {
    return send(with(&ReqSaveClientDataOption::SaveStrData, strData));
}

bool MClient::SaveClientDataNPCShop(const std::string& strData) {
    return send(with(&ReqSaveClientDataNPCShop::SaveStrData, strData));
}

bool MClient::SaveClientDataSellShop(const std::string& strData) {
    return send(with(&ReqSaveClientDataSellShop::SaveStrData, strData));
}

bool MClient::SaveClientDataStorage(const std::string& strData) {
    return send(with(&ReqSaveClientDataStorage::SaveStrData, strData));
}

void MClient::SaveInvenSortJsonData(const std::string& SortJsonData, OnReply<ResSaveInvenSort> callback) {
    ask(with(&ReqSaveInvenSort::SortJsonData, SortJsonData), callback);
}

// Sends a single option, as a list with one entry.
void MClient::SetOptionData(eGameOptionType type, uint32_t value) {
    ReqSetOptionData request;
    // The record is added first and filled through its handle afterwards, so the values end up in
    // the list's own entry.
    const auto option = request.listGameOptionInfo.emplace_back(makeRec<GameOptionInfo>());
    option->GameOptionType = type;
    option->OptionValue = value;
    send(request);
}

}  // namespace halvard
