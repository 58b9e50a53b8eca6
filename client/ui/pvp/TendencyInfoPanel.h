/*
 * Declares the panel that puts the player's tendency and crime points side by side. Opening it and
 * a tendency event both lead to Refresh, which passes the stored values to the two Update methods.
 */
#pragma once

// How lawful the player is, and how near to prison.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

class TendencyInfoPanel : public UIBasePanel {
public:
    Ref<Sprite> TendencySprite, TendencyGraphSprite, CrimePointSprite;
    Ref<Label> TendencyMainLabel, TendencyLabel, CrimeLabel;
    Ref<SceneObject> TendencyHelpButton, CrimeHelpButton, CloseButton;
    // These names are also the widget names in tendencyBox, in the source file.
    FIELDS(TendencyInfoPanel, TendencySprite, TendencyGraphSprite, CrimePointSprite, TendencyMainLabel,
           TendencyLabel, CrimeLabel, TendencyHelpButton, CrimeHelpButton, CloseButton)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void UpdateTendencyInfo(int32_t tendency);
    void UpdateCrimePointInfo(int32_t crimePoint);
};

}  // namespace halvard
