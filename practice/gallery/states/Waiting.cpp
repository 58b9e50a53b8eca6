/*
 * Shows the screens a player sees while something loads, downloads or connects. They are opened
 * straight from fixed values, and no state here asks for a world to be prepared. The intro and the
 * logos have routines of their own because they need time to fade in.
 */
#include "client/services/Waiting.h"

#include "client/assets/ResourceMgr.h"
#include "client/data/FieldStages.h"
#include "client/spare/ui/start/LoadingDeliberationPanel.h"
#include "client/spare/ui/start/UIPopupLoading.h"
#include "client/ui/login/CommonConnectWaitPanel.h"
#include "client/ui/start/IntroPanel.h"
#include "client/ui/start/LoadingDownloadPanel.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "client/widgets/waiting/UIPopupGauge.h"
#include "engine/ui/Label.h"
#include "engine/world/VideoPlayer.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery::waiting {

static Routine showIntro() {
    // The clip is put on the loaded original rather than on an opened panel, so this has to happen
    // before open() brings up the intro.
    const auto original = ResourceMgr::LoadUI<IntroPanel>()->root()->get<IntroPanel>();
    original->EnterancePlayerObj->get<VideoPlayer>()->setClip(new VideoClip("film", 10));
    open<IntroPanel>();
    co_await seconds(3);  // the title fades in
}

static Routine showLogos() {
    open<LoadingDeliberationPanel>({Action<>()});
    co_await seconds(2);  // they fade in
}

GALLERY(Waiting, state<IntroPanel>("", showIntro),
        state<IndicatorPanel>("", [] { UIMgr::ShowIndicatorPanel(true, 0); }),
        state<UIPopupGauge>("", [] { UIMgr::ShowGaugePanel("Downloading content", 0.4f); }),
        state<UIPopupLoading>("", [] { open<UIPopupLoading>({uint32_t(baltStage)}); }),
        state<LoadingDeliberationPanel>("", showLogos),
        state<LoadingDownloadPanel>("", [] { open<LoadingDownloadPanel>({12.5}); }),
        state<CommonConnectWaitPanel>("", [] {
            // The panel is handed a ready-made login answer as if one had just come in, so no
            // server has to be asked.
            open<CommonConnectWaitPanel>()->OnAnswer(GameLoginResponse{0, {0, "", 0, 600}});
        }))

}  // namespace halvard::gallery::waiting
