/*
 * Sends the requests for taking mail and deleting a letter, and hands the server's answer to the
 * caller's callback.
 */
#include "client/ui/mail/MailLogic.h"

#include "client/net/requests/MailRequests.h"
#include "client/ui/logic/ServerCall.h"
#include "client/ui/reddot/RedDotManager.h"

namespace halvard::UILogic {

void ServerGetMail(uint32_t MailType, const std::vector<uint64_t>& MailGsns, Action<bool> callback) {
    MClient::GetMail(MailType, MailGsns, replyTo([callback](bool success) {
                         callback(success);
                         // Raised after the callback has run, and for a refused request as well as
                         // a granted one.
                         RedDotManager::UpdateEvent(ERedDotEvents::MAIL_GET);
                     }));
}

void OnServerUnitMessageDelete(uint64_t Gsn, Action<bool> callback) {
    MClient::UnitMessageDelete(Gsn, replyTo(callback));
}

}  // namespace halvard::UILogic
