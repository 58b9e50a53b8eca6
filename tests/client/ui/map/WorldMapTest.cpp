/*
 * Opens the world map on a stage and an area and checks what the player can see and do there:
 * travel for a price, the hero's icon, centring, runes, bookmarks and the locked outer world. The
 * fixture keeps the opened panel in a member and hands out its continent group, from which the
 * tests reach the map, the area popup and the lists. Tests of the outer world first save main
 * quest progress and log in, since its tab is refused otherwise. The scale of a stage is tested
 * without a screen.
 */
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/net/protocol/quests.h"
#include "client/ui/map/AreaList.h"
#include "client/ui/map/BookMarkButton.h"
#include "client/ui/map/MapScale.h"
#include "client/ui/map/MapView.h"
#include "client/ui/map/UIWorldMapGroup_Continent.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/map/UIWorldMapSelectPopup.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Scroll.h"
#include "practice/server/features/Quests.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

constexpr uint32_t village = 14001, boarWallow = 14025, money = 101010001;

struct WorldMap : PlayTest {
    // Preferences are cleared before and after a test, so that nothing the map saves there reaches
    // the next one.
    WorldMap() {
        gallery::mountContent();
        preferences().clear();
    }
    ~WorldMap() override { preferences().clear(); }

    // The main quests open the outer world.
    void openOuterWorld() {
        // Has to be in place before logIn, so that the client knows the progress when the map
        // opens.
        me.saved.listQuestNormalInfo = {practice::questLine(uint32_t(eQuestGroup::Main), 6)};
        logIn();
    }
    // Keeps the panel in the member for tests that change tabs, and returns the continent group
    // for the others.
    Ref<UIWorldMapGroup_Continent> openAt(uint32_t stage, uint32_t area) {
        map = open<UIWorldMapPanelNew>({stage, area});
        frames(2);
        return map->group<UIWorldMapGroup_Continent>();
    }
    // Gives null when no icon on the open map belongs to the area.
    static Ref<UIWorldMapIcon> iconOf(uint32_t area) {
        for (const auto& icon : findAll<UIWorldMapIcon>())
            if (icon->data().AreaTid == area) return icon;
        return nullptr;
    }
    Ref<UIWorldMapPanelNew> map;
};

TEST_F(WorldMap, AreasAreReachedForTheirPrice) {
    me.gain(money, 100);
    openOuterWorld();
    const auto popup = openAt(outerStage, boarWallow)->SelectPopup;
    EXPECT_EQ(popup->NameLabel->text(), "Boar Wallow");
    tap(popup->ImmediateMoveButton);
    tap(findOne<UITeleportCostPopup>()->ConfirmButton);
    pass(1);
    EXPECT_EQ(me.user().LastStageId, outerStage);
    // The journey costs 30 of the 100.
    EXPECT_EQ(me.count(money), 70);
}

// As when his time in a dungeon runs out meanwhile.
TEST_F(WorldMap, TheHeroShowsOnlyOnTheStageWhereHeIs) {
    openOuterWorld();
    const auto hero = openAt(outerStage, boarWallow)->Map->PlayerIconObject;
    EXPECT_FALSE(hero->activeSelf());
    // The map stays open during the teleport, so the icon has to follow the change of stage
    // without the screen being opened again.
    me.teleport(outerStage, {});
    pass(1);
    EXPECT_TRUE(hero->activeSelf());
}

// As from the map of a dungeon in the outer world.
TEST_F(WorldMap, WithoutThePlayerItCentresOnTheChosenArea) {
    openOuterWorld();
    openAt(baltStage, village);
    // Set before the tab changes, so that the new map is built at this size. A map that fits its
    // view would have nothing to scroll.
    GlobalData::instance().WorldMapData.ExpentionStep = 4;  // larger than its view
    map->OnEventChangeTab(UIWorldMapPanelNew::eTabType::OuteryMap, boarWallow, true);
    pass(3);
    const auto view = map->group<UIWorldMapGroup_Continent>()->Map->WorldmapScrollView->object();
    // Both points are in the view's own coordinates: the icon's position is converted and compared
    // with the middle of the clipped area, with less than one unit of difference allowed.
    EXPECT_LT(glm::distance(Vec2(view->pointToLocal(iconOf(boarWallow)->object()->position())),
                            view->get<Panel>()->clipRect().center()),
              1);
}

TEST_F(WorldMap, RunesStayOpenWhileTheMapIsDragged) {
    openOuterWorld();
    const auto group = openAt(outerStage, boarWallow);
    tap(group->RuneDropShow);
    const auto icon = iconOf(boarWallow);
    const auto rows = [&] { return icon->RuneSimpleLsit->GetItemList<UIWorldMapIconRune>().size(); };
    // Starts a drag directly. The two rune rows must outlast it, and only the icon's own toggle
    // folds them away.
    group->Map->OnDragStart();
    EXPECT_EQ(rows(), 2u);
    tap(icon->RuneToggle);
    EXPECT_EQ(rows(), 0u);
}

TEST_F(WorldMap, TheOuterWorldOpensWithTheMainQuests) {
    // No main quest was saved here. The tab has to refuse and leave the old map in place, which
    // the name of one of its areas shows.
    openAt(baltStage, village);
    tap(map->ToggleTab->ToggleDatas[2].Button);
    EXPECT_EQ(refusal(), "The outer world opens as you follow the main quests.");
    EXPECT_TRUE(shows(map, "Mill Pond"));
}

// A popup or row that kept the last area would lead there.
TEST_F(WorldMap, AnAreaWithoutItsRowsIsNotOffered) {
    const auto popup = openAt(baltStage, village)->SelectPopup;
    EXPECT_TRUE(popup->object()->activeSelf());
    // One number without rows and the zero that stands for no area. The popup starts out visible,
    // so the first call has to hide it and the second must not bring it back.
    for (const uint32_t area : {99u, 0u}) {
        popup->SetData(area);
        EXPECT_FALSE(popup->object()->activeSelf());
    }
}

TEST_F(WorldMap, MarkedAreasHaveAListOfTheirOwn) {
    const auto group = openAt(baltStage, village);
    tap(group->SelectPopup->BookMarkToggle->object());
    tap(group->MarkListButton);
    EXPECT_TRUE(shows(group->Areas, "Alder Village"));
    // The area without a bookmark shows that the list is filtered.
    EXPECT_FALSE(shows(group->Areas, "Mill Pond"));
}

TEST_F(WorldMap, EveryStageHasASoundScale) {
    // Works on a copy, so the loaded table keeps its values for other tests.
    StageLowData::StageInfoInfo stage = *LowDataMgr::GetStageInfoInfo(baltStage);
    std::swap(stage.MinMapSize, stage.MaxMapSize);
    const MapOffsetData reversed(stage);
    EXPECT_LE(reversed.least, reversed.most);
    EXPECT_GE(reversed.unit(), 0);
    // Without a size the picture measures zero in both directions and must not come out as an
    // invalid number.
    stage.MapXZSize = {};
    EXPECT_EQ(MapOffsetData(stage).pictureSize(1), Vec2(0));
}

}  // namespace
}  // namespace halvard
