#pragma once

// Tells the name of a tapped thing for some seconds, above its slot.

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class InvenObject;
class Label;

class ItemNameBanner : public Component {
public:
    Ref<Label> ItemNameLabel;
    FIELDS(ItemNameBanner, ItemNameLabel)

    void ShowFor(const InvenObject& slot);
    void Hide() { object()->setActive(false); }

private:
    Routine FadeInAndOut();

    RoutineHandle fading_;
};

}  // namespace halvard
