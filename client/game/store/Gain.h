#pragma once

// How handlers add to what the character owns, and take from it:
//
//     gain(message->RewardItem, message->RewardEquipment);   // records or lists of them, in this order
//     spend(message->listUseItem);
//     spendItem(message->UseItemId, message->UseItemCnt);
//
// The count of an ItemInfo is added; any other record is merged, so that gain also brings a held piece up to
// date. Of a list only the last record has the screens rebuild their lists. Absent records change nothing.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/cards.h"
#include "client/net/protocol/forward/items.h"

namespace halvard {

void gainItem(uint64_t tid, uint64_t count);
void spendItem(uint64_t tid, uint64_t count);

void spend(const Rec<ItemInfo>& stack);
void spend(const Records<ItemInfo>& stacks);

namespace detail {

void gain(const Rec<ItemInfo>&, bool isLast = true);
void gain(const Rec<UniqueItemInfo>&, bool isLast = true);
void gain(const Rec<EquipmentInfo>&, bool isLast = true);
void gain(const Rec<JewelInfo>&, bool isLast = true);
void gain(const Rec<RuneInfo>&, bool isLast = true);
void gain(const Rec<PolymorphInfo>&, bool isLast = true);
void gain(const Rec<PolymorphReadyInfo>&, bool isLast = true);
void gain(const Rec<PetInfo>&, bool isLast = true);
void gain(const Rec<PetReadyInfo>&, bool isLast = true);

template <class T>
void gain(const Records<T>& list) {
    for (const auto& record : list) gain(record, &record == &list.back());
}

}  // namespace detail

void gain(const auto&... things) {
    (detail::gain(things), ...);
}

// Why a piece is no longer in the inventory: values of its StateType, and of its Position.
namespace PieceState {
inline constexpr uint32_t Decomposed = 1, Removed = 7, Crafted = 9, RuneMixed = 10, Transformed = 12;
}
namespace PiecePosition {
inline constexpr uint32_t Stored = 1, Transformed = 12, Sold = 100;
}

// Sets a field of the held pieces with these serial numbers, and tells nobody:
//
//     mark(store->RuneInfos, message->listRemoveRuneGsn, &RuneInfo::StateType, PieceState::RuneMixed);
template <class T, class Field>
void mark(const Records<T>& held, const auto& serials, Field T::*field, uint32_t value) {
    for (uint64_t gsn : serials)
        if (const auto piece = findBy(held, &T::Gsn, gsn)) (*piece).*field = value;
}

}  // namespace halvard
