#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace halvard {

class GuildSign;

// The marks of sample guilds may be unknown; then only the name shows.
void showSiegeGuild(const Ref<GuildSign>& sign, uint32_t icon, uint32_t back, const std::string& name);

}  // namespace halvard
