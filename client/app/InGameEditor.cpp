/*
 * Notes the system's language at start and reads the build number from a packaged resource,
 * logging an error if it is absent or malformed.
 */
#include "client/app/InGameEditor.h"

#include <charconv>

#include "engine/content/Assets.h"
#include "engine/core/Log.h"

namespace halvard {

COMPONENT(InGameEditor)

void InGameEditor::Init() {
    Immortal::Init();
    systemLanguage = halvard::systemLanguage();

    auto file = resource<Data>("BuildVersion");
    const std::string text = file ? file->bytes() : "";
    if (text.empty()) return logError("[CustomMsg]  [Build Version] BuildVersion is not found.");
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), BuildVersion);
    // Only spaces and line ends may follow the number: "1042\n" passes, "1042b" does not.
    if (error == std::errc() && text.find_first_not_of(" \r\n", size_t(end - text.data())) == text.npos)
        return logMessage("[BuildVersion] " + std::to_string(BuildVersion));
    // For "1042b" from_chars has already stored 1042, so it is taken back.
    BuildVersion = 0;
    logError("[CustomMsg]  [Build Version] Failed to parse build version(" + text + ")");
}

}  // namespace halvard
