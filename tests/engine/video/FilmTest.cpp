/*
 * Plays small films through VideoPlayer, and through Film directly where the sound is read. The
 * decoder needs real time while films follow the game's clock, so the tests wait with frames of
 * almost no length and move the clock on in steps of their own. A film has to be set, played and
 * waited for before its picture can be looked at. Broken, damaged and empty clips check that the
 * player gives up or ends rather than waiting for ever.
 */
#include "engine/video/Film.h"

#include "engine/audio/Mixer.h"
#include "engine/platform/Files.h"
#include "engine/world/VideoPlayer.h"
#include "tests/engine/render/RenderTest.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

// 64 x 36 pixels: half a second red, then green, with a tone.
constexpr const char* filmFile = "tests/engine/video/red_then_green.mp4";

struct Films : RenderTest {
    Ref<VideoPlayer> player = SceneObject::create("film")->add<VideoPlayer>();

    // The decoder takes real time, the game's clock stands nearly still meanwhile.
    void waitWhile(const std::function<bool()>& condition) {
        const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        // The condition is asked again after the loop, so one that reads or takes something must
        // stay false once it was. With a millisecond of sleep in each round there are at most
        // 20000 frames in 20 seconds, which together move the clock by only 0.02 seconds.
        while (condition() && std::chrono::steady_clock::now() < latest) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            engine.frame(1e-6f);
        }
        EXPECT_FALSE(condition());
    }
    // play() alone is not enough: the player only counts as playing once the decoder is ready.
    void begin() {
        player->play();
        waitWhile([&] { return !player->isPlaying(); });
    }
    char colorNow() { return player->picture()->red.front() > 128 ? 'r' : 'g'; }
};

TEST_F(Films, AFilmShowsItsPicturesInTime) {
    const Ref<VideoClip> inBundle = new VideoClip("clip", 0, readFile(filmFile).value());
    for (const bool isFile : {true, false}) {
        isFile ? player->setFile(filmFile) : player->setClip(inBundle);
        begin();
        EXPECT_EQ(colorNow(), 'r');
        // 0.7 seconds are past the change to green at 0.5. The 0.3 further below reach the end of
        // the film, where its picture is gone.
        for (int i = 0; i < 7; ++i) {
            engine.frame(0.1f);
            std::this_thread::sleep_for(std::chrono::milliseconds(20));  // for the decoder
        }
        waitWhile([&] { return colorNow() == 'r'; });
        engine.frame(0.3f);
        waitWhile([&] { return player->isPlaying(); });
        EXPECT_FALSE(player->picture());
    }
}

TEST_F(Films, FitsItsView) {
    player->setFile(filmFile);
    begin();
    engine.screenWidth = 720;  // it is 16 to 9
    const struct {
        VideoPlayer::Fit fit;
        const char *above, *middle;
    } cases[] = {{VideoPlayer::Fit::Inside, "", "r"}, {VideoPlayer::Fit::Outside, "r", "r"}};
    // Across 720 pixels the film is 720 * 9 / 16 = 405 high when it fits inside, so row 700 stays
    // empty while row 360 shows it. Outside covers both rows. The clock hardly moves, so the film
    // is still red.
    for (const auto& [fit, above, middle] : cases) {
        player->fit = fit;
        take();
        const auto at = [&](int y) { return shot->pixel(360, y)[0] > 127 ? "r" : ""; };
        EXPECT_STREQ(at(700), above);
        EXPECT_STREQ(at(360), middle);
    }
}

TEST_F(Films, ItsSoundGoesOnBesideThePictures) {
    Film film({.file = filmFile});
    waitWhile([&] { return !film.isReady(); });
    const auto sound = film.sound();
    float loudest = 0;
    for (SoundReader::Sample sample; sound->next(sample);) {
        loudest = std::max(loudest, sample.left);
        // Asks for the picture that belongs to the time the sound has reached, so that both are
        // taken from the film in step.
        film.takePicture(film.soundTime());
    }
    EXPECT_NEAR(film.soundTime(), 1, 0.05);
    EXPECT_GT(loudest, 0.05f);
    waitWhile([&] {
        film.takePicture(1);  // the last ones may come after the sound
        return !film.isOver(1);
    });
}

