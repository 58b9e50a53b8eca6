#pragma once

// How a result is revealed, stage by stage. A style has a table of stages for each way to end.

#include <cstdint>
#include <span>
#include <string_view>

namespace halvard {

// What stages show and hide.
enum class EnchantPart { First, Wait, Success1, Success2, Success3, Fail, Good, Bad, Item, Remains, Max };

struct EnchantStage {
    float after = 0;                 // seconds since the stage before
    uint32_t shown = 0, hidden = 0;  // bits of EnchantPart
    std::string_view sounds[2] = {};
    int background = 0;  // 0 leaves it
};

enum class eEnchantResult { Kept, Success1, Success2, Success3, Lost };  // a success by its levels

struct EnchantStyle {
    std::string_view backgrounds;             // names of textures, with a place for the number
    std::string_view opening;                 // sound
    uint32_t keptText, lostText;              // how a failure is told
    std::span<const EnchantStage> stages[5];  // by eEnchantResult

    EnchantStage first() const;  // before the player has touched it

    static const EnchantStyle single, accessory, quick;
};

}  // namespace halvard
