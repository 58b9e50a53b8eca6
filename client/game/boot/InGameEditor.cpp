/*
 * Settles the language of the texts and reads the package's build number when the component wakes.
 */
#include "client/game/boot/InGameEditor.h"

#include "engine/content/Assets.h"
#include "engine/core/Log.h"
#include "engine/services/Preferences.h"
#include "engine/text/Decimal.h"
#include "engine/text/Trimmed.h"

namespace halvard {

COMPONENT(InGameEditor)

eLocaleLanguage UILogic::GetPlayerPrefabLanguageData() {
    const std::string& version = InGameEditor::instance()->GameVersion;
    // Decides just the default for a player without a saved choice: "9.9.9" gives KR, "1.2.0"
    // gives EN.
    const bool isTest = version.find("9.9.9") != version.npos || version.find("9.9.8") != version.npos;
    const auto usual = isTest ? eLocaleLanguage::KR : eLocaleLanguage::EN;
    return eLocaleLanguage(preferences().getInt("PlayerPrefabLanguage", int32_t(usual)));
}

void InGameEditor::Init() {
    Immortal::Init();
    // Qualified, since the member of the same name hides the function here.
    systemLanguage = halvard::systemLanguage();
    LowDataMgr::LocaleLanguage = UILogic::GetPlayerPrefabLanguageData();

    auto file = resource<Data>("BuildVersion");
    const std::string text = file ? file->bytes() : "";
    if (text.empty()) return logError("[CustomMsg]  [Build Version] BuildVersion is not found.");
    const auto version = readDecimal<int32_t>(trimmed(text));
    // Text that is no number leaves 0, whereas a missing or empty resource has left the initial 8.
    BuildVersion = version.value_or(0);
    if (version) return logMessage("[BuildVersion] " + std::to_string(BuildVersion));
    logError("[CustomMsg]  [Build Version] Failed to parse build version(" + text + ")");
}

}  // namespace halvard
