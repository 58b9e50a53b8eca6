#pragma once

// Guides a new player: step by step it darkens all but what he is to touch next. Until it ends nothing else
// takes touches, nor does the back key work.

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/core/Rect.h"

namespace halvard {

class Sprite;
class TutorialHighlight;
struct TutorialTarget;

class UITutorialPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t quest = 0;  // whose tutorial it is
    };

    Ref<SceneObject> TouchSprite;
    // The first of each; copies are made as they are needed.
    std::vector<Ref<Sprite>> ShadeSprites;
    std::vector<Ref<TutorialHighlight>> Highlights;
    FIELDS(UITutorialPanel, TouchSprite, ShadeSprites, Highlights)

    void Init() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::Not; }
    void onEnable() override;
    void onDisable() override;
    void onFrame() override;
    void onLateFrame() override;

private:
    using Step = std::vector<Row<TutorialLowData::TutorialInfo>>;  // its rows show together

    void ShowStep();
    void NextStep();
    void GoBack();
    bool FindTargets();
    void ComeToFront();
    void OnTouch(const TutorialTarget& target);
    void OnTouchBeside();

    uint32_t QuestTid = 0;
    std::vector<Step> steps_;
    size_t step_ = 0;
    bool wasInterrupted_ = false;     // the line, since the last touch
    float delay_ = 0, duration_ = 0;  // seconds that are left; a duration of 0 has no end
    float missing_ = 0;               // seconds since a target was last there
    double nextSearch_ = 0;
    bool isShown_ = false;     // all targets are there
    bool isForTouch_ = false;  // a touch on one of them ends the step
    Ref<SceneObject> hud_;
    bool wasEscape_ = false;
};

}  // namespace halvard
