#include "client/ui/waiting/IndicatorPanel.h"

#include "client/app/Logger.h"
#include "client/data/Locale.h"
#include "client/ui/Toasts.h"
#include "client/ui/UILocale.h"
#include "client/ui/UILogic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(IndicatorPanel, "IndicatorPanel")
HINTS(IndicatorPanel, overlay(), depth(30), cover("BgSprite"), child<TouchArea>("BgSprite"),
      in("ActiveSprite", {"ActiveEffect"}), child<Label>("ActiveEffect/Label"),
      caption("ActiveSprite/ActiveEffect", "..."),
      made<IndicatorPanel>([](IndicatorPanel& panel) { panel.BgSprite->setAlpha(0.6f); }))

constexpr float LiveTime = 60;  // seconds

void IndicatorPanel::onWake() {
    InitAlph = BgSprite->alpha();
}

void IndicatorPanel::Show(float delay) {
    if (!object()->activeSelf()) {
        object()->setActive(true);
        ShowSpinner(false);
        after(delay, "Spinner", [this] { ShowSpinner(true); });
    }
    cancel("GiveUp");
    after(LiveTime, "GiveUp", [this] { GiveUp(); });
}

void IndicatorPanel::Hide() {
    cancel("Spinner");
    cancel("GiveUp");
    object()->setActive(false);
}

void IndicatorPanel::ShowSpinner(bool show) {
    BgSprite->setAlpha(show ? InitAlph : 0.1f);
    ActiveSprite->setEnabled(show);
    ActiveEffect->setActive(show);
}

// An answer never came. A reconnect has its own way out.
void IndicatorPanel::GiveUp() {
    if (UILogic::IsReconnectTrying()) return;
    Hide();
    Logger::Warning("인디게이터 에러 발생");
    UIMgr::ShowToastErrorMessagePanel(LowDataMgr::GetLocale(99990152));
}

}  // namespace halvard
