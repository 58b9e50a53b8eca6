#pragma once

#include "client/ui/events/pages/EventPopupObjectBase.h"

namespace halvard {

// An event that only tells of itself, with a way to what it is about.
class EventPopupObject1 : public EventPopupObjectBase {
public:
    Ref<SceneObject> MakeItemButton;
    FIELDS(EventPopupObject1, MakeItemButton)

    void onWake() override;

protected:
    void UpdateInfo() override;
    bool leadsToShop() const override;
};

}  // namespace halvard
