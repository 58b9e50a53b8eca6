/*
 * Files incoming mails and letters into their lists by Gsn and tells the interface about them.
 * Both kinds of mail share one path, which fires an event and updates the red dots; letters
 * instead raise a red dot by their type.
 */
#include "client/net/store/MailStore.h"

#include "client/base/EventListner.h"
#include "client/net/events/SocialEvents.h"
#include "client/net/protocol/mail.h"
#include "client/ui/reddot/RedDotManager.h"

namespace halvard {

static void addMail(Records<MailInfo>& mails, const Rec<MailInfo>& mail) {
    // When merge returns false, neither the event nor the red dot follows.
    if (!merge(mails, mail, &MailInfo::MailGsn)) return;
    fire(UpdateMailInfo);
    RedDotManager::UpdateEvent(ERedDotEvents::MAIL_GET);
}

MailStore::MailStore() : m_UnitMessageLimitInfo(makeRec<UnitMessageLimitInfo>()) {}

void MailStore::AddUnitMailInfo(const Rec<MailInfo>& mail) {
    addMail(UnitMailInfos, mail);
}

void MailStore::AddAccountMailInfo(const Rec<MailInfo>& mail) {
    addMail(AccountMailInfos, mail);
}

void MailStore::AddUnitMessageInfo(const Rec<UnitMessageInfo>& letter) {
    using T = UnitMessageInfo;
    const size_t before = UnitMessageInfos.size();
    merge(UnitMessageInfos, letter, &T::Gsn, &T::ExpireDT, &T::CreateDT, &T::StateType, &T::LockType,
          &T::SenderGsn, &T::InfoMsg, &T::TitleMsg, &T::SenderNickName);
    // Only a letter that lengthens the list is announced: if 3 letters are still 3 after the
    // merge, no red dot is raised.
    if (UnitMessageInfos.size() == before) return;

    using enum ERedDotEvents;
    using enum ERedDotPoints;
    const auto type = LetterType(*letter->msg_type);
    if (type == LetterType::Personal)
        RedDotManager::AddEventAction(MESSAGE_PERSONAL, HUD_MENU_MAIL_TAB_MESSAGE_PERSONAL, letter->Gsn);
    if (type == LetterType::Guild)
        RedDotManager::AddEventAction(MESSAGE_GUILD, HUD_MENU_MAIL_TAB_MESSAGE_GUILD, letter->Gsn);
}

}  // namespace halvard
