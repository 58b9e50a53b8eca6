/*
 * Shows a guild's background, emblem and name in one row, with a dash for a missing guild and an
 * alert mark for a hostile one.
 */
#include "client/ui/guild/GuildSign.h"

#include "client/ui/guild/GuildTexts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(GuildSign)
HINTS(GuildSign,
      row({stack({picture("GuildBGSprite", 34).mayBeEmpty(), picture("GuildFrondSprite", 24).mayBeEmpty(),
                  label("GuildEmpty", "-").centered().tint(theme::dim),
                  icon("AlertGuildMark", "hud_alert", 18).at(Pivot::BottomRight, -4)})
               .size(36),
           note("GuildNameLabel").verbatim()}))

void GuildSign::Show(uint32_t icon, uint32_t back, const std::string& name, bool isHostile) {
    // SetGuildMark leaves the sprite alone for 0, so without hiding it here a reused sign would
    // still show the mark of the guild before.
    GuildBGSprite->object()->setActive(back != 0);
    GuildFrondSprite->object()->setActive(icon != 0);
    UIGuildHelper::SetGuildMark(back, GuildBGSprite);
    UIGuildHelper::SetGuildMark(icon, GuildFrondSprite);
    GuildNameLabel->setText(name);
    // The dash depends on the name alone, not on the marks.
    GuildEmpty->setActive(name.empty());
    AlertGuildMark->setActive(isHostile);
}

}  // namespace halvard
