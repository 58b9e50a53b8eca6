#pragma once

// The sound device. Everything works without one, in silence.

#include <memory>

namespace halvard {

class AudioClip;
class SoundReader;
class Voice;

// False, with the reason in the log, if there is none. It closes with the engine.
bool openSoundDevice();

// None without a device.
std::shared_ptr<Voice> startVoice(const AudioClip& clip, float from, float volume);
std::shared_ptr<Voice> startVoice(std::unique_ptr<SoundReader> reader, float volume);

}  // namespace halvard
