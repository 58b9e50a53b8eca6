/*
 * Places flat squares before an orthographic camera and checks how materials, culling, skinning,
 * shadows, fog and particles come out in the picture. put() makes one object with its mesh and
 * materials, paint() makes a lit material of one colour, and colorAt() reads the result. Most
 * tests draw through take(); those that need control over the renderer, its textures or its
 * samples open an offscreen Window and draw into that.
 */
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"
#include "engine/render/WorldRenderer.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Environment.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Particles.h"
#include "tests/engine/render/RenderTest.h"

namespace halvard {
namespace {

// A unit of the world is 100 pixels, before a blue ground.
struct WorldPictures : RenderTest {
    Ref<Camera> camera = SceneObject::create("camera")->add<Camera>();

    WorldPictures() {
        camera->orthographic = true;
        // Half the height of the view: 3.6 units for 360 pixels gives the 100 pixels for each
        // unit.
        camera->orthographicSize = 3.6f;
        camera->background = blue;
        // With no light in the scene this alone lights the squares, so each shows the colour of
        // its material.
        environment().ambientLight = {};
    }

    static Ref<Material> paint(Color color) {
        Ref<Material> material = new Material("paint", new Shader("lit", Shader::Program::Lit));
        material->set("_BaseColor", color);
        return material;
    }
    // Faces the camera.
    static MeshData square() {
        // Both triangles run clockwise as the camera sees them, which makes this side the front.
        // At 0.8 units, squares one unit apart leave a gap of 20 pixels.
        return {{{-0.4f, -0.4f, 0}, {-0.4f, 0.4f, 0}, {0.4f, 0.4f, 0}, {0.4f, -0.4f, 0}},
                {0, 1, 2, 0, 2, 3},
                {{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
    }
    // The mesh is taken by value and moved into a new Mesh, so objects never share one.
    template <class Kind = MeshRenderer>
    static Ref<Kind> put(Vec3 place, Renderer::Materials materials, MeshData mesh = square()) {
        auto renderer = SceneObject::create("thing")->add<Kind>();
        renderer->object()->setPosition(place);
        renderer->mesh = new Mesh("mesh", std::move(mesh));
        renderer->setMaterials(std::move(materials));
        return renderer;
    }
};

TEST_F(WorldPictures, APictureMayBeOnlyOnTheGraphicsCard) {
    // Declared before the renderer, so it is also destroyed after it.
    const Window window({.offscreen = true});
    FrameRenderer renderer;
    renderer.keepPicturesOnCard();
    const Ref<Texture> picture = new Texture("picture", {1, 1, {255, 0, 0, 255}});
    add("picture", {0, 200})->add<Picture>()->texture = picture;
    renderer.draw();
    // After the first drawing the pixels are gone from memory. The material below uses the same
    // texture for the first time in the world, so it must find the copy on the card.
    EXPECT_TRUE(picture->image().pixels.empty());

    const auto material = paint({});
    material->set("_BaseMap", picture);
    put({0, 0, 5}, {material});
    renderer.draw();
    shot = new Texture("shot", window.picture());
    EXPECT_EQ(colorAt(0, 200) + colorAt(0, 0), "rr");
}

// Thin stripes of red and black are one dark red in all coarser levels.
TEST_F(WorldPictures, ReducedPicturesLoseWhatIsFine) {
    const Window window({.offscreen = true});
    FrameRenderer renderer;
    renderer.keepPicturesOnCard();
    Image stripes{128, 128, {}};
    // The width is even, so i % 2 is the same in each row and the stripes stand upright.
    for (int i = 0; i < 128 * 128; ++i)
        stripes.pixels.insert(stripes.pixels.end(), {uint8_t(i % 2 ? 200 : 0), 0, 0, 255});
    const Ref<Texture> picture = new Texture("stripes", std::move(stripes));
    const auto material = paint({1, 1, 1, 1});
    material->set("_BaseMap", picture);
    // 0.8 units times 4 are 320 pixels for 128 columns, 2.5 pixels each. The finest level is used,
    // and the eight pixels read below cross several stripes.
    put({0, 0, 5}, {material})->object()->setLocalScale({4, 4, 4});  // larger than its pixels
    const auto isStriped = [&] {
        renderer.draw();
        shot = new Texture("shot", window.picture());
        std::set<std::string> colors;
        for (int x = 0; x < 8; ++x) colors.insert(colorAt(x, 0));
        // Two different readings mean that stripes are there. A blend gives one reading, on
        // whichever side of colorAt's limit it falls.
        return colors.size() == 2;
    };
    EXPECT_TRUE(isStriped());
    // The texture has already been drawn whole, so the setting must also reach textures in use.
    quality().textureReduction = 2;
    EXPECT_FALSE(isStriped());
    add("picture", {300, 200})->add<Picture>()->texture = picture;  // in the interface it stays whole
    EXPECT_FALSE(isStriped());
    quality().textureReduction = 0;
    // The full picture has to come back although the renderer was told to keep pictures on the
    // card.
    EXPECT_TRUE(isStriped());
}

TEST_F(WorldPictures, MaterialsShowWhatIsSet) {
    // Red above and green below; the green is nearly clear.
    const Ref<Texture> picture = new Texture("picture", {1, 2, {255, 0, 0, 255, 0, 255, 0, 20}});
    const Ref<Texture> grey = new Texture("grey", {1, 1, {128, 128, 128, 255}});
    const Ref<Texture> skinAndParts = new Texture("mask", {1, 2, {255, 0, 0, 255, 0, 255, 0, 255}});
    Mat4 upwards(1);
    // Moves the texture coordinates up by half the picture, so the lower half of the square shows
    // the red from above.
    upwards[3].y = 0.5f;
    // The ground is blue: blending 1 and 1 adds red to it, giving "rb", while 2 and 0 multiply red
    // with blue and leave nothing. The grey guide is about 0.5, so an amount of 0 leaves the
    // square whole, 0.5 shows the burning edge and 1 removes it.
    const struct {
        const char* name;
        std::map<std::string, ShaderValue> values;
        const char* keyword;
        int queue;
        const char* seen;  // in the lower half
    } cases[] = {
        {"tint", {{"_TintColor", red}}, "", 2000, "r"},
        {"status", {{"_SetStatus", 1.f}, {"_StatusColor", green}}, "", 2000, "g"},
        {"additive", {{"_BaseColor", red}, {"_SrcBlend", 1}, {"_DstBlend", 1}}, "", 3000, "rb"},
        {"multiply", {{"_BaseColor", red}, {"_SrcBlend", 2}, {"_DstBlend", 0}}, "", 3000, ""},
        {"see-through", {{"_BaseColor", red}, {"_AlphaStrength", 0.9f}}, "", 3000, "b"},
        {"picture", {{"_BaseMap", picture}}, "", 2000, "g"},
        {"alpha clip", {{"_BaseMap", picture}}, "_ALPHATEST_ON", 2450, "b"},
        {"moved picture", {{"_MainTex", picture}, {"_1stMatrix", upwards}}, "_1ST_MATRIX_ON", 2000, "r"},
        {"mask",
         {{"_MaskMap", skinAndParts}, {"_MaskSkinColor", red}, {"_MaskPartsColor", green}},
         "",
         2000,
         "g"},
        {"rim",
         {{"_BaseColor", black}, {"_RimColor", green}, {"_RimIntensity", 1.f}},
         "_RIMLIGHTING_ON",
         2000,
         "g"},
        {"whole", {{"_DisolveGuide", grey}, {"_DissolveAmount", 0.f}}, "_DISSOLVE_ON", 2000, "rgb"},
        {"burning",
         {{"_BaseColor", black}, {"_DissolveColor", red}, {"_DisolveGuide", grey}, {"_DissolveAmount", 0.5f}},
         "_DISSOLVE_ON",
         2000,
         "r"},
        {"dissolved", {{"_DissolveAmount", 1.f}}, "_DISSOLVE_ON", 2000, "b"},
    };
    // Thirteen squares from -6 to 6 just fit, as the picture reaches 6.4 units to each side. A new
    // case would need another row or a narrower spacing.
    int x = -6;
    for (const auto& c : cases) {
        // A new material for each case, so no value or keyword carries over to the next.
        const auto material = paint({});
        for (const auto& [name, value] : c.values) material->set(name, value);
        material->setKeyword(c.keyword, true);
        material->setRenderQueue(c.queue);
        put({x++, 0, 5}, {material});
    }
    take();
    x = -6;
    // 20 pixels below the middle is well inside the lower half, which ends at 40.
    for (const auto& c : cases) EXPECT_EQ(colorAt(100 * x++, -20), c.seen) << c.name;
}

TEST_F(WorldPictures, FrontsAreDrawnEachPartInItsMaterial) {
    // Turned away from the camera, the square shows its back, which is not drawn, so the ground is
    // seen.
    put({-2, 0, 5}, {paint(red)})->object()->setLocalEuler({0, 180, 0});
    // Mirroring reverses the order of the corners as seen, yet this is still the front and must be
    // drawn.
    put({-1, 0, 5}, {paint(red)})->object()->setLocalScale({-1, 1, 1});
    MeshData halves = square();
    // Ends within the index list: the first three indices are the upper left triangle, the next
    // three the lower right one, each with its own material.
    halves.partEnds = {3, 6};
    put({0, 0, 5}, {paint(red), paint(green)}, halves);
    // Half the picture's 720 rows; the result has to be enlarged so that all places stay where
    // they were.
    camera->mostRows = 360;
    take();
    EXPECT_EQ(colorAt(-200, 0), "b");
    EXPECT_EQ(colorAt(-100, 0), "r");
    EXPECT_EQ(colorAt(-20, 20), "r");
    EXPECT_EQ(colorAt(20, -20), "g");
}

TEST_F(WorldPictures, EdgesAreSmoothWithSeveralSamples) {
    const Window window({.offscreen = true});
    // Ten degrees make the edges slant across the pixels; upright ones could fall exactly between
    // them and need no smoothing.
    put({0, 0, 5}, {paint(red)})->object()->setLocalEuler({0, 0, 10});
    const auto mixedPixels = [&](int samples, int rows) {
        TextureStore textures;
        // The samples are a setting of the texture store, so this test assembles store, painter
        // and renderer itself.
        textures.samples = samples;
        Painter painter(textures);
        camera->mostRows = rows;
        painter.beginFrame();
        WorldRenderer(textures, painter).draw();
        const Image image = window.picture();
        int mixed = 0;
        // Steps over four bytes for each pixel and reads the red one. The ground has none and the
        // square is full red, so values between 20 and 235 come from edges.
        for (size_t i = 0; i < image.pixels.size(); i += 4)
            mixed += image.pixels[i] > 20 && image.pixels[i] < 235;
        return mixed;
    };
    // With a single sample a pixel belongs wholly to the square or to the ground.
    EXPECT_EQ(mixedPixels(1, 0), 0);
    EXPECT_GT(mixedPixels(4, 0), 100);
    EXPECT_GT(mixedPixels(4, 360), 100);
}

TEST_F(WorldPictures, SkinIsPosedWhenItIsFirstSeen) {
    MeshData mesh = square();
    mesh.bindPoses = {Mat4(1), Mat4(1)};
    // Each of the four corners follows bones 0 and 1 by half.
    mesh.weights.assign(4, {{0, 1}, {0.5f, 0.5f, 0, 0}});
    const auto skin = put<SkinnedMeshRenderer>({0, 0, 5}, {paint(red)}, mesh);
    // In the order that the weights refer to: 0 is the object itself, 1 the child whose name the
    // clip uses.
    skin->bones = {skin->object(), SceneObject::create("bone", skin->object())};
    const auto animator = skin->object()->add<Animator>();
    // Nothing is drawn during the two frames below, so the pose has to be made when the picture is
    // taken.
    animator->culling = Animator::Culling::OnlyVisible;
    animator->controller = new AnimationController(
        "body", {{{"Up", 1, true, {}, {}, {{"bone", {{0}, {0, 2, 0}}, {}, {}}}}}, {}});
    frames(2);
    take();
    EXPECT_EQ(colorAt(0, 0), "b");
    // The clip lifts the bone by 2 and the corners follow by half, so the square stands one unit,
    // or 100 pixels, higher.
    EXPECT_EQ(colorAt(0, 100), "r");
}

TEST_F(WorldPictures, SunCastsShadowsOfWhatIsOutOfViewToo) {
    // Black, so a point that the sun does not reach reads as empty.
    environment().ambientLight = black;
    const auto sun = SceneObject::create("sun")->add<Light>();
    // At 45 degrees the light goes forward as far as it goes down. A square at height 5 and depth
    // 4 throws its shadow to height 0 at depth 9, on the green wall.
    sun->object()->setLocalEuler({45, 0, 0});
    sun->kind = Light::Kind::Directional;
    sun->shadows = Light::Shadows::Soft;
    put({0, 0, 9}, {paint(green)})->object()->setLocalScale(Vec3(10));
    // At height 5 it lies above the view, which ends at 3.6, so leaving out unseen objects must
    // not drop its shadow.
    put({0, 5, 4}, {paint(red)});
    put({2, 5, 4}, {paint(red)})->castsShadows = false;
    take();
    EXPECT_EQ(colorAt(0, 0), "");
    EXPECT_EQ(colorAt(200, 0), "g");
    EXPECT_EQ(colorAt(0, -200), "g");
}

TEST_F(WorldPictures, FogMeetsTheSky) {
    camera->orthographic = false;
    camera->farPlane = 100;
    environment().fog = true;
    environment().fogColor = red;
    environment().zenithColor = green;
    // Close to the far plane of 100, where the fog has wholly replaced the blue.
    put({0, -20, 95}, {paint(blue)})->object()->setLocalScale(Vec3(20));
    take();
    EXPECT_EQ(colorAt(0, -130), "r");
    // Just above the horizon the sky has the colour of the fog, so no seam shows; towards the top
    // it turns to the zenith colour.
    EXPECT_EQ(colorAt(0, 10), "r");
    EXPECT_EQ(colorAt(0, 350), "g");
}

TEST_F(WorldPictures, ParticlesOfTheWorldStayBehindAndGrow) {
    auto object = SceneObject::create("spray");
    object->setPosition({0, 0, 5});
    object->add<ParticleRenderer>();
    const auto spray = object->add<ParticleSystem>();
    spray->inWorld = true;
    spray->burst = 1;
    // No further particles and no speed: the single one from the burst stays where it appeared.
    spray->rate = spray->startSpeed = 0;
    spray->startColor = spray->endColor = red;
    spray->sizeOverLife = {{{0, 1}, {0.1f, 4}}};
    frames(4, 0.25f);
    // Far out of view. A particle that followed its object would vanish from the picture.
    object->setPosition({50, 0, 5});
    take();
    // A particle one unit wide would reach just 50 pixels from the middle, so red at 60 shows that
    // it has grown.
    EXPECT_EQ(colorAt(60, 0), "r");
}

}  // namespace
}  // namespace halvard
