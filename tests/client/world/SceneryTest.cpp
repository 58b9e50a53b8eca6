/*
 * Drives the client's world scenery headless, frame by frame, and checks what then stands in the
 * scene: streamed props, map tiles, fog, sun shadows, shared textures and culled effects. The
 * streaming tests place records around the hero, let a build request finish, run more frames and
 * compare a sorted text of the standing props with the expected one. The remaining tests use the
 * plain world fixture and read the global environment, shader keywords or object state after a set
 * number of frames. Quality and environment are global state, so the order of changing them,
 * running frames and checking matters.
 */
#include "client/assets/ObjectPoolManager.h"
#include "client/base/EventListner.h"
#include "client/data/tables/MapTileLowData.h"
#include "client/game/rules/settings/SettingPanelData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/spare/world/SceneryComponents.h"
#include "client/world/WorldEvents.h"
#include "client/world/scenery/AreaFog.h"
#include "client/world/scenery/FrustumCullingManager.h"
#include "client/world/scenery/LightSettings.h"
#include "client/world/scenery/MapMgr.h"
#include "client/world/scenery/MaterialSetting.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "engine/content/Texture.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/WorldTest.h"

namespace halvard {
namespace {

struct Streaming : WorldTest {
    Ref<SceneEnvironmentManager> scenery = SceneObject::create("scenery")->add<SceneEnvironmentManager>();

    Streaming() {
        // Broken.template holds a lone brace, which cannot be parsed, so the bundle offers an
        // asset that is found but fails to load. Records name assets without the extension.
        addBundle("props", {{"Prop.template", R"({"name": "Prop"})"}, {"Broken.template", "{"}});
        scenery->MainPC = hero->object();
    }
    // The quality is static and outlives the fixture; the quality test leaves it at 4, so it goes
    // back to 0 here for the tests that follow.
    ~Streaming() override { SettingPanelData::QualityAverage = 0; }

