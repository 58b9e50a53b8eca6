#pragma once

// Blinks behind the text of the input field on its object while typed text goes there.

#include "engine/objects/Component.h"

namespace halvard {

class TextCaret : public Component {
public:
    void onLateFrame() override;

private:
    bool isShown_ = false;
};

}  // namespace halvard
