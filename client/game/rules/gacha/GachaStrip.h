#pragma once

// The faces that run past the window of a card: its prize, among others that the same gacha could give.

#include <functional>

#include "client/game/rules/gacha/GachaPrize.h"

namespace halvard {

// By chance, of a grade or of any if that is 0. Nothing if there is none.
using DrawDecoy = std::function<GachaPrize(uint32_t grade)>;

// The prize comes first; the last two are of grades 3 and 4. None comes twice, unless there are too few.
std::vector<GachaPrize> stripAround(const GachaPrize& prize, size_t faces, const DrawDecoy& draw);

// Among the candidates of the last used box, or of its bonus (client/data/GachaLookups.h).
std::vector<GachaPrize> stripOf(const GachaPrize& prize, size_t faces, bool isBonus);

}  // namespace halvard
