#pragma once

// Settings that the server keeps for the character.

#include <string>

#include "client/game/connection/OnReply.h"

namespace halvard {

enum class eGameOptionType : int32_t;

namespace MClient {

// False if the text was not sent.
bool SaveClientDataOption(const std::string& strData);
bool SaveClientDataNPCShop(const std::string& strData);
bool SaveClientDataSellShop(const std::string& strData);
bool SaveClientDataStorage(const std::string& strData);
void SetOptionData(eGameOptionType type, uint32_t value);

}  // namespace MClient
}  // namespace halvard
