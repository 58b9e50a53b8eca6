/*
 * Shows one thing in a slot, with its count, marks, badge and cooldown. Init stores the object and
 * clears the marks, then ValueUpdate fills lowMainObject from it and redraws the parts from there.
 * Item events lead through Follow to the same ValueUpdate, so a slot keeps up with its thing
 * without a new Init. A screen may lay a choice over it, which lowers the count, or an
 * InventorySlotData record, to which the mark setters write back.
 */
#include "client/widgets/items/InvenObject.h"

#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/items/UseRules.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"
#include "client/services/Details.h"
#include "client/services/Waiting.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/CoolTimeSweep.h"
#include "client/widgets/parts/LongPress.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using enum eItemType;

static UiBox slotBox() {
    using namespace hint;
    constexpr uint32_t otherClassText = 10000514;
    // A plate over the slot that starts hidden; the code below switches it on by its name.
    auto veil = [](std::string_view name, Color color, const UiBoxes& over = {}) {
        return stack(name, {blank().look(theme::whitePlate).tint(color).over()})
            .holding(over)
            .over(3)
            .pad(3)
            .hidden();
    };
    auto text = [](std::string_view name, int size, Caption caption = {}) {
        return label(name, caption).font(size).outlined();
    };
    // The pips share one list, in which the place of a pip is the number of its preset.
    const UiBox pip = icon("Preset_{0}", theme::whiteDisc, 7).as("PresetMarks");
    return ItemPicture::boxWith(
               {part("CoolTimeSprite").over(3),
                icon("AppraiseGroup", "slot_unknown", 30).at(Pivot::BottomRight, 5).hidden(),
                veil("NotUseItemPanel", {0.22f, 0, 0.03f, 0.6f},
                     {text("Label", 14, otherClassText).centered().moved(0, -5)}),
                text("EnchantLabel", 18).at(Pivot::Top, 6),
                text("ItemCountLabel", 18).right().at(Pivot::Bottom, 6),
                row("UniqueItemObject",
                    {icon("Clock", "slot_clock", 18), text("UniqueItemLabel", 14).width(58)})
                    .gap(2)
                    .at(Pivot::Top, 5)
                    .hidden(),
                icon("EquipPanel", "slot_worn", 24).at(Pivot::TopRight, 5).hidden(),
                icon("LockObject", "slot_locked", 22).at(Pivot::BottomLeft, 5).moved(0, 6).hidden(),
                row("PresetCheckBox", times(6, pip)).gap(1).at(Pivot::BottomLeft, 5).hidden(),
                veil("EmptyItemCountPanel", {0, 0, 0, 0.6f}),
                veil("UseItemCheckPanel", {0, 0, 0, 0.6f},
                     {text("UseItemCheckLabel", 18).centered().tint(theme::gold)}),
                icon("LockSprite", theme::padlock, 36)
                    .tint({0.42f, 0.46f, 0.58f, 0.7f})
                    .at(Pivot::Center)
                    .hidden(),
                veil("BlockObject", rgb(16, 20, 33)), highlight("SelectSprite"), badge("RedDotIcon"),
                LongPress::gauge("FillSprite")})
        .touchable();
}

SCREEN(InvenObject, "Common/InvenObject")
HINTS(InvenObject, slotBox())

// What the slot says while it is marked.
static uint32_t secondTapText(const LowMainObject& thing, InvenObject::eInitState state) {
    using enum InvenObject::eInitState;
    // Outside the inventory, equipment gets no text, and a jewel gets one only in the JewelEquip
    // state. In the inventory the text follows from the action that the thing allows.
    const bool isWornElsewhere = thing.NetEquipmentInfo || (thing.NetJewelInfo && state != JewelEquip);
    return isWornElsewhere && state != Inventory ? 0 : UILogic::actionText(UILogic::actionOf(thing));
}

void InvenObject::onWake() {
    // One handler for each kind, since the event brings only a number and the kind is needed to
    // make a key of it.
    onEvent<&InvenObject::Follow<eItemType_Item>>(this, ItemDataUpdateEvent);
    onEvent<&InvenObject::Follow<eItemType_Equipment>>(this, EquipmentDataUpdateEvent);
    onEvent<&InvenObject::Follow<eItemType_Rune>>(this, RuneDataUpdateEvent);
    onEvent<&InvenObject::Follow<eItemType_Jewel>>(this, JewelDataUpdateEvent);
}

