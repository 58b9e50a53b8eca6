#pragma once

// A page of the character's screen: one of its three tabs, or one of the four below the first. It lies on
// the object that its tab shows, so onEnable and onDisable tell when it comes and goes. Pages that depend on
// the preset follow PresetUpdateEvent.

#include "engine/objects/Component.h"

namespace halvard {

class CharacterInfoGroup : public Component {
public:
    virtual void Refresh() {}  // after each choice of its tab, also when it shows already
};

// Shows only this one, up to date.
void showPage(const std::vector<Ref<CharacterInfoGroup>>& pages, size_t shown);

}  // namespace halvard
