/*
 * Turns the number of a soul into its sprite, name and colours, with one template for both enums
 * and aliases that fix the type. Sprites and colours are read straight from shared arrays, so both
 * enums must number the souls alike and the value must lie within the array. Only the name checks
 * its range.
 */
#pragma once

// Names, pictures and colours of the five souls, which are alike for polymorph and pet cards.

#include <concepts>

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"

namespace halvard::UILogic {

template <class T>
concept SoulType = std::same_as<T, ePolymorphSoulType> || std::same_as<T, ePetSoulType>;

template <SoulType Soul>
constexpr std::string_view soulSprite(Soul soul) {
    return UIConstants::polymorphSoulSpellSprite[int(soul)];
}
inline constexpr auto GetPolymorphSoulSpellSpriteName = soulSprite<ePolymorphSoulType>;
inline constexpr auto GetPetSoulSpellSpriteName = soulSprite<ePetSoulType>;

template <SoulType Soul>
std::string soulName(Soul soul) {
    constexpr uint32_t yellowText = 10003742;
    if (soul < Soul::Yellow || soul > Soul::Black) return {};
    // The texts follow each other in the order of the enum, so the soul after Yellow reads
    // 10003743.
    return GetLocale(yellowText + uint32_t(soul) - uint32_t(Soul::Yellow));
}
inline constexpr auto GetPolymorphSoulNameText = soulName<ePolymorphSoulType>;
inline constexpr auto GetPetSoulNameText = soulName<ePetSoulType>;

constexpr Color GetSoulColor(SoulType auto soul) {
    return UIConstants::SoulColor[int(soul)];
}
constexpr Color GetSoulTextColor(SoulType auto soul) {
    return UIConstants::SoulTextColor[int(soul)];
}

}  // namespace halvard::UILogic
