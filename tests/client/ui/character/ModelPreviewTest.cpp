/*
 * Checks the small stage on which the character is shown in front of a page. A camera of its own
 * draws the model into a texture, with its own light and without the fog of the field, and the
 * scene must be as before once the drawing is done. The other tests cover the size of the texture,
 * the viewpoint for each class and the turning of a model by a drag.
 */
#include "client/ui/character/ModelPreview.h"

#include "client/ui/character/UIRenderCamera_Character.h"
#include "engine/content/Texture.h"
#include "engine/ui/Sprite.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

Ref<Light> addLight(std::string name, Light::Kind kind) {
    const auto light = SceneObject::create(std::move(name))->add<Light>();
    light->kind = kind;
    return light;
}

struct ModelPreview : PlayTest {
    ModelPreview() { gallery::mountContent(); }
};

TEST_F(ModelPreview, ShowsTheCharacterInItsOwnLight) {
    addLight("Field sun", Light::Kind::Directional);
    addLight("Lamp", Light::Kind::Point);
    environment().fog = true;
    const auto rig = UIRenderCamera_Character::Make();
    rig->Init();
    // A second Init must not put another model beside the first.
    rig->Init();
    EXPECT_EQ(rig->ModelPosition->childCount(), 1);
    EXPECT_EQ(rig->CameraTransform->parent()->name(), "Warrior");

    std::string lights;
    // The check runs while the camera draws. Just the stage's own sun may shine then, and one name
    // in the string also means that one camera drew once.
    drawCameras([&](Camera& camera) {
        for (const Light* light : Light::allRunning()) lights += light->object()->name() + " ";
        EXPECT_FALSE(environment().fog);
        EXPECT_TRUE(camera.layers & layerBit(rig->ModelPosition->child(0)->layer));
    });
    EXPECT_EQ(lights, "Sun ");
    // Both lights of the field are back, and the stage's sun is out again.
    EXPECT_EQ(Light::allRunning().size(), 2u);
    EXPECT_TRUE(environment().fog);
    const auto model = rig->ModelPosition->child(0);
    rig->Close();
    EXPECT_FALSE(rig);
    EXPECT_TRUE(model);  // in the pool
    // The layer has to be reset, as the next user of the pooled model would otherwise get it on
    // the layer of the stage.
    EXPECT_EQ(model->layer, 0);
}

TEST_F(ModelPreview, ItsTextureHasTheShapeOfTheScreen) {
    const auto picture = SceneObject::create("CharacterTexture")->add<Picture>();
    // Without a stage there is nothing to draw from, which is logged and leaves the picture as it
    // was.
    expectLog("UIRenderTextureRenderingHelper reference is null");
    UIRenderTextureRenderingHelper::SetupRenderTarget(picture);

    engine.screenWidth = 2400, engine.screenHeight = 1080;
    const auto rig = UIRenderCamera_Character::Make();
    UIRenderTextureRenderingHelper::SetupRenderTarget(picture);
    ASSERT_TRUE(picture->texture);
    EXPECT_EQ(picture->texture->width(), 2048);
    // The width is held at 2048 and the height follows the screen: 2048 * 1080 / 2400 = 921.6, cut
    // to 921.
    EXPECT_EQ(picture->texture->height(), 921);
    EXPECT_EQ(picture->width(), 222);
    // Switching the stage off must also take the texture from the picture that shows it.
    rig->object()->setActive(false);
    EXPECT_FALSE(picture->texture);
}

TEST_F(ModelPreview, ClassesHaveTheirViewpoints) {
    using enum UIRenderCamera_Character::eClassObject;
    // Values without a viewpoint of their own, such as 3 and 32, fall back to Default.
    const std::pair<eClassType, UIRenderCamera_Character::eClassObject> cases[] = {
        {eClassType::None, Default},        {eClassType::Warrior, Warrior}, {eClassType::Archer, Archer},
        {eClassType::Sorceress, Sorceress}, {eClassType(3), Default},       {eClassType(32), Default}};
    for (auto [type, viewpoint] : cases)
        EXPECT_EQ(UIRenderCamera_Character::ConvertClassEnum(type), viewpoint) << uint32_t(type);
}

TEST_F(ModelPreview, ADragTurnsTheFirstModelThatIsThere) {
    const auto root = SceneObject::create("Preview", UIMgr::RootOf(UIMgr::UIType::Default));
    // Kept inactive until all fields are set, so that the component doesn't start with empty ones.
    root->setActive(false);
    const auto area = SceneObject::create("Area", root), pets = SceneObject::create("Pets", root);
    const auto pet = SceneObject::create("Pet", pets);
    area->add<Widget>();
    area->add<TouchArea>();
    const auto turning = root->add<RenderTextureSettingDrag>();
    turning->CharacterDrag = area;
    turning->Character = SceneObject::create("Characters", root);
    turning->Pet = pets;
    root->setActive(true);
    frames(1);
    drag(area, {30, 20});
    // Characters has no child, so the pet is turned. A drag of 30 to the right gives -30 degrees,
    // read as 330, and the 20 along y has no part in it.
    EXPECT_NEAR(pet->euler().y, 330, 0.01f);
}

}  // namespace
}  // namespace halvard
