/*
 * Keeps objects alive across scene loads and prepares the material settings below an object.
 */
#include "client/spare/scenes/SceneComponents.h"

#include "client/world/scenery/MaterialSetting.h"

namespace halvard {

static const bool registeredImmortal = (registerComponent<Immortal<>>("Immortal"), true);
COMPONENT(DontDestroyObject)
COMPONENT(GameObjectInitializer)

void Immortal<>::SetImmortal() {
    std::string name = object()->name();
    object()->setName(name + "dummy");  // so that the search does not find this one
    // The second object of a name ends here, still with its changed name; nothing may touch it
    // afterwards.
    if (findObject(name)) return destroyNow(object());
    // The name must come back, or a later object of the same name would not find this one.
    object()->setName(name);
    object()->surviveSceneLoads();
}

void DontDestroyObject::onWake() {
    object()->surviveSceneLoads();
}

void DontDestroyObject::onStart() {
    // Removes just this component; the object stays.
    if (destroyComponent) destroy(this);
}

void GameObjectInitializer::Initialize() {
    // The found settings are kept, so a later call uses the same list and does not search again.
    if (MaterialSettings.empty()) MaterialSettings = object()->allInChildren<MaterialSetting>(true);
    for (const auto& setting : MaterialSettings) setting->Initialize();
}

}  // namespace halvard
