#pragma once

// Leads from one scene of the client to another.

#include "engine/core/Action.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

enum class SceneAction { GO_LOGIN, GO_STAGE, GO_EMPTYSCENE };

namespace SceneManagerCustom {

// Calls back when the scene stands.
inline void ActionEvent(SceneAction, Action<> = {}) {
    NOT_BUILT("SceneManagerCustom.ActionEvent");
}

}  // namespace SceneManagerCustom
}  // namespace halvard
