#pragma once

// The last entries of the log over all screens, for developers. Hidden at first; it takes no touches.

#include "engine/objects/Component.h"

namespace halvard {

class Label;

class LogConsole : public Component {
public:
    int fontSize = 14;
    FIELDS(LogConsole, fontSize)

    void show(bool shown) { setEnabled(shown); }

    void onWake() override { show(false); }
    void onLateFrame() override;
    void onDisable() override;

private:
    Ref<Label> makeLabel() const;

    Ref<Label> label_;  // lies in the UI root and ends with it
};

}  // namespace halvard
