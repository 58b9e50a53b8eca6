#include "client/ui/frame/Built.h"

#include "engine/core/NotBuilt.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

bool isBuilt(std::string_view screenClass) {
    const ClassInfo* type = classNamed(screenClass);
    const bool isThere = type && !screenPath(*type).empty();
    if (!isThere) reportNotBuilt(screenClass);
    return isThere;
}

}  // namespace halvard
