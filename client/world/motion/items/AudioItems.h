#pragma once

// Sounds on the actor: flat for the player's own character, else from where it stands. A clip that has not
// been loaded yet is not heard.

#include "client/assets/AssetSetting.h"
#include "client/world/motion/TimelineItem.h"
#include "client/world/sound/MotionSoundLayer.h"

namespace halvard {

class AudioItem : public TimelineItem {
public:
    AssetSetting AudioAsset;
    FIELDS(AudioItem, AudioAsset)

    void Initialize() override;

protected:
    void play(float volume) const;
};

// The same clip sounds at most four times a second, whoever plays it.
class PlayOneShotAudioEvent : public AudioItem {
public:
    MotionSoundLayer SoundLayer = MotionSoundLayer::INGAME;
    FIELDS(PlayOneShotAudioEvent, SoundLayer)

    void Trigger() override;
};

// A footstep. The unit sets AudioAsset by the ground.
class PlayInteractionAudioEvent : public AudioItem {
public:
    FIELDS(PlayInteractionAudioEvent)

    void Trigger() override;
};

}  // namespace halvard
