/*
 * Shows a guild's sign on siege screens after looking up both halves of its mark.
 */
#include "client/spare/ui/siege/SiegeGuild.h"

#include "client/data/GuildLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/ui/guild/GuildSign.h"

namespace halvard {

void showSiegeGuild(const Ref<GuildSign>& sign, uint32_t icon, uint32_t back, const std::string& name) {
    // One unknown id drops both, so half a mark is never asked for.
    const bool isKnown = LowDataMgr::GetGuildMarkInfo(icon) && LowDataMgr::GetGuildMarkInfo(back);
    sign->Show(isKnown ? icon : 0, isKnown ? back : 0, name, false);
}

}  // namespace halvard
