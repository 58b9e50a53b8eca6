/*
 * Covers small helpers that turn codes and table rows into names, pick what a map shows, read
 * records and place widgets. The name checks pay most attention to codes outside the known range,
 * where each function has its own answer. The later tests build scene objects and check depth,
 * scrolling and clipping, where the result depends on the sizes and depths set just before.
 */
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/cards/Souls.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/quests/QuestTitles.h"
#include "client/game/rules/stats/Elements.h"
#include "client/game/rules/texts/MonsterTexts.h"
#include "client/spare/game/Conversions.h"
#include "client/ui/collections/CollectionColors.h"
#include "client/ui/hud/GuildRaidLooks.h"
#include "client/ui/map/MapIcons.h"
#include "client/widgets/items/BuffColors.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/ViewFitting.h"
#include "engine/ui/Scroll.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

using DisplayHelpers = ScreenTest;

TEST_F(DisplayHelpers, NameCodesAndWhatLiesBeyondThem) {
    using namespace UILogic;
    // GetMonsterGradeName takes a Tid, not a grade. Row 1 with grade 3 is marked as a boss, row 2
    // with grade 5 is not, and Tid 3 has no row and adds nothing.
    TestRows monsters(MonsterLowData::MonsterInfoList, R"([
        {"TID_ui": 1, "Name_ui": 4205, "MonsterGrade_b": 3, "WeakAttributeType_j": [1, 7]},
        {"TID_ui": 2, "Name_ui": 4205, "MonsterGrade_b": 5}])");
    // Calls joined with + share one expected text, so a code without a name shows itself by adding
    // nothing.
    const std::pair<std::string, std::string_view> cases[] = {
        {GetGradeName(3, "x"), "[3095e2]x[-]"},
        {GetGradeName(6, true), "[ffd647]Mythic[-]"},
        {GetGradeName(7, false), "No grade"},
        {GetCardGradeName(7, "x"), ""},
        {GetAttrTypeName(0) + GetElementName(0) + GetAttrTypeName(8), "NoneERROR"},
        {GetPetSoulNameText(ePetSoulType::Black), "Black soul"},
        {GetItemTypeName(50104) + GetItemTypeName(60106) + GetItemTypeName(50210), "Staff6번 룬예외"},
        {GetEquipmentSlotTypeName(12) + GetEquipmentSlotTypeName(16), "Ring"},
        {GetMonsterGradeName(1), "[FF0000][Boss][-] Demon"},
        {GetMonsterGradeName(2) + GetMonsterGradeName(3), "Demon"},
        {GetMonsterCognitionStr(64) + GetMonsterCognitionStr(3), "AggressiveTableError - CognitionType = 3"},
        {GetMonsterWeakAttributeSt(MonsterLowData::MonsterInfoList.find(1)), "Fire , Holy"},
        {std::string(GetHudGuildRaidSpriteName(-1)), ""}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST_F(DisplayHelpers, MapListsOnlyShownTownsmen) {
    // Only 7 has both the map flag and unit type 3. 5 and 6 lack one of them, and 0 and 404 have
    // no row.
    TestRows areas(StageLowData::StageAreaInfoList,
                   R"([{"TID_ui": 1, "AppearNPCList_j": [0, 404, 5, 6, 7]}])");
    TestRows npcs(NpcLowData::NpcInfoInfoList,
                  R"([{"TID_ui": 5, "UnitType_b": 3}, {"TID_ui": 6, "MapInfoShow_b": 1},
                                                   {"TID_ui": 7, "MapInfoShow_b": 1, "UnitType_b": 3}])");
    EXPECT_EQ(UILogic::GetWorldMapNpcList(1), Ids{7});
}

// The defaults are not 0, so a field that was never read can be told from one read as 0.
struct Blade {
    float Reach = 1;
    int Edges = 2;
    FIELDS(Blade, Reach, Edges)
};

TEST_F(DisplayHelpers, ReadRecordsAndTheirFields) {
    using namespace UILogic;
    EXPECT_EQ(GetEquipmentValue("Reach", LoadJsonData<Blade>(R"({"Reach": 2.5})")), 2.5f);
    EXPECT_EQ(GetEquipmentValue("Edges", LoadJsonData<Blade>("")), 0);
    // The broken text is reported in the log, and the record keeps its default Reach.
    expectLog("{broken");
    EXPECT_EQ(LoadJsonData<Blade>("{broken").Reach, 1);
}

TEST_F(DisplayHelpers, ChildIsRaisedOverItsParent) {
    const auto parent = SceneObject::create("parent"), original = SceneObject::create("row");
    parent->add<Widget>()->depth = 10;
    original->add<Widget>();
    SceneObject::create("mark", original)->add<Widget>()->depth = 3;
    // The mark rises with its row and keeps its distance: 3 + 10 + 1 = 14. The original is not
    // touched.
    EXPECT_EQ(UILogic::CreateChildObject(parent, original)->child("mark")->get<Widget>()->depth, 14);
    // A row already above the parent's depth of 10 is not raised.
    original->get<Widget>()->depth = 12;
    EXPECT_EQ(UILogic::CreateChildObject(parent, original)->child("mark")->get<Widget>()->depth, 3);
}

TEST_F(DisplayHelpers, ZoomedPictureKeepsItsSpotAndScrollsWhereItIsLarger) {
    const auto panel = SceneObject::create("view")->add<Panel>();  // 300 by 200
    const auto view = panel->object()->add<ScrollView>();
    const auto picture = SceneObject::create("map", panel->object())->add<Widget>();
    UILogic::ScrollViewRectCheck(picture);
    EXPECT_FALSE(view->enabled());
    // Wider than the view's 300 but exactly as high as its 200, so only sideways scrolling is
    // left.
    picture->setSize(400, 200);
    UILogic::ScrollViewRectCheck(picture);
    EXPECT_TRUE(view->enabled() && view->movement == Movement::Horizontal);

    view->moveTo({-50, 0});
    UILogic::PanelRateExpention(panel, {400, 200}, {800, 400});
    // At width 400 the offset of 50 was the right end, (400 - 300) / 2. At 800 that end is (800 -
    // 300) / 2 = 250. The clip offset and the panel's position stay opposite, or the picture would
    // shift in the view.
    EXPECT_EQ(panel->clipOffset, Vec2(250, 0));
    EXPECT_EQ(panel->object()->localPosition(), Vec3(-250, 0, 0));
}

}  // namespace halvard
