/*
 * Sends requests to collect mail and to send, lock or delete messages, passing each to ask with
 * its callback.
 */
#include "client/net/requests/MailRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/mail.h"

namespace halvard::MClient {

// One MailType applies to the whole list, so mail of different types needs separate calls.
void GetMail(uint32_t MailType, const std::vector<uint64_t>& MailGsns, OnReply<ResGetMail> callback) {
    ReqGetMail request;
    request.MailType = MailType;
    request.MailGsns = MailGsns;
    ask(request, callback);
}

// Three strings in a row, nickname, title and body, compile in any order.
void UnitSendMessage(uint32_t SendType, const std::string& TargetNickName, const std::string& Title,
                     const std::string& Info, OnReply<ResSendMessage> callback) {
    ReqSendMessage request;
    request.SendType = SendType;
    request.TargetNickName = TargetNickName;
    request.TitleMsg = Title;
    request.InfoMsg = Info;
    ask(request, callback);
}

void UnitMessageLock(uint64_t Gsn, OnReply<ResUnitMessageLock> callback) {
    ask(with(&ReqUnitMessageLock::MessageGsn, Gsn), callback);
}

void UnitMessageDelete(uint64_t Gsn, OnReply<ResUnitMessageDelete> callback) {
    ask(with(&ReqUnitMessageDelete::MessageGsn, Gsn), callback);
}

}  // namespace halvard::MClient
