#pragma once

// The emblems and backgrounds of guilds, and which of them are open to the player's.

#include <vector>

#include "client/data/tables/Forward.h"

namespace halvard::UIGuildHelper {

enum class GuildMarkType : uint8_t { FrontIcon, BackgroundIcon };
GuildMarkType typeOf(const GuildLowData::GuildMarkInfo& mark);
std::vector<Row<GuildLowData::GuildMarkInfo>> marksOf(GuildMarkType type);

// Some ask for a level, some for an item that was used. Without a guild the first level counts.
bool isMarkOpen(const GuildLowData::GuildMarkInfo& mark);
bool hasMarkItem(const GuildLowData::GuildMarkInfo& mark);

}  // namespace halvard::UIGuildHelper
