/*
 * Drives the buying side of the market. place_ says where the player is, and moves build a new
 * Place and hand it to GoTo, which empties the list and calls Refresh. Refresh raises question_
 * and asks for the first page or for a list; an answer that finds another number in question_ is
 * dropped. Taps on rows lead inwards through TapGoods, from kinds through enchant levels to
 * offers, where ShowBuyPopup checks and Buy sends. Init has to run before all this, since it
 * creates list_ and marks_.
 */
#include "client/ui/trade/UITradeMarkGroup_Buy.h"

#include <algorithm>

#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/data/tables/ExchangeMarketLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/trade/TradeCalls.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/trade.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/trade/UITradeBuyPopup.h"
#include "client/ui/trade/UITradeMarkGroup_BuyItem.h"
#include "client/ui/trade/UITradeMarkGroup_BuyMainItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UISearchPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/objects/Time.h"
#include "engine/text/Decimal.h"
#include "engine/ui/Label.h"
#include "engine/ui/SecondTap.h"

namespace halvard {

using ExchangeMarketLowData::ExchangeMarketInfo;

namespace {

// The layout makes this many sub tab buttons in advance, and OnEventToggleTab cuts the table's
// rows to the same number, so an eleventh row would get no button.
constexpr size_t kMostSubTabs = 10;

UiBox orderButton(std::string_view field, uint32_t text) {
    using namespace hint;
    // The up arrow starts visible and the down arrow hidden. ChooseOrder reads the direction from
    // the up arrow, so this start has to agree with an ascending CurrentSellOrder.
    const UiBox arrows =
        stack({icon("UpSprite", theme::upArrow, 16), icon("DownSprite", theme::downArrow, 16).hidden()});
    return row(field, {row("Button", {caption(text).font(theme::smallFont).right(), arrows.size(16)})
                           .gap(6)
                           .touchable()
                           .holding({stack("On").look(theme::line).height(3).at(Pivot::Bottom).hidden()})})
        .width(170);
}

UiBox listBox() {
    using namespace hint;
    constexpr uint32_t thingText = 91347021, offersText = 91347022, lowestText = 91347023,
                       timeText = 91347024, pieceText = 91347014, emptyText = 91347025;
    auto name = [](uint32_t text) { return note("Caption", text).noField(); };
    auto columns = [](const UiBoxes& more) { return UiBoxes(more); };
    // The widths follow the rows of marketLineBox. A summary has no price per piece, so its price
    // header spans both money columns: 170 + 12 for the gap + 170 = 352.
    const UiBox goods = row("GoodsHeader", columns({name(thingText), name(offersText).centered().width(150),
                                                    name(lowestText).right().width(352), blank().width(48)}));
    const UiBox offers =
        row("OfferHeader", columns({name(thingText), name(timeText).centered().width(150),
                                    orderButton("PieceSellOrderObject", pieceText),
                                    orderButton("SellOrderObject", texts::total), blank().width(48)}));
    // The two headers lie on top of each other, and ShowTools shows one of them at a time. The
    // text for an empty list shares its place with the rows in the same way.
    return column("ItemGroup", {stack({goods.gap(12).pad(14, 0), offers.gap(12).pad(14, 0)}).height(26),
                                stack({paging<UITradeMarkGroup_BuyItem>("ScrollPanel", "Grid"),
                                       heading("EmptyLabel", emptyText).centered().tint(theme::dim).hidden()})
                                    .fill()});
}

UiBox firstPageBox() {
    using namespace hint;
    constexpr uint32_t recommendedText = 91347026, marksText = 91347027, noMarkText = 91347028;
    // Makes three tiles, gathered in MainLeaderItems. ShowMainPage writes three things into them
    // by index, so the two numbers must stay equal.
    const UiBox leader = part("Leader_{0}").as("MainLeaderItems");
    return column("MainGroup", {caption(recommendedText).tint(theme::gold), row(times(3, leader)).gap(10),
                                row({caption(marksText).tint(theme::gold), label("MarkCountLabel").right()}),
                                stack({paging<UITradeMarkGroup_BuyMainItem>("MarkScrollView", "MarkGrid", 3),
                                       heading("NoMarkLabel", noMarkText).centered().tint(theme::dim)})
                                    .fill()});
}

UiBox buyGroupBox() {
    using namespace hint;
    const UiBox pages = row(
        "PageGroup", {iconButton("MinusButton", theme::leftArrow), label("PageLabel").centered().width(110),
                      iconButton("PlusButton", theme::rightArrow)});
    // The refresh button has a holder of its own because the two are switched separately: Refresh
    // hides the holder on the first page, and ShowRefreshButton hides the button during its pause.
    const UiBox tools = row({part("SearchPanel"), space(), pages.gap(4),
                             iconButton("PrevButton", "market_back"), iconButton("InitButton", "market_home"),
                             stack("RefreshObject", {iconButton("RefreshButton", "market_refresh")})
                                 .size(theme::iconButtonSize)});
    // Lies under the sub tabs and takes the taps beside them, which close the choice.
    const UiBox veil =
        stack("SubTabCloseButton").look(theme::white).tint({0.02f, 0.03f, 0.05f, 0.7f}).touchable();
    const UiBox subTabs = stack(
        "SubTabGroup",
        {veil.over(),
         sideTabs("SubTabs", std::vector<Caption>(kMostSubTabs)).with<halvard::Grid>().at(Pivot::TopLeft)});
    // There is one button for each value below MarketTab::Max, so that a button's index can be
    // cast straight to a MarketTab.
    return row({sideTabs("MainTabs", std::vector<Caption>(size_t(MarketTab::Max))).with<halvard::Grid>(),
                column({tools.height(48), stack({firstPageBox(), listBox()}).fill()})
                    .holding({subTabs.over().layer().hidden()})})
        .gap(12)
        .align(Pivot::Top);
}

// Gives the table rows of one main tab, ordered by SubCategory; rows with equal values keep the
// order of the table. A row's index in the result becomes the sub tab's number, so a change of
// order here changes what a sub tab asks for.
std::vector<Row<ExchangeMarketInfo>> subTabsOf(MarketTab tab) {
    std::vector<Row<ExchangeMarketInfo>> rows;
    for (auto row : ExchangeMarketLowData::ExchangeMarketInfoList)
        if (row->MainCategory == uint32_t(tab)) rows.push_back(row);
    std::ranges::stable_sort(rows, {}, [](auto row) { return row->SubCategory; });
    return rows;
}

}  // namespace

COMPONENT(UITradeMarkGroup_Buy)
HINTS(UITradeMarkGroup_Buy, buyGroupBox())

void UITradeMarkGroup_Buy::Init() {
    using enum eUISoundCommon;
    using enum eSellOrder;
    constexpr uint32_t firstPageText = 10000615;
    MainTabs->Init(0, bind<&UITradeMarkGroup_Buy::OnEventToggleTab>(this));
    MainTabs->SetName(0, GetLocale(firstPageText));
    // Starts at 1 because tab 0 is the first page, named above. A tab without table rows is given
    // no name here.
    for (uint32_t tab = 1; tab < uint32_t(MarketTab::Max); ++tab)
        if (const auto subTabs = subTabsOf(MarketTab(tab)); !subTabs.empty())
            MainTabs->SetName(int32_t(tab), GetLocale(subTabs.front()->MainCategoryName));
    MainTabs->ActiveTab(int32_t(MarketTab::Jewal), false);
    SubTabs->Init(-1, bind<&UITradeMarkGroup_Buy::OnEventToggleSubTab>(this));
    // Closing without a choice leaves the player where they were. The tab just tapped may differ
    // from place_.tab, so the marked tab is put back.
    onClick(SubTabCloseButton, eUISoundCommon::Close, bind(this, [this] {
                SubTabGroup->setActive(false);
                MainTabs->VisualSet(int32_t(place_.tab));
            }));
    SearchPanel->Init(eSearchType::TradeMarket, bind<&UITradeMarkGroup_Buy::ActionSearchList>(this));

    list_ = UIPaging::Create<UITradeMarkGroup_BuyItem>(ScrollPanel, Grid);
    marks_ = UIPaging::Create<UITradeMarkGroup_BuyMainItem>(MarkScrollView, MarkGrid);

    // Keeps the tab and sub tab but lets step, goods and page fall back to their defaults, which
    // leads to the list of kinds.
    onClick(InitButton, Confirm, bind(this, [this] { GoTo({place_.tab, place_.subTab}); }));
    onClick(PrevButton, Confirm, bind<&UITradeMarkGroup_Buy::GoBack>(this));
    onClick(RefreshButton, Confirm, bind<&UITradeMarkGroup_Buy::OnRefreshButton>(this));
    onClick(MinusButton, Confirm, bind(this, [this] { TurnPage(-1); }));
    onClick(PlusButton, Confirm, bind(this, [this] { TurnPage(1); }));
    onClick(SellOrderObject.Button, Tab, bind(this, [this] {
                ChooseOrder(SellOrderObject, PieceSellOrderObject, SellAscending, SellDescending);
            }));
    onClick(PieceSellOrderObject.Button, Tab, bind(this, [this] {
                ChooseOrder(PieceSellOrderObject, SellOrderObject, PieceSellAscending, PieceSellDescending);
            }));
    // Agrees with the initial CurrentSellOrder, PieceSellAscending.
    PieceSellOrderObject.On->setActive(true);
}

// Allows one more failure message and works out the refresh button's state again from
// refreshableFrom_, so a pause that began earlier still runs to its end.
void UITradeMarkGroup_Buy::onEnable() {
    tellsFailure_ = true;
    start(ShowRefreshButton());
}

// Resets the place without asking for anything; the page's content follows with the next Refresh.
void UITradeMarkGroup_Buy::OnGroupChangeEvent() {
    place_ = {};
    MainTabs->VisualSet(0);
    SubTabGroup->setActive(false);
}

void UITradeMarkGroup_Buy::Refresh() {
    MainGroup->setActive(place_.tab == MarketTab::Main);
    for (const auto& part : {ItemGroup, RefreshObject}) part->setActive(place_.tab != MarketTab::Main);
    ShowTools();
    // Has to come before the question is asked, because the callbacks copy the new number. It is
    // raised for the first page too, so a late list cannot land after the player has gone back
    // there.
    ++question_;
    place_.tab == MarketTab::Main ? ShowMainPage() : AskForList();
}

// Ways through the market

void UITradeMarkGroup_Buy::GoTo(Place place) {
    // The place comes by value, so callers may change place_ and pass it in, as TurnPage does.
    place_ = std::move(place);
    tellsFailure_ = true;
    SubTabGroup->setActive(false);
    MainTabs->VisualSet(int32_t(place_.tab));
    // Without this, ChooseOrder would find the old offers while the answer is awaited and show
    // them again under the new place.
    offers_.clear();
    // Until the answer is here, an empty list does not mean that nothing is on sale.
    EmptyLabel->setActive(false);
    list_->ResizeMaxCnt(0);
    Refresh();
}

void UITradeMarkGroup_Buy::GoBack() {
    Place before = place_;
    // From the offers the way leads back to the levels if one was chosen there, otherwise to the
    // list of kinds; from the levels it leads to the kinds. The goods stay in the place, because
    // the levels are asked for by their Tid.
    before.step = place_.step == eStep::Detail && place_.hasLevels ? eStep::Enchant : eStep::None;
    before.page = 0;
    GoTo(before);
}

void UITradeMarkGroup_Buy::TurnPage(int step) {
    // Signed, so that a step back from page 0 gives -1 and is refused rather than wrapping to a
    // huge number. With three pages, 0 to 2 are accepted.
    const int64_t page = int64_t(place_.page) + step;
    if (page < 0 || page >= int64_t(pagesOf(place_.goods.SellCnt))) return;
    place_.page = uint64_t(page);
    GoTo(place_);
}

void UITradeMarkGroup_Buy::OnEventToggleTab(int32_t tab) {
    const auto next = MarketTab(tab);
    // Tapping the current tab again keeps the search.
    if (next != place_.tab && next <= MarketTab::All) ForgetSearch();
    if (next == MarketTab::Main) return GoTo({});
    const auto subTabs = subTabsOf(next);
    // With a single sub tab there is nothing to choose, so the list opens at once with sub tab 0.
    if (subTabs.size() == 1) return GoTo({.tab = next});
    if (subTabs.empty())
        Logger::ErrorFormat("에러발생 거래소 테이블 탭 소분류 확인필요 메인카테고리 : {0}", tab);
    // The player has not moved yet, so the tapped tab is kept apart from place_ until
    // OnEventToggleSubTab takes it up. Closing the choice then needs no undoing of place_.
    offeredTab_ = next;
    const auto count = int32_t(std::min(subTabs.size(), kMostSubTabs));
    for (int32_t i = 0; i < count; ++i) SubTabs->SetName(i, GetLocale(subTabs[size_t(i)]->SubCategoryName));
    SubTabs->SetButtonActive(count);
    // The current sub tab is marked only if the choice belongs to the tab the player is on;
    // otherwise -1 is passed, which is no sub tab's index.
    SubTabs->VisualSet(next == place_.tab ? place_.subTab : -1);
    SubTabGroup->setActive(true);
}

void UITradeMarkGroup_Buy::OnEventToggleSubTab(int32_t subTab) {
    ForgetSearch();
    GoTo({.tab = offeredTab_, .subTab = subTab});
}

void UITradeMarkGroup_Buy::OnRefreshButton() {
    constexpr double pause = 5;
    // Must be set before the routine starts, as that reads it at once. Pressed at 100 seconds, the
    // button comes back at 105.
    refreshableFrom_ = Time::now() + pause;
    tellsFailure_ = true;
    start(ShowRefreshButton());
    Refresh();
}

// Hides the button during the pause and shows it afterwards. The condition reads refreshableFrom_
// anew at each check, so a routine still waiting from an earlier start follows a later time as
// well.
Routine UITradeMarkGroup_Buy::ShowRefreshButton() {
    const auto isRefreshable = [this] { return Time::now() >= refreshableFrom_; };
    RefreshButton->setActive(isRefreshable());
    co_await until(isRefreshable);
    RefreshButton->setActive(true);
}

// Searching

void UITradeMarkGroup_Buy::ForgetSearch() {
    // The filter and what the search panel shows are cleared together, so that the panel does not
    // name a search that no longer applies.
    SearchList.clear();
    SearchPanel->InitSearchItemViewInfo();
}

void UITradeMarkGroup_Buy::ActionSearchList(const std::vector<uint32_t>& found) {
    // Finding nothing when no search applies changes nothing. If one does apply, an empty result
    // goes on and lifts the filter.
    if (found.empty() && SearchList.empty()) return;
    // Leaves the earlier filter and place as they were.
    if (UITradeMarketMgr::instance().IsSearchCool()) return tellPlayer(texts::waitAMoment);
    SearchList = found;
    // The first page has no list to filter, so a search from there moves to All. Elsewhere the tab
    // and sub tab stay, but step and page start over.
    GoTo({place_.tab == MarketTab::Main ? MarketTab::All : place_.tab, place_.subTab});
}

void UITradeMarkGroup_Buy::SetShotCut(const std::string& itemName) {
    // Comes before the search, so that results reaching ActionSearchList find the All tab and stay
    // in it.
    GoTo({.tab = MarketTab::All});
    SearchPanel->GetShotCut(itemName);
}

// The first page

void UITradeMarkGroup_Buy::ShowMainPage() {
    constexpr uint32_t countText = 10000300;
    const Action<uint32_t> tapped = bind<&UITradeMarkGroup_Buy::OnEventMainItemClick>(this);
    // Empties the tiles while the answer is on its way; a tid of 0 makes an empty tile.
    for (const auto& tile : MainLeaderItems) tile->SetData(0, tapped);
    UITradeMarketMgr::instance().GetMainItems(
        UILogic::GetMyCharacterClassType(),
        bind(this, [=, this, asked = question_](const std::optional<MainItems>& items) {
            // Drops the answer if the group is gone or something newer has been asked.
            if (!alive() || asked != question_) return;
            if (!items) {
                Logger::Message("거래소 메인아이템 통신 오류");
                return TellFailure();
            }
            // The second tile takes item_id_3 only when item_id_2 is 0: with 0 and 57 it shows 57,
            // with 12 and 57 it shows 12.
            const uint32_t second = items->item_id_2 ? items->item_id_2 : items->item_id_3;
            for (size_t i = 0; uint32_t tid : {items->item_id_1, second, items->item_id_4})
                MainLeaderItems[i++]->SetData(tid, tapped);
        }));
    // A mark goes at once, and its tile with the next answer.
    const std::vector<uint32_t> marked = GlobalData::instance().TradeData.GetData();
    marks_->Show(marked, &UITradeMarkGroup_BuyMainItem::SetData, tapped);
    NoMarkLabel->setActive(marked.empty());
    MarkCountLabel->setText(
        GetLocale(countText, marked.size(), TradeGlobalData::ExchangeMarketBookMarkMaxCnt()));
}

void UITradeMarkGroup_Buy::OnEventMainItemClick(uint32_t tid) {
    // Goes straight to the levels, past the list of kinds. Choosing a level sets hasLevels, so the
    // way back leads through the levels and then to the list of All.
    GoTo({.tab = MarketTab::All,
          .step = eStep::Enchant,
          .goods = {.Tid = tid, .kind = eItemType(UILogic::GetItemType(tid))}});
}

// The lists

void UITradeMarkGroup_Buy::ShowTools() {
    // The two ways back appear once the player is past the list of kinds. Paging and the offers'
    // header belong to the offers alone.
    const bool isInside = place_.tab != MarketTab::Main && place_.step != eStep::None,
               hasOffers = place_.tab != MarketTab::Main && place_.step == eStep::Detail;
    for (const auto& button : {InitButton, PrevButton}) button->setActive(isInside);
    PageGroup->setActive(hasOffers);
    GoodsHeader->setActive(!hasOffers);
    OfferHeader->setActive(hasOffers);
    // Pages count from 0 inside and from 1 on the label, so page 0 of three reads "1 / 3".
    PageLabel->setText(formatText("{0} / {1}", place_.page + 1, pagesOf(place_.goods.SellCnt)));
}

void UITradeMarkGroup_Buy::AskForList() {
    const auto& [tab, subTab, step, goods, hasLevels, page] = place_;
    UITradeMarketMgr& market = UITradeMarketMgr::instance();
    // What was asked before comes too late, and so does all for a closed market.
    auto ifLatest = [this, asked = question_](auto show) {
        // Wraps a show function for the three questions below. The number is copied when the
        // question is asked and compared when the answer comes.
        return bind(this, [=, this](auto answer) {
            if (!alive() || asked != question_) return;
            const bool isReached = answer.has_value();
            // A failed request shows a default value, that is, an empty list. TellFailure must
            // follow, because showing an empty list turns on EmptyLabel and TellFailure turns it
            // off again.
            show(isReached ? std::move(*answer) : typename decltype(answer)::value_type());
            if (!isReached) TellFailure();
        });
    };
    using Summaries = std::vector<exchangeItem>;
    // Offers come page by page, and the page number becomes an offset: page 2 starts at twice
    // PageCount. The other two questions have no pages.
    if (step == eStep::Detail)
        market.TradeGetItemList(
            goods.Tid, goods.kind, goods.Enchant, page * UITradeMarketMgr::PageCount,
            ifLatest([this](std::vector<exchangeDBItem> offers) { ShowOffers(std::move(offers)); }));
    else if (step == eStep::Enchant)
        market.TradeGetCategoryDatas(goods.Tid, ifLatest([this, goods](Summaries levels) {
                                         // The goods are captured as a copy, since the names above
                                         // are only references into place_.
                                         ShowGoods(enchantLevelsOf(goods, std::move(levels)));
                                     }));
    else
        market.TradeGetTotalCategoryDatas(ifLatest([this](const Summaries& onSale) {
            // Sub tabs count from 0 on the buttons but from 1 in this call, so the first one
            // passes 1. SearchList narrows the result unless it is empty.
            ShowGoods(goodsOfTab(place_.tab, uint32_t(place_.subTab) + 1, onSale, SearchList));
        }));
}

void UITradeMarkGroup_Buy::TellFailure() {
    constexpr uint32_t unreachable = 91347029;
    EmptyLabel->setActive(false);  // nobody knows
    // The flag is cleared only when the message is really told. While the group isn't running,
    // running() ends the test first and the message stays due.
    if (running() && std::exchange(tellsFailure_, false)) refuseWith(unreachable);
}

void UITradeMarkGroup_Buy::ShowGoods(const std::vector<MarketGoods>& goods) {
    EmptyLabel->setActive(goods.empty());
    // Each row's tap keeps its own copy of the goods, because the vector may be a temporary that
    // ends with this call.
    list_->Show(goods, bind(this, [this](UITradeMarkGroup_BuyItem& row, const MarketGoods& thing) {
                    row.SetData(thing, bind(this, [this, thing] { TapGoods(thing); }));
                }));
}

void UITradeMarkGroup_Buy::ShowOffers(std::vector<exchangeDBItem> offers) {
    // The offers are kept so that ChooseOrder can sort them again without asking the server. The
    // sorting covers the offers held here, not those of other pages.
    offers_ = std::move(offers);
    sortOffers(offers_, CurrentSellOrder);
    EmptyLabel->setActive(offers_.empty());
    list_->Show(offers_, bind(this, [this](UITradeMarkGroup_BuyItem& row, const exchangeDBItem& offer) {
                    row.SetData(offer, bind(this, [this, offer] { ShowBuyPopup(offer); }));
                }));
}

void UITradeMarkGroup_Buy::ChooseOrder(const SellOrder& chosen, const SellOrder& other, eSellOrder up,
                                       eSellOrder down) {
    // A tap turns the chosen button's own arrow round, even when the other button was in force. As
    // both start with the up arrow, the first tap on either gives its descending order.
    const bool isUp = !chosen.UpSprite->activeSelf();
    chosen.UpSprite->setActive(isUp);
    chosen.DownSprite->setActive(!isUp);
    chosen.On->setActive(true);
    other.On->setActive(false);
    CurrentSellOrder = isUp ? up : down;
    // The offers move into the parameter and from there back into offers_, so nothing is copied.
    // With none held there is nothing to sort, and the next answer uses the new order.
    if (!offers_.empty()) ShowOffers(std::move(offers_));
}

void UITradeMarkGroup_Buy::TapGoods(const MarketGoods& goods) {
    dropSecondTap();  // the same rows soon show other things
    Place next = place_;
    // Remembered for GoBack, which would otherwise stop at levels the player never saw.
    next.hasLevels = place_.step == eStep::Enchant;
    // A kind with levels leads to them first; one that skips them, or a level already chosen,
    // leads to the offers.
    next.step = place_.step == eStep::None && !goods.IsSkipEnchant() ? eStep::Enchant : eStep::Detail;
    next.goods = goods;
    GoTo(next);
}

// Buying

void UITradeMarkGroup_Buy::ShowBuyPopup(const exchangeDBItem& offer) {
    constexpr uint32_t ownOffer = 19000479, tooHeavy = 82000006;
    const auto kind = eItemType(offer.item_type);
    // The checks run before the popup opens, and the first that fails gives its own message. An
    // offer found among those in TradeStore is refused first, then come free slots and weight.
    if (findBy(TradeStore::instance()->TradeMarketInfos, &TradeMarketInfo::trade_market_gsn,
               offer.trade_market_gsn))
        return refuseWith(ownOffer);
    if (!UILogic::IsInventoryCanAddSlot(UILogic::eInventoryType::Equip, kind, offer.item_id))
        return refuseWith(texts::bagFull);
    if (!UILogic::IsInventoryWeightCheck(kind, offer.item_id)) return refuseWith(tooHeavy);
    // Copies just the number, so the purchase doesn't depend on the row or the offer still being
    // there.
    const Action<> buy = bind(this, [this, gsn = offer.trade_market_gsn] { Buy(gsn); });
    UIMgr::Open<UITradeBuyPopup>({offer, buy});
}

void UITradeMarkGroup_Buy::Buy(uint64_t MarketGsn) {
    UILogic::ServerTradeBuy(MarketGsn, bind(this, [this](bool isBought) {
                                constexpr uint32_t boughtText = 19000366;
                                // After a failed purchase the current page is asked for anew.
                                if (!isBought) return Refresh();
                                ADJustMgr::TrackEvent(eADJustEvent::TradeMarket_ItemBuy);
                                tellPlayer(boughtText);
                                ForgetOffer();
                            }));
}

// The reply has already refreshed the list. But with its last offer bought, a page is gone.
void UITradeMarkGroup_Buy::ForgetOffer() {
    uint64_t& offers = place_.goods.SellCnt;
    // SellCnt is unsigned, so at most what is there is taken off and 0 stays 0.
    offers -= std::min<uint64_t>(offers, 1);
    // Relies on pagesOf giving at least 1 even for no offers, as 0 would wrap here. If the player
    // is on page 2 and the purchase leaves two pages, last is 1 and page 1 is loaded; if the page
    // still exists, just the tools are updated.
    const uint64_t last = pagesOf(offers) - 1;
    if (place_.page <= last) return ShowTools();
    place_.page = last;
    Refresh();
}

void UITradeMarkGroup_Buy::OnEventBuyItem(const std::string& gsn) {
    const auto offer = readDecimal<uint32_t>(gsn);
    // Text that does not read as a number of this type is ignored.
    if (!offer) return;
    Logger::MessageFormat("gsn {0}", *offer);
    UILogic::ServerTradeBuy(*offer, {});
}

}  // namespace halvard
