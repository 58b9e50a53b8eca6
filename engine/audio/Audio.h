#pragma once

// Sounds. Sources run on the game's clock, so that they answer the same with and without a sound device.

#include <memory>
#include <vector>

#include "engine/objects/Listed.h"

namespace halvard {

class Voice;

class AudioClip : public Asset {
public:
    AudioClip(std::string name, float length, std::string ogg = {})
        : Asset(std::move(name)),
          length_(length),
          ogg_(std::make_shared<const std::string>(std::move(ogg))) {}

    float length() const { return length_; }  // seconds
    const std::shared_ptr<const std::string>& ogg() const { return ogg_; }

private:
    float length_;
    std::shared_ptr<const std::string> ogg_;
};

class AudioSource : public Listed<AudioSource> {
public:
    bool playOnWake = false;
    int priority = 128;
    // Positional sound is full up to one distance from the listener and gone at the other.
    bool positional = false;
    float nearDistance = 3, farDistance = 10;

    const Ref<AudioClip>& clip() const { return clip_; }
    void setClip(Ref<AudioClip> clip);  // ends another one
    float volume() const { return volume_; }
    void setVolume(float volume);  // 0 to 1
    bool loop() const { return loop_; }
    void setLoop(bool loop);
    float pitch() const { return pitch_; }
    void setPitch(float pitch);

    void play();  // goes on after a pause, otherwise from the start
    void pause();
    void stop();
    bool isPlaying() const;     // false while paused
    float time() const;         // in the clip
    float heardVolume() const;  // at the listener

    // Besides what the source plays, of which nothing changes.
    void playOnce(const Ref<AudioClip>& clip, float scale = 1);

    void onEnable() override;
    void onDisable() override;
    FIELDS(AudioSource, clip_, volume_, loop_, pitch_, playOnWake, priority, positional, nearDistance,
           farDistance)

    void updateVoice();  // what the device plays follows the source once per frame

private:
    enum class State { Stopped, Playing, Paused };
    float place() const;  // counts on after the end, and over all rounds
    void settle();

    Ref<AudioClip> clip_;
    float volume_ = 1, pitch_ = 1;
    bool loop_ = false;

    State state_ = State::Stopped;
    float from_ = 0;        // place in the clip ...
    double startedAt_ = 0;  // ... at this moment of the game's clock
    std::shared_ptr<Voice> voice_;
};

// Without a running one, positional sources are silent.
class AudioListener : public Listed<AudioListener> {
public:
    // Where it hears, if not at its own object: a camera far above would hear nothing of its character's
    // fights.
    Ref<SceneObject> ear;
};

}  // namespace halvard
