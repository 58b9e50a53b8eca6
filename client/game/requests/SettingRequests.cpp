/*
 * Sends the character's settings to the server without waiting for a reply. The four texts pass
 * through unread, one message type for each.
 */
#include "client/game/requests/SettingRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/settings.h"

namespace halvard {

// The result tells whether the message was sent, not whether the server has stored it.
bool MClient::SaveClientDataOption(const std::string& strData) {
    return send(ReqSaveClientDataOption{.SaveStrData = strData});
}

bool MClient::SaveClientDataNPCShop(const std::string& strData) {
    return send(ReqSaveClientDataNPCShop{.SaveStrData = strData});
}

bool MClient::SaveClientDataSellShop(const std::string& strData) {
    return send(ReqSaveClientDataSellShop{.SaveStrData = strData});
}

bool MClient::SaveClientDataStorage(const std::string& strData) {
    return send(ReqSaveClientDataStorage{.SaveStrData = strData});
}

// The message takes a list, so a single option is wrapped as a list of one.
void MClient::SetOptionData(eGameOptionType type, uint32_t value) {
    const GameOptionInfo option{.GameOptionType = type, .OptionValue = value};
    send(ReqSetOptionData{.listGameOptionInfo = {makeRec<GameOptionInfo>(option)}});
}

}  // namespace halvard
