/*
 * Draws amounts of currencies and items beside their pictures, and colours prices by whether they
 * can be paid. priceColor makes that decision, while showItemSprite and placeTogether serve the
 * widgets that need a picture or a layout. A UIMoneyIcon runs through Refresh whenever it is given
 * an amount, and again when its item changes in the inventory if it is checked. A plain label gets
 * similar upkeep from a PriceColor component that colorPrice attaches.
 */
#include "client/widgets/items/UIMoneyIcon.h"

#include "client/base/EventListner.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/ShopStore.h"
#include "client/services/Popups.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

Color priceColor(uint32_t item, uint64_t amount, uint64_t limit) {
    // kHeldAmount is a marker, not a real limit, and is replaced by the count held now. An amount
    // equal to the limit is still plain: 100 of 100 can be paid, 101 cannot.
    if (limit == kHeldAmount) limit = InventoryStore::instance()->GetItemCount(item);
    return amount > limit ? theme::bad : theme::plain;
}

// Sits on the label's own object and colours it anew on each item update and whenever it is
// enabled. A colour that other code gives the label lasts only until then.
struct PriceColor : Component {
    uint32_t item = 0;
    uint64_t amount = 0;

    void onWake() override { onEvent<&PriceColor::Show>(this, ItemDataUpdateEvent); }
    void onEnable() override { Show(); }
    void Show() { object()->get<Label>()->color = priceColor(item, amount); }
};
COMPONENT(PriceColor)

void colorPrice(const Label& label, uint32_t item, uint64_t amount) {
    // One keeper per label: a second call reuses it with the new price. Show is called directly,
    // because changing the fields raises no event.
    auto keeper = label.object()->get<PriceColor>();
    if (!keeper) keeper = label.object()->add<PriceColor>();
    keeper->item = item;
    keeper->amount = amount;
    keeper->Show();
}

void showItemSprite(const Ref<Sprite>& sprite, uint32_t item) {
    const auto row = LowDataMgr::GetItemInfo(item);
    showSprite(sprite, row ? row->Icon : "");
}

void placeTogether(const Sprite& picture, const Label& number, float side) {
    constexpr float gap = 6;
    const Rect room = number.object()->parent()->get<Widget>()->rect();
    // A hidden picture takes up no room, not even the gap.
    const float width = float(picture.width()), before = picture.object()->activeSelf() ? width + gap : 0;
    // Shrinks a number that is too wide and never enlarges one. With 134 left beside the picture,
    // a number 268 wide is drawn at half size, and one 100 wide stays at 1.
    const float scale = std::min((room.size().x - before) / float(number.width()), 1.f);
    // Left edge of picture and number taken as one block. In a room from 0 to 170 with a picture
    // 30 wide and a number 100 wide, the block takes 136, so side 1 puts it at 34 and side 0.5 at
    // 17. The picture is then placed by its middle, the number by its left edge.
    const float left = lerp(room.min.x, room.max.x - before - float(number.width()) * scale, side);
    picture.object()->setLocalPosition({left + width / 2, room.center().y, 0});
    number.object()->setLocalPosition({left + before, room.center().y, 0});
    number.object()->setLocalScale(Vec3(scale));
}

SCREEN(UIMoneyIcon, "Common/UIMoneyIcon")
HINTS(UIMoneyIcon, row({picture("SoloIconSprite", 30).hidden(), label("SoloCntLabel").grows()}).size(170, 32))

void UIMoneyIcon::onWake() {
    onEvent<&UIMoneyIcon::OnItemUpdate>(this, ItemDataUpdateEvent);
}

void UIMoneyIcon::OnItemUpdate(uint32_t item) {
    // An unchecked amount does not depend on what is held, so updates pass it by.
    if (isChecked_ && item == ItemId) Refresh();
}

void UIMoneyIcon::Init(uint32_t item, uint64_t amount, PivotType pivot, MoneyMark mark, bool check,
                       uint64_t maximum) {
    ItemId = item;
    ItemCnt = amount;
    if (!FixPivot) CurrentPivotType = pivot;
    mark_ = mark;
    isChecked_ = check;
    maximum_ = maximum;
    Refresh();
}

void UIMoneyIcon::SetPrice(uint32_t item, uint64_t amount, PivotType pivot, MoneyMark mark, bool check) {
    // An item of 0 counts as free too, which keeps it away from the error popup in Refresh.
    const bool isFree = !item || !amount;
    object()->setActive(!isFree);
    isChecked_ = check;
    // Matters for a free price, which skips Init: an amount of 0 exceeds no limit, so a checked
    // icon reports enough money in GetHasMoney. Otherwise Init overwrites it and sets the limit
    // back to what is held.
    ItemCnt = 0;
    if (!isFree) Init(item, amount, pivot, mark, check);
}

