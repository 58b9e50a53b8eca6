#pragma once

// Leads from the cards of a gacha show into the game that they have won: a door shuts before them, and opens
// upon another place.

#include <memory>

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

struct GachaSource;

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
    // Only the way, up to the title of the game. `shut` is called while nothing else can be seen.
    Routine Pass(bool isBonus, std::shared_ptr<const GachaSource> source, Action<> shut);

private:
    Routine DoorUpdate();
    Routine StartBonusEvent();
    Routine StartAwardEvent();
    // Over the place behind the door; without it the show ends.
    template <class T>
    Ref<T> Make(std::string_view panel);
};

}  // namespace halvard
