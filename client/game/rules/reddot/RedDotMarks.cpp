/*
 * Keeps a 64-bit mask for each badge, with one bit per event that marks it, and calls whoever
 * listens to that badge. Several events can share a badge: it shows until the last bit whose
 * content is open is gone. UpdateRedDotPoint changes the mask and then tells the listeners,
 * whereas AddRedDotPoint and RemoveRedDotPoint alone tell nobody.
 */
#include "client/game/rules/reddot/RedDotMarks.h"

#include <algorithm>

#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/services/RedDotManager.h"

namespace halvard {

// Each event needs a bit of its own in a uint64_t.
static_assert(redDotEventCount <= 64);

static uint64_t markOf(ERedDotEvents event) {
    // Event value 5 gives 32. The 1 is widened first, as an int could not be shifted far enough
    // for the higher events.
    return uint64_t(1) << size_t(event);
}

// What is closed lights no badge: nobody could put it out.
static uint64_t marksOfClosed() {
    using enum ERedDotEvents;
    using enum eServerContentsOpenFlag;
    constexpr std::pair<ERedDotEvents, eServerContentsOpenFlag> contents[] = {
        {ATTENDANCE, Daily},
        {CASHSHOP_SUPPLY, CashShop},
        {SHOP_GACHASTORAGE, CashShop},
        {TRADEMARKET_CALCULATE, TradeMarket},
        {ENCHANT_AWAKEN, EquipmentAwakening},
        {ENCHANT_OPTION_CHANGE, EquipmentAwakening},
        {RUNE_WEAR, UIRune},
        {CHECK_RUNE, UIRune},
        {GET_NEW_RUNE, UIRune}};
    uint64_t marks = 0;
    // Worked out at each query, so marks of closed contents stay stored and count again once the
    // content opens.
    for (const auto& [event, content] : contents)
        if (!UIContentsDefineSetting::IsOpenContents(content)) marks |= markOf(event);
    return marks;
}

void RedDotMarks::darken() {
    // Emptied before the listeners run, so they already read their badge as dark. The listeners
    // themselves stay registered.
    for (const auto& [badge, marks] : std::exchange(RedDotPointDic, {}))
        RedDotManager::TriggerPointEvent(badge.point, badge.id);
}

namespace RedDotManager {

bool IsShowRedDot(ERedDotPoints point, uint64_t id) {
    const auto& badges = RedDotMarks::instance().RedDotPointDic;
    const auto badge = badges.find({point, id});
    // Uses find, because the index operator would leave an entry with an empty mask behind.
    return badge != badges.end() && (badge->second & ~marksOfClosed());
}

void AddRedDotPoint(ERedDotEvents event, ERedDotPoints point, uint64_t id) {
    RedDotMarks::instance().RedDotPointDic[{point, id}] |= markOf(event);
}

void RemoveRedDotPoint(ERedDotEvents event, ERedDotPoints point, uint64_t id) {
    auto& badges = RedDotMarks::instance().RedDotPointDic;
    const auto badge = badges.find({point, id});
    if (badge == badges.end()) return;
    badge->second &= ~markOf(event);
    // Removing bit 3 from a mask of 40 leaves 32 and the badge stays; at 0 the entry goes.
    if (!badge->second) badges.erase(badge);
}

void UpdateRedDotPoint(ERedDotEvents event, ERedDotPoints point, uint64_t id, bool inFlag) {
    (inFlag ? AddRedDotPoint : RemoveRedDotPoint)(event, point, id);
    // Fires even if the mask did not change.
    TriggerPointEvent(point, id);
}

void TriggerPointEvent(ERedDotPoints point, uint64_t id) {
    const auto& badges = RedDotMarks::instance().EventMap;
    const auto badge = badges.find({point, id});
    if (badge == badges.end()) return;
    const auto listeners = badge->second;  // a dot that is switched may add and remove some
    for (const auto& listener : listeners) listener();
}

void RegisterPointEvent(ERedDotPoints point, uint64_t id, Action<> listener) {
    RedDotMarks::instance().EventMap[{point, id}].push_back(std::move(listener));
}

void RemovePointEvent(ERedDotPoints point, uint64_t id, const Action<>& listener) {
    auto& badges = RedDotMarks::instance().EventMap;
    const auto badge = badges.find({point, id});
    if (badge == badges.end()) return;
    auto& listeners = badge->second;
    // Takes away one registration, the latest equal one: removing A from A, B, A leaves A, B. The
    // next and base pair turns the reverse iterator into a forward one on the same element.
    if (auto last = std::find(listeners.rbegin(), listeners.rend(), listener); last != listeners.rend())
        listeners.erase(std::next(last).base());
    if (listeners.empty()) badges.erase(badge);
}

}  // namespace RedDotManager
}  // namespace halvard
