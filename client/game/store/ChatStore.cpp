/*
 * Builds chat lines, puts them at the front of a list of limited length and fires an event after
 * each addition. Lines given to AddChatInfo, among them the notices of logins and logouts, are
 * checked for a logged-in character and a blocked sender. The other system lines go straight to
 * keepLine and skip both checks.
 */
#include "client/game/store/ChatStore.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/chat.h"
#include "engine/text/Text.h"

namespace halvard {

namespace {

template <class T>
void putFirst(std::vector<T>& list, T newest, size_t most) {
    // One entry goes in and at most one leaves: with a limit of 100, the 101st line pushes out the
    // oldest. The limit holds only while additions come through here.
    list.insert(list.begin(), std::move(newest));
    if (list.size() > most) list.pop_back();
}

void keepLine(Records<ChatInfo>& lines, ChatInfo line) {
    putFirst(lines, makeRec<ChatInfo>(std::move(line)), 100);
    fire(ChattingUpdate);
}

ChatInfo systemLine(const std::string& text, bool tintsName = true, bool tintsText = true) {
    constexpr uint32_t system = 10000144;
    return {.eChattingType = EChattingType::EChattingType_System,
            .NickName = GetLocale(system),
            .Msg = text,
            .isMarkup = true,
            .isuseColorTintNick = tintsName,
            .isUseColorTintMsg = tintsText};
}

}  // namespace

bool ChatStore::AddChatInfo(ChatInfo line) {
    if (NetData::instance()->MainUserInfo->NickName->empty()) return false;
    // Login notices have the Cuid 0. They pass as long as no slot with the TargetGsn 0 is listed,
    // which AddChattingBlockUserInfo sees to.
    if (findBy(ChattingBlockUserInfos, &ChattingBlockUserInfo::TargetGsn, line.Cuid)) return false;
    keepLine(ChatInfos, std::move(line));
    return true;
}

void ChatStore::AddEnterUserChatting(const std::string& TitleName, const std::string& NickName) {
    constexpr uint32_t loggedIn = 19000422;
    // The line counts as markup, so tags in a nickname have to be escaped or they would be read as
    // formatting.
    AddChatInfo(systemLine(GetLocale(loggedIn, TitleName, escapeTags(NickName))));
}

void ChatStore::DelEnterUserChatting(const std::string& TitleName, const std::string& NickName) {
    constexpr uint32_t loggedOut = 19000635;
    AddChatInfo(systemLine(GetLocale(loggedOut, TitleName, escapeTags(NickName))));
}

void ChatStore::AddSystemChatting(const std::string& Msg, bool IsUseColorTint) {
    keepLine(ChatInfos, systemLine(Msg, IsUseColorTint, IsUseColorTint));
}

void ChatStore::AddSystemChattingColorNickName(const std::string& Msg) {
    // Only the name is tinted, so that the text keeps the colours of its own tags.
    keepLine(ChatInfos, systemLine(Msg, true, false));
}

void ChatStore::AddSystemChattingInfo(const std::string& Nickname, const std::string& Msg,
                                      EChattingType group, bool IsUseColorTintNick, bool IsUseColorTintMsg) {
    keepLine(ChatInfos, {.eChattingType = group,
                         .NickName = Nickname,
                         .Msg = Msg,
                         .isMarkup = true,
                         .isuseColorTintNick = IsUseColorTintNick,
                         .isUseColorTintMsg = IsUseColorTintMsg});
}

void ChatStore::AddChattingBlockUserInfo(const Rec<ChattingBlockUserInfo>& slot) {
    // A freed slot comes with the TargetGsn 0. The merge first writes that over the slot's old
    // entry, and removeBy then drops it; in the reverse order the empty entry would stay.
    merge(ChattingBlockUserInfos, slot, &ChattingBlockUserInfo::Slot);
    removeBy(ChattingBlockUserInfos, &ChattingBlockUserInfo::TargetGsn, 0u);
}

bool ChatStore::isBlocked(const std::string& nickname) const {
    // This goes by the name stored in the slot, while AddChatInfo goes by the sender's number.
    return bool(findBy(ChattingBlockUserInfos, &ChattingBlockUserInfo::NickName, nickname));
}

void ChatStore::AddChattingStr(const std::string& str) {
    // Repeated texts are not looked for, so the same text sent twice takes two of the four places.
    putFirst(ChattingStrs, str, 4);
    fire(AddChatting);
}

}  // namespace halvard
