#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// The film before the game.
class IntroPanel : public UIBasePanel {
public:
    struct Arguments {
        Action<> over;
    };

    Ref<SceneObject> BackSprite;          // around the film
    Ref<SceneObject> EnterancePlayerObj;  // has the film's player; without one the intro is over at once
    FIELDS(IntroPanel, BackSprite, EnterancePlayerObj)

    void Init() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Routine PlayIntro(Action<> over);
};

}  // namespace halvard
