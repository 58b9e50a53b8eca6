#pragma once

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;
struct HudSlotItem;

// The character at a glance, with its buffs and its potions, on the screens around sleep mode.
class SleepStatus : public Component {
public:
    Ref<Sprite> ClassSprite, HpSprite, MpSprite, AttackSprite;
    Ref<Label> HpLabel, MpLabel, AttackLabel, PhysicalLabel, MagicLabel;
    Ref<HudSlotItem> HpPotion;
    FIELDS(SleepStatus, ClassSprite, HpSprite, MpSprite, AttackSprite, HpLabel, MpLabel, AttackLabel,
           PhysicalLabel, MagicLabel, HpPotion)

    void onWake() override;
    void onEnable() override;

private:
    void UpdateBattleStat();
    void UpdatePlayerHp();
    void UpdatePotion();
};

}  // namespace halvard
