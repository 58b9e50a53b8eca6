#include "client/ui/waiting/GaugePanelMini.h"

#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

SCREEN(GaugePanelMini, "MiniGame/GaugePanelMini")

void GaugePanelMini::ShowInfo(const std::string& info, float curPer) {
    InfoLabel->setText(info);
    GaugeLabel->setText(formatText("{0} %", std::min(int(curPer * 100), 100)));
    GaugeSlider->setValue(curPer);
    const Vec3 place = GaugeEffect->localPosition();
    GaugeEffect->setLocalPosition({GaugeSlider->value() * 860 - 430, place.y, place.z});
}

}  // namespace halvard
