#pragma once

// What the start-up shows and asks before there is a game. These functions open the screens; tests set their
// own. A question calls back when the player agrees; declining ends the game.

#include <functional>
#include <string>

#include "client/base/Reply.h"
#include "engine/objects/Action.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Routine.h"

namespace halvard {

enum class Trouble {
    Connection,  // the host does not answer
    Content      // what it gave, or what the device keeps, is incomplete or damaged
};

struct StartScreens {
    std::function<void()> showLoading;
    std::function<void(const std::string& text, float fill)> showGauge;  // stays when it is full

    std::function<void(const std::string& text, Action<> confirmed)> tell;
    std::function<void(Trouble trouble, Action<> retry)> askRetry;
    // That this version may not run, in place of an earlier such message. `retry` may be empty.
    std::function<void(const std::string& text, Action<> leave, Action<> retry)> tellBlocked;
    // False if the question cannot be shown.
    std::function<bool(double megabytes, Action<> download)> askDownload;
    std::function<void()> quit;

    // A film that may run while content loads, and the small game that may be played meanwhile. Ending one
    // lets the player finish, and answers at once if none runs.
    std::function<void()> playVideo;
    std::function<void(Action<> ended)> endVideo;
    std::function<void(Action<> ended)> endMiniGame;

    StartScreens();
};

inline StartScreens& startScreens() {
    return onlyInstance<StartScreens>();
}

// Tells the player what is wrong, and ends when they want another try.
Routine untilRetry(Trouble trouble);

}  // namespace halvard
