#include "client/game/rules/tutorial/TutorialGolbalData.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TutorialGolbalData::Reset() {
    NOT_BUILT("TutorialGolbalData.Reset");
}

void TutorialGolbalData::Clear() {
    NOT_BUILT("TutorialGolbalData.Clear");
}

}  // namespace halvard
