#include "client/ui/cards/CardGroup_Point.h"

#include "client/ui/layout/Hints.h"

namespace halvard {

COMPONENT(CardGroup_Point)
HINTS(CardGroup_Point, blank())

}  // namespace halvard
