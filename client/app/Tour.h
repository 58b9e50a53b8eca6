#pragma once

// The client plays itself: it goes the way of a new player, and leaves a picture of everything on it.

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"

namespace halvard {

class Tour : public Component {
public:
    std::function<void(const std::string& name)> takePicture;  // of what this frame draws

    bool over() const { return way_.done(); }
    bool succeeded() const { return succeeded_; }  // all was seen, and the log has no error

    void onWake() override;

private:
    Routine Play();
    // A picture of the screen as soon as it shows this text. The tour fails if it never does.
    Routine See(std::string name, std::string text);
    Routine ShowPopups();  // those that all screens share

    RoutineHandle way_;
    bool succeeded_ = false;
};

}  // namespace halvard
