#pragma once

// Chooses the units at which a skill of the main character is aimed.

#include <cstdint>
#include <vector>

namespace halvard {

namespace SearchSkillTargetlLogic {

// Suids: the selected target of an area first, then the nearest; as many as its largest ability takes.
std::vector<uint32_t> GetSearchSkillTarget(uint32_t inSkillTid);

}  // namespace SearchSkillTargetlLogic
}  // namespace halvard
