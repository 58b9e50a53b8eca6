/*
 * Offers buttons for the places a thing comes from, with an optional hint in words. Show copies
 * the sources into sources_ and sets what is visible; the click handlers read that copy later, so
 * Show has to run before a click can lead anywhere. Drops and the shop are opened here, while the
 * recipe goes through openSource and its level check.
 */
#include "client/ui/iteminfo/SourceButtons.h"

#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/DropLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/ui/iteminfo/ItemInfoLinkPanel.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

UiBox sourceButtons() {
    using namespace hint;
    constexpr uint32_t sourcesText = 91190019, dropsText = 91190020, craftText = 91190021,
                       shopText = 91190022;
    const auto source = [](std::string_view name, uint32_t text) {
        return smallButton(name, text).size(90, 40).font(16);
    };
    const UiBox buttons =
        row("SourceGrid", {source("MonsterDropBtn", dropsText), source("MakeItemBtn", craftText),
                           source("BuyShopBtn", shopText)})
            .gap(6);
    return column({column("Lines", {caption(sourcesText).font(17).tint(theme::gold).height(24), buttons,
                                    note("GetInfoLocale").lines(2)})
                       .gap(6)})
        .pad(12, 10)
        .look(theme::sunken);
}

bool isShopOpenForSources() {
    return UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop);
}

}  // namespace

COMPONENT(SourceButtons)
HINTS(SourceButtons, sourceButtons())

void SourceButtons::onWake() {
    onClick(MonsterDropBtn, eUISoundCommon::Confirm, bind<&SourceButtons::OnClickMonsterDrop>(this));
    // Only the recipe is filled in, so openSource finds no drops and takes the recipe branch.
    onClick(MakeItemBtn, eUISoundCommon::Confirm,
            bind(this, [this] { UIItemInfoHelper::openSource({.MakeItemTid = sources_.recipe}); }));
    onClick(BuyShopBtn, eUISoundCommon::Confirm, bind<&SourceButtons::OnClickBuyShop>(this));
}

void SourceButtons::Show(const ThingSources& sources) {
    sources_ = sources;
    // The names refer to the member, not the parameter, so what is displayed is what the clicks
    // use.
    const auto& [drops, recipe, product, hint] = sources_;
    MonsterDropBtn->setActive(!drops.empty());
    MakeItemBtn->setActive(recipe != 0);
    BuyShopBtn->setActive(product && isShopOpenForSources());
    SourceGrid->object()->setActive(!drops.empty() || recipe || product);
    GetInfoLocale->object()->setActive(hint != 0);
    GetInfoLocale->setText(hint ? GetLocale(hint) : "");
    object()->setActive(!drops.empty() || recipe || product || hint);
    // Positions are set once the visibility is settled, and the inner row comes before the column
    // that holds it.
    SourceGrid->reposition();
    Lines->reposition();
}

void SourceButtons::OnClickMonsterDrop() {
    UIMgr::Open<ItemInfoLinkPanel>({sources_.drops});
}

void SourceButtons::OnClickBuyShop() {
    const auto page = UIShopPanel::pageOf(sources_.product);
    // The shop is asked again, as it may have closed since Show. A page without a category opens
    // nothing.
    if (page.category && isShopOpenForSources()) UIMgr::Open<UIShopPanel>(page);
}

}  // namespace halvard
