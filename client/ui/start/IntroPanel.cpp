/*
 * Plays the login film in front of the start screen, then runs the callback it was opened with and
 * closes. Opened starts a single coroutine that finds the film, waits until it either plays or is
 * given up, waits for its end and then goes on to the callback. A missing or unplayable film
 * therefore skips ahead instead of blocking the start. A tap only hides the film's object; the
 * coroutine notices through isPlaying.
 */
#include "client/ui/start/IntroPanel.h"

#include "client/data/UIConstants.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"
#include "engine/platform/Folders.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {

SCREEN(IntroPanel, "IntroPanel")
HINTS(IntroPanel,
      stack("EnterancePlayerObj", {title("Title", texts::gameName).with<TweenAlpha>()})
          .with<VideoPlayer>()
          .cover()
          .touchable(),
      shade("BackSprite").tint(rgb(0, 0, 0)))

void IntroPanel::Init() {
    onClick(EnterancePlayerObj, bind(this, [this] { EnterancePlayerObj->setActive(false); }));  // skips it
    EnterancePlayerObj->setActive(false);
}

void IntroPanel::Opened(const Arguments& asked) {
    start(PlayIntro(asked.over));
}

Routine IntroPanel::PlayIntro(Action<> over) {
    constexpr double patience = 3;  // seconds for its first picture
    const auto film = EnterancePlayerObj->get<VideoPlayer>();
    if (film && !film->hasFilm())  // the one that an earlier start has fetched
        film->setFile(dataFolder() + "/" + std::string(UIConstants::uiLoginPanelMovieName));
    if (film && film->hasFilm()) {
        EnterancePlayerObj->setActive(true);
        film->volume = SoundMgr::BgmSoundVolume();
        film->play();
        const double latest = Time::now() + patience;
        // Waiting ends when the film plays, when the player has dropped it, or after 3 seconds:
        // begun at time 10, it gives up once the clock passes 13. In the last two cases isOver
        // already holds, so the film part ends without a further wait.
        const auto isDecided = [=] { return film->isPlaying() || !film->hasFilm() || Time::now() > latest; };
        const auto isOver = [=] { return !film->isPlaying(); };
        co_await until(isDecided);
        BackSprite->setActive(false);
        UIMgr::HideBlackBoardPanel();  // the start lies behind it
        co_await until(isOver);
        UIMgr::ShowBlackBoardPanel();
        EnterancePlayerObj->setActive(false);
        BackSprite->setActive(true);
    }
    // The callback runs while the panel is still open, and Close follows 0.2 seconds later, so the
    // panel stays up while the callback's work begins.
    over();
    co_await seconds(0.2f);
    Close();
}

}  // namespace halvard
