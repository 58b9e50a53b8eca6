/*
 * Sends each gain or loss to the store that owns that kind of record: polymorphs and pets to
 * CardStore, the rest to InventoryStore. Item counts are changes, so gains and losses share one
 * path and differ by sign, while other records are handed over whole.
 */
#include "client/game/store/Gain.h"

#include <utility>

#include "client/base/Saturating.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"

namespace halvard {

static void changeItemCount(uint64_t tid, uint64_t count, int sign) {
    // For example, 4294967301 would become 5.
    if (!std::in_range<uint32_t>(tid)) return;  // cut off, it would name another item
    // Adding to a signed 0 caps the count at INT64_MAX, so that turning its sign cannot overflow.
    InventoryStore::instance()->AddItem(uint32_t(tid), sign * saturatingAdd(int64_t(0), count));
}

void gainItem(uint64_t tid, uint64_t count) {
    changeItemCount(tid, count, +1);
}

void spendItem(uint64_t tid, uint64_t count) {
    changeItemCount(tid, count, -1);
}

void spend(const Rec<ItemInfo>& stack) {
    if (stack) spendItem(stack->Tid, stack->Cnt);
}

void spend(const Records<ItemInfo>& stacks) {
    for (const auto& stack : stacks) spend(stack);
}

void detail::gain(const Rec<ItemInfo>& stack, bool) {
    if (stack) gainItem(stack->Tid, stack->Cnt);
}

void detail::gain(const Rec<UniqueItemInfo>& item, bool) {
    InventoryStore::instance()->AddUniqueItem(item);
}

// Here isLast becomes isCallEvent: of three new pieces in one list, only the third fires
// InventoryUpdateEvent.
void detail::gain(const Rec<EquipmentInfo>& piece, bool isLast) {
    InventoryStore::instance()->AddEquipment(piece, isLast);
}

void detail::gain(const Rec<JewelInfo>& jewel, bool isLast) {
    InventoryStore::instance()->AddJewelInfo(jewel, isLast);
}

void detail::gain(const Rec<RuneInfo>& rune, bool isLast) {
    InventoryStore::instance()->AddRune(rune, isLast);
}

void detail::gain(const Rec<PolymorphInfo>& card, bool isLast) {
    CardStore::instance()->AddPolymorphInfo(card, isLast);
}

void detail::gain(const Rec<PolymorphReadyInfo>& card, bool isLast) {
    CardStore::instance()->AddPolymorphReadyInfo(card, isLast);
}

void detail::gain(const Rec<PetInfo>& card, bool isLast) {
    CardStore::instance()->AddPetInfo(card, isLast);
}

void detail::gain(const Rec<PetReadyInfo>& card, bool isLast) {
    CardStore::instance()->AddPetReadyInfo(card, isLast);
}

}  // namespace halvard
