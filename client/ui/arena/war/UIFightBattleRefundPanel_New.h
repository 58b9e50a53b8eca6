#pragma once

#include "client/net/protocol/forward/arena_war.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

// Gives the ticket back for a race that was called off. A tap takes it.
class UIFightBattleRefundPanel_New : public Component {
public:
    struct Arguments {
        Rec<MonsterWarBattingInfo> bet = {};
    };

    Ref<Sprite> IconSprite;
    Ref<Label> ItemLabel, InfoLabel;
    Ref<SceneObject> Btn, BlackSprite;
    FIELDS(UIFightBattleRefundPanel_New, IconSprite, ItemLabel, InfoLabel, Btn, BlackSprite)

    void Opened(const Arguments& asked);
};

}  // namespace halvard
