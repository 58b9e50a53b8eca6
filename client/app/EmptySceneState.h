#pragma once

#include <array>
#include <string_view>

namespace halvard {

struct EmptySceneState {
    // The map bundles: loaded for the stage that needs them, and deleted when it is left.
    static constexpr std::array<std::string_view, 8> NotImportantAssetBundleNames{
        "mapsource_dungeons",   "mapsource_heathentemples", "mapsource_forgottenrelm", "mapsource_coloseum",
        "mapsource_baltisland", "mapsource_outeryisland",   "map/bg_baltmap",          "map/bg_outerymap"};
};

}  // namespace halvard
