#pragma once

// Who may take part in the war for the holy things.

namespace halvard::WarPossessionHelper {

bool isContentsOpen();
bool isPossibleWarPossessionGuildLevel();  // false without a guild

}  // namespace halvard::WarPossessionHelper
