/*
 * Resets the shared settings, then replaces them with those read from a JSON asset; if that is
 * absent, of another type or unreadable, the defaults from the header stay.
 */
#include "client/assets/GlobalGameParameterSettings.h"

#include "client/assets/UniversalAssetManager.h"
#include "engine/content/Assets.h"
#include "engine/data/Json.h"

namespace halvard {

constexpr std::string_view kBundle = "gamesettings", kAsset = "GlobalGameSettings";

void GlobalGameParameterSettings::Load() {
    instance() = {};
    auto& assets = UniversalAssetManager::Instance();
    if (!assets.HasAsset(kBundle, kAsset)) return;
    if (auto file = cast<Data>(assets.GetAsset(kBundle, kAsset, ".asset")))
        instance() = fromJson<GlobalGameParameterSettings>(file->bytes(), kAsset).value_or(instance());
}

}  // namespace halvard
