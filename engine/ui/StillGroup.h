#pragma once

#include "engine/ui/Panel.h"

namespace halvard {

// On an object that is there hundreds of times, such as a name plate: its widgets are gathered once, and not
// in every frame. Panels and effects do not belong below it.
class StillGroup : public Component {
public:
    // To be called after a part was shown, hidden, added or removed, or has got another alpha.
    void changed() { isStale_ = true; }

    const std::vector<Shown>& parts();

    void onEnable() override { changed(); }

private:
    std::vector<Shown> parts_;
    bool isStale_ = true;
};

}  // namespace halvard
