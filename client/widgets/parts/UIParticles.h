#pragma once

// Particle effects inside the UI.

#include "engine/objects/SceneObject.h"

namespace halvard {

class Panel;
class Renderer;

// Lets the effects on and below its object be seen only inside a clipping panel, above all a scroll view.
class UIParticleClipper : public Component {
public:
    Ref<Panel> ScrollViewPanel;  // without one, the nearest above
    FIELDS(UIParticleClipper, ScrollViewPanel)

    // After effects or the panel have changed. Without any panel it switches itself off.
    void AddComponents(Ref<Panel> panel = nullptr);
    void OnActive() { AddComponents(); }

    void onEnable() override { AddComponents(); }
    void onDisable() override;
    void onLateFrame() override;

protected:
    virtual Ref<Panel> panelAbove() const;

private:
    std::vector<Ref<Renderer>> renderers_;
    Vec4 area_{0};
};

// The same for the panel with this mark, if there is one above.
struct UIParticleTargetPanel : Component {};
class UIParticleTargetClipper : public UIParticleClipper {
protected:
    Ref<Panel> panelAbove() const override;
};

struct UIParticleScale : Component {};  // a mark that templates may carry

// Makes all objects on and below its own larger by the scale of another one, once.
class UISimpleParticleSize : public Component {
public:
    Ref<SceneObject> Parent;
    FIELDS(UISimpleParticleSize, Parent)

    void onStart() override;
};

// Keeps an effect as large as it is whatever the scale of the UI. Without a particle material it goes away.
class UIEffectScaler : public Component {
public:
    void SetScale();
    void SetOriginScale(Vec3 scale) { originScale_ = scale; }

    void onWake() override;
    void onEnable() override { SetScale(); }

private:
    Vec3 originScale_{1};
};

}  // namespace halvard
