/*
 * Keeps the red dots of the supplies tab in step with what can be bought. An update clears the
 * dots of the last pass, walks the shop rows, gathers the new points in marked_ and only then
 * switches them on, along with the bound points above them. Turning the dots off takes two calls:
 * DisableRedDotPoint does nothing until CheckRedDotPoint has run, and afterwards further updates
 * return at once.
 */
#include <set>

#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/reddot/RedDotEventBase.h"
#include "client/game/rules/shop/PurchaseRules.h"

namespace halvard {

// Marks the supplies of the shop that the character could buy now. Once the player has seen their tab they
// stay unmarked until the next login.
struct RedDotEvent_CashshopSupply : RedDotEventBase {
    static constexpr uint32_t kSupplies = 2, kMainShop = 0;

    void Init() override { BindingList = {{HUD_SHOP}, {HUD_SHOP_MAINTAB, kSupplies}}; }
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        if (!IsShowRedDot) return;
        // Old dots go first, so a product that can't be bought any more loses its dot.
        Unmark();
        for (auto product : LowDataMgr::GetShopInfoInfos(kSupplies, kMainShop)) {
            if (!UILogic::IsShopBuy(product)) continue;
            // Several products may share a sub tab; the set keeps a single entry for it.
            if (product->SubCategoryUse == 1)
                marked_.insert({HUD_SHOP_MAINTAB_SUBTAB, product->SubCategoryNum});
            marked_.insert({HUD_SHOP_MAINTAB_SUBTAB_SLOT, product->TID});
        }
        for (const auto& [point, id] : marked_) RedDotManager::UpdateRedDotPoint(EventType, point, id, true);
        UpdateBindingList(!marked_.empty());
    }

    void CheckRedDotPoint() override { IsCheck = true; }
    void DisableRedDotPoint() override {
        if (!IsCheck) return;
        IsShowRedDot = false;
        Unmark();
        UpdateBindingList(false);
    }

private:
    void Unmark() {
        for (const auto& [point, id] : std::exchange(marked_, {}))
            RedDotManager::UpdateRedDotPoint(EventType, point, id, false);
    }

    std::set<std::pair<ERedDotPoints, uint64_t>> marked_;
    bool IsShowRedDot = true, IsCheck = false;
};
RED_DOT_RULE(RedDotEvent_CashshopSupply, CASHSHOP_SUPPLY)

}  // namespace halvard
