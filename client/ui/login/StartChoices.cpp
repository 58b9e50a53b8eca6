/*
 * Reads and writes the device's preferences for choices made at the start, and runs the given
 * callback once there is nothing left to ask or show. What is written is saved at once.
 */
#include "client/ui/login/StartChoices.h"

#include "client/game/boot/InGameEditor.h"
#include "client/ui/login/consent/UITosPanel.h"
#include "client/ui/start/IntroStageVideoPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/services/Preferences.h"

namespace halvard {

constexpr const char* termsKey = "OnCheckAndShowUITosPanelSaveData";

eDeviceUsePossibleType UILogic::DeviceUsePossibleType() {
    return InGameEditor::instance()->TestMode ? eDeviceUsePossibleType::All : eDeviceUsePossibleType::Device;
}

void UILogic::OnCheckAndShowUITosPanel(Action<bool> CallBack) {
    if (areTermsAccepted()) return CallBack(true);
    UIMgr::Open<UITosPanel>({CallBack});
}

// The key's presence is what counts, not its value.
bool UILogic::areTermsAccepted() {
    return preferences().has(termsKey);
}

void UILogic::OnSaveTermCheck() {
    preferences().setInt(termsKey, 1);
    preferences().save();
}

void UILogic::OnShowIntroStageVideo(Action<> EndCallBack) {
    constexpr const char* key = "IntroStageVideoPlay";
    if (preferences().getInt(key) != 0) return EndCallBack();
    // Marked before the film opens, so a film that is broken off does not come again. If the panel
    // does not open, the callback runs at once and the start goes on.
    preferences().setInt(key, 1);
    preferences().save();
    const auto film = UIMgr::Open<IntroStageVideoPanel>();
    film ? film->OnAddEndCallBack(EndCallBack) : EndCallBack();
}

void UILogic::SetPlayerPrefabLanguageData(eLocaleLanguage language) {
    preferences().setInt("PlayerPrefabLanguage", int32_t(language));
    preferences().save();
}

eLocaleLanguage UILogic::GetLocaleLanguage(eCountryType country) {
    return country == eCountryType::Taiwan ? eLocaleLanguage::CN : eLocaleLanguage::KR;
}

}  // namespace halvard
