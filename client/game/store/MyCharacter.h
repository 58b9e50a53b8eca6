#pragma once

// What the tables say of the character that is logged in.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eClassType : uint32_t;

namespace UILogic {

uint32_t CharacterLv();  // 0 if there is none

// Classes are the bits of eClassType; 0 if there is none.
uint32_t GetMyClassType2();
inline eClassType GetMyClassType() {
    return eClassType(GetMyClassType2());
}
uint32_t GetMyCharacterClassType();  // of its unit in the stage

// Of the stage where it is; none before a character is logged in, or if the tables do not know it.
Row<StageLowData::StageInfoInfo> GetStageInfo();

constexpr bool ContainsClass(uint32_t ClassList, uint32_t MyClass) {
    return (ClassList & MyClass) != 0;
}
inline constexpr uint32_t allClasses = 0x1f;
constexpr bool isAllUseClass(uint32_t UseClass) {
    return (UseClass & allClasses) == allClasses;
}

}  // namespace UILogic
}  // namespace halvard
