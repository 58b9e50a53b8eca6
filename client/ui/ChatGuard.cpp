#include "client/ui/ChatGuard.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/net/NetData.h"
#include "engine/services/Preferences.h"

namespace halvard {
namespace {

constexpr std::string_view banKey = "ChattingBanDateTime";  // the start of the last ban

// The messages counted together.
struct ChatWindow : Singleton<ChatWindow> {
    DateTime start;
    int64_t count = 0;
};

int64_t limit(uint32_t configTid, int64_t fallback) {
    auto row = LowDataMgr::GetConfigInfo(configTid);
    return row ? row->ConfigValue : fallback;
}

// A start in the future comes from a clock that was set back.
bool isWithin(DateTime now, DateTime start, int64_t seconds) {
    return now >= start && now - start < TimeSpan::fromSeconds(double(seconds));
}

}  // namespace

bool UIMgr::CheckSendChat() {
    const DateTime now = NetData::instance()->ServerTime();
    const auto ban = DateTime::parse(preferences().getText(banKey));
    if (ban && isWithin(now, *ban, limit(10000914, 120))) return false;

    ChatWindow& window = ChatWindow::instance();
    if (!isWithin(now, window.start, limit(10000912, 5))) window = {{}, now, 0};
    if (++window.count <= limit(10000913, 4)) return true;
    window.start = {};
    preferences().setText(banKey, now.text());
    return false;
}

}  // namespace halvard
