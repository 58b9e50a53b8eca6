#pragma once

#include "client/game/rules/local/BookMarks.h"

namespace halvard {

enum class eContinentType { Balt, Redisse, Raden, Chronobe, Emtland, Max };

struct WorldMapSaveData {
    std::vector<uint32_t> AreaTidList;
    FIELDS(WorldMapSaveData, AreaTidList)
};

// The marked areas of the world map, and the continents that the main quest has opened there.
class WorldMapGlobalData : public BookMarks<WorldMapSaveData, &WorldMapSaveData::AreaTidList> {
public:
    int32_t ExpentionStep = -1;  // how far the player has zoomed in; -1 for not at all

    // By the main quest as it stands now.
    bool GetIsOpenArea(eContinentType inType) const;
    bool GetIsOpenArea(int32_t inIndex) const { return GetIsOpenArea(eContinentType(inIndex)); }
};

}  // namespace halvard
