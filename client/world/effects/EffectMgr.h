#pragma once

// The visual effects in the world. It is built anew after each logout.

#include "client/base/Singletons.h"

namespace halvard {

class EffectMgr : public Immortal<EffectMgr> {};

}  // namespace halvard
