#pragma once

#include <vector>

#include "client/ui/map/UIWorldMapGroup_Base.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// The five continents. Those that the main quest has opened lead to their maps.
class UIWorldMapGroup_WorldMap : public UIWorldMapGroup_Base {
public:
    std::vector<Ref<SceneObject>> Buttons, CloseObject;  // by eContinentType
    FIELDS(UIWorldMapGroup_WorldMap, Buttons, CloseObject)

    void onWake() override;
    void LateInit() override;

private:
    void OnEventContinentButton(size_t continent) const;
};

}  // namespace halvard
