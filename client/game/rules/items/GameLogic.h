#pragma once

// Lends views of items to drops and slots.

#include <deque>
#include <string_view>

#include "client/base/Singletons.h"
#include "engine/core/Rec.h"

namespace halvard {

class LowMainObject;

class GameLogic : public Singleton<GameLogic> {
public:
    Rec<LowMainObject> GetLowMainObject();  // an empty one
    // Takes the view from its holder, so that giving it back again does nothing.
    void RemoveLowMainObject(Rec<LowMainObject>& view);
    void ClearLowMainObjPool() { lowMainObjFree.clear(); }  // what is lent out stays good

    // Where a publisher's analytics would listen in; this client reports to nobody.
    static void LogMonoTotalMemory(std::string_view /*targetLog*/) {}
    static void CoreSight_CharacterStageJoin(uint32_t /*stage*/) {}
    static void CoreSight_CharacterStageOut(uint32_t /*stage*/) {}

private:
    std::deque<Rec<LowMainObject>> lowMainObjFree;
};

}  // namespace halvard
