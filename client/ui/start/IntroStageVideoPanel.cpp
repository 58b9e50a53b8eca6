/*
 * Plays the stage intro over a muted game and hands over when it closes, either to a registered
 * callback or to the loading screen. LateInit picks the file and starts Play, which ends in Close;
 * the skip button leads to the same Close. The mute lasts from LateInit until the panel is
 * destroyed, not just while the film runs.
 */
#include "client/ui/start/IntroStageVideoPanel.h"

#include "client/data/UIConstants.h"
#include "client/game/boot/InGameEditor.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Touch.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {

SCREEN(IntroStageVideoPanel, "IntroStageVideoPanel")
HINTS(IntroStageVideoPanel, depth(15), shade("BlackSprite").tint(rgb(0, 0, 0)), unseen("videoPlayer"),
      anchored("Anchor_TR", Pivot::TopRight, {button("CloseButton", 99990153)}).pad(theme::margin))

void IntroStageVideoPanel::Init() {
    // Skipping is off until a caller turns it on through OnEnableSkipButton.
    OnEnableSkipButton(false);
    onClick(CloseButton, bind<&IntroStageVideoPanel::Close>(this));
}

void IntroStageVideoPanel::LateInit() {
    UIBasePanel::LateInit();
    SoundMgr::SetMute(true);
    if (!videoPlayer->hasFilm())  // the one that an earlier start has fetched
        videoPlayer->setFile(dataFolder() + "/" + std::string(UIConstants::uiIntroStageMovieName));
    videoPlayer->volume = SoundMgr::AllSoundVolume();
    // A routine left from an earlier LateInit is stopped first; otherwise two would run and each
    // would call Close.
    stop("Play");
    start("Play", Play());
}

Routine IntroStageVideoPanel::Play() {
    BlackSprite->setActive(true);
    videoPlayer->play();
    // A film that hasn't begun after ten seconds is given up, and the panel closes with the black
    // cover still on.
    const double latest = Time::now() + 10;
    co_await until(
        [=, this] { return videoPlayer->isPlaying() || !videoPlayer->hasFilm() || Time::now() > latest; });
    if (videoPlayer->isPlaying()) {
        BlackSprite->setActive(false);
        co_await until([this] { return !videoPlayer->isPlaying(); });
        BlackSprite->setActive(true);
        co_await seconds(1);
    }
    Close();
}

void IntroStageVideoPanel::Close() {
    UIBasePanel::Close();
    // The member is emptied before the call, so the callback runs once and may register a new one.
    // Returning here leaves ExecuteLoadVideo untouched.
    if (EndCallBack) return std::exchange(EndCallBack, {})();
    // If content is still loading, the loading screen goes on where the film ends.
    if (std::exchange(InGameEditor::instance()->ExecuteLoadVideo, false)) UIMgr::ShowLoadingPanel();
}

void IntroStageVideoPanel::onDestroy() {
    if (!engine().quitting()) SoundMgr::SetMute(false);
    UIBasePanel::onDestroy();
}

}  // namespace halvard
