#pragma once

// Rules of skills and buffs.

namespace halvard {

class JsonCustomData;

namespace SkillLogic {

// True if the main character has none of the buffs that these abilities give.
bool IsBuffCheck(const JsonCustomData& abilities);

}  // namespace SkillLogic
}  // namespace halvard
