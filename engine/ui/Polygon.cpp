#include "engine/ui/Polygon.h"

namespace halvard {

COMPONENT(Polygon)

}  // namespace halvard
