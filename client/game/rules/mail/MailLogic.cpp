/*
 * Runs the requests that take mails and delete letters, one after another. takeMails makes a pass
 * for each of two receiving types, and deleteLetters sends one request per letter. Both check the
 * serials against MailStore first, drop what does not fit, and call done at the end without saying
 * whether a request failed.
 */
#include "client/game/rules/mail/MailLogic.h"

#include "client/data/EventLookups.h"
#include "client/data/tables/MailLowData.h"
#include "client/game/requests/MailRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/mail/MailLists.h"
#include "client/game/store/LetterBadge.h"
#include "client/net/protocol/mail.h"
#include "client/services/RedDotManager.h"

namespace halvard::UILogic {

void ServerGetMail(uint32_t MailType, const std::vector<uint64_t>& MailGsns, Action<bool> callback) {
    MClient::GetMail(MailType, MailGsns, replyTo([callback](bool success) {
                         callback(success);
                         RedDotManager::UpdateEvent(ERedDotEvents::MAIL_GET);
                     }));
}

void OnServerUnitMessageDelete(uint64_t Gsn, Action<bool> callback) {
    MClient::UnitMessageDelete(Gsn, replyTo(callback));
}

// A request takes mails of one receiving type only.
static void takeOfType(uint32_t type, std::vector<uint64_t> serials, Action<> done) {
    // Mails that have left the store or have no table row drop out too.
    std::erase_if(serials, [type](uint64_t gsn) {
        const auto mail = MailStore::instance()->GetMail(gsn);
        const auto row = mail ? LowDataMgr::GetMailInfo(uint32_t(mail->MailId)) : nullptr;
        return !row || row->ReceivingType != type;
    });
    if (serials.empty()) return done();
    // The result is ignored, so a failure with type 0 does not keep type 1 from being tried.
    ServerGetMail(type, serials, [done](bool) { done(); });
}

void takeMails(const std::vector<uint64_t>& serials, Action<> done) {
    takeOfType(0, serials, [serials, done] { takeOfType(1, serials, done); });
}

void deleteLetters(std::vector<uint64_t> serials, Action<> done) {
    // Runs again before each request, since a letter may have been locked or deleted while the
    // last answer was awaited.
    std::erase_if(serials, [](uint64_t gsn) {
        const auto letter = MailStore::instance()->GetLetter(gsn);
        return !letter || letter->StateType != 0 || isLocked(*letter);
    });
    if (serials.empty()) return done();
    const auto letter = MailStore::instance()->GetLetter(serials.front());
    // Taken out before the request, so a letter that fails is not tried again and the recursion
    // ends.
    serials.erase(serials.begin());
    OnServerUnitMessageDelete(letter->Gsn, [letter, serials, done](bool success) {
        const auto [event, point] = badgeOf(LetterType(*letter->msg_type));
        if (success) RedDotManager::RemoveEventAction(event, point, letter->Gsn);
        deleteLetters(serials, done);
    });
}

}  // namespace halvard::UILogic
