/*
 * Shows the size of a download and runs one of two callbacks, depending on the button. Both
 * handlers close the panel first and empty the stored callback before running it, so a callback
 * that opens the panel again can store new ones without losing them.
 */
#include "client/ui/start/LoadingDownloadPanel.h"

#include "client/ui/gacha/mini/MiniGame.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(LoadingDownloadPanel, "LoadingDownloadPanel")
HINTS(LoadingDownloadPanel, depth(40),
      popup(640, {paragraph("InfoLabel", 99990139), title("NumLabel").height(60),
                  answers("CancelButton", "ConfirmButton")}))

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
    // Thousands are grouped and at most two decimals kept: 1234.5 reads "1,234.5MB", and 20 reads
    // "20MB".
    NumLabel->setText(formatText("{0:#,0.##}MB", megabytes));
    ConfirmButtonCallBack = std::move(confirm);
    CancelButtonCallBack = std::move(cancel);
}

}  // namespace halvard
