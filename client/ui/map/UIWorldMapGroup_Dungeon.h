#pragma once

#include "client/ui/map/UIWorldMapGroup_Base.h"

namespace halvard {

class Label;
class MapView;

// The map of a dungeon, with its gates and the way back to its continent.
class UIWorldMapGroup_Dungeon : public UIWorldMapGroup_Base {
public:
    Ref<MapView> Map;
    Ref<Label> TitleLabel, BackNameLabel;
    Ref<SceneObject> BackButton, DungeonInfoButton, MyPositionButton, PlusButton, MinusButton;
    FIELDS(UIWorldMapGroup_Dungeon, Map, TitleLabel, BackNameLabel, BackButton, DungeonInfoButton,
           MyPositionButton, PlusButton, MinusButton)

    void onWake() override;
    void ChangeTab(uint32_t stage, uint32_t area, bool isAtPlayer) override;
    void IconUpdate() override;

private:
    void Zoom(int32_t steps);
    void GoBack();
    void OpenFloors();
};

}  // namespace halvard