template <eItemType kind>
void InvenObject::Follow(uint64_t number) {
    const ItemKey changed{kind, number};
    // The events reach each slot, so those about other things are dropped here. A slot that holds
    // a ViewLowDataInfo keeps it, as it would otherwise be replaced by the owned thing.
    if (changed != key() || recordIn<ViewLowDataInfo>(MainObject)) return;
    // ValueUpdate overwrites this label, so the text is saved first and put back for the states
    // that set their own.
    const std::string mark = UseItemCheckLabel->text();
    MainObject = changed.find();
    ValueUpdate();
    if (InitState != eInitState::Inventory && InitState != eInitState::Enchant_Rune)
        UseItemCheckLabel->setText(mark);  // others have words of their own
}

void InvenObject::Init(int32_t slot, int32_t CurrentInvenMaxSlot, const ItemObject& object,
                       eInitState state) {
    // A slot is reused for other things, and a press begun on the old one must not open the
    // details of the new one. The keys are compared before MainObject is replaced. For the same
    // thing the press goes on, so a mere refresh does not interrupt it.
    if (ItemKey::of(object) != key() || !key()) LongPress::on(this->object()).Cancel();
    Slot = slot;
    MainObject = object;
    InitState = state;
    // Dropped before the marks are cleared, so the slot no longer writes to the record of what it
    // showed before.
    slotData_ = nullptr;
    chosen_.reset();
    isTooltipMainPosition_ = false;
    for (const auto& mark :
         {SelectSprite, UseItemCheckPanel, EmptyItemCountPanel, NotUseItemPanel, BlockObject})
        mark->setActive(false);
    // Slots count from 0: with 40 open ones, slot 39 stays free and an empty slot 40 gets the
    // padlock. A thing beyond the limit is shown without it.
    LockSprite->setActive(isNothing(object) && slot >= CurrentInvenMaxSlot);
    ValueUpdate();
}

void InvenObject::InitStorage(int32_t SlotIndex, int32_t ItemCount, int32_t MaxInvenCount,
                              int32_t CurrentInvenMaxSlot, const ItemObject& object) {
    Init(SlotIndex, std::min(CurrentInvenMaxSlot, MaxInvenCount), object, eInitState::None);
    // Empty slots beyond the most that can be opened are covered instead of locked. With 50 open
    // of at most 100, slots 50 to 99 get the padlock and those from 100 on the cover. Things in
    // excess of the open slots move that border: 55 of them make it 105.
    if (!isNothing(object) || SlotIndex < MaxInvenCount + std::max(ItemCount - CurrentInvenMaxSlot, 0))
        return;
    SetLock(false);
    BlockObjectActive(true);
}

void InvenObject::Init(const Rec<InventorySlotData>& data) {
    // To be called after the Init that takes an object, since that one drops the record and clears
    // the marks. The setters below write the same values back, which changes nothing.
    slotData_ = data;
    isTooltipMainPosition_ = false;
    SetSelect(data->SelectCheck);
    SetUseCheck(data->UseCheck);
    SetLock(data->LockCheck);
    SetEmptyItemCountCheck(data->EmptyItemCountCheck);
}

void InvenObject::InitSelectItemData(const SelectItemData* choice) {
    // Null ends the choice, and the full count returns.
    chosen_ = choice ? std::optional(choice->ItemCnt()) : std::nullopt;
    ValueUpdate();
}

void InvenObject::ShowChoice(const ItemChoice& choice) {
    const auto* entry = choice.find(key());
    // A thing that is not in the choice leaves the slot as it is.
    if (!entry) return;
    InitSelectItemData(entry);
    // Relies on the Cnt that the line above has just worked out: once everything is chosen,
    // nothing is left and the slot is veiled.
    SetEmptyItemCountCheck(Cnt == 0);
}

