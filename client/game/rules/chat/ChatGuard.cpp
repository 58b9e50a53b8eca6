/*
 * Limits how fast the player can chat. CheckSendChat counts messages in a window held in memory
 * and, once the limit is reached, writes the server's time to the preferences as the start of a
 * ban. While that ban lasts, messages are refused without being counted.
 */
#include "client/game/rules/chat/ChatGuard.h"

#include "client/data/ConfigLookups.h"
#include "client/game/store/NetData.h"
#include "engine/core/Log.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

constexpr std::string_view banKey = "ChattingBanDateTime";  // the start of the last ban

constexpr uint32_t windowSeconds = 10000912, countLimit = 10000913,
                   banSeconds = 10000914;  // in the configuration

// A start in the future comes from a clock that was set back.
bool isWithin(DateTime now, DateTime start, int64_t seconds) {
    return now >= start && now - start < TimeSpan::fromSeconds(double(seconds));
}

bool isBanned(DateTime now) {
    // A text that cannot be parsed, as when none was saved, means no ban.
    const auto ban = DateTime::parse(preferences().getText(banKey));
    return ban && isWithin(now, *ban, LowDataMgr::GetConfigValue(banSeconds, 120));
}

// The messages counted together.
struct ChatWindow : Singleton<ChatWindow> {
    DateTime start;
    int64_t count = 0;

    bool runs(DateTime now) const {
        return isWithin(now, start, LowDataMgr::GetConfigValue(windowSeconds, 5));
    }
};

}  // namespace

bool UIMgr::IsChatBan() {
    const DateTime now = NetData::instance()->ServerTime();
    const ChatWindow& window = ChatWindow::instance();
    // With the default values, four messages within 5 seconds pass and the fifth is refused.
    return isBanned(now) || (window.runs(now) && window.count >= LowDataMgr::GetConfigValue(countLimit, 4));
}

bool UIMgr::CheckSendChat() {
    const DateTime now = NetData::instance()->ServerTime();
    ChatWindow& window = ChatWindow::instance();
    if (IsChatBan()) {
        logMessage("Chat Ban!");
        // A running ban is not written again, so further tries do not prolong it.
        if (isBanned(now)) return false;
        // Without this, a ban set shorter than the window would be followed at once by another.
        window.start = {};
        preferences().setText(banKey, now.text());
        return false;
    }
    if (!window.runs(now)) window = {{}, now, 0};
    ++window.count;
    logMessage(formatText("Send Chat {0}", window.count));
    return true;
}

void UIMgr::ForgetUnsentChat() {
    --ChatWindow::instance().count;
}

}  // namespace halvard
