/*
 * Does the work that is due every frame whatever the scene: the network session, projectiles, the
 * limit on sounds, and now and then a collection. It also decides how often the engine draws, and
 * passes pause and quit on to the session. It sits on an object that survives scene loads.
 */
#include "client/services/LoopUpdater.h"

#include "client/assets/GlobalGameParameterSettings.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/net/session/OrvexMono.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/sound/SimultaneousOutputAudioManager.h"
#include "engine/objects/Time.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

constexpr int collectionInterval = 500;  // frames
constexpr float fastFrame = 0.02f;       // seconds
constexpr double pauseBetweenTries = 1.5;

}  // namespace

// The object is looked up by name, so a second call adds nothing.
void LoopUpdater::Initialize() {
    if (findObject("UniversalAssetManager")) return;
    auto object = SceneObject::create("UniversalAssetManager");
    object->add<LoopUpdater>();
    object->surviveSceneLoads();
}

void LoopUpdater::onStart() {
    UniversalAssetManager::Instance().AttachMainLoop(this);
}

void LoopUpdater::onFrame() {
    // A multiple of 500 that falls into a scene load is passed over, and the next chance comes 500
    // frames later.
    if (!IsSceneLoading && Time::frameCount() % collectionInterval == 0) engine().collect();
    OrvexMono::Update();
    ProjectileManager::Instance().Update();
    auto& limiter = SimultaneousOutputAudioManager::Instance();
    // Copied before OnUpdate, so a changed setting counts in the same frame.
    limiter.mMaxSimultaneousOutputCount =
        GlobalGameParameterSettings::instance().MaxSimultaneousOutputAudioCount;
    limiter.OnUpdate();
    engine().renderInterval = renderInterval();
}

void LoopUpdater::onPause(bool paused) {
    OrvexMono::Pause(paused);
}

void LoopUpdater::onQuit() {
    OrvexMono::Quit();
}

// A slow device now and then gets a frame to show that it has become faster.
int LoopUpdater::renderInterval() {
    if (!enableFrameInterval || isTouched() || GlobalGachaEventManager::EventActive() ||
        UIMgr::ShownMiniGame())
        return 1;
    const bool tries = Time::now() > lastTimeToTryFrameSkip_ + pauseBetweenTries;
    // At 0.03 s a frame the answer is 1 until more than 1.5 s have passed since the last try, then
    // 2 for one call. At 0.016 s it is 2 each time.
    if (Time::frame() >= fastFrame && !tries) return 1;
    if (tries) lastTimeToTryFrameSkip_ = Time::now();
    return 2;
}

}  // namespace halvard
