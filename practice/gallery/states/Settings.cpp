/*
 * Shows the settings panel after login, one state for each listed tab. All states are instances of
 * one template, with the tab fixed at compile time, so each is a function without parameters.
 */
#include "client/ui/settings/SettingPanel.h"
#include "client/ui/settings/SettingRows.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

// The tab is chosen by number, so the values of SettingTab must agree with the order of the
// panel's toggles. The click follows the opening at once, without a pause.
template <SettingTab tab>
static void openSettings() {
    UIMgr::Open<SettingPanel>()->ToggleTab->OnEventClickToggle(int32_t(tab));
}

GALLERY(Settings, state<SettingPanel>("combat", openSettings<SettingTab::Combat>).in(practice::loggedIn),
        state<SettingPanel>("potions", openSettings<SettingTab::Potions>).in(practice::loggedIn),
        state<SettingPanel>("loot", openSettings<SettingTab::Loot>).in(practice::loggedIn),
        state<SettingPanel>("display", openSettings<SettingTab::Display>).in(practice::loggedIn),
        state<SettingPanel>("notices", openSettings<SettingTab::Notices>).in(practice::loggedIn),
        state<SettingPanel>("graphics", openSettings<SettingTab::Graphics>).in(practice::loggedIn),
        state<SettingPanel>("sound", openSettings<SettingTab::Sound>).in(practice::loggedIn),
        state<SettingPanel>("account", openSettings<SettingTab::Account>).in(practice::loggedIn))

}  // namespace halvard::gallery
