#pragma once

// Drives what belongs to no scene: server sessions, assets, pools, projectiles and sounds. On fast devices it
// saves power by drawing only every second frame while nobody touches the screen.

#include "engine/objects/Component.h"

namespace halvard {

class LoopUpdater : public Component {
public:
    inline static Ref<LoopUpdater> Instance;
    inline static bool enableFrameInterval = false;  // frames may be left out

    bool IsSceneLoading = false;  // memory is then freed by the scene change itself

    // Makes one, for programs without the scene manager.
    static void Initialize();

    void onWake() override { Instance = this; }
    void onStart() override;
    void onFrame() override;
    void onPause(bool paused) override;
    void onQuit() override;

private:
    int renderInterval();

    double lastTimeToTryFrameSkip_ = 0;
};

}  // namespace halvard
