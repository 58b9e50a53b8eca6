/*
 * Answers which record, level and table row belong to a bullet group, for the store's trained
 * groups as well as for those without a record.
 */
#include "client/game/rules/bullets/BulletTraining.h"

#include <algorithm>

#include "client/data/RuneLookups.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/store/BulletStore.h"
#include "client/net/protocol/bullets.h"

namespace halvard {

// Does not return null: a group without a record gets a new one at level 1. That one is not put
// into the store, so changes to it are not kept there.
Rec<MagicBulletLevelInfo> bulletTrainingOf(uint32_t group) {
    if (const auto trained = findBy(BulletStore::instance()->MagicBulletLevelInfos,
                                    &MagicBulletLevelInfo::magic_bullet_group, group))
        return trained;
    const auto untrained = makeRec<MagicBulletLevelInfo>();
    untrained->magic_bullet_level = 1;
    return untrained;
}

uint32_t bulletLevelOf(uint32_t group) {
    // A stored level of 0 also counts as 1.
    return std::max<uint32_t>(bulletTrainingOf(group)->magic_bullet_level, 1);
}

// Gives null if the group has no row for this level, so callers must test the result.
Row<MagicBulletLowData::MagicBulletInfo> bulletLevelRow(uint32_t group, uint32_t level) {
    for (const auto row : LowDataMgr::GetMagicBulletInfoList(group))
        if (row->TrainingLevel == level) return row;
    return nullptr;
}

}  // namespace halvard
