/*
 * Gives each method of GameInfoBase a body that just invokes NOT_BUILT with its name; if control
 * returns from that in board, the caller receives an empty reference.
 */
#include "client/world/stage/GameInfoBase.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void GameInfoBase::onStart() {
    NOT_BUILT("GameInfoBase.onStart");
}

void GameInfoBase::GameStart() {
    NOT_BUILT("GameInfoBase.GameStart");
}

void GameInfoBase::GachaJackpotCheck(float /*delay*/, Action<> /*onSuccess*/, Action<> /*onCancel*/,
                                     bool /*showCancelBtn*/, const std::string& /*text*/) {
    NOT_BUILT("GameInfoBase.GachaJackpotCheck");
}

Ref<InGameBoardPanel> GameInfoBase::board() {
    NOT_BUILT("GameInfoBase.board");
    return {};
}

}  // namespace halvard
