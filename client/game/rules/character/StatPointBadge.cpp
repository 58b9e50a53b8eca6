/*
 * Lights the three HUD_CHARACTERINFO badge points together while the user's StatPoint is not zero;
 * the starting check and later updates run the same test, so neither the point nor the id passed
 * in matters.
 */
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"

namespace halvard {

// While there are points to spend.
struct RedDotEvent_StatPoint : RedDotEventBase {
    void Init() override {
        BindingList = {{HUD_CHARACTERINFO}, {HUD_CHARACTERINFO_STATTAB}, {HUD_CHARACTERINFO_STATTAB_SETTING}};
    }
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        UpdateBindingList(NetData::instance()->MainUserInfo->StatPoint != 0u);
    }
};
RED_DOT_RULE(RedDotEvent_StatPoint, STATPOINT)

}  // namespace halvard
