#pragma once

// One sound at a time, which can blend into the next.

#include <vector>

#include "engine/audio/Audio.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class SoundChannel {
public:
    // The setting that it follows.
    enum class Slider { Music, Environment, Effect, Alarm, MuteOnly };
    static float gainOf(Slider);

    // Its sources are components of the host.
    SoundChannel(Ref<SceneObject> host, Slider slider, bool isLoop);
    SoundChannel(const SoundChannel&) = delete;
    ~SoundChannel();

    const Slider slider;
    const Ref<AudioSource>& source() const { return source_; }
    bool holds(const AudioClip& clip) const;  // one of that name

    // Takes a clip without playing it. Its volume is always the base volume times the gain.
    void load(const Ref<AudioClip>& clip, float baseVolume);
    // Starts a clip and lets what is heard now die away, also in the middle of another blend.
    void blendTo(const Ref<AudioClip>& clip, float baseVolume);
    void advanceBlend(float seconds);
    void setGain(float gain);

    void play() { source_->play(); }
    void halt(bool pause);

private:
    struct Leaving {
        Ref<AudioSource> source;
        float baseVolume;
    };
    void endBlend();
    void applyVolumes();

    Ref<AudioSource> source_;
    std::vector<Leaving> leaving_;
    float baseVolume_ = 0, gain_ = 0;
    float blend_ = 1;  // how far the present clip has come in
};

}  // namespace halvard
