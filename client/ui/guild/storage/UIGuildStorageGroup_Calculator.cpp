/*
 * Shows goods that members have bought: a page of sales still to settle with their total, a page
 * of purchase records, and a tax page with a text only. One row class serves both lists; its two
 * SetData overloads share ShowGood and ShowPurchase and differ in whether the time left is filled
 * in. The settlement page adds up the proceeds, and its button hands the sale numbers to a routine
 * that sends one request per sale. The handle of that routine keeps a second run from starting
 * while the first is under way.
 */
#include "client/ui/guild/storage/UIGuildStorageGroup_Calculator.h"

#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/guild_storage.h"
#include "client/services/Waiting.h"
#include "client/ui/guild/GuildColumns.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Titles and rows are both laid out from this table, so its six columns have to stay in the order
// of the six cells in saleRow.
static constexpr ListColumn kSaleColumns[] = {
    {56}, {0, 91400215}, {230, 91400221}, {220, 91400222}, {150, 91400212, true}, {150, 91400223, true}};

static UiBox saleRow() {
    using namespace hint;
    const auto twoLines = [](const UiBox& first, const UiBox& second) {
        return column({first, second}).gap(0).centered();
    };
    // The class picture may be empty because ShowPurchase hides it when the buyer is not known.
    const UiBox buyer = row({picture("ClassIconSprite", 36).mayBeEmpty(),
                             twoLines(label("NicNameLabel").verbatim(), note("PositionLabel"))});
    return inColumns(kSaleColumns, {stack({part("ItemIcon").scaled(0.6f)}), label("ItemName"), buyer,
                                    twoLines(note("SellTimeLabel"), note("RemailTimeLabel")),
                                    part("CostMoneyIcon"), part("CalculMoneyIcon")})
        .height(64)
        .look(theme::sunken);
}

SCREEN(UIGuildStorageGroup_CalculatorItem, "Popup/Guild/UIGuildStorageGroup_CalculatorItem")
HINTS(UIGuildStorageGroup_CalculatorItem, saleRow())

void UIGuildStorageGroup_CalculatorItem::ShowGood(const auto& sale) {
    // Serves both record types that the SetData overloads pass in, so the two must keep these
    // field names in common.
    ItemIcon->Init({.Tid = sale.item_id,
                    .Count = sale.ullItemCount,
                    .Enchant = sale.enchant_grade,
                    .Tabletype = uint8_t(*sale.item_type)});
    // The name is read back from the icon, so the icon has to be set up first.
    ItemName->setText(ItemIcon->GetItemName());
    CostMoneyIcon->Init(sale.purchase_item_id, sale.ullPurchasePrice);
    // The proceeds are worked out from the price paid and shown in the same currency as that
    // price.
    CalculMoneyIcon->Init(sale.purchase_item_id, UIGuildHelper::proceedsOf(sale.ullPurchasePrice));
}

// Copes with an empty record and with a buyer whom the store does not find: the class icon is
// hidden and the texts are blanked. Each text is set on both paths, so nothing from an earlier
// SetData stays in the row.
void UIGuildStorageGroup_CalculatorItem::ShowPurchase(const Rec<GuildStorageSellHistoryInfo>& purchase) {
    const auto buyer = purchase ? GuildStore::instance()->GetGuildMemberInfo(purchase->buyer_gsn) : nullptr;
    ClassIconSprite->object()->setActive(bool(buyer));
    if (buyer) UILogic::SetClassIcon(buyer->cid, ClassIconSprite);
    NicNameLabel->setText(buyer ? *buyer->nickname : "");
    PositionLabel->setText(
        buyer ? UIGuildHelper::GetLegionPosition(buyer->guild_legion, buyer->guild_position) : "");
    // Depends on the purchase and not on the buyer, so the time still shows when the member is not
    // found.
    SellTimeLabel->setText(purchase ? UILogic::GetDateDesc(*purchase->list_reg_dt, true, false) : "");
    // Cleared for both lists. The overload for GuildSale writes the time left afterwards, so it
    // has to call ShowPurchase before it sets this label.
    RemailTimeLabel->setText("");
}

void UIGuildStorageGroup_CalculatorItem::SetData(const GuildSale& sold) {
    constexpr uint32_t timeLeftText = 10000634;
    ShowGood(*sold.sale);
    ShowPurchase(sold.purchase);
    // The time to settle runs from the moment of purchase, so without a purchase record there is
    // nothing to count from and the label stays blank.
    if (sold.purchase)
        RemailTimeLabel->setText(
            GetLocale(timeLeftText,
                      UILogic::GetRemainDate(*sold.purchase->list_reg_dt, UIGuildHelper::timeToSettle())));
}

void UIGuildStorageGroup_CalculatorItem::SetData(const Rec<GuildStorageSellHistoryInfo>& purchase) {
    // Follows the record without a test, so unlike ShowPurchase this overload needs one that is
    // not null.
    ShowGood(*purchase);
    ShowPurchase(purchase);
}

static UiBox salesBox(uint32_t emptyText) {
    return storageList(columnTitles(kSaleColumns), classInfo<UIGuildStorageGroup_CalculatorItem>(),
                       emptyText);
}

