/*
 * Shows a text and a gauge with its percentage, and moves an effect along with the gauge's end.
 */
#include "client/ui/waiting/GaugePanelMini.h"

#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

SCREEN(GaugePanelMini, "MiniGame/GaugePanelMini")

void GaugePanelMini::ShowInfo(const std::string& info, float curPer) {
    InfoLabel->setText(info);
    GaugeSlider->setValue(curPer);
    GaugeLabel->setText(formatText("{0} %", int(GaugeSlider->value() * 100)));
    const Vec3 place = GaugeEffect->localPosition();
    // Runs from -430 when empty to 430 when full; 0.25 gives -215.
    GaugeEffect->setLocalPosition({GaugeSlider->value() * 860 - 430, place.y, place.z});
}

}  // namespace halvard
