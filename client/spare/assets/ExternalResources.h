#pragma once

// Assets that a scene object will need, to load them ahead of use.

#include <vector>

#include "client/assets/AssetSetting.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

struct ExternalResourceLibrary : Component {
    std::vector<AssetSetting> ExternalAssets;
    FIELDS(ExternalResourceLibrary, ExternalAssets)

    // Each asset is listed once. A setting without both names is refused, with an error in the log.
    void Add(const AssetSetting& setting);
    void Add(std::string_view bundleName, std::string_view assetName);
};

class ExternalResourceLoader {
public:
    void Add(const Ref<SceneObject>& gobject);  // its library, if it has one
    void AddResourceLibrary(const ExternalResourceLibrary& library);

    void LoadExternalResource();
    int32_t TotalResourceCount() const { return int32_t(assets_.size()); }
    float LoadingProgress() const;  // 0 to 1

private:
    std::vector<AssetSetting> assets_;
    int32_t loadedCount_ = 0;
};

}  // namespace halvard
