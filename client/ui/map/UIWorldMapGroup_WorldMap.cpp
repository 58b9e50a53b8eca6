/*
 * Draws five lands on a sea and turns a tap on an open one into a change of tab in
 * UIWorldMapPanelNew. The index of a land ties all together: it picks the place, picture and text,
 * the entries in Buttons and CloseObject, and the eContinentType whose state is asked for. The
 * panel calls LateInit at each opening to renew the fog, while a tap asks again for itself.
 */
#include "client/ui/map/UIWorldMapGroup_WorldMap.h"

#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

constexpr uint32_t firstContinentText = 91310021;

// Balt lies in the middle, the others around it.
static UiBox overview() {
    using namespace hint;
    // Offsets from the centre, by eContinentType. Another order here would put the lands' pictures
    // and names in the wrong places.
    constexpr Vec2 places[] = {{0, 0}, {-330, 110}, {300, 140}, {-260, -150}, {310, -130}};
    UiBoxes lands;
    for (uint32_t i = 0; i < std::size(places); ++i) {
        const std::string number = std::to_string(i);
        // The fog is the land's own picture tinted dark, so it covers just the shape of the land.
        // The name comes after it in the stack and stays readable.
        const UiBox fog = stack("CloseObject", {icon("Padlock", theme::padlock, 36)})
                              .look("map_land_" + number)
                              .tint({0.1f, 0.12f, 0.18f, 0.75f})
                              .over();
        lands.push_back(stack("Continent_" + number, {stack("Land").look("map_land_" + number).over(), fog,
                                                      label("Name", firstContinentText + i)
                                                          .noField()
                                                          .centered()
                                                          .font(theme::largeFont)
                                                          .outlined()
                                                          .at(Pivot::Bottom, -6)})
                            .as("Buttons")
                            .size(i == 0 ? 280 : 230, i == 0 ? 230 : 190)
                            .touchable()
                            .at(Pivot::Center)
                            .moved(places[i].x, places[i].y));
    }
    return stack({stack("Sea").look("map_sea").over()}).holding(lands);
}

COMPONENT(UIWorldMapGroup_WorldMap)
HINTS(UIWorldMapGroup_WorldMap, overview())

void UIWorldMapGroup_WorldMap::onWake() {
    // The handler copies i, so each button keeps its own number after the loop.
    for (size_t i = 0; i < Buttons.size(); ++i)
        onClick(Buttons[i], bind(this, [this, i] { OnEventContinentButton(i); }));
}

static bool isOpen(size_t continent) {
    return GlobalData::instance().WorldMapData.GetIsOpenArea(eContinentType(continent));
}

void UIWorldMapGroup_WorldMap::LateInit() {
    for (size_t i = 0; i < CloseObject.size(); ++i) CloseObject[i]->setActive(!isOpen(i));
}

void UIWorldMapGroup_WorldMap::OnEventContinentButton(size_t continent) const {
    using enum UIWorldMapPanelNew::eTabType;
    // A closed land gives neither sound nor change.
    if (!isOpen(continent)) return;
    SoundMgr::PlayTableSound("UI_MapOpen", eSoundLayer::All);
    // World area types count from 1 and continents from 0, so continent 2 asks for type 3. Only
    // continent 0 has a tab to itself; the other four share OuteryMap, where the TID of the area
    // tells them apart.
    const auto area = LowDataMgr::GetStageAreaInfoByWorldAreaType(uint32_t(continent) + 1);
    if (area)
        findOne<UIWorldMapPanelNew>()->OnEventChangeTab(continent == 0 ? BaltMap : OuteryMap, area->TID,
                                                        false);
}

}  // namespace halvard
