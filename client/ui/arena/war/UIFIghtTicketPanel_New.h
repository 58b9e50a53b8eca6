#pragma once

#include "client/ui/arena/HallPopup.h"

namespace halvard {

class Label;
class Sprite;

// A kind of ticket, dim if the player has none. It can be chosen all the same.
struct WarTicket : Component {
    Ref<SceneObject> SelectSprite;
    Ref<Sprite> IconSprite;
    Ref<halvard::Label> Label;
    FIELDS(WarTicket, SelectSprite, IconSprite, Label)

    void SetData(uint32_t ticket, bool isSelected);
};

// What to bet on one side.
class UIFIghtTicketPanel_New : public HallPopup {
public:
    Ref<Sprite> LightSprite;
    Ref<Label> TargetNameLabel;
    std::vector<Ref<WarTicket>> Items;
    FIELDS(UIFIghtTicketPanel_New, LightSprite, TargetNameLabel, Items)

    void Init(uint32_t selected, bool isRed, uint32_t monster, Action<uint32_t> CB);
};

}  // namespace halvard
