#pragma once

// What shows over a unit: its name, the mark of a quest, and what floats up from it. Without the stage's
// board nothing floats, and the name is tried again after two seconds. It is done in client/ui/hud/overhead/.

#include <cstdint>

#include "engine/objects/Object.h"

namespace halvard {

class SceneObject;
class Unit;
class UnitNameUI;

class UnitMarks {
public:
    explicit UnitMarks(Unit& unit) : unit_(unit) {}

    Ref<UnitNameUI> plate() const;  // none unless it has one
    bool IsShowNaming() const { return _IsShowNaming; }
    void SetShowNaming(bool isShown);  // a holy thing always shows its name
    void UpdateUnitName();             // shows the plate, or draws it anew
    void ShowNameUI();                 // if units of its kind always have one

    // Its number in the list of targets nearby.
    void SetNameScanText(bool isActive, int32_t idx);
    bool isScanName() const;
    void hideNameUnlessKept();  // as that of a target is

    void OnRefreshQuestMonsterCheck();
    void OnDisableQuestEffect();

    void showDamage(uint32_t damage, bool isCri, bool isMiss);
    void TakeExp(uint64_t count);
    void TakeFlorin(uint64_t count);
    void TakeDungeonCoin(uint32_t tid, uint64_t count);
    void TakeResist();
    void TaskShareTarget(int32_t inType);  // 1 of the party, 2 of the raid

    void release();

private:
    Unit& unit_;
    Ref<UnitNameUI> _UnitNameUI;
    bool _IsShowNaming = false, waitsForBoard_ = false;
    Ref<SceneObject> QuestEffectMain;
};

}  // namespace halvard
