#pragma once

#include <set>

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

// The wait indicator: see UIMgr::ShowIndicatorPanel. It is no screen, so that nothing closes it.
class IndicatorPanel : public Component {
public:
    Ref<Sprite> BgSprite, ActiveSprite;
    Ref<SceneObject> ActiveEffect;
    Ref<Label> ReasonLabel;  // while the client reconnects
    FIELDS(IndicatorPanel, BgSprite, ActiveSprite, ActiveEffect, ReasonLabel)

    void Show(float delay);
    void Hide();  // ends all waits

    std::set<const void*> waits;  // those for whom it shows

    void onWake() override;

private:
    void ShowSpinner(bool show);
    void GiveUp();

    float InitAlph = 0;  // of the background, beside the spinner
    double shownAt_ = 0;
};

}  // namespace halvard
