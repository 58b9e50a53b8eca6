/*
 * Lays out the window about one item and fills it from the item's data. Show keeps its own copy of
 * the item first; the steps after it read that copy and paint the picture, price, marks, lines and
 * buttons in turn. A tap on a line comes back through Follow, which leads to the jewel group, the
 * skill box or openSource. Presses of the buttons are not handled here, only which of them are
 * seen and which can be pressed.
 */
#include "client/ui/iteminfo/ItemInfoBody.h"

#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/items/UseRules.h"
#include "client/ui/iteminfo/ItemInfoPopupItem.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/ui/iteminfo/ItemShortcuts.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using namespace UIItemInfoHelper;

UiBox itemHead() {
    using namespace hint;
    constexpr uint32_t sellsText = 91210620, unsellableText = 91210621;
    const UiBox picture =
        part("MainItemGroup")
            .touchable()
            .holding({label("EnchantLabel").font(18).outlined().width(50).at(Pivot::TopLeft, 6),
                      icon("EquipSprite", "slot_worn", 24).at(Pivot::TopRight, 5),
                      hint::picture("LockSprite", 26).at(Pivot::BottomLeft, 4)});
    // Both forms of the price share one spot; OnItemCostCheck shows one and hides the other.
    const UiBox price = stack({row({note("SellLabel", sellsText).width(72), part("SellPrice")}),
                               note("NotSellLabel", unsellableText)});
    return row({picture, column({heading("ItemNameLabel").height(50), price}).gap(2),
                column({closeButton("CloseButton"), space()})})
        .gap(12)
        .height(theme::slotSize);
}

UiBox itemMarks() {
    using namespace hint;
    constexpr uint32_t storageText = 91210622, marketText = 91210623, deathText = 91210624,
                       safeText = 91210625;
    // Four marks of 106 and three gaps of 4 make 436, which is the window's width of 476 less its
    // padding of 20 on either side. A wider mark or a fifth one would not fit.
    const auto mark = [](std::string_view name, std::string_view sign, uint32_t text) {
        return row(name, {icon("Sign", sign, 22), caption(text).font(15)})
            .size(106, 34)
            .pad(6, 0)
            .gap(3)
            .look(theme::sunken);
    };
    return row({mark("StorageGroup", "mark_storage", storageText),
                mark("TradeMarketGroup", "mark_market", marketText),
                mark("DeathGroup", "mark_death", deathText),
                mark("SafetyEnchantGroup", "mark_safe", safeText)
                    .holding({label("SafetyEnchantLabel").font(16).tint(theme::gold).right().width(20)})})
        .gap(4);
}

UiBox itemButtons() {
    using namespace hint;
    using enum ItemButton;
    constexpr uint32_t marketText = 91210623, collectionText = 91210626, compareText = 91210627,
                       enchantText = 10000152;
    constexpr uint32_t decomposeText = 91210628, jewelsText = 91210629, deleteText = 91210630;
    // The number of the enum value goes into the name and into the place in ButtonList. So
    // button() and ShowButtons find a button by its value, however the rows here are ordered.
    const auto action = [](ItemButton which, uint32_t text, std::string_view face = theme::plainFace) {
        return smallButton("Button_" + std::to_string(int(which)), text)
            .size(106, 46)
            .font(17)
            .look(face)
            .as("ButtonList", int(which));
    };
    const UiBox ofOwner =
        row("OwnerButtons", {action(Enchant, enchantText), action(Decompose, decomposeText),
                             action(Jewels, jewelsText), action(Delete, deleteText, theme::dangerFace)});
    const UiBox ofWorn = row("EquipInfo", {iconButton("PrevSlot", theme::leftArrow).size(46),
                                           label("SlotLabel").centered().tint(theme::gold),
                                           iconButton("NextSlot", theme::rightArrow).size(46)});
    // The owner's buttons and the slot name lie in the same place, so only one of the two should
    // be shown. The slot name starts hidden.
    return column({stack({ofOwner.gap(4), ofWorn.look(theme::sunken).hidden()}),
                   row({action(TradeMarket, marketText), action(Collection, collectionText),
                        action(Compare, compareText), action(Use, 0, theme::mainFace)})
                       .gap(4)})
        .gap(4);
}

