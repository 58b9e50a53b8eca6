#pragma once

// A fixture with an empty UI root. The screen is 1280 × 720, so that a pixel is a unit.

#include "engine/ui/Finger.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct UiTest : EngineTest {
    Ref<UiRoot> root = UiRoot::create();
    Ref<SceneObject> screens = root->camera()->object();

    Ref<SceneObject> add(std::string name, Vec2 place = {}, Ref<SceneObject> parent = nullptr) {
        auto object = SceneObject::create(std::move(name), parent ? parent : screens);
        object->setLocalPosition({place, 0});
        return object;
    }
    // A sprite that takes touches.
    Ref<SceneObject> addButton(std::string name, Vec2 place = {}, Ref<SceneObject> parent = nullptr) {
        auto object = add(std::move(name), place, parent);
        object->add<Sprite>();
        object->add<TouchArea>();
        return object;
    }
};

}  // namespace halvard
