#pragma once

// Whose effects and sounds count as the player's own. While nobody is named, everybody's do.

#include <vector>

#include "client/base/Singletons.h"

namespace halvard {

class MotionManager : public LazySingleton<MotionManager> {
public:
    bool IsPermissionEnable = false;  // the player wants no others

    void Initialize() {}

    bool CheckPermission(const Ref<SceneObject>& actor) const;
    bool mayShow(const Ref<SceneObject>& actor) const {
        return !IsPermissionEnable || CheckPermission(actor);
    }
    void AddPermition(const Ref<SceneObject>& actor);
    void RemovePermition(const Ref<SceneObject>& actor) { std::erase(mPermissions, actor); }
    void ClearPermition() { mPermissions.clear(); }

private:
    std::vector<Ref<SceneObject>> mPermissions;
};

}  // namespace halvard
