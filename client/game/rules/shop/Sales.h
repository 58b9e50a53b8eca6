#pragma once

// What merchants buy from the player.

#include <optional>

#include "client/game/rules/items/ItemChoice.h"
#include "engine/objects/Action.h"

namespace halvard {

inline constexpr size_t kMostSold = 30;  // at once

// Each is the id of its text.
enum class SaleRefusal : uint32_t { HasJewels = 82000009, InPreset = 10003807 };
std::optional<SaleRefusal> refusalOfSale(const LowMainObject& thing);

uint32_t saleQuestion(const ItemChoice& sale);  // its text warns of what is precious

// Adds whatever the player's settings name, as long as there is room.
void addAutomaticSale(ItemChoice& sale);

void sell(const ItemChoice& sale, Action<> sold);

}  // namespace halvard
