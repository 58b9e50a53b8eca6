/*
 * Picks the table row that gives a monster its model, grade and size, and shows or hides the
 * pieces of a holy thing as it stands or falls.
 */
#include "client/world/units/Enemy.h"

#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/MonsterWarLowData.h"

namespace halvard {

void Enemy::RequestToInstantiateModel() {
    const auto take = [this](const auto& row, uint8_t bleeds) {
        _ResourcesInfo = LowDataMgr::GetResourcesInfo(row.UnitResourceID);
        Grade = row.MonsterGrade;
        ShowBloodEffect = bleeds == 1;
        requestForm(row.Scale, row.BoxColliderSize);
    };
    monster = LowDataMgr::GetEnemyInfo(MyUnitInfo->Cid);
    body.alwaysAnimates = monster && monster->ForcedAniPlay == 1;
    // The fighter's row goes before the monster's; with neither, no form is requested.
    if (const auto fighter = LowDataMgr::GetBattleMonsterInfoInfo(MyUnitInfo->Cid))
        take(*fighter, fighter->MbBloodEffect);
    else if (monster)
        take(*monster, monster->McBloodEffect);
}

COMPONENT(HolythingChild)

void HolythingChild::OnUnitInit() {
    // A timer left from an earlier ruin would otherwise still hide the piece.
    cancel("hide");
    object()->setActive(HolythingChildObjectType == eHolythingChildObjectType::Normal);
}

void HolythingChild::OnHolythingDemolition(double LifeTimeSecond) {
    // A piece of the ruin that already shows keeps its first timer.
    if (HolythingChildObjectType != eHolythingChildObjectType::Demolition || object()->activeSelf()) return;
    object()->setActive(true);
    after(float(LifeTimeSecond), "hide", [this] { object()->setActive(false); });
}

}  // namespace halvard
