/*
 * Shows progress as a text, a bar, a percentage and a glow at the bar's end.
 */
#include "client/widgets/waiting/GaugePanelMini.h"

#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"

namespace halvard {

SCREEN(GaugePanelMini, "MiniGame/GaugePanelMini")
HINTS(GaugePanelMini,
      column({row({note("InfoLabel").font(18), note("GaugeLabel").font(18).right().width(80)}),
              stack({gauge("GaugeSlider").height(14),
                     icon("GaugeEffect", theme::whiteDisc, 16).tint(theme::gold).at(Pivot::Left)})})
          .width(860))

void GaugePanelMini::ShowInfo(const std::string& info, float curPer) {
    InfoLabel->setText(info);
    GaugeSlider->setValue(curPer);
    // Read back from the bar, so label and glow agree with what it holds. The cast cuts decimals:
    // 0.567 gives 56.
    GaugeLabel->setText(formatText("{0} %", int(GaugeSlider->value() * 100)));
    const Vec3 place = GaugeEffect->localPosition();
    // The 860 must match the width in the hints: 0 gives -430, 0.5 the middle, 1 gives 430.
    GaugeEffect->setLocalPosition({GaugeSlider->value() * 860 - 430, place.y, place.z});
}

}  // namespace halvard
