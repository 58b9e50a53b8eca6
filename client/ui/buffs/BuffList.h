#pragma once

// What the popup of buffs lists.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Math.h"
#include "engine/objects/Object.h"
#include "engine/text/DateTime.h"

namespace halvard {

class Unit;

struct BuffItemInfo {
    std::string Name, ActionDes, BuffDesc, BuffContents;  // BuffContents tells what it changes
    std::string IconName;
    DateTime BuffTime;  // its end
    bool isTimed = false, isHotTime = false;
    Row<SkillLowData::BuffInfo> BuffTableInfo;  // only of buffs

    bool isCounted() const;  // by an item that the character holds, in place of its time
    bool countsDown() const { return isTimed && !isCounted(); }
    Color frameColor() const;
};

// In the order of the list. Without an owner there are no buffs.
std::vector<BuffItemInfo> passingBuffs(const Ref<Unit>& owner);  // and the bonus hours
std::vector<BuffItemInfo> lastingBuffs(const Ref<Unit>& owner);  // and what the collections grant

}  // namespace halvard
