/*
 * Shows how much gold the player has and offers two ways on from there: a click on the gold leads
 * to a product in the shop, and the arrow unfolds the list of all goods. The amount is read from
 * the inventory on being enabled and at each MoneyUpdate.
 */
#include "client/ui/hud/frame/HudMoney.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/StageStore.h"
#include "client/services/HUDPanel.h"
#include "client/ui/hud/UICommonAllGoodsPopup.h"
#include "client/ui/hud/frame/HudButtons.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(HudMoney)
HINTS(HudMoney,
      row({row("Florin", {icon("Coin", "coin", 28), hudLabel("FlorinLabel", 19).tint(theme::gold).right()}),
           stack("GoodsInfoButton", {icon("Arrow", theme::downArrow, 20)}).size(36),
           part("GoodsPopupInfo").at(Pivot::Top).moved(0, -42).layer().hidden()})
          .gap(2)
          .pad(6, 0)
          .size(190, 38)
          .look(theme::glass))

static void offerGold() {
    constexpr uint32_t goldProduct = 103;
    SoundMgr::PlayTableSound("UI_ShopWinOpen", eSoundLayer::All);
    // The sound has been played by now, so a click is heard even where one of these conditions
    // stops it.
    if (UIPanelCloser::shownScreen("RuneEnchantPopupPanel") ||
        StageStore::instance()->isInfinityTowerPlaying ||
        !UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop))
        return;
    HUDPanel::MenuButtonnEvent(false);
    // A configured value of zero, or none, opens nothing.
    if (const int64_t product = LowDataMgr::GetConfigValue(goldProduct)) openShopAt(uint32_t(product));
}

void HudMoney::onWake() {
    onClick(Florin, Action<>(offerGold), 0.2f);
    // The list's own active state decides between showing and hiding, so there is no flag here to
    // keep in step with showGoods().
    onClick(GoodsInfoButton, "UI_ShopWinOpen",
            bind(this, [this] { showGoods(!GoodsPopupInfo->object()->activeSelf()); }));
    onEvent<&HudMoney::Refresh>(this, MoneyUpdate);
}

void HudMoney::showGoods(bool show) {
    GoodsPopupInfo->object()->setActive(show);
    // Filled after it has been activated, and again at each showing; hiding leaves its contents
    // alone.
    if (show) GoodsPopupInfo->OnInit();
}

void HudMoney::Refresh() {
    const uint64_t gold = InventoryStore::instance()->GetItemCount(GlobalValue::G_GOLDITEM_TID);
    FlorinLabel->setText(UILogic::GetCountToString(gold));
}

}  // namespace halvard
