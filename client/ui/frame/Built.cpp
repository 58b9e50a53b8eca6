/*
 * Tells whether a screen class can be opened: it must be known by name and have a screen path.
 * Otherwise it is reported, with a toast only after a tap.
 */
#include "client/ui/frame/Built.h"

#include "client/services/Toasts.h"
#include "engine/core/NotBuilt.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

bool isBuilt(std::string_view screenClass, bool wasTapped) {
    constexpr uint32_t stillToCome = 91220016;
    const ClassInfo* type = classNamed(screenClass);
    if (type && !screenPath(*type).empty()) return true;
    reportNotBuilt(screenClass);
    if (wasTapped) refuseWith(stillToCome);
    return false;
}

}  // namespace halvard
