#pragma once

// What a device is asked or shown once, and remembers.

#include <cstdint>

#include "engine/objects/Action.h"

namespace halvard {

enum class eCountryType;
enum class eLocaleLanguage : int32_t;

enum class eDeviceUsePossibleType { Not, Guest, Device, All };  // ways to sign in

namespace UILogic {

eDeviceUsePossibleType DeviceUsePossibleType();

// The callback hears whether the terms are accepted: at once if they were before.
void OnCheckAndShowUITosPanel(Action<bool> CallBack);
bool areTermsAccepted();
void OnSaveTermCheck();

void OnShowIntroStageVideo(Action<> EndCallBack);

void SetPlayerPrefabLanguageData(eLocaleLanguage language);
eLocaleLanguage GetLocaleLanguage(eCountryType country);

}  // namespace UILogic
}  // namespace halvard
