/*
 * Registers UIMultipleObjectsActivator as a component and defines nothing else.
 */
#include "client/ui/widgets/UIMultipleObjectsActivator.h"

namespace halvard {

COMPONENT(UIMultipleObjectsActivator)

}  // namespace halvard
