/*
 * Shows a product as a tile and opens its purchase popup at a touch. SetData is the way in: it
 * keeps the row, works out the offer, writes texts and pictures, lets the derived tile show its
 * prices and puts up the lock. The click handlers set in onWake later read the row and the lock
 * flag it has kept. The derived tiles choose the price tags and the popup.
 */
#include "client/ui/shop/ShopTile.h"

#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/ShopStore.h"
#include "client/ui/shop/AdMgr.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/UIShopDetailInfoPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/ShopPrices.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

UiBox ShopTile::boxWith(const UiBox& prices) {
    using namespace hint;
    constexpr float width = 292, height = 232, pictureSize = 116;
    const UiBox mark = stack("SaleTag", {label("SaleLabel").centered().font(18).outlined()})
                           .size(60, 26)
                           .look(theme::whitePlate)
                           .tint(rgb(196, 52, 44))
                           .at(Pivot::BottomLeft, -2);
    // The picture is 116 - 14 = 102 in size, which leaves a rim of the slot visible. The event
    // picture and the sale tag are held at its corners and take no room in the row.
    const UiBox image = stack({picture("IconSprite", pictureSize - 14)})
                            .size(pictureSize)
                            .look(theme::slot)
                            .holding({picture("EventSprite", 40).mayBeEmpty().at(Pivot::TopLeft, -6), mark});
    const UiBox lock =
        column("LockObject",
               {stack({icon("LvLockSprite", theme::padlock, 44), icon("BuyLockSprite", "shop_sold_out", 44)}),
                label("LockLabel").centered()})
            .centered()
            .look(theme::white)
            .tint({0.02f, 0.03f, 0.05f, 0.8f})
            .over(2);
    // The lock and the badge share the stack with the content, so they lie over it and do not push
    // it aside when they appear.
    return stack({column({row({label("TitleLabel").tint(theme::gold),
                               iconButton("MileageNoticeButton", "stardust").size(34),
                               iconButton("InfoButton", theme::help).size(34)})
                              .height(36)
                              .gap(4),
                          row({image, note("NoteLabel").lines(5).height(pictureSize)}).gap(10),
                          stack({prices}).height(42).centered().look(theme::sunken)})
                      .pad(10, 8)
                      .gap(6),
                  lock, badge("RedDotObjectPaging").moved(0, -3)})
        .size(width, height)
        .look(theme::raised)
        .touchable();
}

// In the coin tile the label and the price list lie in the same place, which works because
// ShowPrices shows just one of them.
SCREEN(UIShopItem, "Common/UIShopItem")
HINTS(UIShopItem,
      ShopTile::boxWith(
          stack({list("MoneyList", part<UIShopMoneyItem>("Prefab").scaled(0.78f), 2, Pivot::Top)}).pad(0, 7)))
SCREEN(UIShopCoinItem, "Common/UIShopCoinItem")
HINTS(UIShopCoinItem,
      ShopTile::boxWith(stack({list("MoneyList", part<UIShopCoinMoneyItem>("Prefab").scaled(0.66f), 1,
                                    Pivot::Top),
                               label("RedemandLabel", 91340017).centered().tint(theme::bad)})))

void ShopTile::onWake() {
    constexpr uint32_t aboutMileage = 10000386;
    onClick(object(), bind(this, [this] {
                const bool isInPopup = bool(object()->inParents<ShopBuyPopup>());  // which is open already
                // A touch does nothing while the product is locked, before SetData has given a
                // row, or when the tile itself is part of a purchase popup.
                if (IsLockButton || !SelectTable || isInPopup) return;
                SoundMgr::PlayTableSound("UI_ConfirmBtn", eSoundLayer::All);
                Open();
            }));
    onClick(InfoButton, "UI_ConfirmBtn",
            bind(this, [this] { UIMgr::Open<UIShopDetailInfoPanel>({SelectTable}); }));
    // The row is read here without a check, so SetData must have run first. It is also what
    // decides whether this button can be seen.
    onClick(MileageNoticeButton, "UI_ConfirmBtn", bind(this, [this] {
                UIMgr::Open<HelpPanel>({GetLocale(aboutMileage), GetLocale(SelectTable->CostDescription)});
            }));
}

