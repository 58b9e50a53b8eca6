/*
 * Holds the COMPONENT line only; the methods are templates in the header.
 */
#include "client/spare/widgets/UIMultipleObjectsActivator.h"

namespace halvard {

COMPONENT(UIMultipleObjectsActivator)

}  // namespace halvard
