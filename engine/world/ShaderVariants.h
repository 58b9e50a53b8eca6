#pragma once

// All shaders are drawn by one program, which is compiled for each set of features that is used.

#include <vector>

#include "engine/core/Reflect.h"
#include "engine/objects/Object.h"

namespace halvard {

enum class Feature {
    Lit,
    Lamps,
    Shadowed,
    Skinned,
    Glow,
    Dissolve,
    AlphaTest,
    Weighted,
    Layer1,
    Layer2,
    Layer3,
    Mask,
    DepthOnly
};
NAMES(Feature, Lit, Lamps, Shadowed, Skinned, Glow, Dissolve, AlphaTest, Weighted, Layer1, Layer2, Layer3,
      Mask, DepthOnly)

using Features = uint32_t;
constexpr Features featureBit(Feature feature, bool on = true) {
    return Features(on) << int(feature);
}

// A ".shadervariants" file lists sets of features: [["Lit", "Skinned"], ["Layer1"]].
class ShaderVariants : public Asset {
public:
    using Asset::Asset;
    std::vector<Features> variants;

    void warmUp() const;  // they are compiled before the next frame is drawn
    static std::vector<Features> takeWanted();
};

}  // namespace halvard
