/*
 * Keeps the mail store in step with the server: collected mail, new mail, and the letters that
 * players send, lock and delete. Whatever a mail contained goes to the inventory through gain, and
 * screens are told after the stores have changed.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/store/Gain.h"
#include "client/game/store/MailStore.h"
#include "client/net/protocol/mail.h"

namespace halvard {

HANDLER(OnGetMail, ResGetMail) {
    const auto mails = MailStore::instance();
    mails->AddAccountMailInfo(message->AccountMailinfo);
    mails->AddUnitMailInfo(message->UnitMailinfo);
    gain(message->AddEquipmentInfo, message->AddItemInfo, message->AddRuneInfo, message->AddJewelInfo);
    // The mail event needs at least one changed mail, while the inventory event below is fired in
    // either case.
    if (!message->AccountMailinfo.empty() || !message->UnitMailinfo.empty()) fire(MailUpdateEvent);
    fire(InventoryUpdateEvent);
}

HANDLER(OnNotiAddMailUpdate, NotiAddMailUpdate) {
    MailStore::instance()->AddUnitMailInfo(message->listMailInfo);
    fire(MailUpdateEvent);
}

HANDLER(OnSendMessage, ResSendMessage) {
    spend(message->CostIteminfo);
    takeIfPresent(MailStore::instance()->m_UnitMessageLimitInfo, message->UnitMessageLimitinfo);
}

HANDLER(OnUnitMessageLock, ResUnitMessageLock) {
    // A letter that is not held is passed over.
    if (const auto letter = MailStore::instance()->GetLetter(message->MessageGsn))
        letter->LockType = uint32_t(*message->LockType);
}

HANDLER(OnUnitMessageDelete, ResUnitMessageDelete) {
    // Deleting just sets this state; the handler does not take the letter out of the store.
    constexpr uint32_t deleted = 1;
    if (const auto letter = MailStore::instance()->GetLetter(message->MessageGsn))
        letter->StateType = deleted;
}

HANDLER(OnNotiUnitSendMessage, NotiUnitSendMessage) {
    MailStore::instance()->AddUnitMessageInfo(message->UnitMessageinfo);
    fire(MailUpdateEvent);
}

}  // namespace halvard
