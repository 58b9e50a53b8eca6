/*
 * Holds the character's items and pieces and turns each change into events and red dots. Item
 * counts change by a signed amount, whereas pieces arrive as full records that are compared with
 * the held one to tell whether they are new or enter or leave the bag. That comparison has to come
 * before the merge. A rune can take a longer way: its announcement waits in beingAppraised_ until
 * an appraised record arrives.
 */
#include "client/game/store/InventoryStore.h"

#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/storage.h"
#include "client/services/Newcomers.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

// The column is passed as a member pointer, so that group and type share one search. Stacks whose
// item has no row are skipped, and without a match the result is 0.
uint64_t firstStackCount(const Records<ItemInfo>& stacks, uint32_t ItemLowData::ItemInfoInfo::*column,
                         uint32_t value) {
    for (const auto& stack : stacks)
        if (auto row = LowDataMgr::GetItemInfo(stack->Tid); row && (*row).*column == value) return stack->Cnt;
    return 0;
}

// Shared by runes that are announced at once and those whose appraisal has come back, so that both
// give the same signals in the same order.
void announceNewRune(uint64_t gsn, bool isCallEvent) {
    RedDotManager::OnEventAddRune(gsn);
    fire(RuneDataUpdateEvent, gsn);
    fire(RuneDataAddEvent);
    if (isCallEvent) fire(InventoryUpdateEvent);
}

}  // namespace

InventoryStore::InventoryStore() : m_UnitSlotInfo(makeRec<UnitSlotInfo>()) {}

Rec<ItemInfo> InventoryStore::GetItem(uint64_t tid) const {
    return findBy(ItemInfos, &ItemInfo::Tid, tid);
}

uint64_t InventoryStore::GetItemCount(uint64_t tid) const {
    const auto stack = GetItem(tid);
    return stack ? *stack->Cnt : 0;
}

uint64_t InventoryStore::GetItemCount_ItemGroup(uint32_t group) const {
    return firstStackCount(ItemInfos, &ItemLowData::ItemInfoInfo::ItemGroup, group);
}

uint64_t InventoryStore::GetItemCount_ItemType(uint32_t type) const {
    return firstStackCount(ItemInfos, &ItemLowData::ItemInfoInfo::ItemType, type);
}

Rec<EquipmentInfo> InventoryStore::GetEquipment(uint64_t gsn) const {
    return findBy(EquipmentInfos, &EquipmentInfo::Gsn, gsn);
}

Rec<JewelInfo> InventoryStore::GetJewelInfo(uint64_t gsn) const {
    return findBy(JewelInfos, &JewelInfo::Gsn, gsn);
}

Rec<RuneInfo> InventoryStore::GetRune(uint64_t gsn) const {
    return findBy(RuneInfos, &RuneInfo::Gsn, gsn);
}

uint32_t InventoryStore::GetRuneCount(uint32_t Tid) const {
    return uint32_t(std::ranges::count_if(
        RuneInfos, [&](auto& rune) { return rune->Tid == Tid && isInInventory(*rune); }));
}

uint32_t InventoryStore::GetRuneCount(uint32_t Tid, uint32_t Enchant) const {
    return uint32_t(std::ranges::count_if(RuneInfos, [&](auto& rune) {
        return rune->Tid == Tid && rune->EnchantGrade == Enchant && isInInventory(*rune);
    }));
}

void InventoryStore::AddItem(uint32_t Id, int64_t Cnt) {
    // A change of 0 leaves no trace: it neither creates a stack nor fires an event.
    if (Cnt == 0) return;
    auto stack = GetItem(Id);
    // Only a gain creates a stack. Taking from an item that is not listed leaves stack null, which
    // the steps below allow for.
    const bool isGain = Cnt > 0, isNew = isGain && !stack;
    if (isNew) {
        stack = ItemInfos.emplace_back(makeRec<ItemInfo>());
        stack->Tid = Id;
    }
    // Read before the count changes. Gaining 2 on a listed stack of 0 appears without being new; a
    // newly made stack is both.
    const bool appears = isGain && stack->Cnt == 0;
    // Taking 5 from a stack of 3 ends at 0, and the stack then counts as vanishing.
    if (stack) stack->Cnt = saturatingAdd(*stack->Cnt, Cnt);
    const bool vanishes = stack && stack->Cnt == 0;

    if (vanishes) {
        fire(ItemDataDeleteEvent, Id);
        RedDotManager::OnEventRemoveItem(Id);
    }
    if (isNew) fire(ItemDataAddEvent);
    // A stack that comes or goes changes which entries the bag shows; otherwise only a number in
    // it has changed.
    fire(appears || vanishes ? InventoryUpdateEvent : InventoryItemInfoUpdateEvent);
    if (Id == GlobalValue::G_GOLDITEM_TID)
        fire(MoneyUpdate);
    else if (Id == GlobalValue::G_LUANNABLESS)
        fire(LuannaBlessUpdate);
    else if (isNew)
        fire(NotiveUIView);
    fire(ItemDataUpdateEvent, Id);
    if (isGain) RedDotManager::OnEventAddAndStackCountItem(Id);
    if (appears) RedDotManager::OnEventAddItem(Id);
}

