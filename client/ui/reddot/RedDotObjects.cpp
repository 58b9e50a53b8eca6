#include "client/ui/reddot/RedDotObjects.h"

#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(RedDotObject_Code)
COMPONENT(RedDotObject_Paging)

// Only the sprite is to be seen, once there is a reason for it.
template <class Badge>
static Hint hidden() {
    return hint::made<Badge>([](Badge& badge) {
        badge.object()->template add<Widget>();
        badge.RedDotSprite->object()->setActive(false);
    });
}
HINTS(RedDotObject_Code, hidden<RedDotObject_Code>())
HINTS(RedDotObject_Paging, hidden<RedDotObject_Paging>())

void RedDotObject_Code::Init(ERedDotPoints inPointType, uint64_t inGsn) {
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
    if (bound_) RedDotManager::RemovePointEvent(point_, gsn_, bind<&RedDotObject_Code::Refresh>(this));
}

void RedDotObject_Paging::Init(ERedDotPoints inPointType, uint64_t inGsn) {
    if (inPointType != ERedDotPoints{}) SimpleSetRedDot(RedDotManager::IsShowRedDot(inPointType, inGsn));
}

void RedDotObject_Paging::SimpleSetRedDot(bool inFlag) {
    RedDotSprite->object()->setActive(inFlag);
}

}  // namespace halvard
