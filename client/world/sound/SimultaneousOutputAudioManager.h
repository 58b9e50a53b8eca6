#pragma once

// Limits how many sounds play at once.

#include "client/base/Singletons.h"

namespace halvard {

class SimultaneousOutputAudioManager : public LazySingleton<SimultaneousOutputAudioManager> {
public:
    int32_t mMaxSimultaneousOutputCount = 10;

    void Initialize() {}
    void OnUpdate();
};

}  // namespace halvard
