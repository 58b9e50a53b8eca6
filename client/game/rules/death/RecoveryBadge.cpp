// The badges of the recovery screen: something that a death has cost can still be bought back.

#include "client/game/rules/death/Recovery.h"
#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {
namespace {

struct RedDotEvent_Recover : RedDotEventBase {
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        bool hasAny = false;
        for (eLossType type : {eLossType::Exp, eLossType::Item}) {
            const bool has = !openLosses(type).empty();
            RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_RECOVER_TAB, uint64_t(type), has);
            hasAny |= has;
        }
        RedDotManager::UpdateRedDotPoint(EventType, HUD_MENU_RECOVER, 0, hasAny);
    }
};
RED_DOT_RULE(RedDotEvent_Recover, RECOVER)

}  // namespace
}  // namespace halvard
