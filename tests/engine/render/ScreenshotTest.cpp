/*
 * Builds small scenes of interface and world objects, draws them with take() and asks colorAt()
 * which channels are strong at chosen points. Places count from the middle of the picture, with y
 * upwards, and an empty string means that nothing strong was drawn there. A picture shows the
 * scene as it was at take(), so each change needs another one before it can be checked.
 */
#include "engine/render/Screenshot.h"

#include "engine/content/Template.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Polygon.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Environment.h"
#include "engine/world/Mesh.h"
#include "engine/world/Particles.h"
#include "engine/world/PostEffects.h"
#include "engine/world/Renderer.h"
#include "tests/engine/render/RenderTest.h"

namespace halvard {
namespace {

struct Screenshots : RenderTest {
    // Sees a box in green light above the middle, before a blue ground.
    static Ref<Camera> addWorld() {
        // Without ambient light the green sun alone lights the box, so green in a picture can come
        // from nothing else in this world.
        environment().ambientLight = {0, 0, 0, 1};
        auto sun = SceneObject::create("sun")->add<Light>();
        sun->kind = Light::Kind::Directional;
        sun->color = green;
        auto box = SceneObject::create("box");
        box->setPosition({0, 1.5f, 5});
        box->add<MeshRenderer>()->mesh = new Mesh("box", boxMesh(Vec3(2)));
        auto camera = SceneObject::create("camera")->add<Camera>();
        camera->background = blue;
        return camera;
    }
    Ref<Sprite> addRedSprite(Vec2 place, Ref<SceneObject> parent = nullptr) {
        auto sprite = add("sprite", place, parent)->add<Sprite>();
        sprite->atlas = new Atlas("atlas");
        // A single red pixel, stretched over the whole sprite.
        sprite->atlas->add("red", {new Texture("red", {1, 1, {255, 0, 0, 255}}), 0, 0, 1, 1});
        sprite->spriteName = "red";
        return sprite;
    }
};

TEST_F(Screenshots, WideLettersAreSqueezedOnlyToStayInTheirLabel) {
    auto label = add("label")->add<Label>();
    label->setOverflow(Overflow::Clamp);
    label->setFontSize(100);
    label->setText("[ff0000]WW");  // measured as 100
    const auto drawnWidth = [&](int room) {
        label->setSize(room, 100);
        take();
        // Begins outside the widest label, which reaches 200 to the right, and walks inwards to
        // the first red pixel. The label is centred, so twice that distance is the width.
        int right = 300;
        while (right > 0 && colorAt(right, 25) != "r") --right;
        return 2 * right;
    };
    EXPECT_GT(drawnWidth(400), 140);
    // In a room of 400 the letters may be drawn wider than they measure; in 120 they are squeezed
    // to about 115.
    EXPECT_NEAR(drawnWidth(120), 115, 10);
}

TEST_F(Screenshots, LettersAreSharpBetweenPixelsAndUnderAScale) {
    const auto label = add("label")->add<Label>();
    label->setPivot(Pivot::TopLeft);
    label->setText("Sharp");
    const auto picture = [&] {
        take();
        return shot->image().pixels;
    };
    const auto sharp = picture();
    label->object()->setLocalPosition({0.3f, 0.3f, 0});
    // Compared pixel by pixel: a place between pixels has to give the same letters as a whole one,
    // not blurred ones.
    EXPECT_TRUE(picture() == sharp);
    label->setFontSize(40);
    // Twice the font size at half the scale covers the same pixels, so the letters must be made
    // for their size on the screen.
    label->object()->setLocalScale(Vec3(0.5f));
    EXPECT_TRUE(picture() == sharp);
}

TEST_F(Screenshots, LettersStayAlsoWhenTheirTextureFillsUp) {
    auto square = add("square")->add<Label>();
    square->setFontSize(100);
    square->setText("[ff0000]■");
    // Far outside the picture: these letters are there to fill the texture, not to be seen.
    auto many = add("many", {9000, 0})->add<Label>();
    many->setFontSize(200);
    std::string letters;
    // The three UTF-8 bytes of 150 different characters from U+4E00 on. For i = 64 the second byte
    // goes up to B9 and the third returns to 80, which is U+4E40.
    for (int i = 0; i < 150; ++i) letters += {'\xE4', char(0xB8 + i / 64), char(0x80 + i % 64)};
    many->setText(letters);
    take();
    EXPECT_EQ(colorAt(0, 0), "r");
    EXPECT_EQ(colorAt(20, 20), "r");
}

TEST_F(Screenshots, SpritesAndTextsLieOverTheLitWorld) {
    addWorld();
    addRedSprite({100, 200});
    auto label = add("label", {0, -200})->add<Label>();
    label->setFontSize(100);
    label->setText("[ff0000]■");
    take();
    // No sprite or text lies here or at the last point, so the world shows: the box above the
    // middle, the ground to the left.
    EXPECT_EQ(colorAt(0, 200), "g");
    EXPECT_EQ(colorAt(100, 200), "r");
    EXPECT_EQ(colorAt(0, -200), "r");
    EXPECT_EQ(colorAt(-400, 200), "b");
}

TEST_F(Screenshots, BordersOfASpriteDoNotStretch) {
    Image image{80, 1, {}};  // the left half red, the right half green
    for (int x = 0; x < 80; ++x)
        image.pixels.insert(image.pixels.end(), {uint8_t(255 * (x < 40)), uint8_t(255 * (x >= 40)), 0, 255});
    auto sprite = addRedSprite({0, 0});
    // The left border of 44 holds the 40 red pixels and 4 green ones. It keeps its width in a
    // sprite of 800, so red ends at -360 and -320 is green; stretched tenfold, red would reach the
    // middle.
    sprite->atlas->add("red", {.texture = new Texture("bar", image), .width = 80, .height = 1, .left = 44});
    sprite->setSize(800, 100);
    take();
    EXPECT_EQ(colorAt(-380, 0), "r");
    EXPECT_EQ(colorAt(-320, 0), "g");
}

TEST_F(Screenshots, PictureShowsWhatItsCameraSeesUpright) {
    auto picture = add("picture")->add<Picture>();
    picture->setSize(400, 400);
    // The camera draws into the same texture that the picture shows, and no longer onto the
    // screen, so the point at 300 beside the picture stays empty.
    picture->texture = addWorld()->target = temporaryTexture(64, 64);
    take();
    EXPECT_EQ(colorAt(0, 120), "g");
    EXPECT_EQ(colorAt(0, -120), "b");
    EXPECT_EQ(colorAt(300, 0), "");
}

TEST_F(Screenshots, NothingIsDrawnOutsideAllClipsAboveIt) {
    auto list = add("list");
    list->add<Panel>()->clipping = true;
    addRedSprite({150, 0}, list);
    auto row = add("row scrolled out", {0, -250}, list);
    row->add<Panel>()->clipping = true;
    addRedSprite({0, 0}, row);
    take();
    EXPECT_EQ(colorAt(140, 0), "r");
    EXPECT_EQ(colorAt(160, 0), "");
    // The row's own clip would let this sprite through, but the clip of the list above it ends
    // higher up and must hold as well.
    EXPECT_EQ(colorAt(0, -250), "");
}

TEST_F(Screenshots, RoundFillsPolygonsAndOutlines) {
    auto clock = addRedSprite({-300, 0});
    clock->filling = Filling::Clockwise;
    // 0.4 of a turn is 144 degrees from the top. The points below lie at 45, 135, about 167 and
    // 315 degrees, so the first two are red and the others empty.
    clock->setFill(0.4f);
    auto radar = add("radar", {300, 0})->add<Polygon>();
    radar->corners = {{0, 100}, {-100, -50}, {100, -50}};
    radar->color = green;
    radar->edgeColor = blue;
    radar->edgeWidth = 6;
    auto label = add("label")->add<Label>();
    label->setFontSize(100);
    label->setText("■");
    label->effect = TextEffect::Outline;
    label->effectColor = blue;
    take();
    EXPECT_EQ(
        colorAt(-255, 45) + "," + colorAt(-255, -45) + "," + colorAt(-290, -45) + "," + colorAt(-340, 40),
        "r,r,,");
    EXPECT_EQ(colorAt(300, 60) + "," + colorAt(300, -50) + "," + colorAt(380, 60), "g,b,");
    for (Vec2 way : {Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1), Vec2(0, -1)}) {
        int outlined = 0;
        // Walks outwards from the middle and counts the pixels where blue alone is strong, which
        // leaves out the letter itself.
        for (float far = 0; far < 80; ++far) outlined += colorAt(int(way.x * far), int(way.y * far)) == "b";
        EXPECT_NEAR(outlined, 7, 2) << way.x << "," << way.y;
    }
}

TEST_F(Screenshots, NoNumberOfATemplateTakesForeverOrAllMemory) {
    // The numbers are absurd on purpose: the test passes if reading, two frames and one picture
    // come to an end.
    const auto wild = readObject(R"({"components": [
        {"class": "Table", "columns": 2000000000},
        {"class": "ParticleSystem", "most": 2000000000, "burst": 2000000000},
        {"class": "Animator", "speed": 1e30}], "children": [
        {"components": [{"class": "Sprite", "filling": "Clockwise", "fill": 1e30}]},
        {"components": [{"class": "Label", "fontSize": 2000000000, "overflow": "Shrink", "text": "■"}]}]})",
                                 "wild", add("panel"), {});
    // Gives the animator a clip with an event to repeat; at a speed of 1e30, going through it
    // round by round would not end.
    const AnimationClip spin{"Spin", 0.1f, true, {{0, "Turn"}}, {}};
    wild->get<Animator>()->controller = new AnimationController("wild", {{spin}, {}});
    // With a real picture the sprite has something to fill, so its fill of 1e30 is put to use.
    wild->inChildren<Sprite>()->atlas = addRedSprite({})->atlas;
    wild->inChildren<Sprite>()->spriteName = "red";
    frames(2, 0.1f);
    take();
    EXPECT_EQ(colorAt(0, 0), "r");
}

TEST_F(Screenshots, EffectsLieAboveTheirPanelAndAreClippedWithIt) {
    auto list = add("list");
    list->add<Panel>()->clipping = true;
    auto effect = add("effect", {}, list)->add<SpriteRenderer>();
    effect->size = {600, 60};
    effect->color = green;
    addRedSprite({0, 0}, list);
    auto popup = add("popup");
    popup->add<Panel>()->depth = 1;
    addRedSprite({-120, 0}, popup);
    take();
    // Green although the red sprite was added later. The effect is 60 high, so at 40 above the
    // middle the red shows again.
    EXPECT_EQ(colorAt(0, 0), "g");
    EXPECT_EQ(colorAt(0, 40), "r");
    // The popup's panel has the greater depth, so its sprite covers the effect here.
    EXPECT_EQ(colorAt(-120, 0), "r");
    // The effect itself would reach to 300; the clip of the list cuts it off before 160.
    EXPECT_EQ(colorAt(160, 0), "");
}

}  // namespace
}  // namespace halvard
