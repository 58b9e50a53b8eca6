#pragma once

// What the small game gives. Its tables are packaged, for it runs before any other is there.

#include "client/game/rules/gacha/GachaPrize.h"

namespace halvard::MiniGame {

// Rows of the configuration
enum Config : uint32_t { MostCoins = 1, SummonCost, BonusChance, AwardChance, BonusCount };  // per million
// What something is drawn for
enum GachaType : uint8_t { Summon = 1, Bonus, HiddenAward };

void LoadEquipTableData();
uint32_t GetConfig(uint32_t id);  // 0 if there is none

GachaPrize GetEquipInfo(uint32_t item, uint64_t count = 1);  // nothing without a row
// By the rates of the tables; nothing if they leave a gap. Only draws for a bonus have a group.
GachaPrize GetGachaItem(GachaType type, uint8_t BonusGroup = 0);
// What runs past the window of a card that holds this prize
std::vector<GachaPrize> GetStrip(const GachaPrize& prize, size_t faces);

}  // namespace halvard::MiniGame
