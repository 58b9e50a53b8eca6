#pragma once

// Loads the game data tables. Their lookups, functions of LowDataMgr too, are declared by subject in the
// headers beside this one.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Routine.h"

namespace halvard::LowDataMgr {

// From this many players in a stage on, further ones get a stand-in body.
inline int32_t CreateDummyModelCnt = 99999;

// Reads all sheets of a table in place of their rows. False, with the reasons in the log, if some are missing
// or damaged; those are empty then.
bool LoadTable(std::string_view word);
void ClearTable(std::string_view word);

using ShowGauge = std::function<void(const std::string& text, float fill)>;
// Gets the tables that could not be read whole. The game cannot go on without them.
using TablesLoaded = std::function<void(const std::vector<std::string>& damaged)>;

// Loads all tables that the game uses.
Routine LoadLowData(ShowGauge showGauge, TablesLoaded EndCB);
// The same for only those that the presentation of a gacha needs.
Routine GachaLoadLowData(ShowGauge showGauge, TablesLoaded EndCB);

}  // namespace halvard::LowDataMgr
