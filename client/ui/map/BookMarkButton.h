#pragma once

#include "client/base/Event.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

EVENT(WorldMapUpdateEvent)  // the marks of areas have changed

// The star that marks an area of the world map, and takes its mark away again.
class BookMarkButton : public Component {
public:
    Ref<SceneObject> CheckSprite;
    FIELDS(BookMarkButton, CheckSprite)

    void Show(uint32_t area);

    void onWake() override;

private:
    void Toggle();

    uint32_t AreaTid = 0;
};

}  // namespace halvard
