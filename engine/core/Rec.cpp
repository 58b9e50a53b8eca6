#include "engine/core/Rec.h"

#include <string>

namespace halvard {

void raiseMissing(const char* kind) {
    throw MissingObject(std::string("use of a missing ") + kind);
}

}  // namespace halvard
