/*
 * Shows a line of text with a progress bar and a percentage, or the bare panel without them.
 * Callers repeat ShowInfo with a growing fraction, and the call that reaches the end also hides
 * the panel.
 */
#include "client/ui/waiting/UIPopupGauge.h"

#include <algorithm>

#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

SCREEN(UIPopupGauge, "GaugePanel")
HINTS(UIPopupGauge, depth(10), set(&UIPopupGauge::ShowOption, UIMgr::ShowOption::Ignore),
      put("InfoLabel", 0, -220), put("GaugeSlider", 0, -260, 860, 20), put("GaugeLabel", 0, -290))

void UIPopupGauge::ShowProgress(bool show) {
    GaugeSlider->object()->setActive(show);
    InfoLabel->object()->setActive(show);
    GaugeLabel->object()->setActive(show);
}

void UIPopupGauge::ShowInfo() {
    ShowProgress(false);
}

void UIPopupGauge::ShowInfo(const std::string& info, float curPer, float endPer) {
    ShowProgress(true);
    InfoLabel->setText(info);
    // The fraction is cut, not rounded, and capped: 0.678 gives 67 %, 1.2 gives 100 %.
    GaugeLabel->setText(formatText("{0} %", std::min(int(curPer * 100), 100)));
    GaugeSlider->setValue(curPer);
    if (curPer >= endPer) Hide();
}

}  // namespace halvard
