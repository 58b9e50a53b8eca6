#pragma once

// The top left of the HUD: class, health, mana, battle stats and crime points, and the place of the buffs.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

class HudStatus : public Component {
public:
    Ref<SceneObject> ClassButton, BuffButton, BonusButton;
    Ref<Sprite> ClassBgSprite, HpSprite, MpSprite, AttackSprite;
    Ref<Label> HpLabel, MpLabel, AttackLabel, PhysicalLabel, MagicLabel, CrimePointLabel;
    FIELDS(HudStatus, ClassButton, BuffButton, BonusButton, ClassBgSprite, HpSprite, MpSprite, AttackSprite,
           HpLabel, MpLabel, AttackLabel, PhysicalLabel, MagicLabel, CrimePointLabel)

    void SetUpdateBattleStat(bool update);

    void onWake() override;
    void onEnable() override { Refresh(); }
    void onLateFrame() override;

private:
    void Refresh();
    void refreshSoon();
    void UpdateHp();

    bool isUpdateBattleStat = true;
    std::array<int32_t, 4> shownPoints_{};
};

bool isOpenNpcFunctions();  // a shop or the storage; the screens of the character do not open then

}  // namespace halvard