void UIMoneyIcon::Refresh() {
    if (ItemId == 0) UIMgr::ShowPopupPanel("", "Error :: ItemID - 0", {});
    if (!LowDataMgr::GetItemInfo(ItemId)) return;
    showItemSprite(SoloIconSprite, ItemId);
    SoloCntLabel->color = isChecked_ ? priceColor(ItemId, ItemCnt, maximum_) : theme::plain;
    SoloCntLabel->setText(mark_ == MoneyMark::Unit
                              ? UILogic::GetCountToString(ItemCnt)
                              : UILogic::GetGoodsCountToString(ItemCnt, mark_ != MoneyMark::None));
    // Comes after the text, because the placing measures the label's width.
    placeTogether(*SoloIconSprite, *SoloCntLabel,
                  CurrentPivotType == PivotType::Left    ? 0
                  : CurrentPivotType == PivotType::Right ? 1
                                                         : 0.5f);
}

bool UIMoneyIcon::GetHasMoney() const {
    // Decided by the same rule as the colour, so the two agree. Without the check the answer is
    // false, whatever is held.
    return isChecked_ && priceColor(ItemId, ItemCnt, maximum_) == theme::plain;
}

SCREEN(MoneyItem, "Common/MoneyItem")
HINTS(MoneyItem, row({picture("spIcon", 30), label("laNum").grows()}).size(190, 32))

void MoneyItem::SetInit(uint32_t item, uint64_t amount) {
    ItemId = item;
    showItemSprite(spIcon, item);
    ItemCntUpdata(amount, theme::plain);
}

void MoneyItem::ItemCntUpdata(uint64_t amount, Color color) {
    count_ = amount;
    laNum->setText(UILogic::GetCommaCount(amount));
    laNum->color = color;
    placeTogether(*spIcon, *laNum);
}

SCREEN(UIMoneyIcon_New, "Common/UIMoneyIcon_New")
HINTS(UIMoneyIcon_New, column(times(3, part("Money_{0}").as("listMoneyItems").hidden())).gap(2))

void UIMoneyIcon_New::SetItemInit(size_t index, uint32_t item, uint64_t amount) {
    // An index past the built entries is ignored.
    if (index >= listMoneyItems.size()) return;
    listMoneyItems[index]->object()->setActive(true);
    listMoneyItems[index]->SetInit(item, amount);
}

void UIMoneyIcon_New::ItemCntInit() {
    for (const auto& entry : listMoneyItems) entry->ItemCntUpdata(0, theme::plain);
}

void UIMoneyIcon_New::ItemCntUpdate(uint32_t item, uint64_t amount, bool check) {
    // Each entry with this item is updated, so one that appears twice stays the same in both.
    // Entries are matched by the id that SetInit stored.
    for (const auto& entry : listMoneyItems)
        if (entry->ItemId == item && LowDataMgr::GetItemInfo(item))
            entry->ItemCntUpdata(amount, check ? priceColor(item, amount, MaxItemCnt) : theme::plain);
}

SCREEN(HUDPanel_SubMoneyItem, "Common/HUDPanel_SubMoneyItem")
HINTS(HUDPanel_SubMoneyItem, row({picture("ItemIcon", 28), label("ItemCntLabel").font(18).right().outlined()})
                                 .size(150, 34)
                                 .pad(8, 0)
                                 .look(theme::glass))

void HUDPanel_SubMoneyItem::SetData(uint32_t item, bool isCoin) {
    using namespace GlobalValue;
    if (!LowDataMgr::GetItemInfo(item)) return;
    showItemSprite(ItemIcon, item);
    if (!isCoin)
        return ItemCntLabel->setText(
            UILogic::GetCountToString(InventoryStore::instance()->GetItemCount(item)));
    const auto wallet = ShopStore::instance();
    // A coin is compared with the three balances of the wallet; one that matches none of them gets
    // its picture but leaves the label's text as it was.
    for (auto [coin, balance] :
         {std::pair(G_USDC_TID, wallet->usdc), std::pair(G_OmbreLux_TID, wallet->ombreLux),
          std::pair(G_TSVKC_TID, wallet->tsvkc)})
        if (coin == item) ItemCntLabel->setText(UILogic::GetDecimalPoint(balance));
}

}  // namespace halvard
