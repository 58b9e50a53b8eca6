#pragma once

// One per scene: tells the shaders of the sun, and sizes its shadows as the player's settings ask. Which
// lamps light a picture is for the engine to choose.

#include "engine/world/Environment.h"

namespace halvard {

class LightSettings : public Component {
public:
    Ref<halvard::Light> Light;
    std::vector<Ref<halvard::Light>> subLights;
    bool IsOctreeEnable = false;  // no look for lamps
    FIELDS(LightSettings, Light, subLights, IsOctreeEnable)

    inline static Ref<LightSettings> staticRef;  // none while there is no running one
    static void Initialize();

    // Makes a light the sun of what is drawn next; previews put the scene's own back afterwards.
    static void SetupDirectionalLight(const Ref<halvard::Light>& light);
    static bool CheckValidLight(const Ref<halvard::Light>& light);  // it shines noticeably
    static Mat4 GetLightVPMatrix() { return glm::frustumRH_NO(-0.2f, 0.2f, -0.2f, 0.2f, 10.f, 500.f); }

    // As the scene has them, whatever the player's settings leave of them; true without a scene.
    static bool hasSunShadows();

    const Ref<halvard::Light>& MainDirectionalLight() const { return mMainDirectionalLight; }
    // Of the sub lights, the first one with shadows, or else the brightest.
    Ref<halvard::Light> JudgeMainDirectionalLight() const;
    void LightUp(bool isOn);  // Light and the sub lights

    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

private:
    void SetupRenderingProperties();
    void CullLight();

    Ref<halvard::Light> mMainDirectionalLight;
    halvard::Light::Shadows sunShadows_ = halvard::Light::Shadows::None;  // as the scene has them
    bool hasReportedNoSun_ = false;
    double nextCull_ = 0;
};

// The ambient light for views of characters, in place of the scene's.
namespace EnvironmentLighting {

void backupEnvironment();
void restoreEnvironment();    // fog and sky stay as they are
void setUICharEnvironment();  // makes the backup first

}  // namespace EnvironmentLighting
}  // namespace halvard
