#pragma once

#include "client/widgets/layout/Hints.h"

namespace halvard::hint {

// The sign of a member's class, with the crowns of those who lead the party and the raid.
inline UiBox memberSign(float size, std::string_view classIcon, std::string_view leader,
                        std::string_view raidLeader = {}) {
    const float crown = size * 0.6f;
    const UiBox sign =
        stack({picture(classIcon, size), icon(leader, "party_leader", crown).at(Pivot::TopLeft, -4)})
            .size(size);
    if (raidLeader.empty()) return sign;
    return sign.holding({icon(raidLeader, "party_raid_leader", crown).at(Pivot::BottomRight, -4)});
}

}  // namespace halvard::hint
