#pragma once

// The attributes of weapons and monsters: 1 fire, 2 water, 3 earth, 4 wind, 5 lightning, 6 dark, 7 holy.

#include "client/data/Locale.h"
#include "client/data/UIConstants.h"

namespace halvard::UILogic {

inline constexpr uint32_t elementCount = 7;
constexpr bool isElement(uint32_t attribute) {
    return attribute >= 1 && attribute <= elementCount;
}

// Also names 0, the lack of one.
inline std::string GetAttrTypeName(uint32_t attribute) {
    constexpr uint32_t noneText = 5281;
    return attribute <= elementCount ? GetLocale(noneText + attribute) : "ERROR";
}
inline std::string GetElementName(uint32_t attribute) {
    return isElement(attribute) ? GetAttrTypeName(attribute) : "";
}
// As the weakness of a monster.
inline std::string GetAttributeStr(uint32_t attribute) {
    constexpr uint32_t fireText = 5201;
    return isElement(attribute) ? GetLocale(fireText + attribute - 1) : "";
}
constexpr Color GetAttrFontColor(uint32_t attribute) {
    return UIConstants::attrFontColorType[attribute];
}

}  // namespace halvard::UILogic
