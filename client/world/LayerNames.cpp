// The layers that are asked for by name.

#include "engine/core/Layers.h"

namespace halvard {

static const bool layersNamed = nameLayer(4, "Water") && nameLayer(5, "UILayer") && nameLayer(8, "Unit");

}  // namespace halvard
