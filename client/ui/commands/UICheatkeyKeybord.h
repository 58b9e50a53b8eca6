#pragma once

// Testers steer the main character with the keys W, A, S and D, along the axes of the world. The server walks
// it. It ends with the login.

#include "engine/objects/Component.h"

namespace halvard {

class UICheatkeyKeybord : public Component {
public:
    static bool isOn();
    static void turn(bool on);

    void onLateFrame() override;
    void onDisable() override;
};

}  // namespace halvard
