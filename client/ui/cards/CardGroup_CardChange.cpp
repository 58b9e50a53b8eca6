#include "client/ui/cards/CardGroup_CardChange.h"

#include "client/ui/layout/Hints.h"

namespace halvard {

COMPONENT(CardGroup_CardChange)
HINTS(CardGroup_CardChange, blank())

}  // namespace halvard
