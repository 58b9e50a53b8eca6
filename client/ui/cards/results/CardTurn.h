#pragma once

// A card that lies face down until it is turned over.

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class CardTurn : public Component {
public:
    Ref<SceneObject> FrontObject, BackObject;
    FIELDS(CardTurn, FrontObject, BackObject)

    void Lay(bool isOpen);  // at once
    Routine TurnOver();
};

namespace hint {
UiBox cardTurn(std::string_view field, const UiBoxes& front);
UiBox cardStage();  // darkness: nothing else draws the eye while cards are revealed
}  // namespace hint

}  // namespace halvard
