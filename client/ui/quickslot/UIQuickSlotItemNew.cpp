/*
 * Draws one quick slot and turns touches on it into use, hold, placing, deletion or a switch of
 * automatic use. UpdateSlotData() reads the slot's record into slot_, content_, isAuto_ and
 * canBeAuto_, and the touch handlers work from those. A tap uses or fills the slot, a long press
 * marks it as held in UIQuickSlotMgr, and a vertical swipe switches automatic use. Changes to the
 * slot go to the server as requests, so the picture follows the stored record and not the touch.
 */
#include "client/ui/quickslot/UIQuickSlotItemNew.h"

#include "client/base/EventListner.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/parts/CoolTimeSweep.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr float quickSlotSize = 52, AutoYPosition = 6;
// Compared with all vertical movement of a drag added up, not with the distance from its start.
constexpr float swipeToSwitch = 20;  // pixels

QuickSlotGlobalData& slotFilling() {
    return GlobalData::instance().QuickSlotData;
}

UiBox filledQuickSlot() {
    using namespace hint;
    constexpr Color automatic = rgb(120, 226, 255);
    // The icon must not catch touches itself, since the handlers sit on the slot's own object.
    const auto untouchable = [](SceneObject& icon) { icon.get<TouchArea>()->setEnabled(false); };
    return stack("EnableObject",
                 {part("ItemIcon").scaled(quickSlotSize / theme::slotSize).font(24).placed(untouchable),
                  stack("DisableSprite").look(theme::whitePlate).tint({0, 0, 0, 0.6f}).over(2).hidden(),
                  part("CoolTimeSprite").over(2),
                  stack("AutoUseFrame").look("quick_switchable").over().hidden(),
                  stack("AutoSprite").look("quick_auto").tint(automatic).over().hidden(),
                  icon("EquipState", "slot_worn", 20).at(Pivot::TopRight, 1).hidden(),
                  hudLabel("CoolTimeLabel", 20).centered().at(Pivot::Center),
                  hudLabel("UniqueItemLabel", 12).tint(theme::gold).centered().at(Pivot::Top, 2).hidden()})
        .size(quickSlotSize)
        .hidden();
}

}  // namespace

COMPONENT(UIQuickSlotItemNew)
HINTS(UIQuickSlotItemNew, stack({stack("EmptyObject").look(theme::slot).tint({1, 1, 1, 0.6f}).over(),
                                 filledQuickSlot(), highlight("SelectObject"), flashRing(theme::whiteFrame),
                                 dangerButton("DeleteQuickSlotButton")
                                     .size(44, 36)
                                     .holding({icon("Cross", theme::cross, 24)})
                                     .at(Pivot::Top, -44)
                                     .hidden()})
                              .size(quickSlotSize)
                              .touchable())

void UIQuickSlotItemNew::onWake() {
    onClick(object(), "click", bind<&UIQuickSlotItemNew::Tap>(this));
    onClick(DeleteQuickSlotButton, "UI_CloseBtn", bind<&UIQuickSlotItemNew::Delete>(this));
    onPress(object(), bind<&UIQuickSlotItemNew::Press>(this));
    onDrag(object(), bind<&UIQuickSlotItemNew::Swipe>(this));
    onDragEnd(object(), bind<&UIQuickSlotItemNew::EndSwipe>(this));
    onEvent<&UIQuickSlotItemNew::showSelection>(this, ShowingPanelUpdateEvent);
    onEvent<&UIQuickSlotItemNew::showDrunk>(this, QuickPotionEffectEnable);
    onEvent<&UIQuickSlotItemNew::EndPress>(this, ForcePressSlotStop);
}

// What it shows

void UIQuickSlotItemNew::UpdateSlotData(uint32_t slot) {
    const SlotContent content = SlotContent::in(slot);
    // A gesture begun on the old content must not act on the new one, so press, click and swipe
    // are dropped. A refresh with the same slot and content leaves them running.
    if (slot != slot_ || content != content_) {
        EndPress();
        cancelClick(object());
        swiped_ = 0;
    }
    slot_ = slot;
    content_ = content;
    // Cleared first because showContent() only sets what applies to the new content.
    IsLock = false;
    for (const auto& mark : {EquipState, DisableSprite, Ref(UniqueItemLabel->object())})
        mark->setActive(false);
    const bool isShown = content && showContent();
    EnableObject->setActive(isShown);
    canBeAuto_ = isShown && ItemIcon->AutoType;
    // isShown implies content, and content implies a record, so the lookup finds one here.
    isAuto_ = isShown && *quickSlot(slot)->AutoType;
    // A locked item must not be used automatically, so its switch is turned off on the server. The
    // check for a waiting change keeps repeated refreshes from sending this again.
    if (IsLock && isAuto_ && !UIQuickSlotMgr::isChanging(slot))
        UIQuickSlotMgr::Slot_AutoChange(slot, content, false);
    const bool worksByItself = canBeAuto_ && isAuto_ && !IsLock;
    AutoSprite->setActive(worksByItself);
    AutoUseFrame->setActive(canBeAuto_ && !worksByItself);
    // During a swipe past the limit the icon keeps showing the state it would switch to, so a
    // refresh in the middle does not make it jump back.
    raise(swiped_ > swipeToSwitch ? !worksByItself : worksByItself);
    showSelection();
}

