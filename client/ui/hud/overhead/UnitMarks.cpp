/*
 * Connects a unit with the board that draws its name plate, damage numbers and gains, and keeps
 * the quest mark over a monster. The plate is the board's and may pass to another unit, so it is
 * looked up through plate(), which compares the Suid. Names are shown and hidden through
 * SetShowNaming() and UpdateUnitName(). While there is no board, a name is asked for again later,
 * whereas numbers and gains are dropped.
 */
#include "client/world/units/UnitMarks.h"

#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/settings/Settings.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/world/Collider.h"

namespace halvard {

static bool isSelected(const Unit& unit) {
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    return hero && hero->targets.TargetUnitSuid == unit.Suid;
}

// Hiding a name goes through this test too, so such a unit keeps its plate when it is neither
// scanned nor selected.
static bool alwaysHasName(const Unit& unit) {
    return unit.isHolything() || unit.IsMain || (unit.isPlayer() && get(Setting::CharacterBtn4) == 0);
}

Ref<UnitNameUI> UnitMarks::plate() const {
    return _UnitNameUI && _UnitNameUI->nSuid == unit_.Suid ? _UnitNameUI : nullptr;  // the board reuses them
}

void UnitMarks::SetShowNaming(bool isShown) {
    _IsShowNaming = isShown || unit_.isHolything();
    if (_IsShowNaming) return UpdateUnitName();
    // Only a plate that is still this unit's is hidden; otherwise another unit would lose its
    // name. The reference is dropped in either case.
    if (plate()) _UnitNameUI->object()->setActive(false);
    _UnitNameUI = nullptr;
}

void UnitMarks::UpdateUnitName() {
    const auto board = GameInfoBase::board();
    if (!board) {
        // The flag lets one retry wait at a time, however often the name is asked for meanwhile.
        if (std::exchange(waitsForBoard_, true)) return;
        return unit_.later(2, [this] {
            waitsForBoard_ = false;
            // The name may have been switched off during the wait. NPCs pass without the flag,
            // because ShowNameUI() shows their names without setting it.
            if (_IsShowNaming || unit_.isNpc()) UpdateUnitName();
        });
    }
    // An active plate is only rewritten. A hidden one, or one that went to another unit, is asked
    // for anew.
    if (plate() && _UnitNameUI->object()->activeSelf()) return _UnitNameUI->UpdateName();
    _UnitNameUI = board->ShowUnitName(&unit_);
}

void UnitMarks::ShowNameUI() {
    if (alwaysHasName(unit_))
        SetShowNaming(true);
    else if (unit_.isNpc())
        UpdateUnitName();
}

void UnitMarks::SetNameScanText(bool isActive, int32_t idx) {
    if (!plate()) return;
    _UnitNameUI->AddScanNumText(isActive, idx);
    // This comes after AddScanNumText(), which clears the isScanTarget that hideNameUnlessKept()
    // reads.
    if (!isActive && _IsShowNaming) hideNameUnlessKept();
}

bool UnitMarks::isScanName() const {
    return plate() && _UnitNameUI->object()->activeSelf() && _UnitNameUI->isScanTarget;
}

void UnitMarks::hideNameUnlessKept() {
    if (!isScanName() && !isSelected(unit_) && !alwaysHasName(unit_)) SetShowNaming(false);
}

// Can be called repeatedly: the mark is spawned once and then only moved, and it is freed when the
// monster is dead or no longer wanted by a quest.
void UnitMarks::OnRefreshQuestMonsterCheck() {
    if (!unit_.isEnemy()) return;
    if (unit_.isDead() || !UIQuestHelper::isQuestMonster(unit_.MyUnitInfo->Cid))
        return OnDisableQuestEffect();
    if (!QuestEffectMain)
        QuestEffectMain = unit_.effects.SpawnEffect("Effect_QuestMark_Main", LinkPoint::Root);
    // If the effect could not be spawned, the next call tries again.
    if (!QuestEffectMain) return;
    const float height = unit_.body.collider() ? unit_.body.collider()->size().y : 1;
    const bool hasName = isSelected(unit_) || isScanName();
    // The mark moves up to clear the name: over a collider 2 high it sits at 3.5 with a name and
    // at 2.5 without.
    QuestEffectMain->setLocalPosition({0, height + (hasName ? 1.5f : 0.5f), 0});
}

void UnitMarks::OnDisableQuestEffect() {
    // The field is emptied in the same step, so a later refresh spawns a new effect and does not
    // move a freed one.
    unit_.effects.Free(std::exchange(QuestEffectMain, nullptr));
}

void UnitMarks::showDamage(uint32_t damage, bool isCri, bool isMiss) {
    // A critical hit depends on its own setting alone. Other hits show if they did damage; a miss
    // or a zero shows only over players, and only while EvadePlotter is 0.
    const bool isShown =
        isCri ? get(Setting::DamagePlotter) == 0
              : (damage > 0 && !isMiss) || (unit_.isPlayer() && get(Setting::EvadePlotter) == 0);
    if (const auto board = GameInfoBase::board(); board && isShown)
        board->ShowDamage(&unit_, damage, isCri, isMiss);
}

void UnitMarks::TakeExp(uint64_t count) {
    if (const auto board = GameInfoBase::board()) board->ShowDropCountExp(unit_, count);
}

void UnitMarks::TakeFlorin(uint64_t count) {
    if (const auto board = GameInfoBase::board()) board->ShowDropCountFlorin(unit_, count);
}

void UnitMarks::TakeDungeonCoin(uint32_t tid, uint64_t count) {
    if (const auto board = GameInfoBase::board()) board->ShowDropCountDungeonCoin(unit_, tid, count);
}

void UnitMarks::TakeResist() {
    if (const auto board = GameInfoBase::board()) board->ShowResist(&unit_);
}

void UnitMarks::TaskShareTarget(int32_t inType) {
    if (const auto board = GameInfoBase::board()) board->ShowShareTarget(unit_.object(), inType);
}

void UnitMarks::release() {
    if (const auto board = GameInfoBase::board()) board->DisableName(unit_.object());
}

}  // namespace halvard
