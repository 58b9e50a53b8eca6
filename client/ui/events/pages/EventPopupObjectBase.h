#pragma once

// The pages of events. Each shows a picture, what the event is about, and the way to the shop.

#include <string_view>

#include "client/game/rules/events/CustomEventMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class Picture;
class Texture;

class EventPopupObjectBase : public Component {
public:
    Ref<Picture> EventBgTexture;
    Ref<Label> DateLabel, CautionLabel;
    Ref<SceneObject> Button_Shop;
    FIELDS(EventPopupObjectBase, EventBgTexture, DateLabel, CautionLabel, Button_Shop)

    void Init(CustomEventMgr::EventRow event);  // at each choice of its tab

    void onWake() override;

protected:
    virtual void Begin() {}         // before the first state of an event shows
    virtual void UpdateInfo() = 0;  // shows the present state
    virtual bool leadsToShop() const { return true; }

    CustomEventMgr::EventRow _EventInfo;
};

// The name of the page for a type; empty if there is none.
std::string_view eventPageOf(CustomEventMgr::eEventType type);

Ref<Texture> eventPicture(std::string_view name);  // none for "0" and "none"
std::vector<UIItemIcon::Data> eventRewardIcons(const EventLowData::EventInfo& event);

// The left side of a page: its picture, and the texts with whatever follows them.
UiBox aboutEvent(const UiBoxes& more);
UiBox shopButton();
// Both sides of a page.
UiBox eventPage(const UiBox& about, const UiBox& steps);

}  // namespace halvard
