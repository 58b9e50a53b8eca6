#pragma once

// Base64 with the standard alphabet and padding.

#include <optional>
#include <string>
#include <string_view>

namespace halvard {

std::string encodeBase64(std::string_view bytes);

// White space in the text is ignored; nothing if it is no Base64. Works within the given text's memory.
std::optional<std::string> decodeBase64(std::string text);

}  // namespace halvard
