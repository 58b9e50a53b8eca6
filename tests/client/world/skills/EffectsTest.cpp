/*
 * Spawns effects from the pool and steps time to check their look, their timers and their return,
 * and does the same for materials, lights, bands and item drops. Most tests hang components on the
 * fixture's actor, let frames pass and read the values back from the material or renderer. Because
 * pooled objects are used again, several tests show the same effect twice to catch what the first
 * use left behind. The last two tests need no effects and check cooldowns and attribute sums.
 */
#include "client/data/TextSheet.h"
#include "client/data/tables/ItemLowData.h"
#include "client/spare/world/Attribute.h"
#include "client/spare/world/CoolTime.h"
#include "client/spare/world/ExtensiblePlane.h"
#include "client/world/effects/EffectHelpers.h"
#include "client/world/effects/EffectMaterialController.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/effects/Effect_DropItem.h"
#include "client/world/effects/RenderingUtils.h"
#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/world/Environment.h"
#include "engine/world/Material.h"
#include "engine/world/Particles.h"
#include "tests/client/SampleContent.h"
#include "tests/client/world/skills/ShowTest.h"

namespace halvard {
namespace {

struct Effects : ShowTest {
    const Ref<EffectMgr> effects = EffectMgr::instance();

    // Gives the actor a renderer with a fresh material and returns the one that the renderer
    // holds, so a test sees the changes that components make through the renderer.
    Ref<Material> wear(std::string_view shader) {
        const auto renderer = actor->add<SkinnedMeshRenderer>();
        renderer->setMaterials({new Material("worn", findShader(shader))});
        return renderer->material();
    }
};

TEST_F(Effects, AllSamplesLoadAndPlay) {
    for (const std::string bundle : {"effect_prefabs", "motion_all"}) {
        const auto folder = builtContent() / "bundles" / (bundle + ".bundle");
        // Takes the names from the built folder, so a newly built template is tested without being
        // listed here.
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().extension() == ".template")
                EXPECT_TRUE(pool.Allocate(bundle, file.path().stem().string()));
    }
    frames(5, 0.2f);
}

TEST_F(Effects, OnScreensDoNotDriftAndGoBackOnce) {
    // The second round may get the same pooled object. Its order must be 1 + 10 = 11. Adding to
    // what the first round left, 21, would give 31.
    for (int depth : {20, 10}) {
        const auto effect = effects->SpawnUIEffect("Effect_Hit", Vec3(0), 1, depth, actor);
        EXPECT_EQ(effect->object()->allInChildren<ParticleRenderer>()[1]->sortingOrder, 1 + depth);
        effect->DestroyDelay = 0.1f;
        pass(0.2f);
        EXPECT_EQ(shownEffects(), 0u);
    }
    // The log lines are announced before the call that writes them. The missing name is expected
    // in both spellings.
    expectLog("Effect_None");
    expectLog("effect_none");
    EXPECT_FALSE(effects->SpawnUIEffect("Effect_None", Vec3(0), 1, 0, actor));
}

TEST_F(Effects, LeaveNoTimerToTheirNextOwner) {
    // The first effect goes back early, while its timer could still be pending. If the timer
    // survived, it would take away the second effect during the 7.5 seconds that follow.
    pool.Free(effects->SpawnUIEffect("Effect_Hit", Vec3(0), 1, 0, actor)->object());
    effects->Instantiate("Effect_Hit", Vec3(0), 1, nullptr);
    frames(30, 0.25f);
    EXPECT_EQ(shownEffects(), 1u);
}

TEST_F(Effects, MarkOneTouchedPlace) {
    for (float x : {1.f, 2.f}) effects->SpawnMapTouchEffect({x, 0, 0});
    ASSERT_EQ(shownEffects(), 1u);
    EXPECT_CLOSE(findOne<EffectSystem>()->object()->position(), 2, 0.15f, 0);
    // The second call finds nothing to free and must be harmless.
    for (int i = 0; i < 2; ++i) effects->FreeMapTouchEffect();
    EXPECT_EQ(shownEffects(), 0u);
}

TEST_F(Effects, AnimateTheirMaterial) {
    const auto material = wear(RenderingUtils::PARTICLE_SHADER_NAME);
    const auto controller = actor->add<EffectMaterialController>();
    controller->Length = 2;
    controller->IsTintColorAnimationSupported = true;
    controller->AChannelCurve = straightCurve(1, 0, 1);
    // Half of the 2 seconds have passed when this is checked, and the sheet of 16 shows frame 7,
    // counted from 0. That is column 3 of row 1 from the top, so the offset is 3/4 and 1 - 2/4 =
    // 0.5.
    controller->MainTextureData = {
        .IsSheetAnimationSupported = true, .SheetTiles = {4, 4}, .FrameOverTime = straightCurve(0, 1, 1)};
    controller->SecondTextureData = {.IsUVEnabled = true, .UVAngleSpeed = 90};
    controller->ThirdTextureData.IsSheetAnimationSupported = true;  // without tiles
    pass(1);
    EXPECT_CLOSE(material->tiling("_MainTex").offset, 0.75f, 0.5f);
    // A quarter turn about the centre (0.5, 0.5) takes the point (1, 0.5) to (0.5, 1).
    EXPECT_CLOSE(material->get<Mat4>("_2ndMatrix") * Vec4(1, 0.5f, 0, 1), 0.5f, 1, 0, 1);
    // With no tile counts there is nothing to divide by, so the scale must stay at 1.
    EXPECT_EQ(material->tiling("_ThirdTex").scale, Vec2(1));
    // This brings the time to 2.2 seconds, past the length of 2, where alpha stays at the curve's
    // end. Switching the actor off and on starts the animation over.
    frames(4, 0.3f);
    EXPECT_EQ(material->get<Color>("_TintColor").a, 0);
    actor->setActive(false);
    actor->setActive(true);
    EXPECT_EQ(material->get<Color>("_TintColor").a, 1);
}

TEST_F(Effects, LightsSequencesAndFadesKeepTheirTimes) {
    const auto light = actor->add<Light>();
    const auto lamp = actor->add<DynamicLightController>();
    lamp->StartDelayTime = 0.2f, lamp->LightIntensityCurve = straightCurve(2, 4, 1);
    const auto sequence = actor->add<SequenceImg>();
    // The sequence and the fade share this material. One sets its texture and the other its
    // colour, so they do not disturb each other.
    const auto material = sequence->SequenceTitleImg = wear(RenderingUtils::PARTICLE_SHADER_NAME);
    sequence->_listTexture = {resource<Texture>("BoxGuideMask"), resource<Texture>("CircleGuideMask")};
    const auto fading = SceneObject::create("fading")->add<SmoothDestroy>();
    fading->Init(material, {}, 1);
    pass(0.1f);
    EXPECT_EQ(light->intensity, 0);
    pass(0.6f);
    // After 0.7 seconds, less the delay of 0.2, the curve from 2 to 4 is half done, which gives 3.
    // The fade has no delay and has 1 - 0.7 = 0.3 left.
    EXPECT_NEAR(light->intensity, 3, 0.05f);
    EXPECT_NEAR(material->get<Color>("_Color").a, 0.3f, 0.05f);
    EXPECT_EQ(material->get<Ref<Texture>>("_MainTex"), sequence->_listTexture[0]);
    pass(2);
    // Past its end the curve holds its last value and does not start again.
    EXPECT_NEAR(light->intensity, 4, 0.05f);
    EXPECT_EQ(material->get<Ref<Texture>>("_MainTex"), sequence->_listTexture[1]);
    // A reference turns false once its object is destroyed, so this shows that the fade has
    // removed itself.
    EXPECT_FALSE(fading);
}

TEST_F(Effects, BandsStretchAndRetract) {
    const auto end = SceneObject::create("end", actor);
    const auto line = end->add<ExtensiblePlane>();
    line->TrailMaterial = new Material("chain", nullptr), line->UVTilingWeight = 0.5f;
    end->add<ExtensiblePlaneBeta>();
    // Moves in small steps with a frame after each, so that the band grows as it would behind a
    // moving end.
    for (int step = 1; step <= 10; ++step) end->setPosition({0, 0, 0.2f * float(step)}), frames(1);
    const auto ribbon = actor->child("Chain")->get<MeshRenderer>()->mesh;
    // 54 indices are 18 triangles or 9 quads, which join 10 rows of vertices over a length of 2.
    // Back at 1.05, 10 vertices make 5 rows. That fits one row for each full 0.2 units.
    EXPECT_EQ(ribbon->data().triangles.size(), 54u);
    EXPECT_CLOSE(end->get<LineRenderer>()->material()->tiling("_MainTex").scale, 1, 1);
    end->setPosition({0, 0, 1.05f});
    frames(1);
    // Reads the mesh fetched before the retreat, so the band has to be rebuilt in that same mesh.
    EXPECT_EQ(ribbon->data().vertices.size(), 10u);
}

TEST_F(Effects, SurfacesGetTheirBlendAndQueue) {
    using namespace RenderingUtils;
    const auto material = wear(CHARACTER_SHADER_NAME);
    ActiveDissolve({&material, 1}, true, true);
    EXPECT_EQ(material->renderQueue(), 2500);
    EXPECT_TRUE(material->keyword("_ALPHATEST_ON") && material->keyword("_DISSOLVE_ON"));
    // Set before the surface type changes, so that the offset is there when the new queue is
    // worked out.
    material->set("_QueueOffset", 10.f);
    ChangeMaterialSurfaceType(material, SurfaceType::Transparent, BlendMode::Additive);
    ApplyDissolveStrength({&material, 1}, 1);
    EXPECT_EQ(material->renderQueue(), 3040);
    // A factor of 1 keeps what lies behind at full strength, as additive blending needs.
    EXPECT_EQ(material->get<int>("_DstBlend"), 1);
    EXPECT_EQ(material->get<float>("_DissolveAmount"), 0);
    EXPECT_FALSE(material->keyword("_ALPHATEST_ON") || material->passEnabled("ShadowCaster"));
}

TEST_F(Effects, ShadersFollowTheQualityOrStay) {
    const auto material = wear("HLSL/Character/Lit(Array)");
    RenderingUtils::ChangeShaderQuality(*actor, 2);
    // The material object stays and its shader is exchanged. The array variant must remain one at
    // the new quality.
    EXPECT_EQ(material->shader->name(), RenderingUtils::GetShaderName("charactermidarraylit"));
    EXPECT_EQ(actor->get<SkinnedMeshRenderer>()->bonesPerVertex, 2);

    // With the shader bundle gone the next change finds no shader. The material must then keep the
    // one it has, not end up with none.
    UniversalAssetManager::Instance().DeleteAssetHandler("shaders");
    expectLog("shaders");
    RenderingUtils::ChangeShaderQuality(*actor, 3);
    EXPECT_EQ(material->shader->name(), "HLSL/Character/Lit(Mid Quality)(Array)");
}

TEST_F(Effects, ADropPopsOutWaitsAndFliesToItsOwner) {
    loadSampleTables();
    auto& items = ItemLowData::ItemInfoInfoList;
    items.load(readTextSheet(items.layout(), R"([{"TID_ui": 1, "ItemType_ui": 30339, "ItemGrade_b": 4},
        {"TID_ui": 2, "ItemType_ui": 50103, "ItemGrade_b": 1}, {"TID_ui": 3, "ItemType_ui": 30335}])"));
    const auto drop = pool.Allocate(Effect_DropItem::bundle, Effect_DropItem::asset)->get<Effect_DropItem>();
    const auto monster = SceneObject::create("monster");
    monster->setPosition({10, 0, 0});
    // One drop is shown again and again without a frame between. It starts with an item that has
    // no row, which hides it, so the next case also shows that it comes back.
    const std::tuple<uint32_t, std::string, std::string> cases[] = {
        {4, "", ""},
        {1, "DropItem_012", "Direct_DropObj_08_02"},
        {3, "DropItem_003", ""},
        {2, "DropItem_006", "Direct_DropObj_01_00"},
        {1, "DropItem_012", "Direct_DropObj_08_02"}};
    for (const auto& [tid, look, sound] : cases) {
        drop->Show(actor, monster, eItemType::eItemType_Item, tid);
        EXPECT_EQ(drop->DropItemPrefabName(), look);
        EXPECT_EQ(drop->dropSound(), sound);
        EXPECT_EQ(drop->object()->activeSelf(), !look.empty());
    }
    // The five cases use three different looks. The repeated one must be found again in the slot
    // and not be added a second time.
    EXPECT_EQ(drop->DropItem_Slot->childCount(), 3);
    // Time counts from the last Show(). After 1.9 seconds the drop is still near the monster, and
    // by 2.3 it has reached its owner and gone.
    pass(1.9f);
    EXPECT_NEAR(drop->object()->position().x, 10, 2);
    pass(0.4f);
    EXPECT_CLOSE(drop->object()->position(), 0, 0.5f, 0);
    EXPECT_FALSE(drop->object()->activeSelf());
}

TEST_F(EngineTest, ACoolTimeCountsFramesOrAllTime) {
    CoolTime byFrames(1), absolute(1, false, true);
    frames(2, 0.25f);
    // One update after two frames of 0.25 seconds tells the two apart: by frames, the timer counts
    // just the latest frame, while the absolute one counts all 0.5 seconds since it was made.
    for (CoolTime* time : {&byFrames, &absolute}) time->TimeUpdate();
    EXPECT_FLOAT_EQ(byFrames.GetRatio(), 0.25f);
    EXPECT_FLOAT_EQ(absolute.GetRatio(), 0.5f);
    // Overshoots the end on purpose. The remaining time must stop at 0 and not go below.
    absolute.TimeUpdate(3);
    EXPECT_TRUE(absolute.IsCool && absolute.RemainingTime == 0);
    byFrames.Stop();
    EXPECT_EQ(byFrames.GetReverseRatio(), 0);
    // A time this short counts as over from the start.
    EXPECT_EQ(CoolTime(0.0005f).GetRatio(), 1);
}

TEST(Attributes, AddUpTheirBonuses) {
    const auto raw = std::make_shared<RawValue>(5, 0, "a");
    {
        Attribute attack(10, 0, "atk", 0);
        attack.Add(raw);
        attack.Add(std::make_shared<BaseAttribute>(2, 0, "b", 1));
        attack.Add(std::make_shared<FinalValue>(100, 0, "f"));
        // Changed after it was added, so the attribute has to follow its parts: 10 + 7 = 17, and
        // 19 with the 2 of the nested attribute. The final value of 100 is not taken in, so it is
        // in neither sum.
        raw->SetValue(7);
        EXPECT_EQ(attack.GetFinalValue(0), 17);
        EXPECT_EQ(attack.GetTotalFinalValue(), 19);
        EXPECT_FALSE(attack.Find("f"));
    }
    // The attribute is gone but the value lives on. A listener left behind would be called for a
    // destroyed object at the next SetValue().
    EXPECT_TRUE(raw->ValueChanged.empty());
}

}  // namespace
}  // namespace halvard
