#pragma once

// The picture of a stage, to be dragged and zoomed, with the character and other marks on it. South is up, as
// on the minimap.

#include "client/ui/map/MapScale.h"
#include "client/ui/map/UIWorldMapIcon.h"

namespace halvard {

class Picture;
class ScrollView;

class MapView : public Component {
public:
    Ref<ScrollView> WorldmapScrollView;
    Ref<SceneObject> Ground;  // turned by half a circle; what lies on it is upright again
    Ref<Picture> WorldMapTexture;
    Ref<UIWorldMapIcon> IconPrefab;
    Ref<SceneObject> PlayerIconObject;
    FIELDS(MapView, WorldmapScrollView, Ground, WorldMapTexture, IconPrefab, PlayerIconObject)

    Action<uint32_t> OnClickAction;  // the area of a mark that was tapped
    Action<> OnDragStart;

    // In place of another one; for an unknown stage nothing changes. The zoom is a step from 0 to 4, -1 for
    // that at which the stage opens.
    void Show(uint32_t stage, int32_t zoomStep = -1);
    uint32_t stage() const { return stage_; }
    bool hasPlayer() const;  // the character is there

    // By steps; nothing at the end of the range. What lay in the middle stays there.
    std::optional<int32_t> Zoom(int32_t steps);
    void ShowIcons(const std::vector<UIWorldMapIcon::Data>& icons);
    void ShowSelectIcon(uint32_t area, bool isCentred);
    void CentreOnPlayer();
    void ResetPosition();

    void onWake() override;
    void onLateFrame() override;

private:
    void Resize();

    uint32_t stage_ = 0;
    MapOffsetData map_;
    float zoom_ = 0;
    MapScale scale_;
    std::vector<Ref<UIWorldMapIcon>> IconList;
};

}  // namespace halvard
