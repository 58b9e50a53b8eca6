/*
 * Shows one market offer with its item, count, price per piece and total, and asks whether to buy
 * it. Init binds what stays the same for every offer, while Opened fills in the offer and binds
 * the buy button to the action that came with it. The purchase itself is left to that action.
 */
#include "client/ui/trade/UITradeBuyPopup.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/web/UITradeMarketMgr.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox purchaseBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91347012, countText = 91347013, pieceText = 91347014, buyText = 91345001;
    auto line = [](uint32_t text, const UiBox& value) {
        return row({caption(text).tint(theme::dim), value}).height(32);
    };
    return popup(620, {header(title(titleText)), row({part("ItemIcon"), paragraph("InfoLabel").left()}),
                       well({line(countText, label("CountLabel").right()),
                             line(pieceText, part("PieceMoney")), line(texts::total, part("TotalMoney"))}),
                       footer({button("CloseButton", texts::cancel), mainButton("BuyButton", buyText)})});
}

SCREEN(UITradeBuyPopup, "Popup/TradeMarket/UITradeBuyPopup")
HINTS(UITradeBuyPopup, purchaseBox())

void UITradeBuyPopup::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UITradeBuyPopup::Close>(this));
}

void UITradeBuyPopup::Opened(const Arguments& asked) {
    constexpr uint32_t question = 10005004;
    ItemIcon->Init({.Tid = asked.offer.item_id,
                    .Enchant = asked.offer.item_enchant_grade,
                    .Tabletype = asked.offer.item_type,
                    .IsShowCount = false,
                    .ElementType = asked.offer.item_element_type,
                    .ElementGrade = asked.offer.item_element_grade});
    // The name comes from the icon, so the icon has to be set up first.
    InfoLabel->setText(GetLocale(question, ItemIcon->GetItemName()));
    CountLabel->setText(UILogic::GetCommaCount(asked.offer.item_cnt));
    // Both prices are in the offer's own purchase item; the total is taken as it stands and not
    // multiplied from the piece price.
    PieceMoney->Init(asked.offer.purchase_item_id, asked.offer.PiecePrice());
    TotalMoney->SetPrice(asked.offer.purchase_item_id, asked.offer.purchase_price);
    // Bound here because the action differs by offer. It is copied into the closure, as asked is
    // only a reference and may be gone by the click.
    onClick(BuyButton, eUISoundCommon::Confirm, bind(this, [this, buy = asked.buy] {
                // Emptied so that the close sound does not join the confirm sound of the button.
                closeSound.clear();
                Close();
                buy();
            }));
}

}  // namespace halvard
