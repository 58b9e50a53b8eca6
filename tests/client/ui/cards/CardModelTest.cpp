/*
 * Checks the rig that shows the model of a card. A model arrives some time after SetModel(), so
 * the tests wait with until() or pass(), and most of them are about what happens when the choice
 * changes, or the rig lets go, in the meantime.
 */
#include "client/services/LoopUpdater.h"
#include "client/services/SceneManagerCustom.h"
#include "client/ui/cards/UIRenderCamera_Monster.h"
#include "engine/world/Renderer.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

using UILogic::eCardType;

struct CardModel : PlayTest {
    CardModel() {
        LoopUpdater::Initialize();
        gallery::mountContent();
        makeRig();
    }
    // Apart from the constructor so that a test can make a new rig once it has loaded a scene.
    void makeRig() {
        rig = UIRenderCamera_Monster::Make();
        rig->Init(eCardType::Polymorph);
    }
    size_t modelsOf(eCardType type) const {
        return size_t(rig->ModelPositionArr.at(size_t(type))->childCount());
    }

    static constexpr uint32_t kWolf = 39001, kKnight = 21001;
    Ref<UIRenderCamera_Monster> rig;
};

TEST_F(CardModel, IsThatOfTheLastChoice) {
    // The wolf is asked for while the knight is still on its way, and the knight must not stay in
    // the rig when it arrives.
    rig->SetModel(kKnight, 100, 0);
    rig->SetModel(kWolf, 150, 0.2f);
    until([&] { return rig->model() && modelsOf(eCardType::Polymorph) == 1; });
    // Gives a late knight the time to turn up before the models are counted again.
    pass(1);
    EXPECT_EQ(modelsOf(eCardType::Polymorph), 1u);
    EXPECT_EQ(rig->model()->name(), "mc_wolf_001_lod0");
    // The size is given in percent, so 150 becomes a scale of 1.5.
    EXPECT_NEAR(rig->model()->localScale().x, 1.5f, 0.001f);
    EXPECT_NEAR(rig->model()->localPosition().y, 0.2f, 0.001f);

    const float before = rig->model()->euler().y;
    rig->SeteulerAngles({0, 10, 0});
    // The angle is taken off, not added: turning by 10 lowers the model's own angle by 10.
    EXPECT_NEAR(rig->model()->euler().y, before - 10, 0.01f);
}

TEST_F(CardModel, CarriesItsWeapon) {
    rig->SetModel(kKnight, 100, 0);
    until([&] { return rig->model() && rig->model()->localPosition().y < 10; });
    int weapons = 0;
    // Counts through the whole tree, so a weapon attached twice would be noticed as well as a
    // missing one.
    rig->model()->eachInTree([&](SceneObject& part) { weapons += part.name() == "em_rustysword_001"; });
    EXPECT_EQ(weapons, 1);
}

TEST_F(CardModel, GoesBackToThePoolIfItComesTooLate) {
    rig->SetModel(kWolf, 100, 0);
    // The model has not arrived yet, so there is nothing to remove. The rig has to remember that
    // it is no longer wanted.
    rig->DestroyModel();
    pass(2);
    EXPECT_FALSE(rig->model());
    EXPECT_EQ(modelsOf(eCardType::Polymorph), 0u);
}

TEST_F(CardModel, IsForgottenInSilenceWhenTheStageChanges) {
    loadScene();
    makeRig();
    rig->SetModel(kWolf, 100, 0);
    // Nothing is compared here. The test passes if the change of scene comes to its end with a
    // model still under way.
    SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
    until([] { return !SceneManagerCustom::instance()->IsChangingScene(); });
}

}  // namespace
}  // namespace halvard
