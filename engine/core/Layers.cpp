/*
 * Keeps one program-wide table of 32 layer names, indexed by layer number and searched from the
 * lowest.
 */
#include "engine/core/Layers.h"

#include <algorithm>
#include <array>

namespace halvard {
namespace {

std::array<std::string, 32>& names() {
    static std::array<std::string, 32> list;
    return list;
}

}  // namespace

bool nameLayer(int layer, std::string name) {
    names().at(size_t(layer)) = std::move(name);
    return true;
}

int layerNamed(std::string_view name) {
    auto found = std::find(names().begin(), names().end(), name);
    // Unnamed layers hold empty texts, so an empty name would otherwise match the first of them.
    return found == names().end() || name.empty() ? -1 : int(found - names().begin());
}

}  // namespace halvard
