#pragma once

// Settings that the server keeps for the character.

#include <string>

#include "client/net/protocol/forward/settings.h"

namespace halvard::MClient {

// False if the text was not sent.
bool SaveClientDataOption(const std::string& strData);
bool SaveClientDataNPCShop(const std::string& strData);
bool SaveClientDataSellShop(const std::string& strData);
bool SaveClientDataStorage(const std::string& strData);
void SetOptionData(eGameOptionType type, uint32_t value);

}  // namespace halvard::MClient
