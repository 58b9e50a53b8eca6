#include "client/ui/start/IntroPanel.h"

#include "client/ui/layout/Hints.h"
#include "engine/core/Routine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {

SCREEN(IntroPanel, "IntroPanel")
HINTS(IntroPanel,
      stack("EnterancePlayerObj", {title("Title", "HALVARD").with<TweenAlpha>()}).with<VideoPlayer>().cover(),
      shade("BackSprite").tint(rgb(0, 0, 0)))

void IntroPanel::Init() {
    EnterancePlayerObj->setActive(false);
}

void IntroPanel::LateInit() {
    UIBasePanel::LateInit();
    start(PlayIntro());
}

Routine IntroPanel::PlayIntro() {
    if (const auto player = EnterancePlayerObj->get<VideoPlayer>(); player && player->hasFilm()) {
        EnterancePlayerObj->setActive(true);
        player->play();
        co_await seconds(0.5f);
        BackSprite->setActive(false);
        co_await seconds(10);
        EnterancePlayerObj->setActive(false);
        BackSprite->setActive(true);
    }
    at(parameters, 0).get<Action<>>()();
    co_await seconds(0.2f);
    Close();
}

}  // namespace halvard