UiBox itemWindow() {
    using namespace hint;
    // One line is enough here: showLines clones it when an item needs more.
    const UiBox lines = scroll("InfoLabelScrollView", {part("Line").as("ItemInfoPopupItemList")});
    const UiBox skill = window(
        {heading("SkillNameLabel"), label("SkillContentsLabel").font(18).lines(5).align(Pivot::TopLeft)});
    // These two lie over the window as layers and stay hidden until a tapped line calls for them.
    return window({itemHead(), itemMarks(), lines, itemButtons(),
                   part("JewelGroup").layer().at(Pivot::Bottom, 12).hidden(),
                   skill.named("SkillInfo").width(420).layer().at(Pivot::Center).hidden()})
        .pad(20, 18)
        .gap(10)
        .size(ItemInfoBody::size.x, ItemInfoBody::size.y);
}

// What does not apply is faded to 0.4 and keeps its place, so the row of marks does not shift from
// item to item. An object without a widget is left as it is.
void dimUnless(const Ref<SceneObject>& object, bool applies) {
    if (const auto widget = object->get<Widget>()) widget->setAlpha(applies ? 1 : 0.4f);
}

// The enchant level up to which nothing breaks; empty for what cannot be enchanted.
std::string safeEnchantOf(const LowMainObject& item) {
    if (const auto piece = item.LowEquipInfo()) return std::to_string(piece->SafetyEnchantGrade);
    // "0" and an empty text differ: a jewel gets a lit mark that reads 0, while an item that fits
    // none of the three gets a dimmed mark without a number.
    return item.LowJewelInfo() ? "0" : item.LowSoulInfo() ? "15" : "";
}

}  // namespace

COMPONENT(ItemInfoBody)
COMPONENT(ItemInfoSubPopup)
HINTS(ItemInfoBody, itemWindow())

void UIItemInfoHelper::OnEnableButton(const Ref<SceneObject>& button, bool isUsable) {
    // This shows the button even if it was hidden before, so a caller that wants it hidden must do
    // that afterwards. An unusable button stays in sight, but dimmed and without touch.
    button->setActive(true);
    if (const auto area = button->get<TouchArea>()) area->setEnabled(isUsable);
    dimUnless(button, isUsable);
}

void ItemInfoBody::Show(const LowMainObject& item, const LowMainObject& compared,
                        const ItemSurroundings& around) {
    // Must come first, since ShowPicture, OnItemCostCheck, OnActiveSettingGroups and ShowButtons
    // read this copy and not the parameter.
    lowMainObject = item;
    OnCloseJewelGroup();
    SkillInfo->setActive(false);
    const std::string special = item.SubCallFunctionLocale();
    // A text from SubCallFunctionLocale takes the place of the usual name; the colour follows the
    // grade in both cases.
    ItemNameLabel->setText(special.empty() ? UIItemInfoHelper::ItemNameLabel(item) : special);
    ItemNameLabel->color = UILogic::GetGradeFontColor(item.ItemGrade());
    ShowPicture();
    OnItemCostCheck();
    OnActiveSettingGroups(true);
    showLines(ItemInfoPopupItemList, linesOf(item, compared), bind<&ItemInfoBody::Follow>(this));
    // The scroll view is reused, and without this a new item would open at the place where the
    // last one was left.
    InfoLabelScrollView->resetPosition();
    ShowButtons(around);
}

void ItemInfoBody::ShowPicture() {
    const LowMainObject& item = lowMainObject;
    MainItemGroup->Paint(item);
    // Comes after Paint, so that this icon is the one that stays.
    if (!item.SubFunctionIcon().empty()) MainItemGroup->SetSprite(item.SubFunctionIcon());
    EnchantLabel->setText(EnchantGradeLabel(item));
    EquipSprite->setActive(isEquipCheck(item));
    const LockItemInfo lock = GetLockItemInfo(item);
    showSprite(LockSprite, lock.SpriteName);
    LockSprite->color = lock.LockColor;
}

