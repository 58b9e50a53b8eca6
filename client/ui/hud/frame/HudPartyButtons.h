#pragma once

// Found a party or a guild raid.

#include "engine/core/Component.h"

namespace halvard {

class Label;
class Sprite;

class HudPartyButtons : public Component {
public:
    Ref<SceneObject> PartyButton, AttackPartyButton;
    Ref<Sprite> AttackPartySprite;
    Ref<Label> AttackPartyLabel;
    FIELDS(HudPartyButtons, PartyButton, AttackPartyButton, AttackPartySprite, AttackPartyLabel)

    void onWake() override;
    void onEnable() override { UpdateGuildRaidIcon(); }

private:
    void UpdateGuildRaidIcon();
};

}  // namespace halvard
