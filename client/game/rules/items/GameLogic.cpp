/*
 * Keeps returned item views in a queue and lends the oldest first, making a new one only when none
 * is free. Views are cleared on return, not on lending.
 */
#include "client/game/rules/items/GameLogic.h"

#include "client/game/rules/items/LowMainObject.h"

namespace halvard {

Rec<LowMainObject> GameLogic::GetLowMainObject() {
    if (lowMainObjFree.empty()) return makeRec<LowMainObject>();
    auto view = std::move(lowMainObjFree.front());
    lowMainObjFree.pop_front();
    return view;
}

void GameLogic::RemoveLowMainObject(Rec<LowMainObject>& view) {
    if (!view) return;
    view->Clear();
    lowMainObjFree.push_back(std::exchange(view, nullptr));
}

}  // namespace halvard
