#pragma once

// Names of things in the colour of their grade.

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"

namespace halvard {

namespace UILogic {

// The name of a grade itself.
std::string GetGradeLocale(uint32_t grade);  // "All" for what is no grade
std::string gradeName(int32_t grade, bool colored);
std::string GetGradeName(int32_t grade,
                         std::same_as<bool> auto AddColor) {  // a template takes no text for a flag
    return gradeName(grade, AddColor);
}
std::string GetCharacterInfoSetGradeName(uint32_t setGrade);

std::string GetCardGradeName(int32_t grade, std::string_view text);  // empty for what is no grade
std::string GetGradeName(int32_t grade, std::string_view text);      // unchanged for what is no grade
std::string GetGradeName(std::string_view colorCode, std::string_view text);
// Whether the chat shows it in its own ChatUiColor instead.
bool hasChatColor(Row<ItemLowData::ItemInfoInfo> item);

struct GradedName {
    int32_t grade = 0;
    std::string name;  // "+3 Sword"

    std::string colored() const { return GetGradeName(grade, name); }
};
// Also of cards. Nothing without a row.
std::optional<GradedName> gradedNameOf(eItemType kind, uint64_t tid, uint32_t enchant = 0);

}  // namespace UILogic
}  // namespace halvard
