#pragma once

// What the start-up shows and asks before there is a game. These functions open the screens; tests set their
// own. A question answers with the player's yes; the other choice ends the game.

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Engine.h"
#include "engine/core/Routine.h"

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

// Lets a routine wait for an answer:
//
//     Answer confirmed;
//     startScreens().tell(text, confirmed);
//     co_await confirmed;
class Answer {
public:
    operator Action<>() const {
        return [given = given_] { *given = true; };
    }
    bool done() const { return *given_; }

private:
    std::shared_ptr<bool> given_ = std::make_shared<bool>(false);
};

}  // namespace halvard
