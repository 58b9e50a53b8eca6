/*
 * Shows or hides a red dot according to RedDotManager, in three ways that differ in when they ask.
 * RedDotObject_Code registers in Init and listens until Clear or its destruction.
 * RedDotObject_Inspector registers while it is enabled, and holds its dot back for content that is
 * only announced. RedDotObject_Paging never registers and shows the state at the time of its Init.
 * A registration is removed with the same point, id and method with which it was made, so these
 * must not change in between.
 */
#include "client/widgets/layout/RedDotObjects.h"

#include "client/data/EventLookups.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/services/RedDotManager.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(RedDotObject_Code)
COMPONENT(RedDotObject_Inspector)
COMPONENT(RedDotObject_Paging)

// Only the dot is to be seen, once there is a reason for it.
static UiBox hiddenDot() {
    return hint::icon("RedDotSprite", theme::badge, 18).hidden();
}
HINTS(RedDotObject_Code, hiddenDot())
HINTS(RedDotObject_Inspector, hiddenDot())
HINTS(RedDotObject_Paging, hiddenDot())

void RedDotObject_Code::Init(ERedDotPoints inPointType, uint64_t inGsn) {
    // Has to come before the new values are stored, since it unregisters by the old ones.
    // Otherwise the object would go on listening to its former point as well.
    Clear();
    point_ = inPointType;
    gsn_ = inGsn;
    RedDotManager::RegisterPointEvent(point_, gsn_, bind<&RedDotObject_Code::Refresh>(this));
    // Shows the present state at once, without waiting for the next event.
    Refresh();
}

void RedDotObject_Code::Clear() {
    RedDotManager::RemovePointEvent(point_, gsn_, bind<&RedDotObject_Code::Refresh>(this));
}

void RedDotObject_Code::Refresh() {
    RedDotSprite->object()->setActive(RedDotManager::IsShowRedDot(point_, gsn_));
}

void RedDotObject_Inspector::onEnable() {
    RedDotManager::RegisterPointEvent(RedDotPointType, Gsn, bind<&RedDotObject_Inspector::Refresh>(this));
    // Events were missed while the object was disabled, so the state is read anew, and without
    // DelayTime.
    RedDotSprite->object()->setActive(isCheckOpenHudContents() &&
                                      RedDotManager::IsShowRedDot(RedDotPointType, Gsn));
}

void RedDotObject_Inspector::onDisable() {
    RedDotManager::RemovePointEvent(RedDotPointType, Gsn, bind<&RedDotObject_Inspector::Refresh>(this));
}

void RedDotObject_Inspector::Refresh() {
    // Leaves the dot as onEnable set it, which is hidden if the content was only announced then
    // too.
    if (!isCheckOpenHudContents()) return;
    // The manager is asked after the delay, not before it, so the dot shows the state at that
    // later moment. Each event starts a delay of its own.
    if (DelayTime > 0)
        after(DelayTime, [this] { DelayRefresh(); });
    else
        DelayRefresh();
}

void RedDotObject_Inspector::DelayRefresh() {
    RedDotSprite->object()->setActive(RedDotManager::IsShowRedDot(RedDotPointType, Gsn));
}

static bool isOnlyAnnounced(eServerContentsOpenFlag content) {
    constexpr uint8_t greyed = 1, hidden = 2;
    // The table is keyed by a bit, not by the number of the flag: a flag of value 3 is looked up
    // as 1 << 3 = 8. Content without an entry, or already open, does not count as only announced.
    const auto preview = LowDataMgr::GetUpdateContentsMenuPreInfoInfo(1u << uint32_t(content));
    return preview && !UIContentsDefineSetting::IsOpenContents(content) &&
           (preview->ContentsMenuPreInfo == greyed || preview->ContentsMenuPreInfo == hidden);
}

bool RedDotObject_Inspector::isCheckOpenHudContents() const {
    switch (RedDotPointType) {
        case ERedDotPoints::HUD_MENU_ATTENDANCE:
            return !isOnlyAnnounced(eServerContentsOpenFlag::Daily);
        case ERedDotPoints::HUD_MENU_TRADEMARKET:
            return !isOnlyAnnounced(eServerContentsOpenFlag::TradeMarket);
        // Both points depend on the same content flag, that of the cash shop.
        case ERedDotPoints::HUD_SHOP:
        case ERedDotPoints::HUD_MENU_EQUIPSTORAGE:
            return !isOnlyAnnounced(eServerContentsOpenFlag::CashShop);
        default:
            return true;
    }
}

void RedDotObject_Paging::Init(ERedDotPoints inPointType, uint64_t inGsn) {
    // With NONE a reused row keeps the dot of its former content, so the caller has to use
    // DisableRedDot() to be rid of it.
    if (inPointType != ERedDotPoints::NONE) SimpleSetRedDot(RedDotManager::IsShowRedDot(inPointType, inGsn));
}

void RedDotObject_Paging::SimpleSetRedDot(bool inFlag) {
    RedDotSprite->object()->setActive(inFlag);
}

}  // namespace halvard
