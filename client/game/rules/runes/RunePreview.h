#pragma once

// What a rune grants, and what its next level brings.

#include <string>
#include <vector>

#include "client/net/protocol/forward/items.h"

namespace halvard {

// What the next level does to the sub options: nothing, raise one of them, or add one.
enum class RuneSubOptionAddType { None, OptionEnchant, OptionAdd };
RuneSubOptionAddType nextSubOptionOf(const RuneInfo& rune);

struct RuneOptionLine {
    std::string name, value, next;
};
struct RunePreview {
    std::string mainTitle, subTitle;  // the skill that it changes; what happens to the sub options
    std::vector<RuneOptionLine> main, sub;
};
RunePreview previewOf(const RuneInfo& rune);

}  // namespace halvard
