#pragma once

// Names and pictures of items and of their kinds. What has none gives an empty text.

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/objects/Object.h"

namespace halvard {

class Sprite;

namespace UILogic {

// For an id of any of the four item tables.
int32_t GetItemType(uint32_t tid);  // an eItemType, or UIConstants::ErrorNum
std::string GetItemName(uint32_t tid);

std::string GetItemTypeName(uint32_t itemType);
std::string GetCategoryName(uint32_t categoryType, uint32_t categoryKind);  // in the trade market
std::string GetEquipmentSlotTypeName(uint32_t slotType);

// White, or red for what cannot be had. The colour is left open.
std::string GetEnableColorString(std::string_view text, bool enable);

// The picture of a stack item; without a row the sprite stays as it is.
void SetSprite(uint32_t itemTid, const Ref<Sprite>& sprite, float size = 1, bool pixelPerfect = false);
inline constexpr auto& SetGoldSprite = SetSprite;

}  // namespace UILogic
}  // namespace halvard
