#include "engine/render/Screenshot.h"

#include "engine/ui/Label.h"
#include "engine/world/Camera.h"
#include "engine/world/Environment.h"
#include "engine/world/Mesh.h"
#include "engine/world/PostEffects.h"
#include "engine/world/Renderer.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

constexpr Color green{0, 1, 0, 1}, blue{0, 0, 1, 1};

// Asks only which colours lie where: exact values are the driver's business.
struct Screenshots : UiTest {
    Ref<Texture> shot;

    void take() { shot = new Texture("shot", screenshot()); }
    // The strong ones of "rgb", at a place in the UI.
    std::string colorAt(int x, int y) const {
        const auto pixel = shot->pixel(640 + x, 360 + y);
        std::string strong;
        for (size_t i = 0; i < 3; ++i)
            if (pixel[i] > 127) strong += "rgb"[i];
        return strong;
    }

    // Sees a box in green light above the middle, before a blue ground.
    static Ref<Camera> addWorld() {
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
    void addRedSprite(Vec2 place, Ref<SceneObject> parent = nullptr) {
        auto sprite = add("sprite", place, parent)->add<Sprite>();
        sprite->atlas = new Atlas("atlas");
        sprite->atlas->add("red", {new Texture("red", {1, 1, {255, 0, 0, 255}}), 0, 0, 1, 1});
        sprite->spriteName = "red";
    }
};

TEST_F(Screenshots, SpritesAndTextsLieOverTheLitWorld) {
    addWorld();
    addRedSprite({100, 200});
    auto label = add("label", {0, -200})->add<Label>();
    label->setFontSize(100);
    label->setText("[ff0000]■");
    take();
    EXPECT_EQ(colorAt(0, 200), "g");
    EXPECT_EQ(colorAt(100, 200), "r");
    EXPECT_EQ(colorAt(0, -200), "r");
    EXPECT_EQ(colorAt(-400, 200), "b");
}

TEST_F(Screenshots, PictureShowsWhatItsCameraSeesUpright) {
    auto picture = add("picture")->add<Picture>();
    picture->setSize(400, 400);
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
    EXPECT_EQ(colorAt(0, -250), "");
}

}  // namespace
}  // namespace halvard
