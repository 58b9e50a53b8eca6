/*
 * Remembers, for personal and for guild letters, the numbers of those that have been read. Both
 * kinds go through markRead, which adds a number, prunes the list, saves it and then refreshes the
 * badge.
 */
#include "client/game/rules/mail/RedDotGlobalData.h"

#include "client/game/rules/mail/MailLists.h"
#include "client/net/protocol/mail.h"
#include "client/services/RedDotManager.h"

namespace halvard {

static bool isLetterGone(uint64_t gsn) {
    const auto letter = MailStore::instance()->GetLetter(gsn);
    return !letter || !isLive(*letter);
}

static void markRead(RedDotGlobalData& data, std::vector<uint64_t>& read, uint64_t gsn, ERedDotEvents badge) {
    if (std::ranges::count(read, gsn)) return;
    read.push_back(gsn);
    // Pruning takes the new number out again if its letter is gone, and it is reached only when a
    // number has been added.
    std::erase_if(read, isLetterGone);
    data.Save();
    RedDotManager::UpdateEvent(badge);
}

bool RedDotGlobalData::IsValidPersonalMessage(uint64_t inGsn) {
    return std::ranges::count(GetData().PersonalMessageList, inGsn) > 0;
}

bool RedDotGlobalData::IsValidGuildMessage(uint64_t inGsn) {
    return std::ranges::count(GetData().GuildMessageList, inGsn) > 0;
}

void RedDotGlobalData::Save_PersonalMessageGsn(uint64_t inGsn) {
    markRead(*this, GetData().PersonalMessageList, inGsn, ERedDotEvents::MESSAGE_PERSONAL);
}

void RedDotGlobalData::Save_GuildMessageGsn(uint64_t inGsn) {
    markRead(*this, GetData().GuildMessageList, inGsn, ERedDotEvents::MESSAGE_GUILD);
}

}  // namespace halvard
