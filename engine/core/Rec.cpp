/*
 * Throws MissingObject with a text naming what was missing: the given kind, or the class of a
 * table row.
 */
#include "engine/core/Rec.h"

#include <string>

#include "engine/core/TypeName.h"

namespace halvard {

void raiseMissing(const char* kind) {
    throw MissingObject(std::string("use of a missing ") + kind);
}

void raiseMissingRow(const std::type_info& rowClass) {
    throw MissingObject("use of a missing table row: " + typeName(rowClass));
}

}  // namespace halvard
