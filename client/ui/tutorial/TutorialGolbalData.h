#pragma once

#include "engine/core/NotBuilt.h"

namespace halvard {

// Which tutorials the character has had, and the one that runs.
class TutorialGolbalData {
public:
    void Reset() { NOT_BUILT("TutorialGolbalData.Reset"); }
    void Clear() { NOT_BUILT("TutorialGolbalData.Clear"); }
};

}  // namespace halvard
