#include "client/ui/cards/CardGroup_Soul.h"

#include "client/ui/layout/Hints.h"

namespace halvard {

COMPONENT(CardGroup_Soul)
HINTS(CardGroup_Soul, blank())

}  // namespace halvard
