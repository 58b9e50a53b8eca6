/*
 * Marks the request as not built and answers the callback with false immediately.
 */
#include "client/ui/dungeon/DungeonPanels.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UILogic::UnitDungeonInfoList(Action<bool> callback) {
    NOT_BUILT("UILogic.UnitDungeonInfoList");
    callback(false);
}

}  // namespace halvard
