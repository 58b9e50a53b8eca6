/*
 * Lets the player sell things from the bag to an NPC. What is to be sold gathers in sale_, which
 * the inventory beside this panel shares, and comes from taps there, from the add buttons or from
 * the automatic choice. Each change of it has to end in UpdateCenterSlotData, which redraws the
 * chosen things, the proceeds and the inventory. OnClickSellButton asks the player, sells, and
 * then empties everything through RemoveAll.
 */
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/shop/npc/NPCPurchaseShopSettingPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/UIMoneyIcon.h"

namespace halvard {

// The details of what is tapped have their room left of it.
static UiBox saleBox() {
    using namespace hint;
    constexpr uint32_t sellText = 91345011, sellByGradeText = 91345012;
    // How far the box is moved left from the right edge: the width of the item grid and 36 more,
    // so that the inventory fits beside it.
    constexpr float width = 290, besideInventory = ItemGrid::kWidth + 36;
    constexpr int mostCurrencies = 2;
    const UiBox byGrade = button("AutoSellButton", sellByGradeText).size(0, 44).font(18).fill();
    return column({row({title(sellText).left(), part("RuneCostInfo").scaled(0.8f).size(130, 32),
                        closeButton("CloseButton").size(40)}),
                   column("Chosen", chosenThings(kMostSold, {"+10", "+100", addAllText}, 5, 0.5f)).gap(7),
                   space(),
                   column(times(mostCurrencies, part("Price_{0}").as("CostInfo").scaled(0.85f).size(290, 32)))
                       .gap(0),
                   row({byGrade, iconButton("AutoSellSettingButton", "bag_rules").size(44)}).gap(6),
                   mainButton("SellButton", sellText).size(0, theme::iconButtonSize)})
        .size(width, 616)
        .pad(18, 12)
        .gap(7)
        .look(theme::window)
        .touchable()
        .moved(-besideInventory, 0);
}

SCREEN(NPCPurchaseShopPanel, "Popup/Npc/NPCPurchaseShopPanel")
HINTS(NPCPurchaseShopPanel, anchored("Anchor_TR", Pivot::TopRight, {saleBox()}).pad(8))

void NPCPurchaseShopPanel::Init() {
    using enum eUISoundCommon;
    showsWorld = true;
    // The number of the button is an index into kAdditions, so the captions given to chosenThings
    // in saleBox must keep the same order.
    Chosen->Init(bind(this, [this](size_t button) { AddPicked(ItemChoice::kAdditions[button]); }),
                 bind(this,
                      [this](size_t entry) {
                          // The list reports a position, but the sale removes by key, so the one
                          // is turned into the other first.
                          sale_->remove(sale_->entries()[entry].key);
                          // The details on show may be those of the thing just removed.
                          UIPanelCloser::Close<ItemInfoPopup>();
                          UpdateCenterSlotData();
                      }),
                 bind<&NPCPurchaseShopPanel::RemoveAll>(this));
    onClick(SellButton, Confirm, bind<&NPCPurchaseShopPanel::OnClickSellButton>(this));
    // Adds to what the player has already chosen and does not replace it.
    onClick(AutoSellButton, Confirm, bind(this, [this] {
                addAutomaticSale(*sale_);
                UpdateCenterSlotData();
            }));
    onClick(AutoSellSettingButton, Confirm, bind(this, [this] {
                UIMgr::Open<NPCPurchaseShopSettingPanel>({bind<&NPCPurchaseShopPanel::ShowAutoSell>(this)});
            }));
    onClick(CloseButton, eUISoundCommon::Close, bind(this, [this] {
                // Close only unlinks the inventory, so this button has to hide it as well.
                this->Close();
                UIPanelCloser::Hide<InventoryPanel>();
            }));
    onEvent<&NPCPurchaseShopPanel::ShowRuneCoins>(this, ItemDataUpdateEvent);
    onEvent<&NPCPurchaseShopPanel::OnBagUpdate>(this, InventoryUpdateEvent, InventoryItemInfoUpdateEvent,
                                                EquipmentDataUpdateEvent, RuneDataUpdateEvent,
                                                PresetUpdateEvent);
}

void NPCPurchaseShopPanel::LateInit() {
    UIPage::LateInit();
    // Runs before inventory_ is set, which is why the methods that use inventory_ test it first.
    UpdateCenterSlotData();
    // The inventory gets sale_ itself and not a copy, so both sides show the same choice. Taps
    // come back through InvenObjectClk.
    inventory_ = InventoryPanel::Beside({.screen = this,
                                         .lists = isSellable,
                                         .choice = sale_,
                                         .tapped = bind<&NPCPurchaseShopPanel::InvenObjectClk>(this)});
    fire(HUD_UIChange, eHUD_UIChangeType::NpcShop);
    ShowAutoSell();
    ShowRuneCoins();
}

void NPCPurchaseShopPanel::Close() {
    // A second call ends here, so that the end of the HUD change, begun in LateInit, is not
    // reported twice.
    if (!alive()) return;
    InventoryPanel::Unlink(*this);
    UIPage::Close();
    fire(HUD_UIChangeEnd);
}

void NPCPurchaseShopPanel::InvenObjectClk(const ItemObject& thing, bool isSecond) {
    // Only this refusal stops a tap at once. With any other the details still open, and AddPicked
    // gives the reason when the player tries to add the thing.
    if (refusalOfSale(LowMainObject(thing)) == SaleRefusal::InPreset)
        return refuseWith(uint32_t(SaleRefusal::InPreset));
    picked_ = ItemKey::of(thing);
    UIMgr::Open<ItemInfoPopup>({thing});
    // The first tap only picks and shows the thing, the second one adds one of it.
    if (isSecond) AddPicked(1);
}

void NPCPurchaseShopPanel::AddPicked(uint64_t count) {
    // picked_ holds a key, so the thing is looked up anew with its present state on each press.
    const ItemObject thing = picked_.find();
    if (const auto refusal = refusalOfSale(LowMainObject(thing))) return refuseWith(uint32_t(*refusal));
    sale_->add(thing, count);
    UpdateCenterSlotData();
}

// Potions are drunk and gear is worn from the quick slots meanwhile.
void NPCPurchaseShopPanel::OnBagUpdate() {
    if (sale_->empty()) return;
    // The same conditions that let a thing into the sale are applied again. One that has been put
    // into a preset since, for example, drops out.
    keepCarried(*sale_,
                [](const LowMainObject& thing) { return isSellable(thing) && !refusalOfSale(thing); });
    UpdateCenterSlotData();
}

void NPCPurchaseShopPanel::UpdateCenterSlotData() {
    // Negative because a sale lightens the bag: things weighing 30 are shown as -30.
    Chosen->Show(sale_->things(), -weightOf(sale_->things()));
    showProceeds(CostInfo, sale_->things());
    SellButton->get<Widget>()->setAlpha(sale_->empty() ? 0.45f : 1);
    if (inventory_) inventory_->RefreshCurrentUIPaging();
}

void NPCPurchaseShopPanel::ShowAutoSell() {
    AutoSellButton->get<Widget>()->setAlpha(ServerSaveConfigLogic::iseNpcShopAutoSellCheckBoxCount() ? 1
                                                                                                     : 0.45f);
}

void NPCPurchaseShopPanel::ShowRuneCoins() {
    constexpr uint32_t runeCoin = 102060012;
    RuneCostInfo->Init(runeCoin, InventoryStore::instance()->GetItemCount(runeCoin));
}

void NPCPurchaseShopPanel::RemoveAll() {
    // Otherwise the add buttons would still refer to a thing that may just have been sold.
    picked_ = {};
    sale_->clear();
    UIPanelCloser::Close<ItemInfoPopup>();
    if (inventory_) inventory_->ClearSelectSlotDatasInfos();
    UpdateCenterSlotData();
}

void NPCPurchaseShopPanel::OnClickSellButton() {
    constexpr uint32_t nothingChosen = 10004313, soldText = 10004319;
    if (sale_->empty()) return refuseWith(nothingChosen);
    // Handed to sell as its callback. The sale is emptied there and not when the player agrees, so
    // the choice stays in place until then.
    const auto sold = bind(this, [this] {
        RemoveAll();
        tellPlayer(soldText);
        RedDotManager::OnEventSellComplete();
    });
    // The question is worded now, but sale_ is read only when the player agrees. Whatever
    // OnBagUpdate has dropped in the meantime is not sold.
    UIMgr::ShowTradePopupPanel("", GetLocale(saleQuestion(*sale_)),
                               bind(this, [=, this] { sell(*sale_, sold); }), [] {});
}

}  // namespace halvard
