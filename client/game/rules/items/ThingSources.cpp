/*
 * Gathers the drops of several location groups into one list with one entry for each monster. The
 * first drop found for a DropMonsterID stays, and later ones are left out, also across calls.
 */
#include "client/game/rules/items/ThingSources.h"

#include <algorithm>

#include "client/data/ItemLookups.h"
#include "client/data/JsonCustomData.h"
#include "client/data/tables/DropLowData.h"

namespace halvard {

void ThingSources::addDrops(const JsonCustomData& groups) {
    for (uint32_t group : groups.ids())
        for (const auto drop : LowDataMgr::GetDropLocationInfoList(group))
            if (std::ranges::none_of(
                    drops, [&](const auto& listed) { return listed->DropMonsterID == drop->DropMonsterID; }))
                drops.push_back(drop);
}

}  // namespace halvard
