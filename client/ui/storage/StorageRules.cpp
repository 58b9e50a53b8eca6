/*
 * Decides whether a choice of things may pass between the inventory and the account's storage,
 * reckons its fee, and sends the requests that move it. A refusal has to be asked for first:
 * deposit and withdraw turn the choice into request records and narrow numbers and counts to 32
 * bits without checking them again. The checks read the inventory and storage stores as they stand
 * at that moment, so an answer holds only until these change. Requests that move things or buy
 * slots share one busy flag, raised before sending and lowered by the reply.
 */
#include "client/ui/storage/StorageRules.h"

#include <algorithm>
#include <map>

#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/data/tables/StorageLowData.h"
#include "client/game/requests/ProtocolEventFlag.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StorageRequests.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/StorageStore.h"
#include "client/net/protocol/storage.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/SlotPurchase.h"

namespace halvard {
namespace {

using ChosenEntry = ItemChoice::Entry;

// A stack whose count has sunk to 0 is not held, even if its slot still bears the number. A single
// piece is matched by its key alone, whatever count the slot gives.
bool holds(const StorageInfo& slot, const ItemKey& key) {
    return ItemKey{eItemType(*slot.ItemType), slot.ItemGsn} == key &&
           (!key.isStack() || slot.ullItemCount != 0);
}

bool isStored(const ChosenEntry& entry) {
    return std::ranges::any_of(StorageStore::instance()->StorageInfos,
                               [&](auto& slot) { return holds(*slot, entry.key); });
}

// The requests carry 32-bit counts, so 4294967295 is the largest that passes. An empty choice
// fails too, since no entry of it has a count.
bool hasSendableCounts(const ItemChoice& choice) {
    const auto& entries = choice.entries();
    return std::ranges::any_of(entries, &ChosenEntry::ItemCnt) &&
           std::ranges::all_of(entries, std::in_range<uint32_t, uint64_t>, &ChosenEntry::ItemCnt);
}

// Its currency and its amount.
std::pair<uint32_t, uint64_t> feeOf(const LowMainObject& thing) {
    auto of = [](auto row) {
        return std::pair(row->StorageCommissionItemID, row->StorageCommissionItemCount);
    };
    // The first table with a row for the thing decides. A thing found in none of them gets
    // currency 0 and amount 0, which adds nothing to the fee.
    if (auto row = thing.LowItemInfo()) return of(row);
    if (auto row = thing.LowEquipInfo()) return of(row);
    if (auto row = thing.LowSoulInfo()) return of(row);
    if (auto row = thing.LowJewelInfo()) return of(row);
    return {};
}

// A rule by id looks at nothing but the id; one by kind needs both the category and the grade to
// agree. A rule of another type matches nothing.
bool matches(const StorageLowData::StorageAutoKeepInfo& rule, const LowMainObject& thing) {
    enum AutoKeepType { ByKindAndGrade = 1, ById };
    if (rule.AutoKeepType == ById) return thing.TID() == rule.ItemID;
    return rule.AutoKeepType == ByKindAndGrade && thing.CategoryKind() == rule.CategoryKind &&
           thing.ItemGrade() == rule.ItemGrade;
}

auto whileStorageIsBusy(Action<bool> ended, UILogic::Wait wait = UILogic::Wait::Unchecked) {
    // This runs while the arguments of the request are evaluated, so the flag is up before
    // anything is sent.
    ProtocolEventFlag::SetContentsFlag(eProtocolContentsType::Storage, true);
    const auto finish = [ended](bool isDone) {
        // Lowered on failure as well as on success, and before the callback, so that the callback
        // finds the storage free and may send the next request.
        ProtocolEventFlag::SetContentsFlag(eProtocolContentsType::Storage, false);
        ended(isDone);
    };
    return UILogic::replyTo(finish, wait);
}

Action<bool> afterSuccess(Action<> done) {
    return [done](bool isDone) {
        if (isDone) done();
    };
}

}  // namespace

void tell(StorageRefusal why) {
    refuseWith(uint32_t(why));
}

// Also asked again by refusalOfDeposit and by automaticDeposit, so that a new reason added here
// holds for things chosen by hand and by rule alike.
std::optional<StorageRefusal> refusalToChoose(const LowMainObject& carried) {
    using enum StorageRefusal;
    if (carried.isEquipJewel()) return SetJewel;
    if (carried.EquipPresetCheck()) return carried.NetRuneInfo ? WornRune : WornEquipment;
    return std::nullopt;
}

std::optional<StorageRefusal> refusalOfDeposit(const ItemChoice& choice) {
    using enum StorageRefusal;
    if (choice.empty()) return NothingToDeposit;
    if (!hasSendableCounts(choice)) return BadDeposit;
    size_t needed = 0;
    for (const ChosenEntry& entry : choice.entries()) {
        // deposit sends the number as 32 bits; a larger one would be cut and name another thing.
        if (entry.key.isTimeLimited || !std::in_range<uint32_t>(entry.key.number)) return BadDeposit;
        if (const auto refusal = refusalToChoose(LowMainObject(entry.MainObject)))
            return refusal;  // worn since
        // Only a stack that already lies in the storage needs no new slot. Of three entries, one
        // of them such a stack, two are counted.
        needed += !(entry.key.isStack() && isStored(entry));
    }
    const auto used = std::ranges::count_if(StorageStore::instance()->StorageInfos,
                                            [](auto& slot) { return slot->ItemGsn != 0; });
    // With 99 of 100 unlocked slots used, one new slot still fits and two do not. If the choice
    // only adds to stored stacks, a full storage is no hindrance.
    if (needed > 0 && size_t(used) + needed > unlockedStorageSlots()) return StorageFull;
    return std::nullopt;
}

// The order decides which reason the player gets when several apply: weight before fee, fee before
// room. Reaching the weight limit exactly is allowed.
std::optional<StorageRefusal> refusalOfWithdrawal(const ItemChoice& choice, const Price& toPayThen) {
    using enum StorageRefusal;
    const auto owned = InventoryStore::instance();
    if (choice.empty()) return NothingToWithdraw;
    if (owned->InvenTotalWeight < owned->InvenWeight + weightOf(choice.things())) return TooHeavy;
    if (!CalcurateStorageCommissionCostInfo(choice, toPayThen).isAffordable) return FeeTooHigh;
    if (!hasSendableCounts(choice) || !std::ranges::all_of(choice.entries(), isStored)) return BadWithdrawal;
    int64_t itemSlots = 0, runeSlots = 0;
    // A stack of which the player already carries some takes no new slot. Runes are counted apart
    // from the rest, because the room for them is asked for separately.
    for (const ChosenEntry& entry : choice.entries())
        if (!entry.key.isStack() || owned->GetItemCount(entry.key.number) == 0)
            ++(entry.key.kind == eItemType::eItemType_Rune ? runeSlots : itemSlots);
    if (!UILogic::hasRoomFor(itemSlots, runeSlots)) return BagFull;
    return std::nullopt;
}

CommissionCostInfo CalcurateStorageCommissionCostInfo(const ItemChoice& choice, const Price& toPayThen) {
    CommissionCostInfo fee;
    // What else is to be paid starts the sum of its currency, so the fees must fit beside it; it
    // does not enter CostCount.
    std::map<uint32_t, uint64_t> sums{{toPayThen.item, toPayThen.count}};
    for (const ChosenEntry& entry : choice.entries()) {
        const auto [currency, amount] = feeOf(LowMainObject(entry.MainObject));
        fee.CostID = currency;
        fee.CostCount += amount;
        // Once false, it stays false. With 150 owned, 100 to be paid besides and two fees of 30
        // and 40 in that currency, the sum goes to 130 and then 170: the second entry makes it
        // unaffordable, while CostCount is 70.
        fee.isAffordable &= (sums[currency] += amount) <= InventoryStore::instance()->GetItemCount(currency);
    }
    return fee;
}

std::optional<ItemChoice> automaticDeposit() {
    const auto switchedOn = ServerSaveConfigLogic::GetStorageAutoSetting();
    const auto carried = GetInvenItemList({.lists = isStorable});
    std::optional<ItemChoice> choice;
    for (auto rule : StorageLowData::StorageAutoKeepInfoList) {
        if (!switchedOn.contains(rule->AutoKeepIndex)) continue;
        // Made at the first rule that is switched on, even if nothing matches it. Callers can thus
        // tell an empty choice from having no rule at all.
        if (!choice) choice.emplace();
        for (const ItemObject& object : carried)
            if (const LowMainObject thing(object); matches(*rule, thing) && !refusalToChoose(thing))
                choice->add(object, ItemChoice::kAll);
    }
    return choice;
}

void deposit(const ItemChoice& choice, Action<> done) {
    Records<AddStorageInfo> list;
    for (const ChosenEntry& entry : choice.entries()) {
        const auto& moved = list.emplace_back(makeRec<AddStorageInfo>());
        moved->ItemType = uint32_t(entry.key.kind);
        moved->Gsn = uint32_t(entry.key.number);
        moved->Cnt = uint32_t(entry.ItemCnt());
    }
    MClient::AddStorage(list, whileStorageIsBusy(afterSuccess(done)));
}

void withdraw(const ItemChoice& choice, Action<> done) {
    tryToWithdraw(choice, afterSuccess(done));
}

// An item may lie in several slots: each gives what it has, until there is enough.
void tryToWithdraw(const ItemChoice& choice, Action<bool> ended) {
    Records<GetStorageInfo> list;
    for (const ChosenEntry& entry : choice.entries()) {
        uint64_t wanted = entry.ItemCnt();
        for (const auto& slot : StorageStore::instance()->StorageInfos) {
            // Wanting 50 with slots of 30 and 40 gives two records, 30 and 20; once nothing is
            // wanted, the other slots are passed over.
            if (wanted == 0 || !holds(*slot, entry.key)) continue;
            const auto& moved = list.emplace_back(makeRec<GetStorageInfo>());
            moved->Slot = slot->Slot;
            // The count of a slot limits only stacks; a piece is asked for with the count chosen.
            moved->Cnt = uint32_t(entry.key.isStack() ? std::min(wanted, *slot->ullItemCount) : wanted);
            wanted -= moved->Cnt;
        }
    }
    MClient::GetStorage(list, whileStorageIsBusy(ended));
}

// Uses the same busy flag as the transfers, so isStorageBusy is true during a purchase too.
void buyStorageSlots(uint32_t count, Action<> done) {
    MClient::AddAccountSlot(eAccountSlotType::eAccountSlotType_Storage, count,
                            whileStorageIsBusy(afterSuccess(done), UILogic::Wait::Silent));
}

bool isStorageBusy() {
    return ProtocolEventFlag::GetContentsFlag(eProtocolContentsType::Storage);
}

}  // namespace halvard
