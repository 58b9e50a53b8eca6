#pragma once

#include "client/assets/AssetSetting.h"
#include "client/assets/TransformOffsetSetting.h"

namespace halvard {

// An asset that is shown beside a named child of an object.
struct AssetAttachmentSetting {
    std::string Tag;
    std::string TransformPath;  // of the child; empty for the object itself
    TransformOffsetSetting TransformOffset;
    AssetSetting Asset;
    FIELDS(AssetAttachmentSetting, Tag, TransformPath, TransformOffset, Asset)

    // A failure is told in the log.
    void Attach(const Ref<SceneObject>& top) const;
};

}  // namespace halvard
