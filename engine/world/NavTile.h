#pragma once

// What must hold before Detour may use a tile that came from outside: it trusts every number in it.

#include <span>

namespace halvard {

// Aligned as any allocated memory. Tiles have ground only, without connections to other tiles.
bool isSoundTile(std::span<const unsigned char> bytes);

}  // namespace halvard
