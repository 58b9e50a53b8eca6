/*
 * Tests the settings panel by tapping its tabs, rows and buttons and then reading what changed:
 * stored settings, sound and quality state, log lines, and the record in me.saved. The fixture
 * opens the panel, and the tests reach its controls through turnTo() and row(). Rows belong to the
 * tab that is open, so turnTo() comes before row() wherever the first tab is not meant. The
 * language test stands apart: it uses ScreenTest, loads tables itself and opens its own panel.
 */
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/events.h"
#include "client/services/SettingPanelFunction.h"
#include "client/services/SoundMgr.h"
#include "client/ui/settings/SettingPanel.h"
#include "client/ui/settings/SettingRows.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/motion/MotionManager.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Controls.h"
#include "engine/world/Environment.h"
#include "practice/server/Combat.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

struct SettingsScreen : PlayTest {
    ~SettingsScreen() override { preferences().clear(); }
    const Ref<SettingPanel> panel = open<SettingPanel>();

    // The enum value is the index into ToggleDatas, so both must keep the same order.
    void turnTo(SettingTab tab) { tap(panel->ToggleTab->ToggleDatas[size_t(tab)].Button); }
    Ref<SettingRowItem> row(size_t index) const {
        return panel->Rows->GetItemList<SettingRowItem>().at(index);
    }
};

TEST_F(SettingsScreen, LookingChangesNothing) {
    set(Setting::HPPotionAutoUseValue, 83);  // between two steps of its slider
    // The snapshot comes after the 83, so a slider that wrote back a rounded value on being shown
    // would be noticed.
    std::vector<int32_t> before;
    for (const SettingEntry& entry : settingEntries()) before.push_back(get(entry.setting));
    for (int32_t tab = 0; tab <= int32_t(SettingTab::Account); ++tab) {
        turnTo(SettingTab(tab));
        expectNoFaults();
    }
    for (size_t i = 0; i < before.size(); ++i) EXPECT_EQ(get(settingEntries()[i].setting), before[i]) << i;
}

TEST_F(SettingsScreen, ChoicesFollowTheCharacterToAnotherDevice) {
    tap(row(0)->Choices[1].Button);
    tap(row(2)->Choices[2].Button);
    turnTo(SettingTab::Account);
    tap(row(0)->Choices[1].Button);
    tap(panel->CloseButton);
    // With the local preferences gone, the values below have to come back with the login. The 63
    // shows that a stored value need not be the index of its choice, which was 2.
    preferences().clear();
    logIn();
    EXPECT_EQ(get(Setting::AutoAtkSearchDist), 1);
    EXPECT_EQ(get(Setting::AutoTargetPriority), 63);
    EXPECT_EQ(get(Setting::NotPartyInvitation), 1);
}

TEST_F(SettingsScreen, AChoiceOutlivesALostConnection) {
    me.saved.strClientDataOption = "0.1 1.2 ";
    tap(row(0)->Choices[1].Button);
    pass(3);
    logIn();
    EXPECT_EQ(get(Setting::AutoAtkSearchDist), 1);
}

TEST_F(SettingsScreen, AlarmsVibrateIfTheyShould) {
    turnTo(SettingTab::Notices);
    const auto alarms = [] {
        SettingPanelFunction::HPAlarmNotice();
        SettingPanelFunction::HPAlarmNotice();  // too soon
        return std::ranges::count(loggedTexts(), "vibrate for 400 ms");
    };
    // Health is low before the first round, so the 0 there is owed to the setting and not to a
    // healthy character.
    NetData::instance()->MyUnitInfo->CurrentHpinfo->CurrentHp = 1;
    EXPECT_EQ(alarms(), 0);
    tap(row(0)->Choices[1].Button);
    EXPECT_EQ(alarms(), 1);
    tap(row(0)->Choices[0].Button);
    EXPECT_EQ(get(Setting::HPAlarm), 3);
    tap(row(0)->Choices[1].Button);
    // Waits out the pause between alarms; otherwise the one from the last round would still hold
    // this one back.
    pass(11);
    EXPECT_EQ(alarms(), 1);
    // A tap on a slider lands on its middle: 50 here, 0.5 for the volume further down.
    tap(row(0)->Slider->object());
    EXPECT_EQ(get(Setting::HPAlarmValue), 50);
}

