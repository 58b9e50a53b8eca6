/*
 * Selects from MailStore what each tab of the mail screen shows. Mails are matched to a tab
 * through their table row, letters through their own type, and both are sorted by date; serialsIn
 * hides the difference. The lists are built anew on each call, so they follow the store and the
 * clock. The remaining checks tell whether a letter may be locked and whether a mail's content
 * fits into the bag.
 */
#include "client/game/rules/mail/MailLists.h"

#include "client/data/ConfigLookups.h"
#include "client/data/EventLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/MailLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/mail/MailLogic.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/mail.h"

namespace halvard {
namespace {

void putNewestFirst(auto& records) {
    std::ranges::stable_sort(records, std::greater(),
                             [](const auto& record) { return UILogic::GetDate(record->CreateDT); });
}

struct ListedMail {
    MailTab tab;
    // Read once when the filter is made, so that all mails of one pass are measured against the
    // same moment.
    DateTime now = UILogic::serverTime();

    bool operator()(const Rec<MailInfo>& mail) const {
        const auto row = LowDataMgr::GetMailInfo(uint32_t(mail->MailId));
        // Tabs count from 0 and converted types from 1: Normal (0) takes type 1, Cash (1) takes
        // type 2. A mail without a table row is in no tab.
        return row && UILogic::GetConvertMailType(row->MailType) == uint32_t(tab) + 1 &&
               isWaiting(*mail, now);
    }
};

size_t keptLetters(LetterType type) {
    constexpr uint32_t personal = 10000603;
    return size_t(type == LetterType::Personal
                      ? LowDataMgr::GetConfigValue(personal, INT32_MAX)
                      : LowDataMgr::GetConfigValue("GuildMailSaveMaxCount", INT32_MAX));
}

}  // namespace

// The serials are Gsn for letters and MailGsn for mails, so they mean something only together with
// their tab.
std::vector<uint64_t> serialsIn(MailTab tab) {
    std::vector<uint64_t> serials;
    if (hasLetters(tab))
        for (const auto& letter : lettersOf(letterTypeOf(tab))) serials.push_back(letter->Gsn);
    else
        for (const auto& mail : mailsIn(tab)) serials.push_back(mail->MailGsn);
    return serials;
}

Records<MailInfo> mailsIn(MailTab tab) {
    const auto store = MailStore::instance();
    const ListedMail isListed{tab};
    Records<MailInfo> mails;
    std::ranges::copy_if(store->AccountMailInfos, std::back_inserter(mails), isListed);
    std::ranges::copy_if(store->UnitMailInfos, std::back_inserter(mails), isListed);
    // Sorted after both sources are joined, so account and unit mails mix by date.
    putNewestFirst(mails);
    return mails;
}

bool hasMailIn(MailTab tab) {
    const auto store = MailStore::instance();
    const ListedMail isListed{tab};
    return std::ranges::any_of(store->AccountMailInfos, isListed) ||
           std::ranges::any_of(store->UnitMailInfos, isListed);
}

Records<UnitMessageInfo> lettersOf(LetterType type) {
    Records<UnitMessageInfo> letters;
    std::ranges::copy_if(
        MailStore::instance()->UnitMessageInfos, std::back_inserter(letters),
        [type](const auto& letter) { return LetterType(*letter->msg_type) == type && isLive(*letter); });
    putNewestFirst(letters);
    if (letters.size() > keptLetters(type)) {
        // With room for 3 and A, B, C, D, E from new to old, C and E locked, this gives C, E, A,
        // B, D; the cut leaves C, E, A and the sort makes it A, C, E. The partition must be
        // stable, or the cut would not drop the oldest. If more are locked than fit, the oldest
        // locked ones go too.
        std::ranges::stable_partition(letters, [](const auto& letter) { return isLocked(*letter); });
        letters.resize(keptLetters(type));
        putNewestFirst(letters);
    }
    return letters;
}

bool isLive(const UnitMessageInfo& letter) {
    return letter.StateType == 0 && UILogic::ExpireCheck(letter.ExpireDT);
}

bool isLocked(const UnitMessageInfo& letter) {
    return letter.LockType != 0;
}

// Strictly less: with a limit of 5, four locked letters allow another and five do not. Deleted or
// expired letters take up no place.
bool mayLockAnother(LetterType type) {
    constexpr uint32_t mostLocked = 10000607;
    const auto counts = [type](const auto& letter) {
        return LetterType(*letter->msg_type) == type && letter->StateType == 0 && isLocked(*letter) &&
               UILogic::IsValidEndDate(letter->ExpireDT);
    };
    return std::ranges::count_if(MailStore::instance()->UnitMessageInfos, counts) <
           LowDataMgr::GetConfigValue(mostLocked);
}

bool hasRoomForContentOf(const MailInfo& mail) {
    using enum eItemType;
    const auto kind = eItemType(*mail.ContentsType);
    if (kind == eItemType_None) return true;
    // Runes are counted apart from items, as the second argument.
    if (kind == eItemType_Rune) return UILogic::hasRoomFor(0, 1);
    // Any other kind leaves item null and so asks for a slot, as does an item that the table does
    // not know.
    const auto item = kind == eItemType_Item ? LowDataMgr::GetItemInfo(uint32_t(mail.ContentsGsn)) : nullptr;
    const bool needsNoSlot =
        item && (!item->UsedByInventory || InventoryStore::instance()->GetItemCount(item->TID) != 0);
    return needsNoSlot || UILogic::hasRoomFor(1, 0);
}

}  // namespace halvard
