/*
 * Plays clips by reckoning on the game's clock: the place in the clip follows from from_,
 * startedAt_ and the pitch, never from the device. A voice, if there is one, is only told to
 * follow. Whatever alters the reckoning must settle first, and stop is the common way out, which
 * lets go of the voice and resets the place.
 */
#include "engine/audio/Audio.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/audio/Device.h"
#include "engine/audio/Mixer.h"
#include "engine/content/Assets.h"
#include "engine/objects/Time.h"

namespace halvard {

static const bool registered =
    addAssetKind(".ogg", [](const std::string& name, std::string bytes, const AssetSource&) -> Ref<Asset> {
        // Measured before the bytes are moved into the clip; a negative length means that they
        // could not be opened.
        const float length = oggLength(bytes);
        if (length >= 0) return new AudioClip(name, length, std::move(bytes));
        logError("The sound " + name + " is no Ogg Vorbis file");
        return nullptr;
    });

COMPONENT(AudioListener)
COMPONENT(AudioSource)

void AudioSource::setClip(Ref<AudioClip> clip) {
    if (clip_ == clip) return;
    stop();
    clip_ = std::move(clip);
}

void AudioSource::setVolume(float volume) {
    volume_ = std::clamp(volume, 0.f, 1.f);
}

void AudioSource::setLoop(bool loop) {
    // Say a clip of 4 seconds has looped for 10. Its place is 10 and its time 2; settling makes 2
    // the new start, so without the loop it plays 2 seconds more instead of counting as over.
    settle();
    loop_ = loop;
}

void AudioSource::setPitch(float pitch) {
    settle();
    pitch_ = std::max(pitch, 0.f);
}

// Before a change of what the present place follows from.
void AudioSource::settle() {
    // A sound that has run out is still marked as playing. It is stopped first, or switching the
    // loop on would bring it back to life.
    if (state_ == State::Playing && !isPlaying()) stop();
    from_ = time();
    startedAt_ = Time::now();
}

float AudioSource::place() const {
    return state_ == State::Playing ? from_ + float(Time::now() - startedAt_) * pitch_ : from_;
}

float AudioSource::time() const {
    const float length = clip_ ? clip_->length() : 0;
    if (length <= 0) return 0;
    return loop_ ? std::fmod(place(), length) : std::min(place(), length);
}

bool AudioSource::isPlaying() const {
    return state_ == State::Playing && clip_ && (loop_ || place() < clip_->length());
}

void AudioSource::play() {
    if (!willRun() || !clip_) return;
    // Has to be read before stop, which sets both the state and the place back.
    const float from = state_ == State::Paused ? from_ : 0;
    stop();
    from_ = from;
    startedAt_ = Time::now();
    state_ = State::Playing;
    voice_ = startVoice(*clip_, from, heardVolume());
    // startVoice takes only the volume; pitch and loop reach the new voice here.
    updateVoice();
}

void AudioSource::pause() {
    if (!isPlaying()) return;
    const float here = time();
    stop();
    from_ = here;
    state_ = State::Paused;
}

void AudioSource::stop() {
    state_ = State::Stopped;
    from_ = 0;
    // The mixer shares the voice and still fades it out over one block before dropping it.
    if (voice_) voice_->ended = true;
    voice_ = nullptr;
}

void AudioSource::playOnce(const Ref<AudioClip>& clip, float scale) {
    // The voice is not kept, so stop and later changes of volume do not reach it.
    if (willRun() && clip) startVoice(*clip, 0, heardVolume() * scale);
}

void AudioSource::onEnable() {
    Listed::onEnable();
    if (playOnWake) play();
}

void AudioSource::onDisable() {
    Listed::onDisable();
    stop();
}

float AudioSource::heardVolume() const {
    if (!positional) return volume_;
    if (AudioListener::allRunning().empty()) return 0;
    const AudioListener& listener = *AudioListener::allRunning().front();
    const float distance =
        glm::distance((listener.ear ? *listener.ear : *listener.object()).position(), object()->position());
    // With 3 and 10, a distance of 6.5 gives 3.5 / 7, half the volume. The lower bound prevents a
    // division by zero when both distances are equal.
    const float room = std::max(farDistance - nearDistance, 0.001f);
    return volume_ * std::clamp((farDistance - distance) / room, 0.f, 1.f);
}

void AudioSource::updateVoice() {
    if (!voice_) return;
    voice_->volume = heardVolume();
    voice_->pitch = pitch_;
    voice_->loop = loop_;
}

}  // namespace halvard
