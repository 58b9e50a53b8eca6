// The part of UIQuickSlotMgr that changes what the slots hold.

#include <deque>

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/PresetRequests.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/NetData.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/services/Toasts.h"
#include "client/ui/quickslot/SlotContent.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"

namespace halvard {
namespace {

// One wanted change, with everything the request needs, so it can wait while the slot itself still
// shows its old content.
struct SlotChange {
    uint32_t slot;
    SlotContent content;
    bool isAuto;
};

// Only one request can wait for its answer, so they go in turn. The first is under way.
struct SlotChanges : Store<SlotChanges> {
    std::deque<SlotChange> waiting;
    RoutineHandle sending;
};

// Sends the waiting changes one by one until none is left. A refused change is dropped like an
// accepted one, without a retry, and the next follows.
Routine sendChanges() {
    constexpr float pause = 0.05f;
    const UIMgr::ShownIndicator indicator;
    const auto changes = SlotChanges::instance();  // whoever hears of one may log out
    for (auto& waiting = changes->waiting; !waiting.empty();) {
        // Copied out of the queue, while the entry itself stays at the front until the answer
        // arrives; that is how isChanging() also sees the change under way.
        const auto [slot, content, isAuto] = waiting.front();
        const Reply<bool> reply;
        MClient::ChangeQuickSlot(slot, content.gsn, content.type, isAuto, reply);
        const bool isAccepted = co_await answerOf(reply);
        // Removed before the event is fired, so listeners no longer see this change as waiting. A
        // change they add themselves is picked up by the same loop.
        waiting.pop_front();
        // An accepted deletion takes back the delete button, before the event lets the slots
        // redraw.
        if (isAccepted && !content) GlobalData::instance().QuickSlotData.DeleteSlotIndex.reset();
        if (isAccepted) fire(UIQuickSlotUpdateEvent);
        if (!waiting.empty()) co_await seconds(pause);
    }
}

void ServerSlotChange(uint32_t slot, const SlotContent& content, bool isAuto) {
    const auto changes = SlotChanges::instance();
    changes->waiting.push_back({slot, content, isAuto});
    // Started only if no routine is running; otherwise the running one reaches the new entry, even
    // during its pause.
    if (changes->sending.done()) changes->sending = NetData::instance()->start(sendChanges());
}

// Whether it may lie in a slot.
bool IsSlotChange(const SlotContent& content) {
    constexpr uint32_t unknownTypeText = 10003453, passive = 2;
    const ItemKey key = content.key();
    // A skill must exist in the tables, be meant for quick slots, not be passive and be granted to
    // the character.
    if (content.isSkill()) {
        const auto skill = LowDataMgr::GetSkillInfoInfo(uint32_t(content.gsn));
        return skill && skill->QuickSlotUse && skill->SkillType != passive &&
               SkillStore::instance()->isGranted(skill->TID);
    }
    // No key means a type that cannot be placed, which is the one refusal here that tells the
    // player why.
    if (!key) return refuseWith(unknownTypeText), false;
    const ItemObject thing = key.find();
    if (const auto piece = recordIn<EquipmentInfo>(thing)) return isInInventory(*piece);
    if (const auto rune = recordIn<RuneInfo>(thing)) return isInInventory(*rune);
    const auto timeLimited = recordIn<UniqueItemInfo>(thing);
    // A time-limited item has a number of its own, so its table row is found through item_id. For
    // a stack the gsn already is the table id.
    const auto item = LowDataMgr::GetItemInfo(timeLimited ? *timeLimited->item_id : uint32_t(content.gsn));
    // The type is checked again because equipment or a rune that was not found also gets this far,
    // and its number must not pass for an item id.
    return content.isItem() && item && item->QuickSlotUse;
}

}  // namespace

bool UIQuickSlotMgr::isChanging(uint32_t slot) {
    return std::ranges::count(SlotChanges::instance()->waiting, slot, &SlotChange::slot) > 0;
}

uint32_t UIQuickSlotMgr::SelectHpPotionTid() {
    return uint32_t(SlotContent::in(HpPotionSlotIndex).gsn);
}

void UIQuickSlotMgr::Slot_PotionChange(uint32_t itemTid) {
    // An id of 0 empties the potion slot and switches it off; any other id is set as automatic.
    ServerSlotChange(HpPotionSlotIndex, {eQuickSlotType::eQuickSlotType_Item, itemTid}, itemTid != 0);
}

void UIQuickSlotMgr::Slot_Delete(uint32_t slot) {
    // The gsn of 0 is what empties the slot; the type is only a filler.
    ServerSlotChange(slot, {eQuickSlotType::eQuickSlotType_Skill, 0}, false);
}

// The potion slot is always automatic, and has no say in this.
static std::vector<uint32_t> barSlotsHolding(const SlotContent& content, bool isAuto) {
    std::vector<uint32_t> slots;
    for (const auto& slot : SkillStore::instance()->QuickSlotInfos)
        if (SlotContent::of(*slot) == content && *slot->AutoType == isAuto &&
            slot->Slot != UIQuickSlotMgr::HpPotionSlotIndex)
            slots.push_back(slot->Slot);
    return slots;
}

void UIQuickSlotMgr::Slot_ItemChange(uint32_t slot, const SlotContent& content) {
    // Content that is already automatic in some bar slot is placed as automatic too. If a skill
    // runs automatically in slot 2 and is dropped into slot 5, slot 5 starts automatic.
    if (IsSlotChange(content)) ServerSlotChange(slot, content, !barSlotsHolding(content, true).empty());
}

void UIQuickSlotMgr::Slot_AutoChange(uint32_t slot, const SlotContent& content, bool isAuto) {
    if (!IsSlotChange(content)) return;
    // Looks for slots still in the opposite state. With the same skill manual in slots 1 and 4,
    // switching slot 4 on finds both and sends two changes. If no more than one is found, only the
    // given slot is sent, which also covers the potion slot.
    const auto others = barSlotsHolding(content, !isAuto);
    for (uint32_t each : others.size() > 1 ? others : std::vector{slot})
        ServerSlotChange(each, content, isAuto);
}

}  // namespace halvard
