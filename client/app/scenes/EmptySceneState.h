#pragma once

#include <array>
#include <string_view>

#include "client/services/SceneStateBase.h"

namespace halvard {

// Between two scenes: tears down the old world, loads the content of the next one and goes on by itself.
class EmptySceneState : public SceneStateBase {
public:
    // The map bundles: loaded for the stage that needs them, and deleted when it is left.
    static constexpr std::array<std::string_view, 8> NotImportantAssetBundleNames{
        "mapsource_dungeons",   "mapsource_heathentemples", "mapsource_forgottenrelm", "mapsource_coloseum",
        "mapsource_baltisland", "mapsource_outeryisland",   "map/bg_baltmap",          "map/bg_outerymap"};

    // Those of a stage, in the order in which they are loaded.
    static std::vector<std::string_view> GetMapBundleNames(uint32_t StageGroup);

    void OnEnter(Action<> completed) override;

protected:
    void OnSceneLoaded() override;

private:
    Routine LoadAssetBundleAsync();
    Routine LoadMaps();
};

}  // namespace halvard
