#pragma once

// Found a party or a guild raid.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

void askWhomToInvite();  // into the party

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