void InvenObject::ValueUpdate() {
    constexpr uint32_t chosenText = 10000513;
    LowMainObject& thing = lowMainObject;
    // lowMainObject is filled first because the methods below read it and not MainObject. A thing
    // without a row in the tables is treated like an empty slot.
    thing.Add(MainObject);
    if (!thing.hasRow()) thing.Clear();
    Paint(thing);
    // Follows Paint because for money it replaces the sprite.
    ShowCount();
    ShowPresets();
    ShowBadge();
    ShowExpiry();
    EnchantLabel->setText(UIItemInfoHelper::EnchantGradeLabel(thing));
    LockObject->setActive(thing.LockType() == eLockType::Lock);
    SetEquip(thing.EquipCheck());
    AppraiseGroup->setActive(thing.NetRuneInfo && thing.NetRuneInfo->AppraiseType == 0);
    CoolTimeSprite->Show(isNothing(thing.MainObject()) ? nullptr : UILogic::coolTimeOf(thing.LowItemInfo()));
    // A choice comes before the action text; 0 stands for no text.
    const uint32_t text = chosen_ ? chosenText : secondTapText(thing, InitState);
    UseItemCheckLabel->setText(text ? GetLocale(text) : "");

    LongPress& press = LongPress::on(object());
    press.unless = UILogic::IsPlayMakingItem;
    // An empty slot gets an empty action, so that holding it opens nothing.
    press.Bind(thing.IsEmpty() ? Action<>() : bind<&InvenObject::OpenDetails>(this), FillSprite);
    // Has to come last, as the steps above switch parts on and write labels that this view hides.
    if (showsOnlyRune_) CharacterInfoRuneSetting();
}

void InvenObject::ShowCount() {
    constexpr uint32_t coins = 10203;  // ItemType
    const ViewLowDataInfo& view = lowMainObject.CurrentData;
    // What is left after the choice, times the pieces in each: 10 with 3 chosen and 5 pieces each
    // give 35. The smaller of the two is taken off, so choosing more than there is gives 0 instead
    // of wrapping round, and the product stops at the largest value.
    Cnt = saturatingProduct(view.ItemCount - std::min(view.ItemCount, chosen_.value_or(0)),
                            view.ProductItemCount);
    const bool isMoney = lowMainObject.LowItemInfo() && lowMainObject.ItemTypeValue() == coins;
    if (isMoney) SetSprite(UILogic::GetGoldSpriteIconName(Cnt));
    // Cnt is set even where no number is shown, so ShowChoice can use it for equipment too.
    const bool isCounted = view.isViewItemCount && !lowMainObject.NetEquipmentInfo &&
                           (lowMainObject.LowItemInfo() || lowMainObject.LowEquipInfo());
    isCounted ? SetCount(isMoney ? UILogic::largestCoinsOf(Cnt) : Cnt) : ItemCountLabel->setText("");
}

// A jewel is in the presets of the piece that holds it.
void InvenObject::ShowPresets() {
    using enum ePresetType;
    const LowMainObject& thing = lowMainObject;
    const uint64_t worn = thing.NetJewelInfo                            ? *thing.NetJewelInfo->EquipmentGsn
                          : thing.NetEquipmentInfo || thing.NetRuneInfo ? thing.GSN()
                                                                        : 0;
    const auto type = thing.NetRuneInfo ? ePresetType_Rune : ePresetType_Equipment;
    const auto presets = PresetStore::instance();
    bool isInAny = false;
    // With worn at 0 the loop does not run and the row of marks is hidden. Otherwise it shows if
    // at least one preset has the thing, with the others left pale.
    for (uint32_t i = 0; worn && i < PresetMarks.size(); ++i) {
        const bool isIn = presets->preset(i).wears(type, worn);
        PresetMarks[i]->color = isIn ? theme::gold : Color{1, 1, 1, 0.25f};
        isInAny |= isIn;
    }
    PresetCheckBox->setActive(isInAny);
}

