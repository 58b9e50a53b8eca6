#pragma once

// Starts the game in a scene: it makes the units and the HUD.

#include "engine/core/Component.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

class GameInfoBase : public Component {
public:
    void onStart() override { NOT_BUILT("GameInfoBase.onStart"); }
};

class StageGameInfo : public GameInfoBase {};
class TownGameinfo : public GameInfoBase {};

}  // namespace halvard
