#pragma once

// A party member in a smaller row, without mana and buffs.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;
enum class ePartyStatus;

class UIPartyItem_HUD : public Component {
public:
    struct Data {
        ePartyStatus StatusType{};
        uint64_t PartyCuid = 0;
    };

    std::vector<Ref<SceneObject>> PartyStatusObjects;  // by ePartyStatus
    Ref<Sprite> ClassIconSprite, HpSprite;
    Ref<SceneObject> LeaderSprite, TeleportButton;
    Ref<Label> NameLabel;
    FIELDS(UIPartyItem_HUD, PartyStatusObjects, ClassIconSprite, HpSprite, LeaderSprite, TeleportButton,
           NameLabel)

    void SetData(const Data& data);

    void onWake() override;

private:
    void OnEventTeleportButton();

    uint64_t UserCuid = 0;
};

}  // namespace halvard
