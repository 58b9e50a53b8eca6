#pragma once

namespace halvard {

// Which tutorials the character has had, and the one that runs.
class TutorialGolbalData {
public:
    void Reset();
    void Clear();
};

}  // namespace halvard
