#include "client/ui/start/LoadingDownloadPanel.h"

#include "client/ui/gacha/MiniGame.h"
#include "client/ui/layout/UILocale.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(LoadingDownloadPanel, "LoadingDownloadPanel")
HINTS(LoadingDownloadPanel, popup(), depth(40), child<Label>("InfoLabel"), put("InfoLabel", 0, 110),
      put("NumLabel", 0, -10), put("CancelButton", -100, -180), put("ConfirmButton", 100, -180),
      caption("InfoLabel", 99990139), caption("CancelButton", 99990100), caption("ConfirmButton", 99990102),
      font("NumLabel", 32))

void LoadingDownloadPanel::Init() {
    onClick(ConfirmButton, bind(this, [this] {
                Close();
                std::exchange(ConfirmButtonCallBack, {})();
                UIMgr::ShowMiniGame(true);
            }));
    onClick(CancelButton, bind(this, [this] {
                Close();
                std::exchange(CancelButtonCallBack, {})();
            }));
}

void LoadingDownloadPanel::OnShow(double megabytes, Action<> confirm, Action<> cancel) {
    NumLabel->setText(formatText("{0:#,0.##}MB", megabytes));
    ConfirmButtonCallBack = std::move(confirm);
    CancelButtonCallBack = std::move(cancel);
}

}  // namespace halvard
