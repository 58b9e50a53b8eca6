// The badges of proceeds that wait on the players' market.

#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/rules/trade/MarketLists.h"

namespace halvard {
namespace {

// Lights the market's badges in the menu while sold offers wait to be settled. Each update asks
// offersToSettle afresh, so the arguments it is given play no part.
struct RedDotEvent_TrademarketCalculate : RedDotEventBase {
    void Init() override {
        constexpr uint64_t settlement = 2;
        BindingList = {{HUD_MENU},
                       {HUD_MENU_TRADEMARKET},
                       {HUD_MENU_TRADEMARKET_TAB, settlement},
                       {HUD_MENU_TRADEMARKET_TAB_BUTTON, settlement}};
    }
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // Until the market is open to the player, nothing is updated and the badges stay as they
        // were.
        if (UILogic::IsContentsOpenLevelCheck(eHudButton::TradeMarketButton))
            UpdateBindingList(!offersToSettle().empty());
    }
};

RED_DOT_RULE(RedDotEvent_TrademarketCalculate, TRADEMARKET_CALCULATE)

}  // namespace
}  // namespace halvard
