#pragma once

// Leads from the cards of a gacha show into the game that they have won: a door shuts before them, and opens
// upon another place.

#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"

namespace halvard {

class GachaDoorPanel : public Component {
public:
    Ref<SceneObject> LeftWing, RightWing;
    FIELDS(GachaDoorPanel, LeftWing, RightWing)

    Routine CloseEvent();
    Routine OpenEvent();

private:
    Routine Slide(float from, float to, float length);
};

class GachaDoorSceneMgr : public Component {
public:
    Ref<GachaDoorPanel> Door;
    Ref<SceneObject> BonusBgTexture, HiddenBgTexture;
    Ref<SceneObject> ShowTitleObje_Bonus, ShowTitleObje_Award;
    FIELDS(GachaDoorSceneMgr, Door, BonusBgTexture, HiddenBgTexture, ShowTitleObje_Bonus, ShowTitleObje_Award)

    void StartEvent();

private:
    Routine DoorUpdate();
    Routine StartBonusEvent();
    Routine StartAwardEvent();
    // Over the place behind the door; without it the show ends.
    template <class T>
    Ref<T> Make(std::string_view panel);
};

}  // namespace halvard