    static EnvironmentPropLocation at(std::string iid, float z, std::string_view asset = "Prop") {
        EnvironmentPropLocation record;
        record.iid = std::move(iid);
        record.position = {0, 0, z};
        record.bounds = Box::around(record.position, Vec3(2));
        record.assetSetting.Set("props", asset);
        return record;
    }
    // A prop counts when its object exists, is active through all its parents and sits exactly
    // where its record says. The set sorts the ids and merges equal ones, and each id is followed
    // by a space, so two props give "a b " and the number of spaces is the number of ids.
    std::string standing() const {
        std::set<std::string> iids;
        for (auto* record : scenery->currentActiveObjects())
            if (record->gobject && record->gobject->activeInHierarchy() &&
                record->gobject->position() == record->location->position)
                iids.insert(record->location->iid);
        std::string text;
        for (const std::string& iid : iids) text += iid + " ";
        return text;
    }
    void jumpTo(float z) {
        hero->object()->setPosition({0, 0, z});
        rig->JumpTo({0, 0, z}, true);
        rig->Follow(hero->object());
    }
    // Runs at most 100 frames and stops as soon as the operation is done. The assertion leaves
    // just this helper when it fails; the calling test goes on.
    void finish(const auto& operation) {
        for (int i = 0; i < 100 && !operation->done(); ++i) frames(1);
        ASSERT_TRUE(operation->done());
    }
};

TEST_F(Streaming, TheQualityDecidesWhatExists) {
    scenery->StaticLights.resize(1);
    static_cast<BaseLocation&>(scenery->StaticLights[0]) = at("lamp", 0);
    scenery->Terrains = {at("ground", 0)};
    scenery->NaviWallProps = {at("wall", 0)};
    scenery->NaviTransparentProps = {at("arch", 0)};
    scenery->DecoProps = {at("barrel", 0)};
    scenery->TreeProps = {at("tree", 0)};
    scenery->BushProps = {at("bush", 0)};
    scenery->GrassProps = {at("grass", 0)};
    SettingPanelData::QualityAverage = 0;
    // Each level keeps the kinds below it: 0 shows ground, walls, transparent props and static
    // lights, 1 adds the barrel, 2 the bush and tree, 3 the grass. The expected texts are
    // alphabetical because of the set in standing().
    for (const char* expected :
         {"arch ground lamp wall ", "arch barrel ground lamp wall ",
          "arch barrel bush ground lamp tree wall ", "arch barrel bush grass ground lamp tree wall "}) {
        // The tree is requested anew for each level, with no Clear() between; the extra frames
        // give the newly wanted props time to appear.
        finish(scenery->RequestToBuildTree());
        frames(30);
        EXPECT_EQ(standing(), expected);
        ++SettingPanelData::QualityAverage;
    }
}

TEST_F(Streaming, WhatWasSeenStaysWhileItIsNear) {
    scenery->Terrains = {at("a", -5), at("b", -105), at("behind", 30)};
    finish(scenery->RequestToBuildTree());
    // From 0, "a" is in view, while "behind" is 30 away and never listed, so nearness alone loads
    // nothing. At -90, "a" is out of view but 85 away and stays; at -100 it is 95 away and goes.
    // Back at 0, "b" is 105 away and goes too.
    for (const auto& [z, expected] : {std::pair{0, "a "}, {-90, "a b "}, {-100, "b "}, {0, "a "}}) {
        jumpTo(float(z));
        frames(20);
        EXPECT_EQ(standing(), expected) << z;
    }
}

TEST_F(Streaming, AFirstLoadingWaitsForGroundThatWasAskedForBefore) {
    for (int i = 0; i < 30; ++i) scenery->Terrains.push_back(at("here" + std::to_string(i), -5));
    scenery->Terrains.push_back(at("there", -505));
    finish(scenery->RequestToBuildTree());  // a pass is under way now
    const auto first = scenery->RequestFirstLoading();
    // Ground already requested by the running pass must not count as loaded: the new operation
    // starts at 0 and may finish only when all 30 pieces stand.
    EXPECT_EQ(first->progress(), 0);
    finish(first);
    EXPECT_EQ(std::ranges::count(standing(), ' '), 30);
    scenery->DoneFirstLoading();

    // The loading is asked for the camera position belonging to the destination while the hero is
    // still at 0. The jump follows once it has finished, so a single frame is enough to show
    // "there" and drop the 30 pieces left 495 behind.
    finish(scenery->RequestFirstLoading(scenery->CalculateCameraPosition({0, 0, -500})));
    jumpTo(-500);
    frames(1);
    scenery->DoneFirstLoading();
    EXPECT_EQ(standing(), "there ");
}

TEST_F(Streaming, BadRecordsAreToldOnceAndHoldNothingUp) {
    // Of four records one can stand: the second "a" repeats an id, "b" has a template that cannot
    // be parsed and "c" names an asset the bundle lacks.
    scenery->Terrains = {at("a", -5), at("a", -6), at("b", -5, "Broken"), at("c", -5, "Missing")};
    for (const char* text : {"iid is duplicated(a)", "broken", "Broken", "There is no asset(props, missing)"})
        expectLog(text);
    scenery->BuildTree();
    // Failed props must count as dealt with, or this would run out of frames waiting for "b" and
    // "c".
    finish(scenery->RequestFirstLoading());
    scenery->DoneFirstLoading();
    // Counted after the loading, so that the 30 frames below show that failures are not logged
    // again on later frames.
    const size_t logged = loggedTexts().size();
    frames(30);
    EXPECT_EQ(standing(), "a ");
    EXPECT_EQ(loggedTexts().size(), logged);
}

TEST_F(Streaming, AFirstLoadingGivesUpWhenNothingEverComes) {
    scenery->Terrains = {at("a", -5)};
    scenery->BuildTree();
    // With the update loops stopped nothing serves the request, so its own time limit has to end
    // the wait.
    LoopUpdater::Instance->stopAll();
    const auto first = scenery->RequestFirstLoading();
    // 15 frames of 0.3 make 4.5, which is still within the limit. The 600 that follows must not be
    // counted in full, or the operation would be done at once; one more ordinary frame of 0.3 then
    // ends it, with 1 piece requested and 0 done.
    frames(15, 0.3f);
    frames(1, 600);  // the device sleeps
    EXPECT_FALSE(first->done());
    frames(1, 0.3f);
    expectLog("(Request:1, Done:0)");
    EXPECT_TRUE(first->done());
}

TEST_F(Streaming, LeavingTheStageWithRequestsUnderWayIsQuiet) {
    scenery->Terrains = {at("a", -5), at("b", -5), at("c", -5)};
    scenery->BuildTree();
    const auto first = scenery->RequestFirstLoading();
    while (first->progress() == 0) frames(1);
    // Comes at the first sign of progress, when others of the three pieces may still be loading.
    // The later frames let these arrive; none may leave a prop behind, and the cleared loading
    // must report done so that nobody waits on it forever.
    scenery->Clear();
    frames(2);
    ObjectPoolManager::Instance().Clear();
    frames(20);
    EXPECT_TRUE(first->done());
    EXPECT_EQ(findObject("prop"), nullptr);
}

using Atmosphere = WorldTest;

TEST_F(Atmosphere, FogBlendsIntoZonesAndBackToThatOfTheScene) {
    hero->object()->add<AreaFog>()->Layer = 1;
    // The hero carries the fog component and has to outlive the loadScene() below.
    hero->object()->surviveSceneLoads();
    engine.sceneSource = [](const std::string& path, const Ref<SceneObject>&) {
        if (path == "stage") environment().fogEnd = 100;
        return true;
    };
    engine.loadScene("stage");
    frames(1);
    box("marsh", {10, 0, 0}, Vec3(4))->add<FogSettings>()->End = 20;
    box("plain", {20, 0, 0}, Vec3(4));
    auto fogAfter = [&](float x, int frameCount) {
        hero->object()->setPosition({x, 0, 0});
        frames(frameCount);
        return environment().fogEnd;
    };
    // 60 is halfway between the scene's 100 and the marsh's 20, so the blend is under way after 50
    // frames; after 30 more it rests exactly on 20.
    EXPECT_NEAR(fogAfter(10, 50), 60, 5);
    EXPECT_EQ(fogAfter(10, 30), 20);
    engine.loadSceneAdditive("hall");
    // The plain has no FogSettings, so standing in it keeps the marsh's 20. Outside both boxes the
    // fog returns to 100, which shows that the additive load did not take the current 20 as the
    // scene's own value.
    EXPECT_EQ(fogAfter(20, 80), 20);
    EXPECT_EQ(fogAfter(30, 80), 100);
}

TEST_F(Atmosphere, TheSunFollowsTheShadowQualityAndIsMissedOnce) {
    SceneObject::create("settings")->add<LightSettings>();
    expectLog("Directional Light is null");
    const size_t before = loggedTexts().size();
    frames(5);
    // Five frames without a sun add one message, not five.
    EXPECT_EQ(loggedTexts().size(), before + 1);
    EXPECT_FALSE(shaderGlobals().keyword("_ADDITIONAL_LIGHTS"));

    auto sun = SceneObject::create("sun")->add<Light>();
    sun->kind = Light::Kind::Directional;
    sun->shadows = Light::Shadows::Soft;
    SceneObject::create("lamp")->add<Light>();
    // Sizes double from 1024 to 4096 and stay there for level 3, which alone turns on the vertex
    // animation keyword. The unknown level 9 falls back to 1024 but keeps soft shadows, since
    // these depend on the level being above 0.
    for (const auto& [level, size] : {std::pair{0, 1024}, {1, 2048}, {2, 4096}, {3, 4096}, {9, 1024}}) {
        set(Setting::QualityBtn4, level);
        frames(2);
        EXPECT_EQ(sun->shadowMapSize, size);
        EXPECT_EQ(sun->shadows == Light::Shadows::Soft, level > 0);
        EXPECT_EQ(shaderGlobals().keyword("_VERTEX_ANIMATION_SHADOW"), level == 3);
    }
    EXPECT_TRUE(shaderGlobals().keyword("_ADDITIONAL_LIGHTS"));
}

TEST_F(Atmosphere, CharacterViewsGiveTheLightBackButNotOldFog) {
    environment().skyColor = rgb(1, 2, 3);
    EnvironmentLighting::setUICharEnvironment();
    // Written while the character view is active, and it survives the restore, whereas the sky
    // colour returns to its earlier value.
    environment().fogEnd = 7;
    EnvironmentLighting::restoreEnvironment();
    EXPECT_EQ(environment().skyColor, rgb(1, 2, 3));
    EXPECT_EQ(environment().ambient, Ambient::Flat);
    EXPECT_EQ(environment().fogEnd, 7);
}

TEST_F(Atmosphere, TwoPropertiesMayShareATexture) {
    setResources(Bundle::fromBytes(
        Bundle::pack({{"Shaders/Rock.shader", R"({"program": "Lit", "textures": ["_BaseMap", "_Detail"]})"}}),
        ""));
    const std::string picture = dataFolder() + "/moss.png";
    writeImage(picture, {1, 1, {0, 255, 0, 255}});
    addBundle("textures", {{"Moss.png", readFile(picture).value()}});
    auto renderer = SceneObject::create("rock")->add<MeshRenderer>();
    renderer->setMaterials({new Material("Other", nullptr), new Material("Rock", nullptr)});
    AssetSetting moss;
    moss.Set("textures", "Moss");
    // Both properties point at the same asset, and each must end up with a texture. The dictionary
    // covers Rock in slot 1 but has no entry for Other in slot 0.
    renderer->object()->add<MaterialSetting>()->MaterialWrapperDic = {
        {"Rock", "Rock", {{"_BaseMap", moss}, {"_Detail", moss}}}};
    expectLog("The name of the material is not found.");
    frames(10);
    for (const char* property : {"_BaseMap", "_Detail"})
        EXPECT_TRUE(renderer->materials()[1]->get<Ref<Texture>>(property)) << property;
}

TEST_F(Atmosphere, SceneryMakesWayForPresentationsAndComesBack) {
    auto tree = SceneObject::create("tree");
    tree->add<SetNaturalEvent>();
    frames(1);
    // Hiding comes first, so the second event has to reach an object that is already inactive.
    for (bool isShown : {false, true}) {
        fire(SetNaturalEventOption, isShown);
        EXPECT_EQ(tree->activeSelf(), isShown);
    }
}

TEST_F(Atmosphere, EffectsRestOutOfView) {
    auto fire = SceneObject::create("fire");
    fire->setPosition({0, 0, 30});
    auto particles = fire->add<ParticleSystem>();
    auto renderer = fire->add<ParticleRenderer>();
    fire->add<StaticParticleCulling>();
    // No frame has run yet: effects out of view must stop as soon as the culling component is
    // added. The half turn of the camera then brings them into view.
    EXPECT_FALSE(particles->isPlaying() || renderer->enabled());
    rig->Rotation += 180;
    frames(30);
    EXPECT_TRUE(particles->isPlaying() && renderer->enabled());
}

// Records notices as text and derives visibility from the last one, so it starts out invisible
// with an empty text.
struct Watched : Component, ICullableObject {
    std::string notices;
    bool IsCollisionSupported() const override { return false; }
    bool IsVisible() const override { return notices.ends_with('+'); }
    Box NowBounds() const override { return Box::around(object()->position(), Vec3(1)); }
    void UpdateBounds() override {}
    void OnBecameInvisible() override { notices += '-'; }
    void OnBecameVisible() override { notices += '+'; }
};

TEST_F(Atmosphere, CullingTellsEachChangeOnce) {
    auto& culling = FrustumCullingManager::Instance();
    auto watched = SceneObject::create("watched")->add<Watched>();
    // Added twice on purpose; the visible count must still be 1, not 2.
    culling.AddObject(watched->object());
    culling.AddObject(watched->object());
    // The steps give "+" at 0, nothing at 8, "-" at 30, nothing at the second 30 and "+" back at
    // 0, hence "+-+".
    for (float x : {0, 8, 30, 30, 0}) {
        watched->object()->setPosition({x, 0, 0});
        culling.CheckCullingObject();
        EXPECT_EQ(culling.VisibleObjects().size(), size_t(x < 30));
    }
    EXPECT_EQ(watched->notices, "+-+");
}

TEST_F(Streaming, TilesComeAsTheCharacterNearsThem) {
    // Nine columns by two rows make 18 tiles, numbered row by row: 1 to 9, then 10 to 18. The row
    // is picked by the LastStageId of 5 set below.
    TestRows rows(MapTileLowData::MapTileInfoList, R"([{"StageId_ui": 5, "TileXCount_i": 9, "TileZCount_i": 2,
        "TileSize_i": 30, "PathName_c": "Isle", "ModelName_c": "t"}])");
    std::map<std::string, std::string> tiles;
    for (int i = 1; i <= 18; ++i) tiles[formatText("t{0:D3}.template", i)] = "{}";
    addBundle("map/isle", tiles);
    NetData::instance()->MainUserInfo->LastStageId = 5;
    auto map = MapMgr::instance();
    map->InitMap();
    map->start(map->EnumeratorMapUpdate());
    // Lists parentless tiles by number, with "h" after those that exist but are inactive.
    auto tilesAt = [&](float x, float z) {
        hero->object()->setPosition({x, 0, z});
        frames(40);
        std::string text;
        for (int i = 1; i <= 18; ++i)
            if (auto tile = findObject(formatText("t{0:D3}", i)); tile && !tile->parent())
                text += std::to_string(i) + (tile->activeSelf() ? " " : "h ");
        return text;
    };
    EXPECT_EQ(tilesAt(0, 0), "1 ");
    // Columns run towards negative x and rows towards positive z. At (-10, 10) the neighbours 2
    // and 10 and the diagonal 11 (9 + 2) join tile 1.
    EXPECT_EQ(tilesAt(-10, 10), "1 2 10 11 ");
    // 180 / 30 = 6 columns on from tile 1 is tile 7. Of the four earlier tiles, 2 and 11 remain
    // hidden, while 1 and 10 are no longer listed.
    EXPECT_EQ(tilesAt(-180, 0), "2h 7 11h ");
}

}  // namespace
}  // namespace halvard
