// The practice world with all who live in it.

#include "client/world/battle/MoveRequests.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {
namespace units {

State scene(std::string_view name, Routine (*show)()) {
    State shown = makeState(classInfo<Unit>(), {}, show);
    shown.name = "Units " + std::string(name);
    return shown;
}

Routine amongTownspeople() {
    co_await village();
    co_await seconds(3);
}

Routine runningToTheWolves() {
    co_await meadow();
    MClient::SetMoveTarget({-15, 0, 11}, false);
    co_await seconds(3);
}

GALLERY(Units, scene("in the village", amongTownspeople), scene("in the meadow", runningToTheWolves))

}  // namespace units
}  // namespace halvard::gallery
