#pragma once

// The web service that translates lines of chat. This one knows no language: it only tells into which one it
// was asked to translate.

#include <optional>
#include <string>

namespace halvard::practice {

// Nothing for another path.
std::optional<std::string> answerTranslation(std::string_view path, std::string_view form);

}  // namespace halvard::practice
