#pragma once

// Covers the picture with white, and clears it again. All of these components share one opacity.

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/world/Renderer.h"

namespace halvard {

class CameraFadeEvent : public Component {
public:
    Ref<MeshRenderer> coverMeshRender;  // without one, that of the effect for changes of region
    FIELDS(CameraFadeEvent, coverMeshRender)

    void SetFadeOut(Action<> completed);  // to white
    void SetFadeIn(Action<> completed);
    void StopFade();  // the cover stays as it is, and nobody is told

    void onWake() override { show(0); }

private:
    void Init();
    Routine fade(float from, float to, Action<> completed);
    void show(float alpha);

    inline static float Alpha = 0;  // to 255
    RoutineHandle mFadeOutCoroutine;
};

}  // namespace halvard
