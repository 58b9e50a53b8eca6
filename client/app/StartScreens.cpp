#include "client/app/StartScreens.h"

#include "client/data/Locale.h"
#include "client/ui/Leaving.h"
#include "client/ui/Popups.h"
#include "client/ui/Waiting.h"
#include "client/ui/start/IntroStageVideoPanel.h"
#include "client/ui/start/LoadingDownloadPanel.h"

namespace halvard {

using LowDataMgr::GetLocale;

StartScreens::StartScreens()
    : showLoading(UIMgr::ShowLoadingPanel),
      showGauge([](const std::string& text, float fill) { UIMgr::ShowGaugePanel(text, fill, 2); }),
      tell([](const std::string& text, const Action<>& confirmed) {
          // One button; the back key does the same.
          UIMgr::ShowPopupPanel("", text, confirmed, confirmed, false, 0, false);
      }),
      askRetry([](const Action<>& retry) {
          UIMgr::ShowPopupPanel("", GetLocale(99990148), GetLocale(99990100), GetLocale(99990102), retry,
                                startScreens().quit);
      }),
      askDownload([](double megabytes, const Action<>& download) {
          auto panel = UIMgr::Open<LoadingDownloadPanel>();
          if (panel) panel->OnShow(megabytes, download, startScreens().quit);
          return bool(panel);
      }),
      quit(UIMgr::OnGameQuit),
      playVideo([] { UIMgr::Open<IntroStageVideoPanel>(); }),
      endVideo([](const Action<>& ended) {
          auto video = UIMgr::GetUI<IntroStageVideoPanel>();
          video ? video->OnAddEndCallBack(ended) : ended();
      }),
      endMiniGame([](const Action<>& ended) { ended(); }) {}

}  // namespace halvard
