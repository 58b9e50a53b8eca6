#pragma once

// What may go into the storage and out of it, what that weighs and costs, and the requests that move it.

#include <optional>

#include "client/data/Locale.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/Price.h"
#include "engine/objects/Action.h"

namespace halvard {

// Each is the id of its text.
enum class StorageRefusal : uint32_t {
    WornEquipment = 10004507,
    WornRune = 10004508,
    SetJewel = 10004509,
    NothingToDeposit = 10004510,
    StorageFull = 10004511,
    NothingToWithdraw = 10004512,
    NoRule = 10004506,
    TooManyEntries = texts::isMaximum,
    BadDeposit = 19000618,  // a count of 0, or what the request cannot carry
    BadWithdrawal = 19000617,
    TooHeavy = 19000535,
    FeeTooHigh = 10002670,
    BagFull = texts::bagFull
};
void tell(StorageRefusal why);

std::optional<StorageRefusal> refusalToChoose(const LowMainObject& carried);
std::optional<StorageRefusal> refusalOfDeposit(const ItemChoice& choice);
// Its fees must leave enough for what else is to be paid then.
std::optional<StorageRefusal> refusalOfWithdrawal(const ItemChoice& choice, const Price& toPayThen = {});

// As it is shown: all fees together, in the currency of the last entry. Each entry pays once, whatever its
// count.
struct CommissionCostInfo {
    uint32_t CostID = 0;
    uint64_t CostCount = 0;
    bool isAffordable = true;  // each currency by its own sum
};
CommissionCostInfo CalcurateStorageCommissionCostInfo(const ItemChoice& choice, const Price& toPayThen = {});

// Whole stacks and pieces of the inventory that the player's rules name; nothing if no rule is switched on.
std::optional<ItemChoice> automaticDeposit();

// Of a choice without a refusal. Until the reply the storage counts as busy; only a success calls back.
void deposit(const ItemChoice& choice, Action<> done);
void withdraw(const ItemChoice& choice, Action<> done);
void tryToWithdraw(const ItemChoice& choice, Action<bool> ended);  // for those who wait for it in any case
void buyStorageSlots(uint32_t count, Action<> done);
bool isStorageBusy();  // if so, the player is told

}  // namespace halvard
