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
    struct Arguments {
        uint32_t ticket = 0;  // that is chosen
        bool isRed = false;
        uint32_t monster = 0;
        Action<uint32_t> take = {};
    };

    Ref<Sprite> LightSprite;
    Ref<Label> TargetNameLabel;
    std::vector<Ref<WarTicket>> Items;
    FIELDS(UIFIghtTicketPanel_New, LightSprite, TargetNameLabel, Items)

    void Opened(const Arguments& asked);
};

}  // namespace halvard
