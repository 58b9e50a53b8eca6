/*
 * Turns the feature sets of a JSON file into bit masks and passes them on: warmUp() leaves a copy
 * in one shared list, and takeWanted() takes that list and leaves it empty.
 */
#include "engine/world/ShaderVariants.h"

#include "engine/content/Assets.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

struct WantedVariants : std::vector<Features> {};

Ref<Asset> readVariants(const std::string& name, const std::string& text, const AssetSource&) {
    const auto file = fromJson<std::vector<std::vector<Feature>>>(text, name);
    if (!file) return nullptr;
    auto* asset = new ShaderVariants(name);
    for (const auto& features : *file) {
        Features& variant = asset->variants.emplace_back();
        // ["Lit", "Skinned"] sets bits 0 and 3, so 1 | 8 = 9; a set without features stays 0.
        for (Feature feature : features) variant |= featureBit(feature);
    }
    return asset;
}

const bool variantsRegistered = addAssetKind(".shadervariants", readVariants);

}  // namespace

void ShaderVariants::warmUp() const {
    onlyInstance<WantedVariants>().assign(variants.begin(), variants.end());
}

std::vector<Features> ShaderVariants::takeWanted() {
    return std::exchange(onlyInstance<WantedVariants>(), {});
}

}  // namespace halvard
