#pragma once

#include "client/ui/UIBasePanel.h"

namespace halvard {

class VideoPlayer;

// A film that plays while the content loads, in place of the loading screen. The rest of the game is silent
// meanwhile.
class IntroStageVideoPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;  // skips the rest of the film
    Ref<VideoPlayer> videoPlayer;
    Ref<SceneObject> BlackSprite;  // until the film really plays
    FIELDS(IntroStageVideoPanel, CloseButton, videoPlayer, BlackSprite)

    // For when everything is loaded: the player may skip the film now, and is waited for.
    void OnAddEndCallBack(Action<> ended);

    void Init() override;
    void LateInit() override;
    void Close() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Routine Play();

    Action<> EndCallBack;
};

}  // namespace halvard
