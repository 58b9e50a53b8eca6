/*
 * Answers questions about the current draw from the store and inventory, keeping no copy. The
 * turns are fetched anew on each call and are empty if the current type is no bonus.
 */
#include "client/game/rules/gacha/GlobalGachaEventManager.h"

#include <algorithm>

#include "client/game/rules/gacha/GachaGames.h"
#include "client/game/store/InventoryStore.h"

namespace halvard {

static std::vector<BonusTurn> currentTurns() {
    const BonusKind* kind = BonusKind::of(GlobalGachaEventManager::CurrentGachaJackpotType);
    return kind ? kind->turns() : std::vector<BonusTurn>();
}

bool GlobalGachaEventManager::RestartItem() {
    return LastUseItemTid != 0 && InventoryStore::instance()->GetItemCount(LastUseItemTid) > 0;
}

// Takes the first turn not yet shown, in the store's order; 0 if there is none.
uint32_t GlobalGachaEventManager::CurrentBonusCnt() {
    const auto turns = currentTurns();
    const auto open = std::ranges::find(turns, false, &BonusTurn::isShown);
    return open == turns.end() ? 0 : open->serial;
}

uint32_t GlobalGachaEventManager::BonusCnt() {
    const auto turns = currentTurns();
    // Counts by serials, which must be consecutive: with 11 to 15 and 13 next, 15 - 13 + 1 leaves
    // 3.
    return turns.empty() ? 0 : turns.back().serial - CurrentBonusCnt() + 1;
}

}  // namespace halvard
