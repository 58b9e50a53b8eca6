/*
 * Declares a map group whose list, marks and popup are all drawn from a few stored choices: an
 * area, a monster, a kind of list and whether runes show. Most handlers change these and then call
 * Refresh, which brings the parts into line.
 */
#pragma once

// The map of the home continent, or of the four outer ones, with a list of its areas.

#include <vector>

#include "client/ui/map/UIWorldMapGroup_Base.h"
#include "client/ui/map/UIWorldMapIcon.h"

namespace halvard {

class AreaList;
class MapView;
class UIWorldMapSelectPopup;

class UIWorldMapGroup_Continent : public UIWorldMapGroup_Base {
public:
    // None stands for a closed list, not for an empty one.
    enum class eListType { None, NormalList, MarkList };

    Ref<MapView> Map;
    Ref<AreaList> Areas;
    Ref<SceneObject> ListObject, NormalListButton, MarkListButton, NormalListSelect, MarkListSelect;
    Ref<UIWorldMapSelectPopup> SelectPopup;
    Ref<SceneObject> MyPositionNoticeButton, PlusButton, MinusButton, RuneDropShow, RuneSelectObject;
    FIELDS(UIWorldMapGroup_Continent, Map, Areas, ListObject, NormalListButton, MarkListButton,
           NormalListSelect, MarkListSelect, SelectPopup, MyPositionNoticeButton, PlusButton, MinusButton,
           RuneDropShow, RuneSelectObject)

    void ShowTargetMonsterPosition(uint32_t monster);  // where it roams

    void onWake() override;
    // A centring still waiting from ChangeTab must not run once the map is hidden.
    void onDisable() override { cancel("centre"); }
    void ChangeTab(uint32_t stage, uint32_t area, bool isAtPlayer) override;
    void IconUpdate() override;

private:
    // Also switches the map if the chosen area lies on another stage.
    void Refresh();
    void AskForRelics();
    void ShowList();
    void ShowSelection(bool isCentred);
    void OnEventClickCallBack(uint32_t area);
    void ToggleList(eListType list);
    void Zoom(int32_t steps);
    void GoToPlayer();
    std::vector<UIWorldMapIcon::Data> icons() const;

    eListType CurrentListType = eListType::NormalList;
    // In both, 0 means that nothing is chosen.
    uint32_t SelectAreaTid = 0, SelectMonsterTid = 0;
    // Refresh turns this off wherever the map has no runes to show.
    bool IsRuneDropShow = false;
};

// The marks of companions, for any map.
void addCompanions(std::vector<UIWorldMapIcon::Data>& icons, uint32_t stage);

}  // namespace halvard
