#include "client/ui/cards/CardGroup_Collection.h"

#include "client/ui/layout/Hints.h"

namespace halvard {

COMPONENT(CardGroup_Collection)
HINTS(CardGroup_Collection, blank())

}  // namespace halvard
