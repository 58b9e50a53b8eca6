#pragma once

// All ways to a thing that the character does not have.

#include <cstdint>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

class JsonCustomData;

struct ThingSources {
    std::vector<Row<DropLowData::DropLocationInfoInfo>> drops;  // one of each monster
    uint32_t recipe = 0, product = 0, hint = 0;

    void addDrops(const JsonCustomData& groups);
};

}  // namespace halvard
