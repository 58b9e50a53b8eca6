/*
 * Checks sound at three levels: sources that advance with the engine's frames, a mixer whose
 * samples are inspected directly, and devices opened through SDL. The source tests share a clip of
 * length 1 and read state and time after a number of frames. The mixer tests run without an
 * engine. The device tests pick the SDL driver through the environment, which has to happen before
 * the device is opened.
 */
#include "engine/audio/Audio.h"

#include <cmath>
#include <thread>

#include "engine/audio/Device.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

struct Sounds : EngineTest {
    Ref<AudioClip> clip = new AudioClip("jump", 1);
    Ref<AudioSource> source = SceneObject::create("speaker")->add<AudioSource>();

    Sounds() { source->setClip(clip); }
    // "# 0.3" while it plays, "- 0.0" when it does not.
    std::string after(float seconds) {
        // Rounds instead of truncating, because a float product may fall just below a whole number
        // and lose a frame.
        frames(int(std::lround(seconds * 10)), 0.1f);
        char text[20];
        std::snprintf(text, sizeof text, "%s %.1f", source->isPlaying() ? "#" : "-", source->time());
        return text;
    }
};

TEST_F(Sounds, SourcesRunOnTheGamesClock) {
    EXPECT_EQ(after(0), "- 0.0");
    source->play();
    EXPECT_EQ(after(0.3f), "# 0.3");
    source->pause();
    EXPECT_EQ(after(0.3f), "- 0.3");
    source->play();
    EXPECT_EQ(after(0.3f), "# 0.6");
    source->play();  // again from the start
    EXPECT_EQ(after(0.8f), "# 0.8");
    source->stop();
    source->play();
    EXPECT_EQ(after(0.9f), "# 0.9");
    // 0.9 and 0.2 make 1.1, past the clip's length of 1, so the source stops and its time stays at
    // the end.
    EXPECT_EQ(after(0.2f), "- 1.0");
    source->setLoop(true);  // too late for what has ended
    EXPECT_EQ(after(0.1f), "- 0.0");

    source->play();
    // Two full rounds and a half: 2.5 in a clip of length 1 leaves 0.5.
    EXPECT_EQ(after(2.5f), "# 0.5");
    source->setLoop(false);  // ends with this round
    EXPECT_EQ(after(0.4f), "# 0.9");
    EXPECT_EQ(after(0.2f), "- 1.0");
}

TEST_F(Sounds, ChangesOfTheClipOrTheObjectEndIt) {
    source->play();
    source->playOnce(new AudioClip("step", 5));
    EXPECT_EQ(source->clip(), clip);
    source->setClip(clip);
    EXPECT_EQ(after(0.1f), "# 0.1");
    source->setClip(new AudioClip("other", 3));
    EXPECT_FALSE(source->isPlaying());
    source->play();
    source->object()->setActive(false);
    EXPECT_FALSE(source->isPlaying());
    // Playing on an inactive object has no effect, not even a delayed one once the object is
    // active again.
    source->play();
    source->object()->setActive(true);
    EXPECT_FALSE(source->isPlaying());
    source->setVolume(1.5f);
    EXPECT_EQ(source->volume(), 1);
}

// Half a second of a tone at half the full volume.
std::shared_ptr<const std::string> tone() {
    return std::make_shared<const std::string>(readFile("tests/engine/world/tone.ogg").value());
}

