#pragma once

// Somebody's guild in a row: its mark and its name.

#include <cstdint>
#include <string>

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

class GuildSign : public Component {
public:
    Ref<Sprite> GuildBGSprite, GuildFrondSprite;
    Ref<Label> GuildNameLabel;
    Ref<SceneObject> GuildEmpty, AlertGuildMark;  // that of a hostile guild
    FIELDS(GuildSign, GuildBGSprite, GuildFrondSprite, GuildNameLabel, GuildEmpty, AlertGuildMark)

    // 0 and an empty name stand for none.
    void Show(uint32_t icon, uint32_t back, const std::string& name, bool isHostile);
};

}  // namespace halvard
