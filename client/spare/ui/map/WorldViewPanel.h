#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// The world from above, over a grid of blocks. A tap anywhere ends it.
class WorldViewPanel : public UIBasePanel {
public:
    Ref<SceneObject> Camera, CloseButton, OrgCube;
    FIELDS(WorldViewPanel, Camera, CloseButton, OrgCube)

    void Init() override;
    void onDestroy() override;

private:
    std::vector<Ref<SceneObject>> Cubes;
};

}  // namespace halvard
