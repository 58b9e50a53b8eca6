/*
 * Fills the start-up's replaceable functions with ones that open the real panels, and lets a
 * routine wait until the player wants another try. The functions that end something call back even
 * when nothing runs, so whoever waits for them is not left hanging.
 */
#include "client/app/StartScreens.h"

#include "client/data/Locale.h"
#include "client/ui/Leaving.h"
#include "client/ui/MiniGame.h"
#include "client/ui/Popups.h"
#include "client/ui/Waiting.h"
#include "client/ui/gacha/MiniGamePanel.h"
#include "client/ui/start/IntroStageVideoPanel.h"
#include "client/ui/start/LoadingDownloadPanel.h"

namespace halvard {

using LowDataMgr::GetLocale;

StartScreens::StartScreens()
    : showLoading(UIMgr::ShowLoadingPanel),
      showGauge([](const std::string& text, float fill) { UIMgr::ShowGaugePanel(text, fill, 2); }),
      tell([](const std::string& text, const Action<>& confirmed) {
          UIMgr::ShowPopupPanel("", text, confirmed);
      }),
      askRetry([](Trouble trouble, const Action<>& retry) {
          // `quit` is looked up when the question is asked, not when this object is built, so a
          // replacement set later is the one used.
          const std::string text = GetLocale(trouble == Trouble::Connection ? 99990148 : 99990134);
          UIMgr::ShowPopupPanel("", text, GetLocale(99990100), GetLocale(99990102), retry,
                                startScreens().quit);
      }),
      askDownload([](double megabytes, const Action<>& download) {
          auto panel = UIMgr::Open<LoadingDownloadPanel>();
          // The panel may fail to open; then neither action is handed out, and false tells the
          // caller so.
          if (panel) panel->OnShow(megabytes, download, startScreens().quit);
          return bool(panel);
      }),
      quit(UIMgr::OnGameQuit),
      playVideo([] {
          UIMgr::Open<IntroStageVideoPanel>();
          UIMgr::HideBlackBoardPanel();
          UIMgr::CloseGaugePanel();
      }),
      endVideo([](const Action<>& ended) {
          auto video = UIMgr::GetUI<IntroStageVideoPanel>();
          if (!video) return ended();
          // The callback is attached before skipping is allowed, so an early skip cannot be
          // missed.
          video->OnAddEndCallBack(ended);
          video->OnEnableSkipButton(true);
      }),
      endMiniGame([](const Action<>& ended) {
          auto game = UIMgr::ShownMiniGame();
          game ? game->StartLoadEnd(ended) : ended();
      }) {}

// The action given to the screen shares its flag with `retry`, so it stays valid even if a panel
// keeps it after this routine has ended.
Routine untilRetry(Trouble trouble) {
    Answer retry;
    startScreens().askRetry(trouble, retry);
    co_await retry;
}

}  // namespace halvard
