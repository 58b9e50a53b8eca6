/*
 * Answers whether the war's content is open and whether the player's guild has the level that the
 * configuration asks for.
 */
#include "client/ui/warpossession/WarPossessionHelper.h"

#include "client/app/settings/UIContentsDefineSetting.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/ui/guild/UIGuildHelper.h"

namespace halvard {

bool WarPossessionHelper::isContentsOpen() {
    return UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::Warpossession);
}

bool WarPossessionHelper::isPossibleWarPossessionGuildLevel() {
    constexpr uint32_t PossibleWarPossessionGuildLv = 10900001;  // -1: no guild may
    const auto least = LowDataMgr::GetConfigInfo(PossibleWarPossessionGuildLv);
    // A missing row refuses everyone. The sign is tested on its own, since -1 as a plain lower
    // limit would not keep guilds out.
    return least && least->ConfigValue >= 0 && UIGuildHelper::GuildLevel() >= least->ConfigValue;
}

}  // namespace halvard
