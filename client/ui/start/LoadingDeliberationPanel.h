#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Sprite;
class Widget;

// Fades logos in and out, and leaves the loading screen behind. Argument: what to call then.
class LoadingDeliberationPanel : public UIBasePanel {
public:
    Ref<Sprite> BackGroundSprite;  // all other widgets fade
    FIELDS(LoadingDeliberationPanel, BackGroundSprite)

    void Init() override;
    void LateInit() override;

private:
    Routine ShowLogos();
    Routine Fade(float from, float to, float length);

    std::vector<Ref<Widget>> WidgetList;
};

}  // namespace halvard