// Half a second, in stereo and then in mono, of a film that lasts longer.
TEST_F(Films, SoundMayChangeItsChannelsAndEndBeforeThePictures) {
    Film film({.file = "tests/engine/video/stereo_then_mono.mp4"});
    waitWhile([&] { return !film.isReady(); });
    const auto sound = film.sound();
    waitWhile([&] {
        film.takePicture(film.soundTime());
        SoundReader::Sample sample;
        bool goesOn = true;
        // Reading one sample in each round of waiting would take far too long, so a round reads up
        // to 1024. When the sound has ended, next() keeps returning false, which waitWhile needs
        // for its last check.
        for (int i = 0; i < 1024 && goesOn; ++i) goesOn = sound->next(sample);
        return goesOn;
    });
    EXPECT_NEAR(film.soundTime(), 0.52, 0.05);
}

// As there is no device, nobody takes the sound.
TEST_F(Films, ALongOnePlaysToItsEndWithoutASoundDevice) {
    player->setFile("tests/engine/video/long_and_silent.mp4");
    begin();
    // 72 frames of 0.33 are 23.76 seconds. The pictures have to get there although the sound is
    // never read.
    for (int i = 0; i < 72; ++i) engine.frame(0.33f);
    waitWhile([&] { return player->isPlaying() && player->picture()->time < 23; });
    EXPECT_TRUE(player->isPlaying());
}

TEST_F(Films, WhatCannotBeReadIsNeverPrepared) {
    const TemporaryFolder folder;
    const std::string file = (folder.path / "broken.mp4").string();
    const std::string whole = readFile(filmFile).value();
    // Too short for any film, cut off after 4000 bytes, and nothing but zeros.
    for (const std::string& bytes : {std::string("film"), whole.substr(0, 4000), std::string(9999, '\0')}) {
        writeFile(file, bytes);
        player->setFile(file);
        // The file exists, so there is a film at first; it is dropped only when the decoder finds
        // nothing it can play. The missing file below is refused at once.
        EXPECT_TRUE(player->hasFilm());
        player->play();
        waitWhile([&] { return player->hasFilm(); });
        EXPECT_FALSE(player->isPrepared() || player->isPlaying());
    }
    player->setFile("missing.mp4");
    EXPECT_FALSE(player->hasFilm());
}

// Any damage: it plays what there is, or nothing, and always ends.
TEST_F(Films, DamagedOnesEnd) {
    const std::string whole = readFile(filmFile).value();
    // Turns over all bits of three bytes, at a new place for each clip.
    for (size_t at = 40; at < whole.size(); at += 397) {
        std::string damaged = whole;
        for (size_t i = at; i < std::min(at + 3, whole.size()); ++i) damaged[i] = char(~damaged[i]);
        player->setClip(new VideoClip("damaged", 0, damaged));
        player->play();
        // Goes on as soon as the film either plays or has been given up; both are fine here.
        waitWhile([&] { return player->hasFilm() && !player->isPlaying(); });
        // Eight frames are 2.64 seconds, more than the whole film lasts.
        for (int i = 0; i < 8 && player->isPlaying(); ++i) engine.frame(0.33f);
        player->stop();
    }
}

TEST_F(Films, ABlackOneTakesItsTime) {
    // A clip without data has only its length, one second. It shows as playing in about 10 of the
    // 13 frames of 0.1.
    player->setClip(new VideoClip("intro", 1));
    player->play();
    EXPECT_FALSE(player->isPlaying());
    int playing = 0;
    for (int i = 0; i < 13; ++i) {
        engine.frame(0.1f);
        playing += player->isPlaying();
    }
    EXPECT_NEAR(playing, 10, 1);
}

}  // namespace
}  // namespace halvard
