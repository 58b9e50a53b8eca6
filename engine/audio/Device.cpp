/*
 * Connects the mixer to the sound output of SDL, which calls it from a thread of its own whenever
 * it needs samples. The one Device exists only after a successful opening, and the startVoice
 * functions return null without it. The game side adds voices and refreshes them once per frame;
 * the mixer stays the same when the output is replaced, so running sounds carry on.
 */
#include "engine/audio/Device.h"

#include <SDL.h>

#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

struct Device {
    static constexpr int rate = SoundReader::usualRate;
    Mixer mixer{rate};
    SDL_AudioDeviceID id = 0;
    double nextTry = 0;

    // Also anew, after the one before was unplugged.
    bool open() {
        SDL_AudioSpec wanted{};
        wanted.freq = rate;
        wanted.format = AUDIO_F32SYS;
        wanted.channels = 2;
        wanted.samples = 1024;
        wanted.userdata = &mixer;
        wanted.callback = [](void* mixer, Uint8* samples, int bytes) {
            // A frame is two floats, 8 bytes, so a block of 8192 bytes holds 1024 frames.
            static_cast<Mixer*>(mixer)->mix(reinterpret_cast<float*>(samples),
                                            bytes / int(2 * sizeof(float)));
        };
        // Allowing no changes makes SDL convert for the hardware, so the callback can rely on
        // stereo floats at this rate.
        const SDL_AudioDeviceID next = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (!next) return false;
        if (id) SDL_CloseAudioDevice(id);  // until then it has gone on mixing, unheard
        id = next;
        // SDL opens devices paused; without this the callback would not be called.
        pause(false);
        return true;
    }
    void replaceIfLost() {
        constexpr double pause = 1;  // seconds
        // A paused device reports another status than a stopped one, so a pause is not mistaken
        // for a loss. A failed attempt keeps the old id and is repeated after a second at the
        // earliest.
        if (SDL_GetAudioDeviceStatus(id) != SDL_AUDIO_STOPPED || Time::now() < nextTry) return;
        nextTry = Time::now() + pause;
        open();
    }
    void pause(bool paused) const { SDL_PauseAudioDevice(id, paused); }
    ~Device() {
        // Closing ends the callbacks before the mixer they use is destroyed along with the other
        // members.
        if (id) SDL_CloseAudioDevice(id);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
};

std::unique_ptr<Device> device;

}  // namespace

bool openSoundDevice() {
    // A second call must not register the handlers below again.
    if (device) return true;
    device = std::make_unique<Device>();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || !device->open()) {
        logMessage(std::string("There is no sound: ") + SDL_GetError());
        device = nullptr;
        return false;
    }
    engine().atEnd([] { device = nullptr; });
    engine().pauseNotice.push_back([](bool paused) { device->pause(paused); });
    engine().each(Engine::Stage::AfterAnimation, [] {
        device->replaceIfLost();
        for (AudioSource* source : AudioSource::allRunning()) source->updateVoice();
    });
    return true;
}

static std::shared_ptr<Voice> mixed(std::shared_ptr<Voice> voice, float volume) {
    // Set before the voice is added, because from then on the sound thread may read it, and its
    // first block takes its starting loudness from here.
    voice->volume = volume;
    device->mixer.add(voice);
    return voice;
}

std::shared_ptr<Voice> startVoice(const AudioClip& clip, float from, float volume) {
    return device && !clip.ogg()->empty() ? mixed(std::make_shared<Voice>(clip.ogg(), from), volume)
                                          : nullptr;
}

std::shared_ptr<Voice> startVoice(std::unique_ptr<SoundReader> reader, float volume) {
    return device && reader ? mixed(std::make_shared<Voice>(std::move(reader)), volume) : nullptr;
}

}  // namespace halvard
