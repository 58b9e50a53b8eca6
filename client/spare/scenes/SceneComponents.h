#pragma once

// Components that a scene's authors place to keep objects alive and prepared.

#include "client/base/Singletons.h"

namespace halvard {

struct MaterialSetting;

// Survives scene loads. Of several objects with one name only the first to wake does; the others go.
template <>
class Immortal<void> : public Component {
public:
    void onWake() override { SetImmortal(); }

protected:
    void SetImmortal();
};

// Survives scene loads.
struct DontDestroyObject : Component {
    bool destroyComponent = true;  // once it has done its work
    FIELDS(DontDestroyObject, destroyComponent)

    void onWake() override;
    void onStart() override;
};

struct GameObjectInitializer : Component {
    std::vector<Ref<MaterialSetting>> MaterialSettings;  // if empty, all on the object and below
    FIELDS(GameObjectInitializer, MaterialSettings)

    void Initialize();
};

}  // namespace halvard
