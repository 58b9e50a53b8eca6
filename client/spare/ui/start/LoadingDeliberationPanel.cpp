/*
 * Fades the opening screen's contents in and out over a steady background, brings up the loading
 * panel and then tells the caller. Init gathers the widgets to fade, and Opened starts the timed
 * sequence.
 */
#include "client/spare/ui/start/LoadingDeliberationPanel.h"

#include <cmath>

#include "client/services/Waiting.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(LoadingDeliberationPanel, "LoadingDeliberationPanel")
HINTS(LoadingDeliberationPanel, absent({"WidgetList"}), shade("BackGroundSprite").tint(rgb(0, 0, 0)),
      title("Logo", texts::gameName).font(72))

void LoadingDeliberationPanel::Init() {
    WidgetList = object()->allInChildren<Widget>(true);
    // The background is left out so that it stays opaque while everything else fades.
    std::erase_if(WidgetList, [this](const auto& widget) { return widget.get() == BackGroundSprite.get(); });
}

void LoadingDeliberationPanel::Opened(const Arguments& asked) {
    // Ends a sequence still running from an earlier opening, so that two never set the alphas at
    // once.
    stopAll();
    start(ShowLogos(asked.over));
}

// The callback is taken by value, since the arguments may be gone when the routine resumes.
Routine LoadingDeliberationPanel::ShowLogos(Action<> over) {
    co_await Fade(0, 1, 0.5f);
    co_await seconds(3);
    co_await Fade(1, 0, 0.3f);
    UIMgr::ShowLoadingPanel();
    co_await seconds(0.5f);
    Close();
    // Comes last, about 4.3 seconds after the start: 0.5 + 3 + 0.3 + 0.5.
    over();
}

Routine LoadingDeliberationPanel::Fade(float from, float to, float length) {
    for (float time = 0;; time += Time::frame()) {
        // The share is capped at 1 and drawn before the end is tested, so the last step lands
        // exactly on the target: 0.52 of 0.5 seconds gives 1, not 1.04.
        for (const auto& widget : WidgetList)
            widget->setAlpha(std::lerp(from, to, std::min(time / length, 1.0f)));
        if (time >= length) co_return;
        co_await nextFrame();
    }
}

}  // namespace halvard
