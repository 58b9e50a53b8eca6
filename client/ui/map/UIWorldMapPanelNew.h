#pragma once

// The world map: an overview of the continents, the map of each, and that of a dungeon while the character is
// in one.

#include "client/widgets/frame/UIPage.h"

namespace halvard {

class UIToggleTab;
class UIWorldMapGroup_Base;

class UIWorldMapPanelNew : public UIPage {
public:
    struct Arguments {
        uint32_t stage = 0;  // 0 for where the character is
        uint32_t area = 0;
    };

    enum class eGroupType { WorldMap, Continent, Dungeon };
    enum class eTabType { WorldMap, BaltMap, OuteryMap, Max };  // Max: none, on the map of a dungeon

    std::vector<Ref<UIWorldMapGroup_Base>> WorldMapGroups;  // by eGroupType
    Ref<UIToggleTab> ToggleTab;
    Ref<SceneObject> CloseButton, OuteryLockObject;
    FIELDS(UIWorldMapPanelNew, WorldMapGroups, ToggleTab, CloseButton, OuteryLockObject)

    // Shows the map of a stage, whatever is locked.
    void StartSetting(uint32_t stage, uint32_t area, bool isAtPlayer);
    void OnEventChangeTab(eTabType tab, uint32_t area, bool isAtPlayer);
    // The one that shows, if it is a T.
    template <class T>
    Ref<T> group() const {
        return cast<T>(WorldMapGroups[size_t(CurrentGroupType)]);
    }

    void Init() override;
    void Opened(const Arguments& asked);
    void Close() override;  // and the lists that lie on it

private:
    void OnEventToggleTab(int32_t tab);
    void Show(eTabType tab, eGroupType group, uint32_t stage, uint32_t area, bool isAtPlayer);
    void IconUpdate();

    eGroupType CurrentGroupType = eGroupType::WorldMap;
    eTabType CurrentTabState = eTabType::Max;
};

}  // namespace halvard
