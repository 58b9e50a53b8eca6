#pragma once

// What the tables tell the skill screen.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/items/ThingSources.h"
#include "engine/core/Rec.h"

namespace halvard {

struct SkillData {
    Row<SkillLowData::SkillInfoInfo> row;
    bool IsLearn = false;
};
std::vector<SkillData> GetSkillList();  // of the character's class, in the order of the screen

std::string skillTitle(const SkillLowData::SkillInfoInfo& skill);  // its name and tier

ThingSources skillBookSources(uint32_t skillTid);  // of the first book that has one

}  // namespace halvard
