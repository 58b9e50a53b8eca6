#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Sprite;
class Widget;

// Fades logos in and out, and leaves the loading screen behind.
class LoadingDeliberationPanel : public UIBasePanel {
public:
    struct Arguments {
        Action<> over;
    };

    Ref<Sprite> BackGroundSprite;  // all other widgets fade
    FIELDS(LoadingDeliberationPanel, BackGroundSprite)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    Routine ShowLogos(Action<> over);
    Routine Fade(float from, float to, float length);

    std::vector<Ref<Widget>> WidgetList;
};

}  // namespace halvard
