#pragma once

// How a unit is drawn: whether at all, and its flashes, dissolves, shadow and colours.

#include <optional>
#include <vector>

#include "engine/objects/Routine.h"
#include "engine/world/CullingGroup.h"

namespace halvard {

class Material;
class Renderer;
class SceneObject;
class Unit;

enum class RimLight { Hit, Critical, Polymorph, HP };
enum class eUnitShadowCastType { CastRealTimeShadow, CastSimpleShadow };

class UnitLook {
public:
    explicit UnitLook(Unit& unit) : unit_(unit) {}

    // Out of the camera's view it is neither drawn nor animated. The main character is always in view.
    bool IsVisible() const { return m_IsVisible; }
    void SetupCullingGroup();
    float m_CullingRadius = 2.5f;

    // None of these begins while it is out of view. A flash ends a dissolve.
    void StartRimLight(RimLight kind);
    void StartToAppearWithDissolve();
    void StartToDisappearWithDissolve(float delayTime);  // it stays dissolved until the next
    void StopDissolve();

    static void UpdateSonarPulse(double startTime);  // of a wave that goes out from the main character
    void ActiveFuriousEffect(bool isActive);
    void followShadowSetting();  // for the shadow that it casts, and those that fall on it
    void OnEnableUnitShadow(eUnitShadowCastType type);
    static eUnitShadowCastType shadowOfSettings();
    static void SetUnitShadowCastingMode(const Ref<SceneObject>& target, bool casts);

    // Those of the present body and its weapons.
    const std::vector<Ref<Renderer>>& AllRenderers() const { return renderers_; }
    const std::vector<Ref<Material>>& ModelMaterials() const { return materials_; }

    void take(std::vector<Ref<Renderer>> renderers);  // of the present models
    void restore();                                   // leaves them as they came, and forgets them
    void dropShadow();                                // before the body goes
    void update();

private:
    void show(bool isShown);
    Routine UpdateRimLight(RimLight kind);
    Routine UpdateDissovle(Color color, bool appears, float duration, float delay);
    void SetBattleMonsterColor();
    void ResetBattleMonsterColor();

    Unit& unit_;
    std::vector<Ref<Renderer>> renderers_;
    std::vector<Ref<Material>> materials_;
    std::optional<CullingGroup> m_CullingGroup;
    bool m_IsVisible = true, mIsDissolveEnabled = false;
    RoutineHandle rimLight_, dissolve_;
    Ref<SceneObject> SimpleShadowObj;
    std::vector<Color> originColorList;  // of the last material, while that has the arena's colours
};

}  // namespace halvard
