/*
 * Describes the item that the selected slot wants and offers the ways on from it: registering a
 * thing, listing what fits, finding collections that take the item and searching the market. Init
 * stores the slot, sets the buttons by its state and builds an item from the slot's condition,
 * which SetData then draws. The clicks bound in onWake read item_ and slot_ when they fire, so
 * they follow the latest slot without being bound again.
 */
#include "client/ui/collections/UIItemCollectionSelectItemInfo.h"

#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/ui/collections/UIItemCollectionGroup.h"
#include "client/ui/collections/UIItemCollectionRegisterPanel.h"
#include "client/ui/iteminfo/ItemInfoPopupItem.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static UiBox wantedItemBoxes() {
    using namespace hint;
    constexpr uint32_t registerText = 91440008, listText = 91440009, collectionsText = 91440010,
                       marketText = 91210623, sellsText = 91210620;
    const UiBox head =
        row({part("ItemSprite").scaled(0.8f),
             column({heading("NameLabel").left(),
                     row("SellGroup", {note("SellLabel", sellsText).noField().width(72), part("SellPrice")})})
                 .gap(2),
             column({closeButton("SelectlItemInfoClose"), space()})})
            .height(theme::slotSize * 0.8f);
    const auto wide = [](const UiBox& button) { return button.width(0).height(48); };
    // The two buttons occupy one cell of the grid, and Init activates one or the other.
    const UiBox registering = stack({wide(mainButton("RegistButton", registerText)),
                                     wide(button("RegistDisableButton", registerText)).tint(theme::dim)});
    return column({head, divider(), scroll("TableScrollView", {part("Line").as("LineList")}),
                   grid(2, {wide(button("CollectionButton", collectionsText)),
                            wide(button("TradeMarketButton", marketText)),
                            wide(button("ChangeListButton", listText)), registering})})
        .pad(12, 10)
        .look(theme::sunken);
}

COMPONENT(UIItemCollectionSelectItemInfo)
HINTS(UIItemCollectionSelectItemInfo, wantedItemBoxes())

// As in the information on an item, but for what only an owned one has.
static UIItemInfoHelper::ItemLines wantedItemLines(const LowMainObject& item) {
    using namespace UIItemInfoHelper;
    constexpr uint32_t sealTitle = 91440011, sealText = 10000490, expiryTitle = 10000535,
                       noExpiryText = 10000351, socketsTitle = 10000541;
    ItemLines lines;
    AddCommonItemLabelInfoList(item, lines);
    if (item.LowJewelInfo())
        lines.push_back({.MainText = GetLocale(sealTitle), .SubText = GetLocale(sealText)});
    lines.push_back({.isShowLine = true});
    EquipInfoCheck(item, {}, lines);
    RuneInfoCheck(item, {}, lines);
    JewelInfoCheck(item, {}, lines);
    AddCommonItemLabelInfoList2(item, lines);
    // Drops the lines that carry a list of collections. It has to follow the helper calls above,
    // since it can only remove what they have already added.
    std::erase_if(lines, [](const auto& line) { return !line.ItemLabelItemCollectionInfoList.empty(); });
    // The text is fixed because the item comes from the tables and is not an owned one with a time
    // of its own.
    lines.push_back({.MainText = GetLocale(expiryTitle), .SubText = GetLocale(noExpiryText)});
    const auto piece = item.LowEquipInfo();
    // Anything but equipment counts as 0 sockets, and 0 adds no line. The count depends on the
    // enchant grade, so the same piece may show another number in another slot.
    if (const uint32_t sockets = piece ? UILogic::GetJewelSlotCount(piece, item.EnchantGrade()) : 0)
        lines.push_back({.MainText = GetLocale(socketsTitle), .SubText = std::to_string(sockets)});
    return lines;
}

void UIItemCollectionSelectItemInfo::onWake() {
    using namespace UIItemInfoHelper;
    onClick(CollectionButton, "UI_ConfirmBtn", bind(this, [this] { searchCollections(item_.ItemName()); }));
    onClick(TradeMarketButton, "UI_ConfirmBtn",
            bind(this, [this] { searchTradeMarket(item_.ItemName(), true); }));
    onClick(RegistButton, "UI_ConfirmBtn", bind(this, [this] { OpenRegisterPanel(false); }));
    onClick(ChangeListButton, "UI_ConfirmBtn", bind(this, [this] { OpenRegisterPanel(true); }));
}

void UIItemCollectionSelectItemInfo::Init(const ItemCollectionSlot& slot,
                                          const CollectionProgress& progress) {
    using enum UIItemCollectionItem::eState;
    slot_ = slot;
    const auto state = UIItemCollectionItem::stateOf(slot, progress);
    // With HasItem the player can register and can list what fits. With IsRegiste the register
    // button is dimmed and the list button hidden. In any other state the register button is
    // dimmed but the list stays available.
    RegistButton->setActive(state == HasItem);
    RegistDisableButton->setActive(state != HasItem);
    ChangeListButton->setActive(state != IsRegiste);
    const auto condition = LowDataMgr::GetItemCollectionConditionInfo(ItemCollections::conditionOf(slot));
    // The condition names a thing by TID, type and enchant grade, which is enough to build an item
    // for display without owning one.
    if (condition)
        SetData(LowMainObject(ViewLowDataInfo{.Tid = condition->ConditionItemID,
                                              .CurrentItemType = eItemType(condition->TableType),
                                              .EnchantGrade = condition->ConditionEquipEnchant}));
}

void UIItemCollectionSelectItemInfo::SetData(const LowMainObject& item) {
    // Must be worked out before item_ is overwritten. The enchant grade counts too: the same TID
    // at grade 5 after grade 3 is another item.
    const bool isOther = item.TID() != item_.TID() || item.EnchantGrade() != item_.EnchantGrade();
    item_ = item;
    ItemSprite->Paint(item);
    NameLabel->setText(UIItemInfoHelper::ItemNameLabel(item));
    NameLabel->color = UILogic::GetGradeFontColor(item.ItemGrade());
    const auto price = item.GetSellItemInfo();
    // A price needs both a currency and an amount; if either is 0, the whole group is hidden and
    // SellPrice is left alone.
    const bool sells = price && price->SellItemTid && price->SellItemCount;
    SellGroup->setActive(sells);
    if (sells) SellPrice->Init(price->SellItemTid, price->SellItemCount, UIMoneyIcon::PivotType::Left);
    // The market is offered only if the item may be sold there and the server has that content
    // open.
    TradeMarketButton->setActive(
        !item.isLimitUseType(eLimitedUse::Market) &&
        UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::TradeMarket));
    UIItemInfoHelper::showLines(LineList, wantedItemLines(item), UIItemInfoHelper::openSource);
    // Comes after the new lines are in place. Drawing the same item again, for instance after
    // progress has changed, keeps the player's place in the text.
    if (isOther) TableScrollView->resetPosition();
}

// The same panel serves both buttons: false opens it to register an owned thing, true to view all
// that fits.
void UIItemCollectionSelectItemInfo::OpenRegisterPanel(bool isList) {
    UIMgr::Open<UIItemCollectionRegisterPanel>({slot_, isList});
}

}  // namespace halvard
