#pragma once

// The switches of a build. The first scene may carry this component with other values. When it wakes it
// also sets the saved language, LowDataMgr::LocaleLanguage.

#include "client/base/Singletons.h"
#include "client/data/Locale.h"
#include "engine/services/Device.h"

namespace halvard {

enum class eCountryType { Korea, Taiwan };
NAMES(eCountryType, Korea, Taiwan)

struct InGameEditor : Immortal<InGameEditor> {
    bool TestMode = false;        // local sign-in, details of errors, cheats
    bool ServerTestMode = false;  // test buttons of the HUD
    bool NeedServerCommnicationLoging = false;
    bool NotGachaMode = false;      // no gacha presentations
    bool FULL_BUILD = true;         // the package may hold content bundles
    bool ExecuteLoadVideo = false;  // plays while the content loads
    bool OpenHudUIHideMenu = false;
    eCountryType CountryType = eCountryType::Korea;
    std::string GameVersion = "9.9.9";
    std::string JsonVersion = "9.9.9";
    FIELDS(InGameEditor, TestMode, ServerTestMode, NeedServerCommnicationLoging, NotGachaMode, FULL_BUILD,
           ExecuteLoadVideo, OpenHudUIHideMenu, CountryType, GameVersion, JsonVersion)

    int32_t BuildVersion = 8;  // of the package
    bool NotSound = false;     // nothing is played
    SystemLanguage systemLanguage = SystemLanguage::Unknown;

    void onStart() override;  // done in client/app/scenes/StartState.cpp

protected:
    void Init() override;
};

namespace UILogic {

eLocaleLanguage GetPlayerPrefabLanguageData();  // of all texts, as the player chose last

}  // namespace UILogic
}  // namespace halvard