bool UIQuickSlotItemNew::showContent() {
    // A skill counts as shown only if the icon accepted its id.
    if (content_.isSkill()) {
        ItemIcon->Init(
            {.Tid = uint32_t(content_.gsn), .Tabletype = UIItemIcon::kSkill, .IsPressInfo = false});
        return ItemIcon->ItemTid != 0;
    }
    const ItemKey key = content_.key();
    const ItemObject thing = key.find();
    // Items leave here before the equipment checks, because showItem() also handles a missing
    // thing by clearing the slot.
    if (content_.isItem()) return showItem(thing);
    const auto piece = recordIn<EquipmentInfo>(thing);
    const auto rune = recordIn<RuneInfo>(thing);
    // Equipment or a rune that is gone or not in the inventory makes the slot look empty, but no
    // deletion is sent.
    if (piece ? !isInInventory(*piece) : !rune || !isInInventory(*rune)) return false;
    ItemIcon->Init({.Tid = piece ? piece->Tid : rune->Tid,
                    .Enchant = piece ? piece->Enchant : rune->EnchantGrade,
                    .Tabletype = uint8_t(key.kind),
                    .IsPressInfo = false});
    EquipState->setActive(
        piece && PresetStore::instance()->EquipCheck(ePresetType::ePresetType_Equipment, piece->Gsn));
    return true;
}

bool UIQuickSlotItemNew::showItem(const ItemObject& thing) {
    const auto stack = recordIn<ItemInfo>(thing);
    const auto timeLimited = recordIn<UniqueItemInfo>(thing);
    // A time-limited item is gone once its state is not 0, a stack once it has no record. The slot
    // is then cleared on the server, unless a change for it is already waiting. A stack that has
    // merely run down to 0 stays, darkened.
    if (timeLimited ? timeLimited->state_type != 0u : !stack) {
        if (!UIQuickSlotMgr::isChanging(slot_)) UIQuickSlotMgr::Slot_Delete(slot_);
        return false;
    }
    if (timeLimited) UniqueItemExpireDt = LowMainObject(thing).GetExpireTime();
    // A time-limited item counts as 1 up to and including its expiry time, and as 0 after it.
    const uint64_t count = stack ? *stack->Cnt : uint64_t(UniqueItemExpireDt >= UILogic::serverTime());
    IsLock = (stack ? stack->LockType : timeLimited->lock_type) == 1u;
    ItemIcon->Init({.Tid = stack ? stack->Tid : timeLimited->item_id,
                    .Count = count,
                    .Tabletype = uint8_t(eItemType::eItemType_Item),
                    .ZeroCnt = true,
                    .IsPressInfo = false});
    DisableSprite->setActive(count == 0);
    UniqueItemLabel->object()->setActive(timeLimited && count);
    showExpiry();
    return true;
}

// Updates the remaining time once a second by setting its own timer again. Cancelling first keeps
// a single timer however often showItem() calls. Once UpdateSlotData() has hidden the label, the
// next tick stops the chain.
void UIQuickSlotItemNew::showExpiry() {
    constexpr const char* timer = "expiry";
    cancel(timer);
    if (!UniqueItemLabel->object()->activeSelf()) return;
    UniqueItemLabel->setText(UILogic::expiryText(UniqueItemExpireDt));
    // Darkens the item at the moment it expires, without waiting for the next UpdateSlotData().
    DisableSprite->setActive(UniqueItemExpireDt < UILogic::serverTime());
    after(1, timer, [this] { showExpiry(); });
}

void UIQuickSlotItemNew::showSelection() {
    const QuickSlotGlobalData& filling = slotFilling();
    const bool isFilling = filling.GetShowingPanel() != eShowingPanel::None;
    // While a panel for filling slots is open, touches mean placing, so a running hold ends.
    if (isFilling) EndPress();
    SelectObject->setActive(isFilling && filling.QuickSlotItemData.IsValid);
    // DeleteSlotIndex is shared by all slots, so at most one of them offers deletion; when empty
    // it matches none.
    DeleteQuickSlotButton->setActive(filling.DeleteSlotIndex == slot_);
}

void UIQuickSlotItemNew::showDrunk(uint32_t potion) {
    if (content_.isItem() && content_.gsn == potion) flash(object());
}

void UIQuickSlotItemNew::raise(bool isRaised) {
    EnableObject->setLocalPosition({0, isRaised ? AutoYPosition : 0, 0});
}

void UIQuickSlotItemNew::onLateFrame() {
    // An empty slot has no cool time to draw. Equipment and runes pass nullptr below.
    if (!EnableObject->activeSelf()) return;
    CoolTimeGlobalData& times = GlobalData::instance().CoolTimeData;
    CoolTimeSprite->Show(content_.isSkill()  ? times.GetSkillCooltimeData(ItemIcon->ItemTid)
                         : content_.isItem() ? times.GetItemCooltimeData(ItemIcon->CoolTimeId)
                                             : nullptr,
                         *CoolTimeLabel);
}

