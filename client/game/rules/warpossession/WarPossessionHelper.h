#pragma once

// Who may take part in the war for the holy things.

#include "engine/text/DateTime.h"

namespace halvard::WarPossessionHelper {

bool isContentsOpen();
int32_t PossibleWarPossessionGuildLv();    // -1: no guild may
bool isPossibleWarPossessionGuildLevel();  // false without a guild

bool isOccupationPanelOpenPossible();  // no screen is in its way
std::string GetInvincibilityStringByTimeSpan(TimeSpan left);

}  // namespace halvard::WarPossessionHelper
