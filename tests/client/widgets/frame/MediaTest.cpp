/*
 * Exercises sprite lookup in atlases, movie downloads into the data folder and the reuse of touch
 * effects. The sprite and touch tests pack a small resource bundle in memory and pass it to
 * setResources before they use UIMgr. The movie tests point MoviePath at a local server that holds
 * back its answers behind an atomic flag, make their calls, raise the flag and run frames until
 * the expected files appear.
 */
#include <filesystem>

#include "client/data/UIConstants.h"
#include "client/game/boot/Auth.h"
#include "client/ui/start/Movies.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/TouchEffects.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Sprite.h"
#include "tests/client/ui/ScreenTest.h"
#include "tests/support/WebServer.h"

namespace halvard {
namespace {

struct Media : ScreenTest {
    // A film left in the folder could end the next test's wait early or break its check that a
    // file is missing. HideMenu belongs to a shared instance and needs the same care.
    ~Media() override {  // the data folder outlives a test
        Auth::instance().HideMenu = false;
        for (const auto& file : std::filesystem::directory_iterator(dataFolder()))
            if (file.path().extension() == ".mp4") std::filesystem::remove(file);
    }
};

TEST_F(Media, SpritesAreFoundInWhicheverAtlasHoldsThem) {
    const std::string picture = dataFolder() + "/sheet.png";
    writeImage(picture, {40, 20, std::vector<uint8_t>(40 * 20 * 4)});
    auto atlas = [](std::string sprite) {
        // The sprite covers the whole 40 by 20 picture, which is where the width of 40 below comes
        // from.
        return R"({"texture": "Sheet.png", "sprites": {")" + sprite + R"(": [0, 0, 40, 20]}})";
    };
    setResources(Bundle::fromBytes(Bundle::pack({{"Sheet.png", *readFile(picture)},
                                                 {"Atlas_Final/GachaCard.atlas", atlas("card")},
                                                 {"Atlas_Final/Gachaitem.atlas", atlas("wolf_300")},
                                                 {"Atlas_Final/Loading.atlas", atlas("wolf")}}),
                                   "test"));
    // A failed lookup, or a null sprite, returns false and leaves the sprite without an atlas.
    auto sprite = SceneObject::create("sprite")->add<Sprite>();
    expectLog("There is no icon nowhere");
    EXPECT_FALSE(UIMgr::SetSprite(sprite, "nowhere"));
    EXPECT_FALSE(UIMgr::SetSprite(nullptr, "wolf"));
    EXPECT_FALSE(sprite->atlas);
    EXPECT_TRUE(UIMgr::SetSprite(sprite, "wolf", 0.5f, true));
    // "wolf" must match exactly: Gachaitem holds only "wolf_300", so the lookup ends at Loading.
    EXPECT_EQ(sprite->atlas->name(), "Loading");
    EXPECT_EQ(sprite->width(), 40);
    EXPECT_EQ(sprite->object()->localScale().x, 0.5f);
    EXPECT_EQ(largePicture("wolf"), "wolf_300");
    EXPECT_EQ(largePicture("card"), "card") << "there is no other";
}

TEST_F(Media, MoviesAreFetchedOnce) {
    std::atomic<int> asked = 0;
    std::atomic<bool> answering = false;  // a film that has failed already would rightly be asked for again
    // Requests block until the flag is raised, so both player calls are made while no film has
    // been answered, and a film under way must not be requested twice.
    WebServer server([&](const std::string& request) {
        answering.wait(false);
        ++asked;
        return request.find("Intro_Elf") != request.npos ? webAnswer("", "404 Not Found") : webAnswer("film");
    });
    Auth::instance().MoviePath = server.address("/movies");
    UIMgr::InitUIVideoPlayer();
    Auth::instance().HideMenu = true;  // there is a film for the loading
    UIMgr::InitUIVideoPlayer();
    answering = true;
    answering.notify_all();
    // The login film, the loading film and the character creation films. One of them gets a 404
    // and must leave no file, so the folder ends up with films - 1.
    const int films = 2 + int(std::size(UIConstants::uiCharacterCreateMovieName));
    const std::string first = dataFolder() + "/" + std::string(UIConstants::uiLoginPanelMovieName);
    auto complete = [&] {
        int there = 0;
        for (const auto& file : std::filesystem::directory_iterator(dataFolder()))
            there += file.path().extension() == ".mp4";
        return there == films - 1;
    };
    while (asked < films || !complete()) frames(1);
    EXPECT_EQ(readFile(first), "film");
    EXPECT_EQ(asked, films);
}

TEST_F(Media, StoppedMovieDownloadsLeaveNoFile) {
    std::atomic<bool> stopped = false;
    WebServer server([&](const std::string&) {
        stopped.wait(false);
        return webAnswer("film");
    });
    Auth::instance().MoviePath = server.address("/movies");
    UIMgr::LoadCharacterCreateMovieFromURL();
    // The stop comes while the server is still holding its answers, so no creation film can have
    // arrived before it.
    UIMgr::StopCharacterCreateMovieDownloads();
    stopped = true;
    stopped.notify_all();
    // Requested after the stop, the login film shows that later downloads still work, and its
    // arrival is the signal to look for files that should not exist.
    UIMgr::LoadLoginMovieFromURL();
    auto isThere = [](std::string_view name) {
        return std::filesystem::exists(dataFolder() + "/" + name.data());
    };
    while (!isThere(UIConstants::uiLoginPanelMovieName)) frames(1);
    for (std::string_view name : UIConstants::uiCharacterCreateMovieName) EXPECT_FALSE(isThere(name)) << name;
}

TEST_F(Media, FiveTouchEffectsTakeTurns) {
    const char* effect = R"({"name": "Effect", "components": [{"class": "ParticleSystem"},
                                                             {"class": "UITouchEffect"}]})";
    setResources(
        Bundle::fromBytes(Bundle::pack({{"UITouch/Effect_UI_ScreenTourch.template", effect}}), "test"));
    UIMgr::ShowTouchEffects();
    for (int i = 0; i < 6; ++i) {
        touchDown(0, {100.0f * float(i), 360});
        frames(1);
        touchUp(0, {100.0f * float(i), 360});
        frames(1);
        // The count climbs from 1 to 5 and stays there on the sixth touch, which takes over an
        // existing effect.
        EXPECT_EQ(findAll<UITouchEffect>().size(), size_t(std::min(i + 1, 5)));
    }
    // The sixth touch was at x = 500, and positions count from the middle of a 1280 wide view,
    // which gives -140.
    EXPECT_FLOAT_EQ(findAll<UITouchEffect>().front()->object()->localPosition().x, 500 - 640);
    frames(80);
    EXPECT_TRUE(findAll<UITouchEffect>().empty());
}

}  // namespace
}  // namespace halvard
