#pragma once

// Small questions about items and their stats.

#include <cstdint>

namespace halvard {

class LowMainObject;
struct StatInfoTextInfo;

// "Not" is for items that are not used by themselves, such as scrolls.
enum class eActionType { Equip, UnEquip, Change, Use, Appraise, Not };

namespace UILogic {

// What a second tap on an owned thing does.
eActionType actionOf(const LowMainObject& thing);
uint32_t actionText(eActionType action);  // its id; 0 for none
// The class bit that decides whether the character can wear or use it: weapons go by its present shape.
uint32_t myClassFor(const LowMainObject& thing);

// Whether two sets of bits share one.
constexpr bool GetLimitedUseType(uint32_t inOrgType, uint32_t inTargetType) {
    return (inOrgType & inTargetType) != 0;
}

// For a stable sort: physical defence first, then magic defence.
bool EquipPhysicalDefenseCompare(const StatInfoTextInfo& x, const StatInfoTextInfo& y);

}  // namespace UILogic
}  // namespace halvard
