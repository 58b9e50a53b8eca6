/*
 * Checks three sources of client settings: content switches from the server and the config table,
 * player options kept in the preferences, and global parameters read from an asset bundle. Each
 * test first looks at the values without stored or loaded data, then supplies some and reads
 * again. The switches, preferences and global settings outlive the objects used here, so what one
 * step leaves behind is visible to the next.
 */
#include "client/assets/GlobalGameParameterSettings.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/settings/GameOptionData.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/services/Preferences.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using ContentSettings = EngineTest;

TEST_F(ContentSettings, ServerAndTablesOpenContents) {
    using enum eServerContentsOpenFlag;
    using UIContentsDefineSetting::IsOpenContents;
    TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 100001, "ConfigValue_l": 1},
                                                       {"TID_ui": 100003, "ConfigValue_l": 2}])");
    const auto open = [] {
        std::string open;
        for (auto content : {TradeMarket, MosterWar, Jewel, CoinShop, HolyRelic, Relic, RuneMix, Colosseum})
            open += IsOpenContents(content) ? '+' : '-';
        return open;
    };
    // The config rows are already in place, but they open nothing until AddContentOpenFlag() has
    // read them.
    EXPECT_EQ(open(), "--------");
    UIContentsDefineSetting::AddContentOpenFlag();
    // 0x805 has three bits set (1 + 4 + 2048), which open TradeMarket, Jewel and CoinShop.
    UIContentsDefineSetting::AddServerContentsOpenFlag(0x805);
    EXPECT_EQ(open(), "+-++-+--");
    // New server flags replace the earlier ones, so those three close again and MosterWar opens.
    // Relic stays open because it comes from the config rows.
    UIContentsDefineSetting::AddServerContentsOpenFlag(2);
    EXPECT_EQ(open(), "-+---+--");
}

TEST_F(ContentSettings, OptionsAreOnUntilTheyAreSavedAsOff) {
    GameOptionData options;
    options.GetData();
    EXPECT_TRUE(options.UseBgm && options.Critical);
    options.UseBgm = options.Critical = false;
    options.SetData();
    // The preference is stored the other way round: 1 means switched off, so a missing entry can
    // be read as on.
    EXPECT_EQ(preferences().getInt("GameOption_UseBgm"), 1);

    GameOptionData next;
    next.GetSoundData();
    EXPECT_TRUE(next.UseSound);
    EXPECT_FALSE(next.UseBgm || next.UseEffect);
    // The preferences are shared, so saved options would otherwise reach later tests. The checks
    // above do not stop the test on failure, so this line is still reached.
    preferences().clear();
}

TEST_F(ContentSettings, ContentSetsTheLooksOfTheGame) {
    // A reference to the one shared instance, so each Load() shows through it.
    const auto& settings = GlobalGameParameterSettings::instance();
    GlobalGameParameterSettings::Load();
    EXPECT_EQ(settings.MaxSimultaneousOutputAudioCount, 10);
    UniversalAssetManager::Instance().InitializeHandler(new AssetBundle(
        "gamesettings", Bundle::fromBytes(Bundle::pack({{"GlobalGameSettings.asset",
                                                         R"({"MaxSimultaneousOutputAudioCount": 4,
                                                             "HitRimLightColor": {"r": 0.5}})"}}),
                                          "gamesettings")));
    GlobalGameParameterSettings::Load();
    EXPECT_EQ(settings.MaxSimultaneousOutputAudioCount, 4);
    // The asset names just the red part; the other parts keep their value of 1, as settings
    // missing from the asset keep theirs.
    EXPECT_EQ(settings.HitRimLightColor, (Color{0.5f, 1, 1, 1}));
    EXPECT_EQ(settings.SonarPulseSpeed, 35);
}

}  // namespace
}  // namespace halvard