static UiBox settlementPage() {
    using namespace hint;
    constexpr uint32_t noneText = 91400224, settleText = 91400225;
    // The two settle buttons lie in one stack and carry the same text. Refresh turns on exactly
    // one of them, so they seem to be a single button that is dimmed for members who may not
    // settle.
    return column({salesBox(noneText).fill(),
                   row({label("SellCompletCntLabel"), part("CalculatorMoney"),
                        stack({mainButton("CalculatorButtton", settleText)
                                   .holding({badge(ERedDotPoints::HUD_MENU_GUILD_STORAGE_CALCULATE_BUTTON)}),
                               button("DisableCalculatorButton", settleText)})})
                       .gap(theme::wideGap)});
}

COMPONENT(UIGuildStorageGroup_Calculator)
HINTS(UIGuildStorageGroup_Calculator, settlementPage())

void UIGuildStorageGroup_Calculator::Init() {
    GuildStorageList::Init();
    onClick(CalculatorButtton, eUISoundCommon::Confirm,
            bind<&UIGuildStorageGroup_Calculator::OnEventCalculatorButtton>(this));
    // Dimmed once here, and no click action is bound to it in this view.
    DisableCalculatorButton->get<Widget>()->setAlpha(0.45f);
}

std::string UIGuildStorageGroup_Calculator::TabName() const {
    constexpr uint32_t salesText = 10004836;
    // Counted by the helper and not from the rows, so the number does not depend on this page
    // having been refreshed.
    return GetLocale(salesText, UIGuildHelper::countSalesToSettle());
}

std::vector<GuildSale> UIGuildStorageGroup_Calculator::Entries() const {
    return UIGuildHelper::salesToSettle();
}

void UIGuildStorageGroup_Calculator::Refresh() {
    constexpr uint32_t countText = 10004837;
    GuildStorageList::Refresh();
    uint64_t total = 0;
    // A plain sum in 64 bits would wrap past 18446744073709551615 and show a small total; the
    // saturating add is there to stop at the limit.
    for (const GuildSale& sold : entries_)
        total = saturatingAdd(total, UIGuildHelper::proceedsOf(sold.sale->ullPurchasePrice));
    SellCompletCntLabel->setText(GetLocale(countText, entries_.size()));
    CalculatorMoney->Init(UIMoneyIcon::Florin, total);
    // The role is asked again on each Refresh, so a change of master shows with the next one and
    // not before.
    CalculatorButtton->setActive(IsMaster());
    DisableCalculatorButton->setActive(!IsMaster());
}

void UIGuildStorageGroup_Calculator::OnEventCalculatorButtton() {
    // The role is checked again because the button may be left over from an earlier Refresh. The
    // test of settling_ ignores clicks while a run is still going, which would otherwise send the
    // same sales twice.
    if (!IsMaster() || !settling_.done()) return;
    std::vector<uint64_t> sales;
    // A sale with number 0 is left out: of the numbers 7, 0 and 9 only 7 and 9 are sent.
    for (const GuildSale& sold : entries_)
        if (sold.sale->guild_storage_sell_gsn != 0) sales.push_back(sold.sale->guild_storage_sell_gsn);
    // The routine takes the numbers as its own list, so a Refresh during the run does not change
    // what it works through. With no numbers it is not started, and no indicator appears.
    if (!sales.empty()) settling_ = start(Enumerator_AllCalculator(std::move(sales)));
}

// One after the other, also after one that is refused.
Routine UIGuildStorageGroup_Calculator::Enumerator_AllCalculator(std::vector<uint64_t> sales) {
    // The pause follows every request, the last one too, so 10 sales take at least 3 seconds plus
    // the time for the answers.
    constexpr float pause = 0.3f;
    // Lives in the routine's frame, so it stays through all the waits and goes when the routine
    // ends.
    const UIMgr::ShownIndicator indicator;
    for (const uint64_t sale : sales) {
        // Each sale gets a reply of its own, so the wait below cannot end on the answer to the
        // sale before. The value of the answer is not looked at.
        const Reply<bool> isSettled;
        UILogic::ServerGuildStorageItemSellAddfare(sale, isSettled);
        co_await answerOf(isSettled);
        co_await seconds(pause);
    }
}

COMPONENT(UIGuildStorageGroup_SellRecord)
HINTS(UIGuildStorageGroup_SellRecord, salesBox(91400226))

std::string UIGuildStorageGroup_SellRecord::TabName() const {
    constexpr uint32_t recordsText = 91400227;
    return GetLocale(recordsText);
}

void UIGuildStorageGroup_SellRecord::Init() {
    MakeList(classInfo<UIGuildStorageGroup_CalculatorItem>(), [](size_t index, const Ref<SceneObject>& row) {
        const auto& purchases = GuildStorageStore::instance()->listGuildStorageSellHistoryInfo;
        if (index < purchases.size())
            row->get<UIGuildStorageGroup_CalculatorItem>()->SetData(purchases[index]);
    });
}

void UIGuildStorageGroup_SellRecord::Refresh() {
    ShowList(GuildStorageStore::instance()->listGuildStorageSellHistoryInfo.size());
}

// One fixed text. The class adds only its tab name to the base, so nothing here has to be kept in
// step with the store.
COMPONENT(UIGuildStorageGroup_TaxRecord)
HINTS(UIGuildStorageGroup_TaxRecord,
      hint::label("EmptyLabel", 91400228).noField().centered().tint(theme::dim))

std::string UIGuildStorageGroup_TaxRecord::TabName() const {
    constexpr uint32_t taxesText = 91400229;
    return GetLocale(taxesText);
}

}  // namespace halvard
