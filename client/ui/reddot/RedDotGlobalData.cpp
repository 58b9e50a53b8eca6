/*
 * Reset is a single NOT_BUILT call with its name.
 */
#include "client/ui/reddot/RedDotGlobalData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void RedDotGlobalData::Reset() {
    NOT_BUILT("RedDotGlobalData.Reset");
}

}  // namespace halvard
