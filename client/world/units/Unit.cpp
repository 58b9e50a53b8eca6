#include "client/world/units/Unit.h"

#include "engine/core/NotBuilt.h"
#include "engine/core/SceneObject.h"
#include "engine/world/Navigation.h"

namespace halvard {

bool Unit::CalculatePath(Vec3 targetPos) {
    const auto agent = object()->get<NavAgent>();
    if (!agent || !agent->path(targetPos, movePath)) return false;
    TargetPos = movePath.back();
    return true;
}

void Unit::ChangeState(UnitState) {
    NOT_BUILT("Unit.ChangeState");
}

void Unit::NpcFunctionDelete() {
    NOT_BUILT("Unit.NpcFunctionDelete");
}

void Unit::ShowTalking() {
    NOT_BUILT("Unit.ShowTalking");
}

Ref<Unit> Unit::TargetUnit() const {
    NOT_BUILT("Unit.TargetUnit");
    return nullptr;
}

Row<SkillLowData::BuffInfo> Unit::GetBuffByBuffFunction(uint32_t /*function*/) const {
    NOT_BUILT("Unit.GetBuffByBuffFunction");
    return nullptr;
}

void Unit::RequestToInstantiateWeapon() {
    NOT_BUILT("Unit.RequestToInstantiateWeapon");
}

Ref<SceneObject> Unit::SpawnEffect(Row<EffectLowData::EffectInfo>, float) {
    NOT_BUILT("Unit.SpawnEffect");
    return nullptr;
}

void Unit::SpawnEffectBottom(std::string_view /*effect*/, Vec3 /*offset*/, float /*size*/) {
    NOT_BUILT("Unit.SpawnEffectBottom");
}

void Unit::TakeFlorin(uint64_t /*count*/) {
    NOT_BUILT("Unit.TakeFlorin");
}

void Unit::TakeExp(uint64_t /*count*/) {
    NOT_BUILT("Unit.TakeExp");
}

void Unit::TakeDungeonCoin(uint32_t /*tid*/, uint64_t /*count*/) {
    NOT_BUILT("Unit.TakeDungeonCoin");
}

void Unit::OnDropItem(const Ref<SceneObject>& /*from*/, eItemType, uint32_t /*tid*/) {
    NOT_BUILT("Unit.OnDropItem");
}

void Unit::forgetOpponents() {
    NOT_BUILT("Unit.forgetOpponents");
}

void Unit::playIdleAnim(float /*crossFade*/) {
    NOT_BUILT("Unit.PlayAnim");
}

void Unit::SetBuff(const Rec<BuffInfo>&) {
    NOT_BUILT("Unit.SetBuff");
}

}  // namespace halvard
