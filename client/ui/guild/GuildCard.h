#pragma once

// The base of all rows that show a guild. Short rows do without some of its fields.

#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class Sprite;
struct GuildEntry;

class GuildCard : public Component {
public:
    Ref<Sprite> RankBgSprite, IconbgSprite, IconSprite;
    Ref<Label> RankLabel, GuildNameLabel, LeaderNicnameLabel, CountLabel, GuildDescLabel;
    Ref<SceneObject> AlertMark;  // of a guild that counts as hostile
    FIELDS(GuildCard, RankBgSprite, IconbgSprite, IconSprite, RankLabel, GuildNameLabel, LeaderNicnameLabel,
           CountLabel, GuildDescLabel, AlertMark)

    void Show(const GuildEntry& guild);
};

// The boxes of its fields, with more at the right end.
UiBox guildRow(const UiBoxes& more = {});
UiBox guildMark(float size);  // IconbgSprite and IconSprite

}  // namespace halvard
