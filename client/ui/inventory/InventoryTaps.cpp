// What touching the inventory's slots does. The marks belong to the thing, not to the slot that shows it.

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/CoolTimeGlobalData.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/presets.h"
#include "client/services/RedDotManager.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/ItemNameBanner.h"
#include "client/world/effects/EffectMgr.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"

namespace halvard {

static SelectQuickSlotItemData& quickSlotOffer() {
    return GlobalData::instance().QuickSlotData.QuickSlotItemData;
}

static void offerToQuickSlots(const LowMainObject& thing) {
    using enum eQuickSlotType;
    const auto item = thing.LowItemInfo();
    // An item needs QuickSlotUse 1, and a thing without an item row needs an equipment row.
    // Anything else withdraws the earlier offer and returns before the event is fired.
    if (item ? item->QuickSlotUse != 1 : !thing.LowEquipInfo()) return quickSlotOffer().Clear();
    quickSlotOffer() = {true, thing.GSN(), item ? eQuickSlotType_Item : eQuickSlotType_Equipment};
    fire(ShowingPanelUpdateEvent);
}

// The player is told why not.
static bool mayAct(const LowMainObject& thing) {
    constexpr uint32_t otherClassText = 19000550;
    // The comma shows the text first and then yields false, so a check can refuse and return in
    // one expression.
    auto refuse = [](uint32_t text) { return refuseWith(text), false; };
    const auto item = thing.LowItemInfo();
    if (!thing.hasRow()) return false;
    if (!UILogic::ContainsClass(thing.UseClass(), UILogic::myClassFor(thing))) return refuse(otherClassText);
    // Null means that the thing has no cool time, which lets it pass.
    const CoolTimeData* coolTime = UILogic::coolTimeOf(item);
    return !coolTime || !coolTime->CoolTimeActive() || refuse(texts::waitAMoment);
}

static void showAppraisal(const InvenObject& slot) {
    constexpr int depth = 160;
    const auto effect =
        EffectMgr::instance()->SpawnUIEffect("Effect_UI_Rune_Appraisal", Vec3(0), 1.f, depth, slot.object());
    // The spawn may yield no effect, so the delay is set only on one that exists.
    if (effect) effect->DestroyDelay = 3;
}

// Another thing lies where the last one has gone: whoever taps on does not mean that.
void InventoryPanel::Pause() {
    constexpr double untilItIsSeen = 0.5;
    pausedUntil_ = Time::now() + untilItIsSeen;
}

void InventoryPanel::TapSlot(InvenObject& slot) {
    // A tap within the pause is swallowed and starts the pause anew. With a pause until 10.5, a
    // tap at 10.3 moves the end to 10.8, so hasty tapping never gets through until the player
    // stops for half a second.
    if (Time::now() < pausedUntil_) return Pause();
    // This must come before Forget, which empties chosen_. The key is tested first because an
    // empty slot would otherwise equal an empty choice and count as a second tap.
    if (slot.key() && slot.key() == chosen_) return UseChosen();
    const bool isLocked = slot.LockSprite->activeSelf();
    Forget();
    if (slot.key()) return Choose(slot);
    // A locked slot is not lit; -1 is the value that Forget uses for no empty slot.
    litEmptySlot_ = isLocked ? -1 : slot.Slot;
    ShowChosen();
    if (isLocked) SlotBuy();
}

void InventoryPanel::Choose(const InvenObject& slot) {
    const LowMainObject thing = slot.lowMainObject;  // listeners may rebind the slot
    // Both start out equal but part later: chosen_ decides what the next tap uses, while lit_
    // keeps the highlight after chosen_ has been cleared.
    chosen_ = lit_ = slot.key();
    ShowChosen();
    if (!link_.screen || link_.tapped) ItemNamePanel->ShowFor(slot);
    // The linked screen takes the tap in place of all that follows. False marks the first tap on a
    // thing; UseChosen passes true for a further one.
    if (link_.screen) return link_.tapped(thing.MainObject(), false);
    offerToQuickSlots(thing);
    // Details that are already open follow the choice, but a tap does not open them by itself.
    if (findOne<ItemInfoPopup>()) UIMgr::Open<ItemInfoPopup>({thing.MainObject()});
    RedDotManager::OnEventInvenObjectClick(chosen_.kind, thing.TID(), thing.GSN());
}

// Beside another screen the thing stays chosen, so that each further tap hands over one more.
void InventoryPanel::UseChosen() {
    // Copied because chosen_ is cleared below, while the key is still needed when the answer
    // comes.
    const ItemKey key = chosen_;
    const LowMainObject thing(key.find());
    if (thing.IsEmpty()) return;
    ItemNamePanel->Hide();
    if (link_.screen) return link_.tapped(thing.MainObject(), true);
    // Cleared before the checks and the use, so a refused thing must be chosen again too. AfterUse
    // also relies on it: a chosen_ that is set by then can only come from a later tap.
    ClearSelectSlotDatasInfos();
    quickSlotOffer().Clear();
    if (!mayAct(thing)) return;
    const eActionType action = UILogic::actionOf(thing);
    UILogic::UseItem(action, thing.MainObject(), bind(this, [this, key, action](bool isDone) {
                         if (isDone) AfterUse(key, action);
                     }));
}

void InventoryPanel::AfterUse(const ItemKey& key, eActionType action) {
    if (action == eActionType::Appraise) {
        SoundMgr::PlayTableSound("Rune_take", eSoundLayer::All);
        // The record is looked up again by its key, so that the popup gets what the store holds
        // after the appraisal.
        UIMgr::Open<ItemInfoPopup>({key.find()});
    } else if (!chosen_) {  // else the player has turned to another thing meanwhile
        UIPanelCloser::Close<ItemInfoPopup>();
    }
    // The answer can arrive when the panel no longer runs, and then its slots are left alone. The
    // sound and the popups above are handled in either case.
    if (!running() || GlobalGachaEventManager::EventActive()) return;
    if (!key.isStack()) CreateInven();  // what an item changes or brings, the store tells
    // Searched for only after CreateInven, since the thing may by then be shown by another slot,
    // or by none.
    if (const auto slot = shownGrid()->slotOf(key); slot && action == eActionType::Appraise)
        showAppraisal(*slot);
}

void InventoryPanel::OnQuickSlotUpdate(int32_t reason) {
    constexpr int32_t slotFilled = 1;
    if (reason == slotFilled) ClearSelectSlotDatasInfos();
}

// The chosen piece may be worn or appraised from its details or from a quick slot.
void InventoryPanel::OnPieceUpdate(uint64_t gsn) {
    // What can be done with the piece may have changed, and the button's text with it, so the
    // marks and buttons are worked out again.
    if (gsn == chosen_.number) ShowChosen();
}

void InventoryPanel::ClearSelectSlotDatasInfos() {
    // lit_ stays as it is. After a use the slot therefore keeps its highlight but loses its check,
    // and a tap on it chooses it anew.
    chosen_ = {};
    ShowChosen();
}

// Resets the state without redrawing; the caller has to reach ShowChosen afterwards, as TapSlot
// does on both of its paths.
void InventoryPanel::Forget() {
    if (quickSlotOffer().IsValid) quickSlotOffer().Clear();
    chosen_ = lit_ = {};
    litEmptySlot_ = -1;
}

void InventoryPanel::ShowChosen() {
    constexpr uint32_t useText = 10000511, selectText = 10000171;
    // Going over all shown slots also removes old marks, so nobody has to remember which slot bore
    // them.
    for (const auto& slot : shownGrid()->slots()) Mark(*slot);
    TooltipButton->setActive(chosen_ && !link_.screen);
    const uint32_t action = UILogic::actionText(UILogic::actionOf(LowMainObject(chosen_.find())));
    // Beside another screen the text is always the one for selecting. Otherwise an action text of
    // 0 falls back to the general one for use.
    EquipLabel->setText(GetLocale(link_.screen ? selectText : action ? action : useText));
    // Beside a screen that takes no taps the button is faded even with a thing chosen. Only the
    // look changes here.
    const bool canAct = chosen_ && (!link_.screen || link_.tapped);
    EquipButton->get<Widget>()->setAlpha(canAct ? 1 : 0.45f);
}

void InventoryPanel::Mark(InvenObject& slot) const {
    const ItemKey key = slot.key();
    slot.SetUseCheck(key && key == chosen_ && !link_.screen);
    // Slots with a thing are compared by key, so the highlight follows the thing when it moves.
    // Empty slots have no key and are compared by their number.
    slot.SetSelect(key ? key == (link_.screen ? chosen_ : lit_) : slot.Slot == litEmptySlot_);
}

void InventoryPanel::SlotBuy() {
    offerBagSlots(tab_, bind<&InventoryPanel::CreateInven>(this));
}

}  // namespace halvard
