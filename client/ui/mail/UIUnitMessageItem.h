#pragma once

// A possible receiver of a letter: a character, or a guild with its rank.

#include "client/game/rules/mail/LetterReceivers.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

class UIUnitMessageItem : public Component {
public:
    Ref<SceneObject> SelectSprite, NormalObject, GuildObject;
    Ref<Sprite> NormalSprite, IconFg, IconBg, RankBg;
    Ref<Label> NormalNameLabel, GuildNameLabel, GuildRankLabel;
    FIELDS(UIUnitMessageItem, SelectSprite, NormalObject, GuildObject, NormalSprite, IconFg, IconBg, RankBg,
           NormalNameLabel, GuildNameLabel, GuildRankLabel)

    void SetData(const LetterReceiver& receiver, bool isChosen);
};

}  // namespace halvard
