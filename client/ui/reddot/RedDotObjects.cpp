/*
 * Shows or hides the dot of a badge by what RedDotManager answers. One kind registers for changes
 * at its first Init and asks again at each of them; the other asks once per Init and depends on
 * its owner to call again.
 */
#include "client/ui/reddot/RedDotObjects.h"

#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(RedDotObject_Code)
COMPONENT(RedDotObject_Paging)

// Only the dot is to be seen, once there is a reason for it.
template <class Badge>
static Hint hiddenDot() {
    using namespace hint;
    // The dot starts hidden, so a badge whose Init is never called shows nothing.
    return all({sized(16, 16), look("", StandIn::None), put("RedDotSprite", 0, 0, 16, 16),
                tint("RedDotSprite", rgb(229, 53, 74)),
                made<Badge>([](Badge& badge) { badge.RedDotSprite->object()->setActive(false); })});
}
HINTS(RedDotObject_Code, hiddenDot<RedDotObject_Code>())
HINTS(RedDotObject_Paging, hiddenDot<RedDotObject_Paging>())

void RedDotObject_Code::Init(ERedDotPoints inPointType, uint64_t inGsn) {
    // Only the first call binds. A later Init with another point or id keeps the first pair and
    // merely refreshes.
    if (!std::exchange(bound_, true)) {
        point_ = inPointType;
        gsn_ = inGsn;
        RedDotManager::RegisterPointEvent(point_, gsn_, bind<&RedDotObject_Code::Refresh>(this));
    }
    Refresh();
}

void RedDotObject_Code::Refresh() {
    RedDotSprite->object()->setActive(RedDotManager::IsShowRedDot(point_, gsn_));
}

void RedDotObject_Code::onDestroy() {
    // Needs the same point, id and method as the registration, or the manager would keep an action
    // for a badge that is gone.
    if (bound_) RedDotManager::RemovePointEvent(point_, gsn_, bind<&RedDotObject_Code::Refresh>(this));
}

void RedDotObject_Paging::Init(ERedDotPoints inPointType, uint64_t inGsn) {
    // Point 0 leaves the dot as it is, so a value given through SimpleSetRedDot stays.
    if (inPointType != ERedDotPoints{}) SimpleSetRedDot(RedDotManager::IsShowRedDot(inPointType, inGsn));
}

void RedDotObject_Paging::SimpleSetRedDot(bool inFlag) {
    RedDotSprite->object()->setActive(inFlag);
}

}  // namespace halvard
