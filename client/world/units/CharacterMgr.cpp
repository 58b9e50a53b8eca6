#include "client/world/units/CharacterMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool CharacterMgr::RestoreMainPlayer() {
    NOT_BUILT("CharacterMgr.RestoreMainPlayer");
    return false;
}

bool CharacterMgr::IsMainPlayerDead() const {
    NOT_BUILT("CharacterMgr.IsMainPlayerDead");
    return false;
}

void CharacterMgr::ClearAll() {
    NOT_BUILT("CharacterMgr.ClearAll");
}

void CharacterMgr::PrepareNewScene() {
    NOT_BUILT("CharacterMgr.PrepareNewScene");
}

}  // namespace halvard
