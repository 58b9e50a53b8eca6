#pragma once

// The pages with what the character wears: equipment, accessories and relics. The first tap on a piece
// chooses it, the second one takes it off; a tap on an empty place opens the inventory.

#include <span>

#include "client/data/Codes.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/ui/character/CharacterInfoGroup.h"

namespace halvard {

class CharacterInfoIconItem;

// Where a piece of the preset is shown.
struct WornPlace {
    eEquipSlotType part;
    uint32_t position;      // among several of that part
    std::string_view sign;  // while nothing is there
};

class WornPage : public CharacterInfoGroup {
public:
    std::vector<Ref<CharacterInfoIconItem>> EquipSlots;  // one for each place
    Ref<SceneObject> JewelButton;
    FIELDS(WornPage, EquipSlots, JewelButton)

    void Refresh() override;

    void onWake() override;
    void onEnable() override;

protected:
    WornPage(std::span<const WornPlace> places, eJewelOpenType jewels) : places_(places), jewels_(jewels) {}

private:
    void Select(const Ref<CharacterInfoIconItem>& slot);
    void TapSlot(const Ref<CharacterInfoIconItem>& slot);
    void OpenJewels();

    std::span<const WornPlace> places_;
    eJewelOpenType jewels_;  // which its button opens
    Ref<CharacterInfoIconItem> SelectSlotItem;
};

struct CharacterInfoSubGroup_Equip : WornPage {
    CharacterInfoSubGroup_Equip();
};
struct CharacterInfoSubGroup_Accessory : WornPage {
    CharacterInfoSubGroup_Accessory();
};
struct CharacterInfoSubGroup_Relics : WornPage {
    CharacterInfoSubGroup_Relics();
};

}  // namespace halvard