void ItemInfoBody::OnItemCostCheck() {
    const auto price = lowMainObject.GetSellItemInfo();
    // No record, an item id of 0 and a count of 0 all mean that the thing cannot be sold. The
    // record is read below only if this holds, so it is not null there.
    const bool sells = price && price->SellItemTid && price->SellItemCount;
    NotSellLabel->setActive(!sells);
    SellLabel->setActive(sells);
    SellPrice->object()->setActive(sells);
    if (sells) SellPrice->Init(price->SellItemTid, price->SellItemCount, UIMoneyIcon::PivotType::Left);
}

void ItemInfoBody::OnActiveSettingGroups(bool lockDimsMarket) {
    const LowMainObject& item = lowMainObject;
    const auto kind = eItemKind(item.CategoryKind());
    // isLimitUseType tells that a use is barred, hence the negation: the mark is bright when
    // nothing forbids the use.
    dimUnless(StorageGroup, !item.isLimitUseType(eLimitedUse::Store));
    // With lockDimsMarket the item must also pass isButtonOpenLockTypeCheck to keep this mark
    // bright; without it only the item's own limit counts.
    dimUnless(TradeMarketGroup, !item.isLimitUseType(eLimitedUse::Market) &&
                                    (!lockDimsMarket || isButtonOpenLockTypeCheck(item)));
    dimUnless(DeathGroup, item.LowEquipInfo() && (kind == eItemKind::Weapon || kind == eItemKind::Armor ||
                                                  kind == eItemKind::Accessory));
    SafetyEnchantLabel->setText(safeEnchantOf(item));
    // Reads the text set just above, so the two steps must stay in this order.
    dimUnless(SafetyEnchantGroup, !SafetyEnchantLabel->text().empty());
}

void ItemInfoBody::ShowButtons(const ItemSurroundings& around) {
    for (size_t place = 0; place < ButtonList.size(); ++place) {
        // OnEnableButton makes the button visible, so the check of isListed has to follow it. In
        // the other order, buttons that are not listed would come back.
        OnEnableButton(ButtonList[place], isOffered(ItemButton(place), lowMainObject, around));
        ButtonList[place]->setActive(isListed(ItemButton(place)));
    }
    // Only after the loop is it known which buttons are hidden, and the grid can then arrange
    // those that remain.
    OwnerButtons->reposition();
    // The layout gives this button no text of its own; its label follows from what can be done
    // with the item now.
    const uint32_t useText = UILogic::actionText(OnButtonSettingEquip(lowMainObject).action);
    button(ItemButton::Use)->inChildren<Label>()->setText(GetLocale(useText));
    // A tap on the picture toggles the lock, so the picture takes touches only where the item has
    // that function and the surroundings allow it.
    MainItemGroup->object()->get<TouchArea>()->setEnabled(
        GetLockItemInfo(lowMainObject).isLockFunction && (around.isHudOpenPanel || around.isEnchantingRunes));
}

// The order decides: a line with an EquipGsn leads to the jewels even if it also names a skill,
// and openSource gets what has neither.
void ItemInfoBody::Follow(const ItemLabelInfo& line) {
    if (line.EquipGsn)
        OnShowjewelStatInfo();
    else if (line.SkillTid)
        ShowSkill(line.SkillTid);
    else
        openSource(line);
}

void ItemInfoBody::ShowSkill(uint32_t skillTid) {
    const auto skill = LowDataMgr::GetSkillInfoInfo(skillTid);
    // An unknown skill leaves the box as it was, as nothing has been shown or changed yet.
    if (!skill) return;
    SkillInfo->setActive(true);
    SkillNameLabel->setText(GetLocale(skill->SkillName));
    SkillContentsLabel->setText(GetLocale(skill->SkillDes));
    // The box closes itself at a tap. The handler holds the box and not this body.
    onClick(SkillInfo, [box = SkillInfo] { box->setActive(false); });
}

void ItemInfoBody::OnShowjewelStatInfo() {
    // The popup and the worn item beside it each have such a group at the bottom. Closing them all
    // first, this one too, leaves at most one open, and none if the item has no equipment record.
    for (const auto& body : findAll<ItemInfoBody>()) body->OnCloseJewelGroup();
    if (lowMainObject.NetEquipmentInfo) JewelGroup->Show(lowMainObject.NetEquipmentInfo);
}

void ItemInfoBody::OnCloseJewelGroup() {
    JewelGroup->object()->setActive(false);
}

}  // namespace halvard
