#pragma once

// A guild on the screens of sieges: its mark and its name.

#include <string>

#include "engine/core/Component.h"

namespace halvard {

class Label;
class Sprite;

class SiegeGuild : public Component {
public:
    Ref<Sprite> GuildBgSprite, GuildSprite;
    Ref<Label> GuildNameLabel;
    FIELDS(SiegeGuild, GuildBgSprite, GuildSprite, GuildNameLabel)

    // The mark hides unless the guild has both of its parts.
    void Show(uint32_t icon, uint32_t back, const std::string& name);
};

}  // namespace halvard
