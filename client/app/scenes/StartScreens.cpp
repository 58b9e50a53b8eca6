/*
 * Connects the start sequence to the real screens: the constructor fills the actions of
 * StartScreens with calls that open, replace or close panels. A routine that must wait for the
 * player uses untilRetry, which goes through askRetry to askForRetry and resumes when the popup is
 * gone.
 */
#include "client/services/StartScreens.h"

#include "client/data/Locale.h"
#include "client/services/Leaving.h"
#include "client/services/LoopUpdater.h"
#include "client/services/Popups.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/ui/gacha/mini/MiniGamePanel.h"
#include "client/ui/start/IntroStageVideoPanel.h"
#include "client/ui/start/LoadingDownloadPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/popups/UIPopupQuestion.h"

namespace halvard {

// A logout or a reconnect clears the screen without answering its questions: that counts as another try too.
static Routine askForRetry(Trouble trouble, Action<> retry) {
    const std::string text = GetLocale(trouble == Trouble::Connection ? 99990148 : 99990134);
    const auto question =
        UIMgr::ShowPopupPanel("", text, GetLocale(99990100), GetLocale(99990102), {}, startScreens().quit);
    // Confirming has no action of its own, the {} above. Instead the reference is checked once a
    // frame until it reads as false, whichever way the popup went.
    do co_await nextFrame();
    while (question);
    // The popup can also go because the player chose to quit, and that must not start another try.
    if (!engine().quitting()) retry();
}

StartScreens::StartScreens()
    : showLoading(UIMgr::ShowLoadingPanel),
      showGauge([](const std::string& text, float fill) { UIMgr::ShowGaugePanel(text, fill, 2); }),
      tell([](const std::string& text, const Action<>& confirmed) {
          UIMgr::ShowPopupPanel("", text, confirmed);
      }),
      askRetry([](Trouble trouble, const Action<>& retry) {
          // A plain function object cannot run a routine itself, so LoopUpdater runs it.
          LoopUpdater::Instance->start(askForRetry(trouble, retry));
      }),
      tellBlocked([shown = Ref<UIPopupQuestion>()](const std::string& text, const Action<>& leave,
                                                   const Action<>& retry) mutable {
          // The lambda keeps shown from one call to the next, so a repeated message replaces the
          // earlier popup instead of lying on top of it.
          if (shown) UIMgr::DestroyObject(shown->object());
          shown = UIMgr::ShowPopupPanel("", text, GetLocale(99990156), GetLocale(99990157), leave, retry);
      }),
      askDownload([](double megabytes, const Action<>& download) {
          // The result tells the caller whether the panel was opened; if not, nobody is there to
          // start the download.
          return bool(UIMgr::Open<LoadingDownloadPanel>({megabytes, download, startScreens().quit}));
      }),
      quit(UIMgr::OnGameQuit),
      playVideo([] {
          UIMgr::Open<IntroStageVideoPanel>();
          UIMgr::HideBlackBoardPanel();
          UIMgr::CloseGaugePanel();
      }),
      endVideo([](const Action<>& ended) {
          auto video = UIMgr::GetUI<IntroStageVideoPanel>();
          // Without a video there is no end to wait for, so the caller is answered at once and
          // does not wait forever. endMiniGame keeps the same rule.
          if (!video) return ended();
          video->OnAddEndCallBack(ended);
          video->OnEnableSkipButton(true);
      }),
      endMiniGame([](const Action<>& ended) {
          auto game = UIMgr::ShownMiniGame();
          game ? game->StartLoadEnd(ended) : ended();
      }) {}

Routine untilRetry(Trouble trouble) {
    // The Answer is both the action handed out and the thing awaited: calling it lets this routine
    // go on.
    Answer retry;
    startScreens().askRetry(trouble, retry);
    co_await retry;
}

}  // namespace halvard