void InventoryStore::AddItem(const Rec<ItemInfo>& stack) {
    merge(ItemInfos, stack, &ItemInfo::Tid);
}

void InventoryStore::AddUniqueItem(const Rec<UniqueItemInfo>& item) {
    using U = UniqueItemInfo;
    merge(UniqueItemInfos, item, &U::unique_item_gsn, &U::lock_type, &U::state_type, &U::item_expire_dt,
          &U::item_del_dt, &U::last_upd_dt);
}

void InventoryStore::AddEquipment(const Rec<EquipmentInfo>& piece, bool isCallEvent, bool AllNotEvent) {
    if (!piece) return;
    using E = EquipmentInfo;
    const uint64_t gsn = piece->Gsn;
    const auto held = GetEquipment(gsn);
    // Taken now, because the merge below writes the new StateType and Position into the held
    // record.
    const bool isNew = !held, wasInBag = held && isInInventory(*held);
    // Screens may still hold the record that is replaced.
    merge(EquipmentInfos, piece, &E::Gsn, &E::Enchant, &E::LockType, &E::StateType, &E::Position,
          &E::ElementId, &E::ElementGrade);
    // The merge has brought the old record up to date for whoever holds it; from here on the list
    // refers to the new one.
    replace(EquipmentInfos, piece, &E::Gsn);

    if (isNew) RedDotManager::OnEventAddEquip(gsn);
    if (!AllNotEvent && !isEnchanting) fire(EquipmentDataUpdateEvent, gsn);
    if (!isNew) RedDotManager::OnEventUpdateEquip(gsn);
    // The red dots above are told even with AllNotEvent; only the events are left out.
    if (AllNotEvent) return;
    if (isNew) fire(EquipmentDataAddEvent);
    // While isEnchanting is set, a known piece that enters or leaves the bag does not count here,
    // but a new one still does.
    const bool comesOrGoes = isNew || (wasInBag != isInInventory(*piece) && !isEnchanting);
    if (isCallEvent && comesOrGoes) fire(InventoryUpdateEvent);
}

void InventoryStore::AddJewelInfo(const Rec<JewelInfo>& jewel, bool isCallEvent) {
    if (!jewel) return;
    using J = JewelInfo;
    // Asked before the merge, after which the jewel would always be found. Updates of a known
    // jewel end without an event.
    const bool isNew = !GetJewelInfo(jewel->Gsn);
    merge(JewelInfos, jewel, &J::Gsn, &J::EnchantGrade, &J::SealType, &J::LockType, &J::StateType,
          &J::Position, &J::EquipmentGsn);
    if (!isNew) return;
    fire(JewelDataAddEvent);
    if (isCallEvent) fire(InventoryUpdateEvent);
}

void InventoryStore::AddRune(const Rec<RuneInfo>& rune, bool isCallEvent) {
    if (!rune) return;
    using R = RuneInfo;
    const uint32_t gsn = rune->Gsn;
    const auto held = GetRune(gsn);
    const bool isNew = !held, isAppraised = rune->AppraiseType != 0;
    // Also true for a known rune that returns to the bag. It is worked out before the merge, which
    // overwrites the held state.
    const bool entersBag = isInInventory(*rune) && (isNew || !isInInventory(*held));
    merge(RuneInfos, rune, &R::Gsn, &R::OriginGrade, &R::EnchantGrade, &R::MainOptionId, &R::SubOptionId_1,
          &R::SubOptionId_2, &R::SubOptionId_3, &R::SubOptionId_4, &R::SubOptionValue_1, &R::SubOptionValue_2,
          &R::SubOptionValue_3, &R::SubOptionValue_4, &R::AppraiseType, &R::LockType, &R::StateType,
          &R::Position);

    if (!isNew) fire(RuneDataUpdateEvent, gsn);
    // Comes after the merge, so the rune is already listed when its appraisal is asked for. If
    // appraiseNewRune returns false, a new rune is announced at once by the next branch.
    if (entersBag && !isAppraised && appraiseNewRune(gsn)) {
        // No callback would do: of several that wait for one kind of reply, only the last runs.
        beingAppraised_[gsn] = isCallEvent;
    } else if (isNew) {
        announceNewRune(gsn, isCallEvent);
    } else if (isAppraised) {
        // extract takes the entry out, so a waiting rune is announced once, with the isCallEvent
        // it first came with. Later updates find nothing here and fire only RuneDataUpdateEvent.
        if (const auto waiting = beingAppraised_.extract(gsn)) announceNewRune(gsn, waiting.mapped());
    }
}

// Gives back the removed record so that the caller can still read it; for an unknown serial it is
// null and no event fires.
Rec<EquipmentInfo> InventoryStore::DeleteEquipment(uint64_t gsn) {
    const auto removed = removeBy(EquipmentInfos, &EquipmentInfo::Gsn, gsn);
    if (removed) fire(EquipmentDataDeleteEvent);
    return removed;
}

}  // namespace halvard