TEST(Mixing, VoicesAreDecodedAndAdded) {
    constexpr int rate = 1000;
    Mixer mixer(rate);
    EXPECT_FLOAT_EQ(oggLength(*tone()), 0.5f);
    EXPECT_LT(oggLength("no sound"), 0);

    std::vector<float> samples(2 * rate);
    // The samples are interleaved in pairs, one for each channel, hence the doubled bounds.
    auto loudest = [&](int from, int to) {
        float most = 0;
        for (int i = 2 * from; i < 2 * to; ++i) most = std::max(most, std::abs(samples[size_t(i)]));
        return most;
    };
    auto once = std::make_shared<Voice>(tone(), 0.f), looped = std::make_shared<Voice>(tone(), 0.25f);
    mixer.add(once);
    mixer.mix(samples.data(), rate);
    // The tone ends at 0.5 * 1000 = 500. Ten steps on either side are left out, so its exact end
    // does not matter.
    EXPECT_NEAR(loudest(0, 490), 0.5f, 0.1f);
    EXPECT_EQ(loudest(510, rate), 0);
    EXPECT_TRUE(once->ended);

    looped->loop = true;
    looped->volume = 0.5f;
    mixer.add(looped);
    mixer.add(std::make_shared<Voice>(std::make_shared<const std::string>("no sound"), 0.f));
    mixer.mix(samples.data(), rate);
    // A tone of 0.5 at volume 0.5 gives 0.25, measured past 500 where only a looped voice still
    // sounds. The undecodable voice must not disturb it.
    EXPECT_NEAR(loudest(510, rate), 0.25f, 0.05f);
    EXPECT_FALSE(looped->ended);
    looped->pitch = 1e30f;  // as a template may ask for
    // Nothing is compared here: the mixer just has to return.
    mixer.mix(samples.data(), rate);
}

TEST(Mixing, ManyAtOnceAndOneThatStopsNeitherCrackleNorClick) {
    constexpr int rate = 8000, count = 400;
    std::vector<float> samples(2 * count);
    // The largest step from one sample to the next.
    auto roughness = [&, last = 0.f]() mutable {
        float most = 0;
        for (size_t i = 0; i < samples.size(); i += 2)
            most = std::max(most, std::abs(samples[i] - std::exchange(last, samples[i])));
        return most;
    };
    Mixer mixer(rate);
    const auto voice = std::make_shared<Voice>(tone(), 0.f);
    voice->loop = true;
    mixer.add(voice);
    mixer.mix(samples.data(), count);
    const float usual = roughness();
    // An ended voice has to fade: the next block may hold no larger step than the tone itself, and
    // the one after it is almost silent.
    voice->ended = true;
    mixer.mix(samples.data(), count);
    EXPECT_LE(roughness(), usual);
    mixer.mix(samples.data(), count);
    EXPECT_LE(roughness(), usual / 10);

    for (int i = 0; i < 4; ++i) mixer.add(std::make_shared<Voice>(tone(), 0.f));
    mixer.mix(samples.data(), count);
    // Four tones of 0.5 in step would add up to 2, so the sum must be brought below 1. Clipping
    // would leave many equal samples at the top, while a true peak occurs once in each of the two
    // channels.
    EXPECT_LT(std::ranges::max(samples), 1);
    EXPECT_EQ(std::ranges::count(samples, std::ranges::max(samples)), 2) << "no peak is cut off";
}

TEST_F(Sounds, PositionalOnesAreHeardAtTheListenersEar) {
    source->positional = true;
    EXPECT_EQ(source->heardVolume(), 0);
    auto listener = SceneObject::create("camera")->add<AudioListener>();
    listener->object()->setPosition({0, 20, 0});
    EXPECT_EQ(source->heardVolume(), 0);
    // The ear takes the place of the listener's own object, which is 20 away and hears nothing.
    listener->ear = SceneObject::create("hero");
    listener->ear->setPosition({6.5f, 0, 0});
    EXPECT_EQ(source->heardVolume(), 0.5f);
}

TEST_F(Sounds, DevicesPlayAlongWithTheGame) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(openSoundDevice());
    source->setClip(new AudioClip("tone", 0.5f, *tone()));
    source->setLoop(true);
    for (int i = 0; i < 50; ++i) {
        source->play();
        source->setVolume(float(i % 10) / 10);
        source->playOnce(source->clip());
        engine.frame(0.02f);
    }
    EXPECT_TRUE(source->isPlaying());
}

TEST_F(Sounds, ALostDeviceIsReplacedByTheNext) {
    const TemporaryFolder folder;
    const std::string heard = folder.path / "heard";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", "/dev/full", 1);  // lost as soon as it plays
    ASSERT_TRUE(openSoundDevice());
    // Set after the first device is open, so that only its replacement writes here.
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    // The device runs in real time, so this waits up to 500 * 10 ms = 5 seconds.
    for (int i = 0; i < 500 && !readFile(heard); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        engine.frame(0.3f);
    }
    EXPECT_TRUE(readFile(heard));
    unsetenv("SDL_DISKAUDIOFILE");
}

}  // namespace
}  // namespace halvard
