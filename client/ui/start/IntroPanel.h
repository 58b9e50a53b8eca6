#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// The film before the game. Argument: what to call when it is over.
class IntroPanel : public UIBasePanel {
public:
    Ref<SceneObject> BackSprite;          // around the film
    Ref<SceneObject> EnterancePlayerObj;  // has the film's player; without one the intro is over at once
    FIELDS(IntroPanel, BackSprite, EnterancePlayerObj)

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    Routine PlayIntro();
};

}  // namespace halvard
