#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(Sprite)
COMPONENT(Picture)

const Atlas::Entry* Atlas::find(std::string_view name) const {
    if (name.empty()) return nullptr;
    if (replacement)
        if (const Entry* entry = replacement->find(name)) return entry;
    auto found = entries_.find(name);
    if (found != entries_.end()) return &found->second;
    return other ? &*other : nullptr;
}

void Sprite::makePixelPerfect() {
    if (const Atlas::Entry* found = entry()) setSize(found->width, found->height);
}

}  // namespace halvard
