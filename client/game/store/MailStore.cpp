/*
 * Merges arriving mail and letters into the lists by serial, and raises a badge for what is new.
 * Both mail boxes go through addMails; letters take a path of their own, where badgeOf picks the
 * event and the red dot.
 */
#include "client/game/store/MailStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/store/LetterBadge.h"
#include "client/net/protocol/mail.h"
#include "client/services/RedDotManager.h"

namespace halvard {

static void addMails(Records<MailInfo>& mails, const Records<MailInfo>& news) {
    bool hasNews = false;
    // The |= does not short-circuit, so every mail is merged even after the first news.
    for (const auto& mail : news) hasNews |= bool(merge(mails, mail, &MailInfo::MailGsn));
    if (!hasNews) return;
    fire(UpdateMailInfo);
    RedDotManager::UpdateEvent(ERedDotEvents::MAIL_GET);
}

MailStore::MailStore() : m_UnitMessageLimitInfo(makeRec<UnitMessageLimitInfo>()) {}

void MailStore::AddUnitMailInfo(const Records<MailInfo>& mails) {
    addMails(UnitMailInfos, mails);
}

void MailStore::AddAccountMailInfo(const Records<MailInfo>& mails) {
    addMails(AccountMailInfos, mails);
}

// The character's own box is searched first, so it wins if both hold the serial.
Rec<MailInfo> MailStore::GetMail(uint64_t gsn) const {
    const auto mail = findBy(UnitMailInfos, &MailInfo::MailGsn, gsn);
    return mail ? mail : findBy(AccountMailInfos, &MailInfo::MailGsn, gsn);
}

Rec<UnitMessageInfo> MailStore::GetLetter(uint64_t gsn) const {
    return findBy(UnitMessageInfos, &UnitMessageInfo::Gsn, gsn);
}

void MailStore::AddUnitMessageInfo(const Rec<UnitMessageInfo>& letter) {
    using T = UnitMessageInfo;
    // If the list has not grown, the letter updated one already listed and raises no badge.
    const size_t before = UnitMessageInfos.size();
    merge(UnitMessageInfos, letter, &T::Gsn, &T::ExpireDT, &T::CreateDT, &T::StateType, &T::LockType,
          &T::SenderGsn, &T::InfoMsg, &T::TitleMsg, &T::SenderNickName);
    if (UnitMessageInfos.size() == before) return;

    const auto type = LetterType(*letter->msg_type);
    // badgeOf takes whatever is not Guild for personal, so other types must stop here.
    if (type != LetterType::Personal && type != LetterType::Guild) return;
    const auto [event, point] = badgeOf(type);
    RedDotManager::AddEventAction(event, point, letter->Gsn);
}

}  // namespace halvard
