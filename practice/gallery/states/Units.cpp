// The practice world with all who live in it.

#include "client/game/requests/CardRequests.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {
namespace units {

// Files the state under the class Unit and then sets its full name, so "in the village" becomes
// "Units in the village".
State scene(std::string_view name, Routine (*show)()) {
    State shown = makeState(classInfo<Unit>(), {}, show);
    shown.name = "Units " + std::string(name);
    return shown;
}

Routine amongTownspeople() {
    // The world is entered within the routine itself, as scene() makes its states without one.
    co_await village();
    co_await seconds(3);
}

Routine runningToTheWolves() {
    co_await meadow();
    MClient::SetMoveTarget({-15, 0, 11}, false);
    // Ends after three seconds, whether or not the hero has arrived.
    co_await seconds(3);
}

Routine asAMonsterWithAPuppet() {
    constexpr uint32_t lavaTroll = 39011, frostDragon = 39010;
    co_await meadow();
    MClient::PolymorphSommon(lavaTroll, 0, {});
    MClient::PetSommon(frostDragon, 0, {});
    // The new shape and the puppet are both asked for first and get a second to appear before the
    // hero sets off.
    co_await seconds(1);
    MClient::SetMoveTarget({-8, 0, 6}, false);
    co_await seconds(6);
}

GALLERY(Units, scene("in the village", amongTownspeople), scene("in the meadow", runningToTheWolves),
        scene("as a monster with a puppet", asAMonsterWithAPuppet))

}  // namespace units
}  // namespace halvard::gallery