TEST_F(SettingsScreen, ExcludedLootStaysWhereItLies) {
    constexpr uint32_t wolf = 14001;
    constexpr size_t kinds = 4;
    turnTo(SettingTab::Loot);
    for (size_t kind = 0; kind < kinds; ++kind) tap(row(kind)->Choices[1].Button);
    // Counts records, not units: the money from twelve wolves is one record. The lists are not
    // emptied, so a second hunt adds to the result of the first.
    const auto thingsAfterAHunt = [&] {
        for (int i = 0; i < 12; ++i) practice::hurt(me, spawn(wolf), 100'000);
        return me.saved.listEquipmentInfo.size() + me.saved.listRuneInfo.size() +
               me.saved.listItemInfo.size();
    };
    const size_t before = thingsAfterAHunt();
    EXPECT_EQ(before, 1u);  // money
    for (Setting kind : {Setting::DropItemLimitEquipment, Setting::DropItemLimitRune,
                         Setting::DropItemLimitMakingMaterial, Setting::DropItemLimitEtc})
        set(kind, 0);
    pass(0.2f);
    // One record for the money, which was there before, and one for each kind now let in: 1 + 4 =
    // 5.
    EXPECT_EQ(thingsAfterAHunt(), before + kinds);
}

TEST_F(SettingsScreen, LinksOpenThePagesOfTheOperator) {
    turnTo(SettingTab::Account);
    // Button 0 is left out here and checked on its own below.
    for (size_t i = 1; i < panel->LinkButtons.size(); ++i) tap(panel->LinkButtons[i]);
    constexpr std::string_view start = "open https://halvard.example/";
    std::string opened;
    for (const std::string& line : loggedTexts())
        if (line.starts_with(start)) opened += line.substr(start.size(), 5) + " ";
    EXPECT_EQ(opened, "help? commu terms priva rules ");
    Auth::instance().HideMenu = true;
    // The tab is turned to again so that the page takes up the changed flag.
    turnTo(SettingTab::Account);
    EXPECT_FALSE(panel->LinkButtons[0]->activeInHierarchy());
    // The flag sits in a shared instance and would outlive this test.
    Auth::instance().HideMenu = false;
}

TEST_F(SettingsScreen, TheWayToAnotherServerLeavesTheWorld) {
    turnTo(SettingTab::Account);
    tap(panel->ServerButton);
    confirm();
    EXPECT_FALSE(panel);
}

TEST_F(SettingsScreen, VolumeQualityAndFrameRateTakeEffect) {
    turnTo(SettingTab::Sound);
    tap(row(0)->Slider->object());
    EXPECT_FLOAT_EQ(SoundMgr::AllSoundVolume(), 0.5f);
    tap(row(0)->TickBox);
    EXPECT_EQ(SoundMgr::AllSoundVolume(), 0);

    turnTo(SettingTab::Graphics);
    tap(panel->PresetTab->ToggleDatas[3].Button);
    EXPECT_TRUE(row(1)->Choices[3].Select->activeSelf());
    tap(row(4)->Choices[1].Button);
    EXPECT_EQ(quality().targetFrameRate, 40);
    // One changed row is enough to unmark the preset.
    EXPECT_FALSE(panel->PresetTab->ToggleDatas[3].Select->activeSelf());
    tap(row(4)->Choices[0].Button);
    EXPECT_EQ(quality().targetFrameRate, 30);
    tap(row(5)->Choices[1].Button);
    EXPECT_TRUE(MotionManager::Instance().IsPermissionEnable);
}

TEST_F(ScreenTest, TheChosenLanguageIsLoadedAndRemembered) {
    gallery::loadBuiltTables();
    const TestRows offered(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 70000001, "ConfigValue_l": 5}])");
    const auto before = LowDataMgr::LocaleLanguage;
    const auto panel = open<SettingPanel>();
    tap(panel->ToggleTab->ToggleDatas[size_t(SettingTab::Account)].Button);
    EXPECT_FALSE(panel->LanguageTab->ToggleDatas[1].Button->activeInHierarchy());
    const auto title = panel->object()->inChildren<Label>();
    // A label that is already on screen has to change its language too.
    title->setText("stale");
    tap(panel->LanguageTab->ToggleDatas[2].Button);
    EXPECT_EQ(UILogic::GetPlayerPrefabLanguageData(), eLocaleLanguage::CN);
    EXPECT_EQ(title->text(), "设置");
    // LocaleLanguage is static, so the earlier value is put back for the tests that follow.
    tap(panel->LanguageTab->ToggleDatas[size_t(before)].Button);
    EXPECT_EQ(LowDataMgr::LocaleLanguage, before);
    preferences().clear();
}

TEST_F(SettingsScreen, OnlyWellFormedCouponsAreSent) {
    turnTo(SettingTab::Account);
    for (const char* code : {"SHORT", "ELEVENCHARS", "WELCOME!"}) {
        // In turn: 5 characters are too few, 11 are too many, and a punctuation mark is not
        // allowed.
        panel->CouponInput->setValue(code);
        tap(panel->CouponButton);
        EXPECT_FALSE(lastSent<ReqCoupon>()) << code;
    }
    panel->CouponInput->setValue("WEL COME");
    tap(panel->CouponButton);
    EXPECT_EQ(me.count(practice::kMoney), 1000u);
    EXPECT_EQ(panel->CouponInput->value(), "");
    // Ten letters are still a valid length. Being told to wait, so soon after the last coupon,
    // shows that the code passed the check of its form.
    panel->CouponInput->setValue("TENLETTERS");
    tap(panel->CouponButton);
    EXPECT_EQ(refusal(), GetLocale(texts::waitAMoment)) << "it is well-formed";
}

}  // namespace
}  // namespace halvard
