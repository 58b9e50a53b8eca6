#pragma once

// The cards of the small game. They may lead into a bonus or a hidden award, as those of the gacha do.

#include "client/game/rules/gacha/MiniGameUserInfo.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class GachaDeal;

class GachCardDefaultEventMgrMini : public Component {
public:
    Ref<GachaDeal> Deal;
    FIELDS(GachCardDefaultEventMgrMini, Deal)

    void EventStart(const MiniSummon& summon, Action<> over);
    void AllCardOffEvent();  // they lie face down again

    void onWake() override;

private:
    Routine EventUpdate(MiniSummon summon, Action<> over);
    Routine ShowEvent(MiniSummon summon);
    Routine ShowBonusEvent(Action<> closed);
    void ShowAwardEvent(const GachaPrize& award, Action<> closed);
    // Over the whole game
    template <class T>
    Ref<T> Make(std::string_view panel);
};

}  // namespace halvard
