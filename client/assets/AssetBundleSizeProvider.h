#pragma once

// The list that tells how much there is to download. It lies beside the bundles; packFolder writes it.

#include <optional>
#include <string>

#include "engine/core/TextMap.h"

namespace halvard::AssetBundleSizeProvider {

inline constexpr const char* FileName = "AssetBundleSize.json";

// Bytes by bundle name; nothing, with the reason in the log, if the text is no such list.
std::optional<TextMap<double>> Decode(const std::string& text);

}  // namespace halvard::AssetBundleSizeProvider
