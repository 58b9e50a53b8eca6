/*
 * Stopping removes all that listeners_ holds; starting is a single NOT_BUILT call.
 */
#include "client/ui/reddot/RedDotWatch.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void RedDotWatch::start() {
    NOT_BUILT("RedDotManager.RegisterListner");
}

void RedDotWatch::stop() {
    listeners_.RemoveAll();
}

}  // namespace halvard
