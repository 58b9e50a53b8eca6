/*
 * Passes mail and letter calls to ask as single requests, with no check of names, texts or
 * serials. GetMail takes a list of serials, while locking and deleting handle one letter per call.
 */
#include "client/game/requests/MailRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/mail.h"

namespace halvard::MClient {

void GetMail(uint32_t MailType, const std::vector<uint64_t>& MailGsns, OnReply<ResGetMail> callback) {
    ask(ReqGetMail{.MailType = MailType, .MailGsns = MailGsns}, callback);
}

void UnitSendMessage(uint32_t SendType, const std::string& TargetNickName, const std::string& Title,
                     const std::string& Info, OnReply<ResSendMessage> callback) {
    // SendType is the first parameter but the last field, because the designators follow the
    // request's own order.
    const ReqSendMessage request{
        .TargetNickName = TargetNickName, .TitleMsg = Title, .InfoMsg = Info, .SendType = SendType};
    ask(request, callback);
}

void UnitMessageLock(uint64_t Gsn, OnReply<ResUnitMessageLock> callback) {
    ask(ReqUnitMessageLock{.MessageGsn = Gsn}, callback);
}

void UnitMessageDelete(uint64_t Gsn, OnReply<ResUnitMessageDelete> callback) {
    ask(ReqUnitMessageDelete{.MessageGsn = Gsn}, callback);
}

}  // namespace halvard::MClient
