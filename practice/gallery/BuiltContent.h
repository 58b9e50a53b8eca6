#pragma once

// The sample content straight from the build that this program belongs to, without a content host and without
// the start.

#include <filesystem>

namespace halvard::gallery {

std::filesystem::path buildFolder();

// The packaged resources with their texts, and bundles.
void mountContent(std::string_view names = {});
// Those whose names begin so, but for those of tables.
void mountBundles(std::string_view names);
void loadBuiltTables();

}  // namespace halvard::gallery
