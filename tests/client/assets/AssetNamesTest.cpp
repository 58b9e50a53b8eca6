/*
 * Checks the rules by which bundle, asset and model names are compared, completed and derived,
 * mostly as tables of inputs with the results expected for them. Most of the tests work on plain
 * values. The last one needs an Engine, as its results follow a quality setting that it changes
 * between its cases.
 */
#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/AssetSetting.h"
#include "client/game/rules/settings/Settings.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

AssetSetting setting(const char* bundle, const char* asset) {
    AssetSetting made;
    made.Set(bundle, asset);
    return made;
}

TEST(AssetNames, SettingsAreEqualByNameAlone) {
    AssetSetting hit = setting("effects", "fx/Hit_01.fbx"), same = setting(" Effects ", "FX/hit_01.fbx");
    // Equality must ignore the extension, letter case and the spaces around the bundle name, but
    // not the folder: "Hit_01.fbx" without "fx/" is another asset.
    same.AssetExtension = ".png";
    EXPECT_EQ(hit, same);
    EXPECT_NE(hit, setting("effects", "Hit_01.fbx"));
    EXPECT_EQ(hit.AssetNameForShortcut(), "Hit_01");
    EXPECT_EQ(same.InternalType(), "Texture");
    expectLog("AssetName is null or empty.");
    same.SetAssetName("");
    EXPECT_TRUE(same.IsOk());
}

TEST(AssetNames, ExtensionComesFromTheNameIfNoneIsGiven) {
    // The dot belongs to the folder "a.b", so it must not be taken for the start of an extension.
    EXPECT_EQ(ResourceHelper::FixAssetExtension("a.b/hero", ""), "");
    EXPECT_EQ(ResourceHelper::FixAssetExtension("a/hero.fbx", ""), ".fbx");
    // An extension that is given wins over the one in the name and comes back in lower case.
    EXPECT_EQ(ResourceHelper::FixAssetExtension("a/hero.fbx", ".PNG"), ".png");
}

TEST(AssetNames, BundleTypeByPrefix) {
    const std::pair<const char*, AssetBundleType> cases[] = {
        {"gui_login", AssetBundleType::UI_WIDGET},
        {"FX_hit", AssetBundleType::EFFECT},
        {"fx_hit_small", AssetBundleType::NONE},
        {"map", AssetBundleType::NONE},
    };
    for (auto [name, type] : cases) EXPECT_EQ(AssetSetting::GetAssetType(name), type) << name;
}

TEST(AssetNames, BundlesOfModels) {
    using namespace AssetManagementAssistant;
    // The character after the first "mc_", in any case, picks the folder: "PLM_MC_B01_mc_5" gives
    // b, not 5. With nothing after it the type stays empty, as in "pets/_types".
    const std::pair<std::string, const char*> cases[] = {
        {GetAssetBundleNameForMonster("PLM_MC_B01_mc_5"), "monsters/b_types"},
        {GetAssetBundleNameForMonster("mc_6x"), "pc_all"},
        {GetAssetBundleNameForPet("MC_6x"), "pets/6_types"},
        {GetAssetBundleNameForPet("mc_"), "pets/_types"},
        {GetAssetBundleNameForWeapon("New_EM_sword"), "new_weapons"},
        {GetAssetBundleNameForWeapon("em_sword"), "weapons"},
    };
    for (const auto& [found, expected] : cases) EXPECT_EQ(found, expected);

    for (const char* name : {"GUI_Main", "ui_atlases", "Shaders", "sound/bgm"})
        EXPECT_TRUE(CheckPersistentAssetBundle(name)) << name;
    EXPECT_FALSE(CheckPersistentAssetBundle("shaders_extra"));
}

TEST(AssetNames, DetailFollowsQualityExceptForOwnUnitAndBosses) {
    using namespace AssetManagementAssistant;
    constexpr int32_t enemy = 1, boss = 3;
    // Model quality runs against the setting: 0 gives 3 and 3 gives 0. Outside that range the two
    // results part: -1 gives the lowest model quality, yet the full "orc_lod0".
    const struct {
        int32_t quality;
        const char* name;
        int32_t modelQuality;
    } cases[] = {{0, "orc_lod2", 3}, {1, "orc_lod2", 2}, {2, "orc_lod1", 1},
                 {3, "orc_lod0", 0}, {4, "orc_lod0", 0}, {-1, "orc_lod0", 3}};
    Engine engine;
    for (const auto& [quality, name, modelQuality] : cases) {
        set(Setting::QualityBtn5, quality);
        EXPECT_EQ(GetAssetName("orc", enemy), name);
        EXPECT_EQ(GetAssetName("orc", enemy, true), "orc_lod0");
        EXPECT_EQ(GetAssetName("orc", boss), "orc_lod0");
        EXPECT_EQ(GetModelQualityLevel(), modelQuality);
    }
}

}  // namespace
}  // namespace halvard
