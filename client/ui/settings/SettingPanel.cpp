/*
 * Runs the settings screen: it lays the page out, fills it with the rows of the chosen tab and
 * handles what is not a plain setting, such as presets, language, links, coupons and leaving the
 * server. The rows write their own values; the screen follows them through SettingChanged to keep
 * the preset tab right. ShowTab is the one place that redraws the page, and LateInit and
 * chooseLanguage call it as well as the tabs. Settings are saved on hiding, closing and pausing,
 * and before the logout.
 */
#include "client/ui/settings/SettingPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/game/web/OutsidePages.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/SettingPanelFunction.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/settings/SettingRows.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICDNPopup.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Scroll.h"

namespace halvard {

// In the order of their buttons.
enum class SettingLink { Notice, CustomerService, Community, Terms, Privacy, Rules, Max };

static UiBox settingsPage() {
    using namespace hint;
    constexpr uint32_t titleText = 10000044, firstTabText = 91450001, languageText = 91450008,
                       couponText = 91450009, codeText = 91450010, redeemText = 91450011,
                       presetText = 91450013, lowText = 91450030, lootText = 91450083,
                       firstLinkText = 91450091, serverText = 91450097, leaveText = 91450098;
    // Makes captions from consecutive text ids, beginning with first.
    const auto series = [](uint32_t first, uint32_t count) {
        std::vector<Caption> texts;
        while (texts.size() < count) texts.emplace_back(first++);
        return texts;
    };
    const auto line = [](std::string_view name, uint32_t text, const UiBoxes& controls) {
        return row(name, {caption(text)}).holding(controls).pad(16, 8).look(theme::raised);
    };
    // The text of the Loot tab has an id outside the series, so it is put in at its place and the
    // later captions move up by one. The series has as many texts as the value of Account, and the
    // extra one brings the list up to Account itself.
    auto tabTexts = series(firstTabText, uint32_t(SettingTab::Account));
    tabTexts.insert(tabTexts.begin() + int(SettingTab::Loot), lootText);
    UiBoxes links;
    // The buttons are gathered in LinkButtons in this order, and Init turns the index of each back
    // into a SettingLink. A new link therefore needs its text id at the same place in the series.
    for (const Caption& text : series(firstLinkText, uint32_t(SettingLink::Max)))
        links.push_back(smallButton("Link_" + std::to_string(links.size()), text).as("LinkButtons").fill());
    const UiBox account = column(
        "AccountGroup",
        {row("LinkGroup", links).gap(theme::gap).pad(16, 8).look(theme::raised),
         line("Server", serverText, {button("ServerButton", leaveText).width(230)}),
         line("Language", languageText, {tabs("LanguageTab", {"한국어", "English", "中文"}).with<Grid>()}),
         line("CouponGroup", couponText,
              {inputField("CouponInput", codeText).width(330), mainButton("CouponButton", redeemText)})});
    const UiBox presets = line("PresetGroup", presetText, {tabs("PresetTab", series(lowText, 4))});
    // The account and preset groups lie over the bottom of the list, and ShowTab switches each on
    // only for its own tab.
    const UiBox rows = stack({scroll("View", {list("Rows", settingRow(5))}),
                              account.at(Pivot::Bottom).layer(), presets.at(Pivot::Bottom).layer()});
    return page(title(titleText), "CloseButton",
                {row({sideTabs("ToggleTab", tabTexts), well({rows.fill()}).fill()}).gap(12).fill()});
}

SCREEN(SettingPanel, "Popup/Setting/SettingPanel")
HINTS(SettingPanel, settingsPage())

static void saveSettings() {
    // The settings go to the server as well as into the preferences of the device.
    ServerSaveConfigLogic::SettingPanelSaveServerData();
    preferences().save();
}

static void follow(SettingLink link) {
    constexpr uint32_t firstAddressRow = 45001;  // of the customer service
    // The rows of the addresses follow the order of SettingLink from CustomerService on: that one
    // has 45001, Community 45002 and Rules 45005. Notice comes before them and has no row, so its
    // value of row goes unused.
    const uint32_t row = firstAddressRow + uint32_t(link) - uint32_t(SettingLink::CustomerService);
    if (link == SettingLink::Notice)
        UILogic::OnShowNoticePopup([](const Ref<Texture>& picture) { UIMgr::Open<UICDNPopup>({picture}); });
    else if (link == SettingLink::CustomerService)
        UILogic::ShowAndroidServiceCenter(row, {});
    else
        UILogic::ShowOpenURL(row, {});
}

void SettingPanel::Init() {
    constexpr uint32_t languagesRow = 70000001;
    // The layer set here is undone by PrevShopLayer on closing, so the two lines belong together.
    SoundMgr::SetShopLayer(eSoundLayer::UI);
    onClose.push_back(SoundMgr::PrevShopLayer);
    onClick(CloseButton, eUISoundCommon::Close, bind<&SettingPanel::Close>(this));
    onClick(CouponButton, eUISoundCommon::Confirm, bind<&SettingPanel::redeemCoupon>(this));
    onClick(ServerButton, eUISoundCommon::Confirm, bind<&SettingPanel::leaveServer>(this));
    for (size_t i = 0; i < LinkButtons.size(); ++i)
        onClick(LinkButtons[i], eUISoundCommon::Confirm, [i] { follow(SettingLink(i)); });
    ToggleTab->Init(tab_, bind<&SettingPanel::ShowTab>(this));
    LanguageTab->Init_NoChangeInit(0, bind<&SettingPanel::chooseLanguage>(this));
    // Bit i switches language tab i: a value of 5 offers the first and the third but not the
    // second.
    const int64_t offered = LowDataMgr::GetConfigValue(languagesRow, ~0);  // a bit for each
    for (int32_t i = 0; i < int32_t(LanguageTab->ToggleDatas.size()); ++i)
        LanguageTab->ActiveTab(i, (offered >> i & 1) != 0);
    // Presets count from 1 and tabs from 0, hence the added one.
    PresetTab->Init_NoChangeInit(0,
                                 [](int32_t index) { SettingPanelFunction::SetQualityAllLevel(index + 1); });
    // A quality row can be changed by itself, after which the preset tab may no longer apply.
    onEvent<&SettingPanel::showPreset>(this, SettingChanged);
    onHide.push_back(saveSettings);
    onClose.push_back(saveSettings);
}

void SettingPanel::LateInit() {
    UIBasePanel::LateInit();
    ShowTab(tab_);
}

// The program may be ended while it is in the background, so the settings are saved on the way
// there.
void SettingPanel::onPause(bool paused) {
    if (paused) saveSettings();
}

// Also serves to redraw the current tab, as it reads every text and value anew.
void SettingPanel::ShowTab(int32_t tab) {
    tab_ = tab;
    std::vector<const SettingEntry*> entries;
    // The rows keep the order of settingEntries. Pointers to the entries may be kept, because that
    // table is static.
    for (const SettingEntry& entry : settingEntries())
        if (entry.tab == SettingTab(tab)) entries.push_back(&entry);
    const auto rows = Rows->Refresh<SettingRowItem>(entries.size());
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(*entries[i]);
    View->resetPosition();

    PresetGroup->setActive(SettingTab(tab) == SettingTab::Graphics);
    showPreset();
    AccountGroup->setActive(SettingTab(tab) == SettingTab::Account);
    // These two groups are inside AccountGroup, so they need both their own switch and the Account
    // tab to be seen.
    for (const auto& group : {CouponGroup, LinkGroup}) group->setActive(!Auth::instance().HideMenu);
    // A language with a higher value than CN marks the tab of CN, which keeps the index within the
    // three tabs.
    LanguageTab->VisualSet(int32_t(std::min(LowDataMgr::LocaleLanguage, eLocaleLanguage::CN)));
}

// Marks a preset only if the five qualities are just what SetQualityAllLevel would set for it. Two
// of them have three steps, so for level 3 they must be 2 while the others are 3. Any other
// mixture gives -1 and no preset is marked.
void SettingPanel::showPreset() {
    const int32_t level = get(Setting::QualityBtn1), ofThree = std::min(level, 2);
    const bool isUniform = get(Setting::QualityBtn2) == ofThree && get(Setting::QualityBtn3) == ofThree &&
                           get(Setting::QualityBtn4) == level && get(Setting::QualityBtn5) == level;
    PresetTab->VisualSet(isUniform ? level : -1);
}

void SettingPanel::chooseLanguage(int32_t index) {
    constexpr uint32_t failedText = 91450012;
    if (!SettingPanelFunction::changeLanguage(eLocaleLanguage(index))) refuseWith(failedText);
    // Needed in both cases: after a change the row texts must be fetched in the new language, and
    // after a failure the tab must go back to the language still in use.
    ShowTab(tab_);
}

void SettingPanel::leaveServer() {
    constexpr uint32_t questionText = 91450099;
    // Asked before the question, so that a character in battle does not get to see it.
    if (UILogic::OnCharacterBattleCheck(true)) return;
    askPlayer(GetLocale(questionText), [] {
        if (UILogic::OnCharacterBattleCheck(true)) return;  // it may have been struck meanwhile
        saveSettings();
        // The login type is set before the logout, so that it is already there when the logout
        // begins.
        NetData::instance()->GameClientLoginType = eGameClientLoginType::MoveServerSelect;
        UILogic::GameLogout();
    });
}

void SettingPanel::redeemCoupon() {
    constexpr uint32_t invalidText = 10005378, redeemedText = 10004416;
    std::string code = CouponInput->value();
    // Spaces are dropped before the length is taken, so a code typed in groups is accepted: "ABCD
    // EFGH" counts as 8.
    std::erase(code, ' ');
    // From 6 to 10 characters, or exactly 12; 11 is refused.
    const bool hasLength = (code.size() >= 6 && code.size() <= 10) || code.size() == 12;
    if (!hasLength || !UILogic::StrCouponCheck(code)) return refuseWith(invalidText);
    // Asked last, so a code of the wrong form is refused as invalid and does not reach the limit
    // on how often one may be sent.
    if (!UILogic::GetRefreshTime(2, "CouponRefreshTime").isFlag) return refuseWith(texts::waitAMoment);
    // The answer may come after the screen is gone, so the handler holds the input field itself,
    // not the panel, and tests it first. The field is emptied whether or not the coupon was
    // redeemed.
    const auto done = [input = CouponInput](bool isRedeemed) {
        if (input) input->setValue("");
        if (isRedeemed) tellPlayer(redeemedText);
    };
    MClient::Coupon(code, UILogic::replyTo(done, UILogic::Wait::Unchecked));
}

}  // namespace halvard
