#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class VideoPlayer;

// A film that plays while the content loads, in place of the loading screen. The rest of the game is silent
// meanwhile.
class IntroStageVideoPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;  // skips the rest of the film
    Ref<VideoPlayer> videoPlayer;
    Ref<SceneObject> BlackSprite;  // unless the film really plays
    FIELDS(IntroStageVideoPanel, CloseButton, videoPlayer, BlackSprite)

    void OnEnableSkipButton(bool enable) { CloseButton->setActive(enable); }
    void OnAddEndCallBack(Action<> ended) { EndCallBack = std::move(ended); }  // once it has closed

    void Init() override;
    void LateInit() override;
    void Close() override;
    void onDestroy() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Routine Play();

    Action<> EndCallBack;
};

}  // namespace halvard
