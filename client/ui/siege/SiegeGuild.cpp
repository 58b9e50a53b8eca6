/*
 * Shows a guild as a mark of two layered pictures with its name beside it, looking up both parts
 * of the mark by id.
 */
#include "client/ui/siege/SiegeGuild.h"

#include "client/data/GuildLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/ui/items/ItemPicture.h"
#include "client/ui/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(SiegeGuild)
HINTS(
    SiegeGuild,
    row({stack({picture("GuildBgSprite", 40).mayBeEmpty(), picture("GuildSprite", 28).mayBeEmpty()}).size(40),
         label("GuildNameLabel").verbatim().lines(2)}))

void SiegeGuild::Show(uint32_t icon, uint32_t back, const std::string& name) {
    const auto front = LowDataMgr::GetGuildMarkInfo(icon), behind = LowDataMgr::GetGuildMarkInfo(back);
    // If just one row is found, both pictures get the empty name, so half a mark is never drawn.
    const bool isWhole = front && behind;
    showSprite(GuildSprite, isWhole ? front->IconResouce : "");
    showSprite(GuildBgSprite, isWhole ? behind->IconResouce : "");
    GuildNameLabel->setText(name);
}

}  // namespace halvard
