#pragma once

// The part of the stage's map around the main character, south up, with markers for the monsters of its
// quests, NPCs, portals, companions and relics. It stays blank in a stage without a picture or a size.

#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

class Picture;
class Sprite;

class UIMinimapPanel : public Component {
public:
    Ref<Picture> UITex;
    Ref<SceneObject> PlayerIconObject, PlusButton, MinusButton;
    std::vector<Ref<Sprite>> Items;  // markers; those not needed are hidden
    FIELDS(UIMinimapPanel, UITex, PlayerIconObject, PlusButton, MinusButton, Items)

    void OnEventMinimapSize(int32_t inAddCnt);  // steps further away

    void onWake() override;
    void onEnable() override;

private:
    struct IconData {
        std::string_view IconName;
        Vec2 Pos;
    };

    bool Init();
    void CashingPortalData();
    void CachingHolyThingData();
    void UpdateMinimap();
    void markUnits();
    void markCompanions();
    void mark(std::string_view sprite, Vec2 place, int size);

    uint32_t StageTId = 0;
    Vec2 MapSize{0}, Offset{0};            // along x and z: what the picture covers, and its centre
    float DefaultSize = 0, SizeValue = 0;  // parts of the picture's width: the window, and what zooming adds
    std::vector<IconData> PortalList, HolythingList;

    // Of the refresh that is running
    Vec2 centre_{0};
    Vec2 TargetPerRate{0};
    float SearchDistance = 0;
    size_t marked_ = 0;
};

}  // namespace halvard