// Touches

void UIQuickSlotItemNew::Tap() {
    constexpr int32_t slotFilled = 1;
    flash(object());
    QuickSlotGlobalData& filling = slotFilling();
    const bool isFilling = filling.GetShowingPanel() != eShowingPanel::None;
    // Copied because the shared offer is cleared before it is used below.
    const SelectQuickSlotItemData offer = filling.QuickSlotItemData;
    const bool places = isFilling && offer.IsValid;
    // With a panel open and nothing to place, tapping a filled slot brings up its delete button;
    // tapping the same slot again takes it back.
    const bool offersDelete = isFilling && !places && content_ && filling.DeleteSlotIndex != slot_;
    filling.DeleteSlotIndex = offersDelete ? std::optional(slot_) : std::nullopt;
    filling.QuickSlotItemData.Clear();
    if (places) {
        const SlotContent offered{offer.SlotType, offer.Gsn};
        // Placing what already lies there sends no request, but the event still reports the slot
        // as filled.
        if (offered != content_) UIQuickSlotMgr::Slot_ItemChange(slot_, offered);
        fire(QuickSlotUpdateEvent, slotFilled);
    } else if (!offersDelete && EnableObject->activeSelf()) {
        UIQuickSlotMgr::instance()->Slot_Use(slot_);
    }
}

void UIQuickSlotItemNew::Delete() {
    // DeleteSlotIndex is left alone here; it is reset once the server has accepted the deletion.
    if (content_) UIQuickSlotMgr::Slot_Delete(slot_);
}

void UIQuickSlotItemNew::Press(Ref<SceneObject>, bool isDown) {
    if (!isDown) return EndPress();
    // A hold starts only on a filled slot with no panel open, and not while an earlier hold is
    // counting or already in effect.
    if (content_ && slotFilling().GetShowingPanel() == eShowingPanel::None && hold_.done() && !IsRealPress)
        hold_ = start(Hold());
}

Routine UIQuickSlotItemNew::Hold() {
    constexpr float NormalPressCheckTime = 0.5f, QuickPressCheckTime = 0.2f;
    // Releasing during this wait stops the routine through EndPress(), so a short press remains an
    // ordinary tap. Quick potions need 0.2 seconds, everything else 0.5.
    co_await seconds(IsQuickPotionItem() ? QuickPressCheckTime : NormalPressCheckTime);
    IsRealPress = true;
    // Otherwise letting go after a long press would also count as a tap.
    cancelClick(object());
    UIQuickSlotMgr::instance()->SetPressSlotIndex(slot_);
}

// Ends a hold at any stage and may be called repeatedly. One that is still counting is just
// stopped; only one that took effect has to be withdrawn from the manager.
void UIQuickSlotItemNew::EndPress() {
    stop(hold_);
    if (!std::exchange(IsRealPress, false)) return;
    // Another finger may hold another slot by now.
    if (const auto manager = findOne<UIQuickSlotMgr>(); manager && manager->PressSlotIndex() == slot_)
        manager->ResetPressSlotIndex();
}

void UIQuickSlotItemNew::Swipe(Ref<SceneObject>, Vec2 by) {
    // Up and down add up: 12 up and 9 down make 21, which is past the limit of 20. Content that
    // cannot be automatic collects nothing.
    if (!canBeAuto_ || (swiped_ += std::abs(by.y)) <= swipeToSwitch) return;
    raise(!isAuto_);
    // A swipe is not a hold, so the two never take effect together.
    EndPress();
}

void UIQuickSlotItemNew::EndSwipe(Ref<SceneObject>) {
    EndPress();
    // The sum goes back to 0 whatever follows, so the next swipe starts afresh. A short one
    // changes nothing.
    if (std::exchange(swiped_, 0) <= swipeToSwitch) return;
    raise(AutoSprite->activeSelf());  // until the server agrees
    // A locked item cannot be switched on, but switching it off is allowed.
    if (IsLock && !isAuto_) return refuseWith(texts::unlockFirst);
    SoundMgr::PlayTableSound(isAuto_ ? "UI_SkillICO_Unequip" : "UI_SkillICO_Equip", eSoundLayer::All);
    UIQuickSlotMgr::Slot_AutoChange(slot_, content_, !isAuto_);
}

void UIQuickSlotItemNew::Tutorial_AutoSetting() {
    start(SwitchToAuto());
}

// It rises as if the player had swiped it.
Routine UIQuickSlotItemNew::SwitchToAuto() {
    constexpr int frames = 5;
    // Movement left from an unfinished swipe must not count towards a switch.
    swiped_ = 0;
    for (int frame = 1; frame <= frames; ++frame) {
        co_await nextFrame();
        // Rises evenly over five frames: 1.2, 2.4, 3.6, 4.8 and then 6.
        EnableObject->setLocalPosition({0, AutoYPosition * float(frame) / frames, 0});
    }
    co_await nextFrame();
    // Checked only now because the slot may have been emptied or switched on while the frames
    // passed.
    if (content_ && !isAuto_) UIQuickSlotMgr::Slot_AutoChange(slot_, content_, true);
}

}  // namespace halvard
