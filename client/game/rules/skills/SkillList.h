#pragma once

// What the tables tell the skill screen.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

struct SkillData {
    Row<SkillLowData::SkillInfoInfo> row;
    bool IsLearn = false;
};
std::vector<SkillData> GetSkillList();  // of the character's class, in the order of the screen

std::string skillTitle(const SkillLowData::SkillInfoInfo& skill);  // its name and tier

// All ways to one of its books.
struct SkillBookSources {
    std::vector<Row<DropLowData::DropLocationInfoInfo>> drops;  // one of each monster
    uint32_t recipe = 0, product = 0, hint = 0;                 // of the first book that has one
};
SkillBookSources skillBookSources(uint32_t skillTid);

}  // namespace halvard
