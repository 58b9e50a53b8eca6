/*
 * Limits how many motion sounds play at once and how soon one repeats, and sets up their sources,
 * volumes and clips. PlayForce notes when each sound ends, OnUpdate drops those that are over, and
 * CheckPlayIsPossible compares the rest with the limit.
 */
#include "client/world/sound/SimultaneousOutputAudioManager.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Logger.h"
#include "client/services/SoundMgr.h"
#include "client/world/motion/MotionManager.h"
#include "engine/audio/Audio.h"
#include "engine/objects/Time.h"

namespace halvard {

// Must run regularly, or ended sounds would fill the limit for good.
void SimultaneousOutputAudioManager::OnUpdate() {
    std::erase_if(endTimes_, [](double end) { return end < Time::now(); });
}

// Actors with permission pass a full limit, yet their sounds still count against the others.
bool SimultaneousOutputAudioManager::CheckPlayIsPossible(const Ref<SceneObject>& actor) const {
    return MotionManager::Instance().CheckPermission(actor) ||
           std::ssize(endTimes_) < mMaxSimultaneousOutputCount;
}

bool SimultaneousOutputAudioManager::TryToPlay(AudioSource& source, const Ref<AudioClip>& clip,
                                               float volumeScale) {
    if (!CheckPlayIsPossible(source.object())) return false;
    PlayForce(source, clip, volumeScale);
    return true;
}

// The clip must not be null, as its length is read.
void SimultaneousOutputAudioManager::PlayForce(AudioSource& source, const Ref<AudioClip>& clip,
                                               float volumeScale) {
    source.playOnce(clip, volumeScale);
    endTimes_.push_back(Time::now() + clip->length());
}

// Goes by path: a sound granted at 10.0 is refused until 10.25, and refusals do not prolong the
// wait. A new path starts at 0.
bool SimultaneousOutputAudioManager::takeTurn(const AssetSetting& sound) {
    constexpr double pause = 0.25;
    double& earliest = SoundDelayCheckDic[sound.GetPath()];
    if (earliest > Time::now()) return false;
    earliest = Time::now() + pause;
    return true;
}

Ref<AudioSource> DirectorRuntimeHelper::AddAudioSource(SceneObject& object) {
    const auto source = object.getOrAdd<AudioSource>();
    Set3dAudioSetting(*source);
    return source;
}

void DirectorRuntimeHelper::Set3dAudioSetting(AudioSource& source) {
    source.playOnWake = false;
    source.positional = true;
    source.nearDistance = 3;
    source.farDistance = 10;
}

void DirectorRuntimeHelper::Set2dAudioSetting(AudioSource& source) {
    // Takes over the shared settings first; the order matters, as that call turns positional on.
    Set3dAudioSetting(source);
    source.positional = false;
}

std::optional<float> volumeOf(MotionSoundLayer layer) {
    if (layer == MotionSoundLayer::INGAME) return SoundMgr::FxVolumeScale();
    if (layer == MotionSoundLayer::DIRECTION) return SoundMgr::DirectionVolumeScale();
    return std::nullopt;
}

Ref<AudioClip> motionSound(const AssetSetting& sound, std::string_view complaint) {
    auto& assets = UniversalAssetManager::Instance();
    if (!sound.IsOk()) return nullptr;
    if (!assets.IsAssetBundleLoaded(sound)) {
        // Only starts the load, so this request stays silent and a later one finds the clip.
        assets.GetAssetAsync([](const auto&...) {}, sound);
        return nullptr;
    }
    const auto clip = cast<AudioClip>(assets.GetAsset(sound));
    if (!clip) Logger::ErrorFormat(complaint, sound.GetPath());
    return clip;
}

}  // namespace halvard
