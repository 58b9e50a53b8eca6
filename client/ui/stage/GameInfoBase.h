#pragma once

// Brings a loaded scene to play: makes the main character, sets up board, input, camera and music, waits
// behind the gauge for the scenery, and tells the server. Its answer starts the game and shows the HUD.

#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class InGameBoardPanel;
class InGameInputMgr;

class GameInfoBase : public Component {
public:
    static inline Ref<GameInfoBase> G_GameInfo;  // that of the stage; none elsewhere
    Ref<InGameBoardPanel> _InGameBoardPanel;     // these two come with the main character
    Ref<InGameInputMgr> _InGameInputMgr;
    bool isActive = false;  // the game has started
    double GameStartTime = 0;

    static Ref<InGameBoardPanel> board();  // none outside of a stage

    void GameStart();  // when the server lets the character move
    // After some seconds, offers to go on with a jackpot that was left open.
    void GachaJackpotCheck(float delay, Action<> onSuccess, Action<> onCancel, bool showCancelBtn,
                           const std::string& text);

    // For endurance tests: each start of a game leads on to the next of four places.
    static inline bool WorldMapTeleportTestActive = false;
    static void TestWorldMapTeleport();

    void onStart() override;
    void onDestroy() override;

private:
    Routine GameReadyUpdate();
    void onGameReady();
};

class StageGameInfo : public GameInfoBase {};
class TownGameinfo : public GameInfoBase {};

}  // namespace halvard
