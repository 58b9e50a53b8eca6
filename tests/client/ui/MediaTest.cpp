/*
 * Tests how the interface finds its sprites, films and touch effects. The sprite and touch tests
 * replace the resources with a small bundle packed in memory, while the film test lets a local web
 * server answer the downloads and then looks into the data folder. An asset kind registered for
 * the sprite test turns a plain text file into an atlas.
 */
#include <filesystem>

#include "client/app/Auth.h"
#include "client/ui/Movies.h"
#include "client/ui/Sprites.h"
#include "client/ui/TouchEffects.h"
#include "client/ui/UIConstants.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Sprite.h"
#include "tests/client/ui/ScreenTest.h"
#include "tests/support/WebServer.h"

namespace halvard {
namespace {

// An atlas with one entry, whose name is the file's text.
const bool atlasKind =
    addAssetKind(".testatlas", [](const std::string& name, std::string text, const AssetSource&) {
        Ref<Atlas> atlas = new Atlas(name);
        // The file's text becomes the sprite's name, 40 by 20 in size: the file Loading with the
        // text "wolf" gives the atlas Loading with a sprite wolf.
        atlas->add(text, {nullptr, 0, 0, 40, 20});
        return atlas;
    });

using Media = ScreenTest;

TEST_F(Media, SpritesAreFoundInWhicheverAtlasHoldsThem) {
    setResources(Bundle::fromBytes(Bundle::pack({{"Atlas_Final/GachaCard.testatlas", "card"},
                                                 {"Atlas_Final/Loading.testatlas", "wolf"}}),
                                   "test"));
    auto sprite = SceneObject::create("sprite")->add<Sprite>();
    // Neither an unknown name nor a missing sprite may change anything: the call returns false and
    // no atlas is set.
    EXPECT_FALSE(UIMgr::SetSprite(sprite, "nowhere"));
    EXPECT_FALSE(UIMgr::SetSprite(nullptr, "wolf"));
    EXPECT_FALSE(sprite->atlas);
    // The size comes from the atlas entry and the scale is kept apart from it: the width stays 40,
    // not 20, while the object is scaled by 0.5.
    EXPECT_TRUE(UIMgr::SetSprite(sprite, "wolf", 0.5f, true));
    EXPECT_EQ(sprite->atlas->name(), "Loading");
    EXPECT_EQ(sprite->width(), 40);
    EXPECT_EQ(sprite->object()->localScale().x, 0.5f);
}

TEST_F(Media, MoviesAreFetchedOnce) {
    // Atomic, because the server may count on another thread while the test's loop reads it.
    std::atomic<int> asked = 0;
    WebServer server([&](const std::string& request) {
        ++asked;
        return request.find("Intro_Elf") != request.npos ? webAnswer("", "404 Not Found") : webAnswer("film");
    });
    // Must be set before the player is initialised, as the films are fetched from this address.
    Auth::instance().MoviePath = server.address("/movies");
    UIMgr::InitUIVideoPlayer();
    UIMgr::InitUIVideoPlayer();
    // The login film and one for each entry of the character list.
    const int films = 1 + int(std::size(UIConstants::uiCharacterCreateMovieName));
    const std::string first = dataFolder() + "/" + std::string(UIConstants::uiLoginPanelMovieName);
    auto complete = [&] {
        int there = 0;
        for (const auto& file : std::filesystem::directory_iterator(dataFolder()))
            there += file.path().extension() == ".mp4";
        // One less than was asked for, since the film answered with 404 leaves no .mp4 behind.
        return there == films - 1;
    };
    while (asked < films || !complete()) frames(1);
    EXPECT_EQ(readFile(first), "film");
    // The second initialisation has asked for nothing again, and the missing film was not asked
    // for twice.
    EXPECT_EQ(asked, films);
}

TEST_F(Media, FiveTouchEffectsTakeTurns) {
    const char* effect = R"({"name": "Effect", "components": [{"class": "ParticleSystem"},
                                                             {"class": "UITouchEffect", "Particles": ""}]})";
    setResources(
        Bundle::fromBytes(Bundle::pack({{"UITouch/Effect_UI_ScreenTourch.template", effect}}), "test"));
    UIMgr::ShowTouchEffects();
    for (int i = 0; i < 6; ++i) {
        touchDown(0, {100.0f * float(i), 360});
        frames(1);
        touchUp(0, {100.0f * float(i), 360});
        frames(1);
        EXPECT_EQ(findAll<UITouchEffect>().size(), size_t(std::min(i + 1, 5)));
    }
    // The sixth touch, at x = 500, has moved the first effect instead of adding one. Positions
    // count from the middle of a screen 1280 wide, hence 500 - 640 = -140.
    EXPECT_FLOAT_EQ(findAll<UITouchEffect>().front()->object()->localPosition().x, 500 - 640);
    frames(80);
    EXPECT_TRUE(findAll<UITouchEffect>().empty());
}

}  // namespace
}  // namespace halvard
