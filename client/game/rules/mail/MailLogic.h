#pragma once

// What screens ask of mail and letters.

#include <cstdint>
#include <vector>

#include "engine/objects/Action.h"

namespace halvard::UILogic {

// The group, from 1 to 4, in which a type of the mail table is listed.
constexpr uint32_t GetConvertMailType(uint32_t type) {
    return type >= 2 && type <= 4 ? type : 1;
}

void ServerGetMail(uint32_t MailType, const std::vector<uint64_t>& MailGsns, Action<bool> callback);
void OnServerUnitMessageDelete(uint64_t Gsn, Action<bool> callback);

// These call back when all is done, whatever the server has refused.
void takeMails(const std::vector<uint64_t>& serials, Action<> done);
void deleteLetters(std::vector<uint64_t> serials, Action<> done);  // but for locked ones

}  // namespace halvard::UILogic
