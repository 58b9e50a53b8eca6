#pragma once

// The light that a tutorial leaves around a widget, with an arrow and a sentence beside it.

#include "client/data/Sheet.h"
#include "client/ui/tutorial/TutorialTargets.h"
#include "engine/core/Rect.h"

namespace halvard {

class Label;
class Sprite;

class TutorialHighlight : public Component {
public:
    Ref<Sprite> MaskSprite, DescSprite;
    Ref<SceneObject> TouchObject, ArrowSprite;
    Ref<Label> DescLabel;
    FIELDS(TutorialHighlight, MaskSprite, DescSprite, TouchObject, ArrowSprite, DescLabel)

    Action<const TutorialTarget&> done;  // the player has done what the row asks for, but for the last touch

    // Hidden until its target is there.
    void SetData(Row<TutorialLowData::TutorialInfo> row);
    bool isThere() const;
    bool Find();  // false if the row names a target that nobody knows
    const TutorialTarget& target() const { return target_; }
    const TutorialLowData::TutorialInfo& row() const { return *row_; }
    // Beside the target, within the view. The units are those of the highlight's parent, and so are those of
    // the result: what stays light.
    Rect Place(Rect view);

    void onWake() override;

private:
    bool takesTouch() const;
    Rect targetRect() const;
    void Tap();
    void Swipe(Ref<SceneObject>);

    Row<TutorialLowData::TutorialInfo> row_;
    TutorialTarget target_;
    bool isTapped_ = false;
};

}  // namespace halvard
