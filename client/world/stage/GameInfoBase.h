#pragma once

// Starts the game in a scene: it makes the units and the HUD.

#include "engine/core/Component.h"

namespace halvard {

class GameInfoBase : public Component {
public:
    void onStart() override;
};

class StageGameInfo : public GameInfoBase {};
class TownGameinfo : public GameInfoBase {};

}  // namespace halvard
