#pragma once

// Starts the game in a scene: it makes the units and the HUD.

#include "engine/core/Action.h"
#include "engine/core/Component.h"

namespace halvard {

class InGameBoardPanel;

class GameInfoBase : public Component {
public:
    static inline Ref<GameInfoBase> G_GameInfo;  // that of the stage; none elsewhere
    bool isActive = false;                       // the game has started

    static Ref<InGameBoardPanel> board();  // none outside of a stage

    void onStart() override;
    void GameStart();  // when the server lets the character move
    // After some seconds, offers to go on with a jackpot that was left open.
    void GachaJackpotCheck(float delay, Action<> onSuccess, Action<> onCancel, bool showCancelBtn,
                           const std::string& text);
};

class StageGameInfo : public GameInfoBase {};
class TownGameinfo : public GameInfoBase {};

}  // namespace halvard