void ShopTile::SetData(Row<ShopLowData::ShopInfoInfo> product) {
    constexpr uint8_t mileageLayout = 2;
    // The row is stored before anything else because ShowDiscount and ShowPrices take no product
    // and read it from here.
    SelectTable = product;
    const ProductOffer offer(*product);
    std::string notes = join(offer.notes, "\n");
    // The discount lines are added before the label is written. ShowPrices comes after that, since
    // the item tile appends to the text of the label.
    ShowDiscount(notes);
    TitleLabel->setText(GetLocale(product->ProductIconName));
    NoteLabel->setText(notes);
    showSprite(IconSprite, product->ProductIcon);
    showSprite(EventSprite, product->EventIcon == "0" ? "" : product->EventIcon);
    MileageNoticeButton->setActive(product->ProductLayoutType == mileageLayout);
    ShowPrices();

    // Every lock but None stops the touch. Only Level and SoldOut have a picture; another kind
    // would show the plate with its text alone.
    IsLockButton = offer.lock != ProductOffer::Lock::None;
    LockObject->setActive(IsLockButton);
    LvLockSprite->setActive(offer.lock == ProductOffer::Lock::Level);
    BuyLockSprite->setActive(offer.lock == ProductOffer::Lock::SoldOut);
    LockLabel->setText(offer.lockText);
    RedDotObjectPaging->Init(ERedDotPoints::HUD_SHOP_MAINTAB_SUBTAB_SLOT, product->TID);
}

// Adds a line to the notes for each cost that the discount applies to, and shows the sale tag if
// there was one. A cost takes part only if its ShopCostDiscount is 1, and none does while the
// discount is 0.
void ShopTile::ShowDiscount(std::string& notes) {
    constexpr uint32_t insteadOf = 91340016;
    const double discount = shopDiscount();
    bool isDiscounted = false;
    for (auto cost : LowDataMgr::GetShopCostInfos(SelectTable->TID)) {
        if (cost->ShopCostDiscount != 1 || discount == 0) continue;
        isDiscounted = true;
        // The amount is the one in the cost row, without the discount taken off. The line break is
        // left out for the first note, so the text does not begin with an empty line.
        notes +=
            (notes.empty() ? "" : "\n") + GetLocale(insteadOf, UILogic::GetCommaCount(cost->CostItemCount));
    }
    SaleTag->setActive(isDiscounted);
    // A discount of 0.2 reads "-20%". The text is written even when the tag is hidden.
    SaleLabel->setText(formatText("-{0:N0}%", discount * 100));
}

void UIShopItem::ShowPrices() {
    MoneyList->Show(LowDataMgr::GetShopCostInfos(SelectTable->TID), &UIShopMoneyItem::SetData, 1u);
    const bool isWatched = SelectTable->ProductType == kAdvertisedProduct;
    // In developer mode a product paid by watching an advertisement also says whether that is
    // loaded. The text is added to what the label holds, so SetData must have written the notes by
    // then.
    if (isWatched && Auth::instance().isDevMode)
        NoteLabel->setText(NoteLabel->text() +
                           (AdMgr::IsLoaded_CashShop(*SelectTable) ? "\n광고 준비됨" : "\n광고 준비 안됨"));
}

void UIShopItem::Open() {
    // The product is handed over for loading before the popup opens, whatever its type.
    AdMgr::ProcessAdLoad(*SelectTable);
    UIMgr::Open<UIShopItemBuyPanel>({SelectTable});
}

void UIShopCoinItem::ShowPrices() {
    const bool isLost = ShopStore::instance()->HasCoinRewardFailInfo(SelectTable->TID);
    // The label is set in both cases, so a tile that is given another product does not keep the
    // state of the one before.
    RedemandLabel->object()->setActive(isLost);
    if (isLost)
        MoneyList->DisableList();
    else
        MoneyList->Show(LowDataMgr::GetShopCostInfos(SelectTable->TID), &UIShopCoinMoneyItem::SetData, 1);
}

void UIShopCoinItem::Open() {
    UIMgr::Open<UIShopCoinItemBuyPanel>({SelectTable});
}

}  // namespace halvard
