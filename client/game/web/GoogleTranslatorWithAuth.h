#pragma once

// Translates chat lines, at the web service that the build names.

#include <optional>
#include <string>

#include "engine/objects/Action.h"

namespace halvard::GoogleTranslatorWithAuth {

// Into the language of this code, as "de"; the service finds out from which. Nothing if there is no
// translation.
void TranslateText(const std::string& targetLanguage, const std::string& text,
                   Action<std::optional<std::string>> callback);

}  // namespace halvard::GoogleTranslatorWithAuth
