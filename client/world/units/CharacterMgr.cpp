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

void CharacterMgr::DeleteUnit(uint32_t, bool) {
    NOT_BUILT("CharacterMgr.DeleteUnit");
}

void CharacterMgr::RefreshHolythingAttackTarget() {
    NOT_BUILT("PlayerController.RefreshHolythingAttackTarget");
}

void CharacterMgr::ClearAll() {
    NOT_BUILT("CharacterMgr.ClearAll");
}

void CharacterMgr::PrepareNewScene() {
    NOT_BUILT("CharacterMgr.PrepareNewScene");
}

void CharacterMgr::ResetAutoPlayModeIdleTime() {
    NOT_BUILT("CharacterMgr.ResetAutoPlayModeIdleTime");
}

void CharacterMgr::AllActive(bool) {
    NOT_BUILT("CharacterMgr.AllActive");
}

void CharacterMgr::MainPlayerActive(bool) {
    NOT_BUILT("CharacterMgr.MainPlayerActive");
}

Ref<Unit> CharacterMgr::GetUnit(uint64_t /*suid*/) {
    NOT_BUILT("CharacterMgr.GetUnit");
    return nullptr;
}

bool CharacterMgr::IsMainPlayerCasting() const {
    NOT_BUILT("CharacterMgr.IsMainPlayerCasting");
    return false;
}

bool CharacterMgr::IsMainPlayerCastingQuestTeleport() const {
    NOT_BUILT("CharacterMgr.IsMainPlayerCastingQuestTeleport");
    return false;
}

void CharacterMgr::MainPlayerCancelCasting() {
    NOT_BUILT("CharacterMgr.MainPlayerCancelCasting");
}

void CharacterMgr::MainPlayerChangeState(UnitState) {
    NOT_BUILT("CharacterMgr.MainPlayerChangeState");
}

void CharacterMgr::OnLodingComplete() {
    NOT_BUILT("CharacterMgr.OnLodingComplete");
}

}  // namespace halvard
