#pragma once

// The sample content straight from the build's folder, without a content host and without the start.

#include <filesystem>

namespace halvard::gallery {

// The packaged resources with their texts, and bundles.
void mountContent(const std::filesystem::path& build, std::string_view names = {});
// Those whose names begin so, but for those of tables.
void mountBundles(const std::filesystem::path& build, std::string_view names);
void loadBuiltTables(const std::filesystem::path& build);

}  // namespace halvard::gallery