void InvenObject::ShowBadge() {
    using enum eInitState;
    using enum ERedDotPoints;
    constexpr std::tuple<eItemType, eInitState, ERedDotPoints> badges[] = {
        {eItemType_Equipment, Enchant_Attribute, HUD_ENCHANT_ATTRIBUTE_EQUIP},
        {eItemType_Equipment, Enchant_Normal, HUD_ENCHANT_NOMAL_EQUIP},
        {eItemType_Equipment, Enchant_Awaken, HUD_ENCHANT_AWAKEN},
        {eItemType_Equipment, Enchant_Option_Change, HUD_ENCHANT_OPTION_CHANGE},
        {eItemType_Equipment, Inventory, HUD_INVENTORY_ITEM_EQUIP},
        {eItemType_Jewel, Inventory, HUD_INVENTORY_ITEM_JEWEL},
        {eItemType_Item, Enchant_Normal, HUD_ENCHANT_NOMAL_ITEM},
        {eItemType_Item, Inventory, HUD_INVENTORY_ITEM_ITEM},
        {eItemType_Rune, Enchant_Rune, HUD_RUNEENCHANT_RUNE},
        {eItemType_Rune, Inventory, HUD_INVENTORY_ITEM_RUNE}};
    // Cleared first, since the slot may have shown another thing with a badge.
    RedDotIcon->DisableRedDot();
    if (isNothing(lowMainObject.MainObject())) return;
    // Kind and state must both match, and no pair occurs twice, so at most one row applies. Items
    // are looked up by TID, the other kinds by GSN.
    for (auto [kind, state, point] : badges)
        if (kind == key().kind && state == InitState)
            RedDotIcon->Init(point, kind == eItemType_Item ? lowMainObject.TID() : lowMainObject.GSN());
}

void InvenObject::ShowExpiry() {
    const DateTime expiry = lowMainObject.GetExpireTime();
    // A thing that expires this very moment still shows its time; a later update hides it.
    UniqueItemObject->setActive(lowMainObject.NetUniqueItemInfo && expiry >= UILogic::serverTime());
    if (UniqueItemObject->activeSelf()) UniqueItemLabel->setText(UILogic::expiryText(expiry));
}

void InvenObject::OpenDetails() {
    ShowDetails(MainObject, isTooltipMainPosition_);
}

void InvenObject::SetSelect(bool isOn) {
    SelectSprite->setActive(isOn);
    // Kept in the record as well, so that an Init from it brings the mark back. The next three
    // setters do the same for theirs.
    if (slotData_) slotData_->SelectCheck = isOn;
}

void InvenObject::SetUseCheck(bool isOn) {
    UseItemCheckPanel->setActive(isOn);
    if (slotData_) slotData_->UseCheck = isOn;
}

void InvenObject::SetLock(bool isOn) {
    LockSprite->setActive(isOn);
    if (slotData_) slotData_->LockCheck = isOn;
}

void InvenObject::SetEmptyItemCountCheck(bool isOn) {
    EmptyItemCountPanel->setActive(isOn);
    if (slotData_) slotData_->EmptyItemCountCheck = isOn;
}

void InvenObject::SetEquip(bool isOn) {
    EquipPanel->setActive(isOn);
}

void InvenObject::SetCount(uint64_t count) {
    ItemCountLabel->setText(UILogic::GetCountToString(count));
}

void InvenObject::EnableItemFrameSprite(bool isOn) {
    // Only the sprite on the slot's own object is switched, so its children stay visible.
    object()->get<Sprite>()->setEnabled(isOn);
}

void InvenObject::BlockObjectActive(bool isOn) {
    // Not part of the record, so it lasts only until the next Init with an object.
    BlockObject->setActive(isOn);
}

void InvenObject::CharacterInfoRuneSetting() {
    // Remembered so that ValueUpdate repeats this after each redraw. Init does not reset it, so
    // the slot stays in this view when it gets another rune.
    showsOnlyRune_ = true;
    // Children with a label stay active, and the texts are emptied below instead.
    for (int i = 0; i < object()->childCount(); ++i)
        if (auto child = object()->child(i); child->name() != "UiRuneIcon" && !child->get<Label>())
            child->setActive(false);
    ItemCountLabel->setText("");
    EnchantLabel->setText("");
    EnableItemFrameSprite(false);
}

void InvenObject::UseClassCheck(uint32_t classes) {
    // An empty slot is never veiled, whatever the classes.
    NotUseItemPanel->setActive(!lowMainObject.IsEmpty() && !UseClass(classes));
}

void InvenObject::UseClassCheck() {
    UseClassCheck(UILogic::myClassFor(lowMainObject));
}

bool InvenObject::IsCoolTime() const {
    return CoolTimeSprite->IsCoolTime();
}

void InvenObject::StartCoolTime(float total, float remaining) {
    // Holds until the next ValueUpdate, which shows the cooldown of the item itself again.
    CoolTimeSprite->Show(total, remaining);
}

}  // namespace halvard
