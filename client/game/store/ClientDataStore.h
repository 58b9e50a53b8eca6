#pragma once

// The settings as the server has them (client/game/rules/settings/ServerSaveConfigLogic.h).

#include <optional>
#include <string>

#include "client/game/store/Store.h"

namespace halvard {

struct ClientDataStore : Store<ClientDataStore> {
    std::optional<std::string> strClientDataOption;  // none until a character has logged in
    std::string strClientDataNPCShop, strClientDataSellShop, strClientDataStorage;
};

}  // namespace halvard
