/*
 * Declares the calls for collecting mail and for sending, locking and deleting letters; their
 * callbacks have no default, so a caller must always pass one.
 */
#pragma once

// Mail, and letters between players.

#include <string>
#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/mail.h"

namespace halvard::MClient {

void GetMail(uint32_t MailType, const std::vector<uint64_t>& MailGsns, OnReply<ResGetMail> callback);

// The three strings are recipient, title and text, in that order; a mix-up compiles.
void UnitSendMessage(uint32_t SendType, const std::string& TargetNickName, const std::string& Title,
                     const std::string& Info, OnReply<ResSendMessage> callback);
void UnitMessageLock(uint64_t Gsn, OnReply<ResUnitMessageLock> callback);
void UnitMessageDelete(uint64_t Gsn, OnReply<ResUnitMessageDelete> callback);

}  // namespace halvard::MClient
