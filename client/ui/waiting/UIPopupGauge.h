/*
 * Declares a progress panel whose bar and two labels appear and vanish together, so that it can
 * also stand there bare.
 */
#pragma once

#include "client/ui/UIBasePanel.h"

namespace halvard {

class Bar;
class Label;

// The loading screen: see UIMgr::ShowGaugePanel.
class UIPopupGauge : public UIBasePanel {
public:
    Ref<Label> InfoLabel, GaugeLabel;
    Ref<Bar> GaugeSlider;
    FIELDS(UIPopupGauge, InfoLabel, GaugeLabel, GaugeSlider)

    void ShowInfo();  // without progress
    void ShowInfo(const std::string& info, float curPer, float endPer);

    // The answer is the same with and without progress.
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    void ShowProgress(bool show);
};

}  // namespace halvard
