#pragma once

// The buffs that the server has told of one unit: at most one of each group.

#include <span>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/stats.h"
#include "engine/objects/Object.h"

namespace halvard {

class SceneObject;
class Unit;

namespace UILogic {
int32_t GetBuffSortIndex(Row<SkillLowData::BuffInfo> row);  // harmful ones are lower
}

struct Buff {
    Rec<BuffInfo> m_BuffInfo;
    Row<SkillLowData::BuffInfo> m_BuffTableInfo;  // always there
    int32_t SortIndex = 0;
    Ref<SceneObject> mEffectObject;  // until its removal or its newest end
    uint32_t refresh = 0;            // tells the newest end from earlier ones

    bool IsFurious() const;
    float GetBuffDuration() const;  // seconds left; 0 if its end cannot be read
};

class BuffController {
public:
    using Tids = std::span<const uint32_t>;

    explicit BuffController(Unit& unit) : ParentUnit(unit) {}

    std::vector<Buff> Buffs;

    void SetBuff(const Rec<BuffInfo>& record);  // adds, refreshes or removes
    void AllDestroy();

    // None if there is none; good until the next change.
    const Buff* GetBuff_BuffGroup(uint32_t group) const;
    const Buff* GetBuffByBuffFunction(uint32_t function) const;  // one that has not run out

    // Whether it has one of these; one of their groups at their level or above; one of these or a higher one.
    bool GetIsBuffActive(Tids tids) const;
    bool GetIsBuffGroupActive(Tids tids) const;
    bool GetIsBuffTidAndGroupActive(Tids tids) const;

    bool PossibleMove() const;
    bool PossibleControl() const;
    bool HasFuriousBuff() const;

private:
    void AddBuff(const Rec<BuffInfo>& record, Row<SkillLowData::BuffInfo> row);
    void showUntilEnd(Buff& buff);
    void DestroyEffect(Buff& buff);
    bool hasGroupAbove(Tids tids, int levels) const;

    Unit& ParentUnit;
    uint32_t refreshes_ = 0;
};

}  // namespace halvard
