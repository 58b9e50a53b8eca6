#include "client/world/stage/GameInfoBase.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void GameInfoBase::onStart() {
    NOT_BUILT("GameInfoBase.onStart");
}

}  // namespace halvard
