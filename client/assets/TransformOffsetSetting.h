#pragma once

#include "client/base/Logger.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// Where one object lies beside another.
struct TransformOffsetSetting {
    Vec3 LocalPosition{0};
    Vec3 LocalEuler{0};  // degrees
    Vec3 LocalScale{1};
    FIELDS(TransformOffsetSetting, LocalPosition, LocalEuler, LocalScale)

    // Neither the parent's rotation nor its scale counts, and the object does not become its child.
    void Attach(const Ref<SceneObject>& parent, const Ref<SceneObject>& child) const {
        if (!child) return Logger::Error("[TransformOffsetSetting::Attach] Child transform is null.");
        child->setPosition(parent->position() + LocalPosition);
        child->setEuler(LocalEuler);
        child->setLocalScale(LocalScale);
    }
};

}  // namespace halvard
