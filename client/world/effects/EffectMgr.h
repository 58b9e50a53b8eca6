#pragma once

// Takes effects from the pool, places them in the world or on a screen, and gives them back:
//
//     if (auto glow = EffectMgr::instance()->SpawnUIEffect("Effect_Glow", Vec3(0), 1, 10, slot))
//         glow->DestroyDelay = 2;
//
// An effect that does not exist is none, with an error in the log.

#include <string_view>
#include <vector>

#include "client/base/Singletons.h"

namespace halvard {

class ParticleSystem;

// Gives its effect back when the time is up.
class EffectDestroyObj : public Component {
public:
    float DestroyDelay = 5;         // seconds left
    bool Active = false;            // only then does the time run
    bool IsDisableDistroy = false;  // once hidden, its time is up
    FIELDS(EffectDestroyObj, IsDisableDistroy)

    // Both play the particles and start the time.
    void Init(float Delay);
    // Above the orders that the effect came with. On screens it is done in
    // client/widgets/parts/UIParticles.cpp.
    void InitUI(float Delay, int Depth);

    void DestroyEffect() { DestroyDelay = 0; }
    void DestroyEffectImmediate();
    void SetEffectSpeed(float Speed);

    void onFrame() override;
    void onDisable() override;

private:
    std::vector<int> ParticleDepthList;
};

// It is built anew after each logout.
class EffectMgr : public Immortal<EffectMgr> {
public:
    static constexpr std::string_view EFFECT_ASSETBUNDLE_NAME = "effect_prefabs";

    // These stay until their time is started or they are given back. The first two are parked far away.
    Ref<EffectDestroyObj> GetEffect(std::string_view EffectName);
    Ref<EffectDestroyObj> GetUIEffect(std::string_view EffectName) { return GetEffect(EffectName); }
    Ref<EffectDestroyObj> SpawnEffectBase(std::string_view EffectName, Vec3 position, Vec3 size,
                                          const Ref<SceneObject>& Parent);
    Ref<EffectDestroyObj> SpawnEffectBase(std::string_view EffectName, Vec3 position, float Size,
                                          const Ref<SceneObject>& Parent) {
        return SpawnEffectBase(EffectName, position, Vec3(Size), Parent);
    }

    // These last five seconds, unless the caller sets DestroyDelay.
    Ref<EffectDestroyObj> SpawnUIEffect(std::string_view EffectName, Vec3 position, Vec3 size, int Depth,
                                        const Ref<SceneObject>& Parent);
    Ref<EffectDestroyObj> SpawnUIEffect(std::string_view EffectName, Vec3 position, float Size, int Depth,
                                        const Ref<SceneObject>& Parent) {
        return SpawnUIEffect(EffectName, position, Vec3(Size), Depth, Parent);
    }
    // Plays the particles of any object on a screen, above their present orders.
    static void InitUI(const Ref<SceneObject>& object, int depth);

    // Without a timer: the caller gives it back. Below a parent it lies where that is.
    Ref<SceneObject> Instantiate(std::string_view effectName, Vec3 position, float size,
                                 const Ref<SceneObject>& parent);

    // The one mark of where the main character has been sent.
    void SpawnMapTouchEffect(Vec3 position);
    void FreeMapTouchEffect();

    // Give effects back at once; nothing happens for none.
    static void DestroyEffect(const Ref<SceneObject>& object);
    static void EffectObjDestroyImmediate(const Ref<SceneObject>& parent);  // all with a timer below it

private:
    Ref<SceneObject> MapTouchEffectObj;
};

}  // namespace halvard
