#pragma once

// The sounds of motions and hits. Those of the player's own character always play; those of others only while
// there is room.

#include <vector>

#include "client/base/Singletons.h"
#include "client/world/sound/MotionSoundLayer.h"
#include "engine/core/TextMap.h"

namespace halvard {

class AudioClip;
class AudioSource;
struct AssetSetting;

class SimultaneousOutputAudioManager : public LazySingleton<SimultaneousOutputAudioManager> {
public:
    int32_t mMaxSimultaneousOutputCount = 10;

    void Initialize() {}
    void OnUpdate();

    bool CheckPlayIsPossible(const Ref<SceneObject>& actor) const;
    bool TryToPlay(AudioSource& source, const Ref<AudioClip>& clip, float volumeScale);
    void PlayForce(AudioSource& source, const Ref<AudioClip>& clip, float volumeScale);

    // True at most four times a second for the same sound.
    bool takeTurn(const AssetSetting& sound);

private:
    std::vector<double> endTimes_;
    TextMap<double> SoundDelayCheckDic;
};

namespace DirectorRuntimeHelper {

Ref<AudioSource> AddAudioSource(SceneObject& object);  // the one that it has, or a new one
void Set2dAudioSetting(AudioSource& source);
void Set3dAudioSetting(AudioSource& source);

}  // namespace DirectorRuntimeHelper

std::optional<float> volumeOf(MotionSoundLayer layer);  // none for one that is not heard
// While its bundle is not loaded this begins to fetch it, and gives none. So it does, with the complaint in
// the log, for an asset that is no sound.
Ref<AudioClip> motionSound(const AssetSetting& sound, std::string_view complaint);

}  // namespace halvard
