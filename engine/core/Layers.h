#pragma once

// Layers sort scene objects for cameras, casts and lights: 32 numbers, some with a name that the game gives.

#include <cstdint>
#include <string>
#include <string_view>

namespace halvard {

inline constexpr uint32_t allLayers = ~0u;

// Before the first frame, once for the whole program.
bool nameLayer(int layer, std::string name);
// -1 for an unknown name.
int layerNamed(std::string_view name);

// The layer's bit in a mask; none for -1.
constexpr uint32_t layerBit(int layer) {
    return layer < 0 || layer > 31 ? 0 : 1u << layer;
}

}  // namespace halvard
