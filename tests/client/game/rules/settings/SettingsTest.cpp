/*
 * Exercises the player settings from both ends: the values kept in the preferences and the texts
 * exchanged with the server. A setting goes through set and get, while the save functions compare
 * or pack values and leave their message in sent. Reading back starts from the text in the
 * ClientDataStore.
 */
#include "client/game/rules/settings/Settings.h"

#include "client/game/connection/MClient.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/store/ClientDataStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/settings.h"
#include "engine/services/Preferences.h"
#include "tests/client/game/NetTest.h"

namespace halvard {
namespace {

using namespace ServerSaveConfigLogic;

struct PlayerSettings : NetTest {
    // Stored preferences would otherwise be read by the next test in place of the defaults.
    ~PlayerSettings() override { preferences().clear(); }
    Rec<ClientDataStore> server = ClientDataStore::instance();
};

TEST_F(PlayerSettings, BelongToTheCharacterOrToTheDevice) {
    NetData::instance()->MainUserInfo->Cuid = 1;
    set(Setting::ScanMonster, 2);
    set(Setting::SoundQualityEffectValue, 30);
    EXPECT_EQ(preferences().getInt("1SettingPanel_ScanMonster"), 2);
    EXPECT_EQ(preferences().getInt("SettingPanel_SoundQualityEffectValue"), 30);
    NetData::instance()->MainUserInfo->Cuid = 2;
    EXPECT_EQ(get(Setting::ScanMonster), 15);
    EXPECT_EQ(get(Setting::SoundQualityEffectValue), 30);
    EXPECT_TRUE(sent.empty());
}

TEST_F(PlayerSettings, GameOptionsComeBackAsTheyWereSet) {
    for (Setting setting : {Setting::HideNickname, Setting::DropItemLimitEtc}) {
        set(setting, 1);
        const auto option = lastSent<ReqSetOptionData>()->listGameOptionInfo.at(0);
        // HideNickname travels inverted, so setting 1 sends 0, while the other option sends its
        // value as it is.
        EXPECT_EQ(option->OptionValue, setting == Setting::HideNickname ? 0u : 1u);
        // With the preferences emptied, the 1 read below can come only from the value that was
        // sent.
        preferences().clear();
        SaveOnlyClientPlayerPrefabsData(option->OptionValue, option->GameOptionType);
        EXPECT_EQ(get(setting), 1);
    }
    EXPECT_EQ(sent.size(), 2u);
}

TEST_F(PlayerSettings, OptionTextIsSentWhenItHasChanged) {
    SettingPanelSaveServerData();
    EXPECT_TRUE(sent.empty());
    // Until a text is assigned here, saving sends nothing. Afterwards the first save sends the
    // full text and the second finds no change.
    server->strClientDataOption = "";
    SettingPanelSaveServerData();
    SettingPanelSaveServerData();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(
        lastSent<ReqSaveClientDataOption>()->SaveStrData,
        "0.1 1.3 2.59 3.1 4.1 5.2 6.0 7.0 8.0 9.15 10.7 11.1 12.0 13.0 14.0 15.0 16.0 17.0 18.0 19.80 20.1 "
        "21.0 22.0 23.0 24.1 25.0 26.1 ");
}

TEST_F(PlayerSettings, OptionTextIsReadAsFarAsItIsSound) {
    // Entry 2 holds the priority. The last text has missing parts, a letter, an extra dot, a
    // number too large for int32_t and indexes outside 0 to 26, so the default 59 remains.
    const std::pair<const char*, int32_t> cases[] = {
        {"2.4 ", 5}, {"0.1 2.4 ", 4}, {"2 2. .3 2.x 2.1.1 2.99999999999 27.1 -2.1", 59}};
    for (const auto& [text, priority] : cases) {
        preferences().clear();
        server->strClientDataOption = text;
        SettingPanelGetServerSaveData();
        EXPECT_EQ(get(Setting::AutoTargetPriority), priority) << text;
    }
}

TEST_F(PlayerSettings, ShopAndStorageCountAsSavedOnlyWhenSent) {
    // The first of two entries with the same key wins and x is skipped.
    server->strClientDataNPCShop = "5.2 5.9 x 7.1";
    EXPECT_EQ(GetNpcShopItemAutoSetting(), (std::map<uint32_t, int32_t>{{5, 2}, {7, 1}}));
    SaveNpcShopItemAutoSetting(GetNpcShopItemAutoSetting());
    EXPECT_EQ(lastSent<ReqSaveClientDataNPCShop>()->SaveStrData, "5.2 7.1");
    SaveNpcPurchaseShopAutoGrade(512);
    EXPECT_TRUE(GetNpcPurchaseShopAutoGrade(eNpcPurchaseShopSaveType::Rune, 2));
    SaveStorageAutoSetting({3, 1, 3});
    // With the client cleared {4} cannot be sent, so the earlier {1, 3} must remain.
    MClient::ClearClient();
    SaveStorageAutoSetting({4});
    EXPECT_EQ(GetStorageAutoSetting(), (std::set<uint32_t>{1, 3}));
}

}  // namespace
}  // namespace halvard
