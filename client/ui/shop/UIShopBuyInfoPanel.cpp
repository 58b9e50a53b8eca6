/*
 * Tells what a purchase has brought, in a popup and in the chat. The reply of the server is
 * flattened into one list of things, which travels through the popup queue together with the
 * product and the callback. Goods sent by mail get a toast instead of the popup. Coins that came
 * late skip the reply and enter the same queue with their amount alone.
 */
#include "client/ui/shop/UIShopBuyInfoPanel.h"

#include "client/data/Codes.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/shop.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/popups/UICommonGetItemListPanel.h"
#include "engine/text/Decimal.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

using Product = Row<ShopLowData::ShopInfoInfo>;
using Things = std::vector<UIItemIcon::Data>;

// Things of one kind are counted together; the first one tells the enchant level.
void add(Things& things, UIItemIcon::Data thing) {
    // Only the Tid is compared: counts of 3 and 2 for the same Tid become one entry of 5, at the
    // place of the first.
    const auto same = std::ranges::find(things, thing.Tid, &UIItemIcon::Data::Tid);
    if (same == things.end())
        things.push_back(thing);
    else
        same->Count += thing.Count;
}

void addCoins(Things& things, double usdc) {
    constexpr uint8_t item = 2;
    // Coins are kept in usdcCnt, as a fraction, and not in Count. An amount of zero or less adds
    // no entry.
    if (usdc > 0) things.push_back({.Tid = GlobalValue::G_USDC_TID, .Tabletype = item, .usdcCnt = usdc});
}

Things thingsOf(const ResShopBuy& reply) {
    using enum eItemType;
    Things things;
    for (const auto& item : reply.RewardItem)
        add(things, {.Tid = item->Tid, .Count = item->Cnt, .Tabletype = uint8_t(eItemType_Item)});
    // Equipment, runes and jewels name their enchant field differently, so the field is passed as
    // a member pointer. Each piece counts as 1, so two runes with the same Tid end as one entry
    // with a count of 2.
    const auto addPieces = [&](const auto& pieces, eItemType kind, auto enchant) {
        for (const auto& piece : pieces)
            add(things, {.Tid = uint32_t(*piece->Tid),
                         .Count = 1,
                         .Enchant = uint32_t(*((*piece).*enchant)),
                         .Tabletype = uint8_t(kind)});
    };
    addPieces(reply.RewardEquipment, eItemType_Equipment, &EquipmentInfo::Enchant);
    addPieces(reply.RewardRune, eItemType_Rune, &RuneInfo::EnchantGrade);
    addPieces(reply.RewardJewel, eItemType_Jewel, &JewelInfo::EnchantGrade);
    // A text that cannot be read as a number counts as 0, and so adds no coins.
    addCoins(things, readDecimal<double>(*reply.recv_usdc).value_or(0));
    return things;
}

void tellChat(Product product, uint64_t count) {
    constexpr uint32_t boughtText = 19000653, coinShop = 6;
    ChatStore::instance()->AddSystemChatting(
        GetLocale(boughtText, GetLocale(product->ProductIconName), count));
    // Only purchases in the coin shop are reported for tracking, under a key looked up by product.
    if (product->ShopType == coinShop)
        ADJustMgr::TrackEventCoinItemTrade(
            LowDataMgr::GetShopTrackingInfoInfo_ADJustTrackingKey(product->TID));
}

// Nothing may have arrived yet.
void enqueue(Product product, Things things, Action<> seen = {}) {
    // With nothing to list no popup opens, but the callback still runs, so that whoever waits for
    // it can go on.
    if (things.empty()) return seen();
    constexpr float pause = 0.2f;
    UIMgr::EnqueueOpenPanel<UIShopBuyInfoPanel>(PrevReturnType::None, pause,
                                                {product, std::move(things), std::move(seen)});
}

}  // namespace

void UILogic::showPurchase(Product product, uint64_t count, const Rec<ResShopBuy>& reply, bool opensBoxes,
                           Action<> seen) {
    constexpr uint32_t byMailText = 10004416;
    constexpr float showTime = 5;
    const bool isByMail = !reply->listUnitMailInfo.empty() || !reply->listAccountMailInfo.empty();
    // This comes before the chat line, so boxes opened at once leave no message here, and the
    // callback is not run either. If anything went by mail, the purchase is told as usual.
    if (opensBoxes && !isByMail) return;
    tellChat(product, count);
    // A reply with any mail never reaches the popup, even if it also holds things that arrived
    // directly.
    if (!isByMail) return enqueue(product, thingsOf(*reply), std::move(seen));
    UIMgr::ShowToastErrorMessagePanel(GetLocale(byMailText), showTime);
    seen();
}

void UILogic::showPurchase(Product product, double usdc) {
    Things things;
    addCoins(things, usdc);
    // An amount of 0 opens no popup, but the chat line is still written, with a count of 1.
    enqueue(product, std::move(things));
    tellChat(product, 1);
}

SCREEN(UIShopBuyInfoPanel, "Popup/Shop/UIShopBuyInfoPanel")
HINTS(UIShopBuyInfoPanel,
      popup({720, 460},
            {header(title("TitleLabel")), paging<UICommonGetItemListItem>("ScrollPanel", "ItemGrid", 2),
             note("objInfoLabel", 91340006).centered(), answer("CloseButton")},
            "BlockObject"))

void UIShopBuyInfoPanel::Init() {
    onClick(CloseButton, "UI_ConfirmBtn", bind<&UIShopBuyInfoPanel::Close>(this));
    onClick(BlockObject, "UI_CloseBtn", bind<&UIShopBuyInfoPanel::Close>(this));
    list_ = UIPaging::Create<UICommonGetItemListItem>(ScrollPanel, ItemGrid);
}

void UIShopBuyInfoPanel::Opened(const Arguments& asked) {
    // Without a product there is no title to show, so the panel closes before the callback is
    // registered.
    if (!asked.product) return Close();
    TitleLabel->setText(GetLocale(asked.product->ProductIconName));
    objInfoLabel->setActive(asked.product->ProductType != kAdvertisedProduct);
    list_->ShowFromStart(asked.things, &UICommonGetItemListItem::SetData);
    // The callback joins the close list of the panel, so both buttons lead to it through Close.
    OnCloseEventCBList.push_back(asked.seen);
}

}  // namespace halvard
