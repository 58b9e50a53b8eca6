/*
 * Plays a clip on the actor through an audio source added for it. Initialize asks for the clip
 * ahead of time, so that it can be there when Trigger comes; the two events differ in how they
 * find their volume and whether they may be held back.
 */
#include "client/world/motion/items/AudioItems.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/services/SoundMgr.h"
#include "client/world/motion/MotionManager.h"
#include "client/world/sound/SimultaneousOutputAudioManager.h"

namespace halvard {

COMPONENT(PlayOneShotAudioEvent)
COMPONENT(PlayInteractionAudioEvent)

void AudioItem::Initialize() {
    // The callback is empty because only the loading matters here; play looks the clip up again.
    if (AudioAsset.IsOk()) UniversalAssetManager::Instance().GetAssetAsync([](const auto&...) {}, AudioAsset);
}

void AudioItem::play(float volume) const {
    const auto clip = motionSound(
        AudioAsset, "[CustomMsg]  [PlayOneShotAudioEvent::Trigger] Failed to load a audio clip({0})");
    if (!clip) return;
    const auto source = DirectorRuntimeHelper::AddAudioSource(*actor());
    if (MotionManager::Instance().CheckPermission(actor())) DirectorRuntimeHelper::Set2dAudioSetting(*source);
    SimultaneousOutputAudioManager::Instance().TryToPlay(*source, clip, volume);
}

void PlayOneShotAudioEvent::Trigger() {
    const auto volume = volumeOf(SoundLayer);
    // The turn is taken last, so a sound that is muted or not to be shown does not use it up for
    // others.
    if (volume && MotionManager::Instance().mayShow(actor()) &&
        SimultaneousOutputAudioManager::Instance().takeTurn(AudioAsset))
        play(*volume);
}

void PlayInteractionAudioEvent::Trigger() {
    constexpr float softer = 0.25f;
    // Asks for no layer and no turn. An effect volume of 0.8 gives 0.2.
    play(SoundMgr::FxVolumeScale() * softer);
}

}  // namespace halvard
