#pragma once

// What the client knows of the present map. It is built anew after each logout.

#include "client/base/Singletons.h"

namespace halvard {

class MapMgr : public Immortal<MapMgr> {};

}  // namespace halvard
