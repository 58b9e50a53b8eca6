#pragma once

// A fixture with the sample bodies, on a ground of 60 by 60 with a wall from (5, -3) to (5, 3). The main
// character stands at the origin and runs five units a second; the test plays the server.

#include <glm/geometric.hpp>

#include "client/net/protocol/unit_sync.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "tests/client/game/NetTest.h"

namespace halvard {

struct UnitsTest : NetTest {
    static constexpr uint32_t wolf = 14001, skeleton = 14003, troll = 14004, gatekeeper = 14011;
    static constexpr uint32_t paladin = eCharacterClassType::PALADIN;

    UnitsTest();

    const Ref<CharacterMgr> units = CharacterMgr::instance();
    Ref<Unit> hero;

    // Of the kind that the id has in the tables, with 100 hit points. Suids count from 100.
    Rec<UnitInfo> recordOf(uint32_t cid, Vec3 place = {0, 0, 2});
    Ref<Unit> spawn(const Rec<UnitInfo>& record);  // when its models have come
    Ref<Unit> spawn(uint32_t cid, Vec3 place = {0, 0, 2}) { return spawn(recordOf(cid, place)); }
    void awaitModels(const Ref<Unit>& unit);
    void remove(const Ref<Unit>& unit);

    using enum eUnitSyncFlagType;
    static void sync(const Ref<Unit>& unit, eUnitSyncFlagType flag, std::vector<double> values,
                     std::vector<std::string> texts = {});
    static void syncPlace(const Ref<Unit>& unit, Vec3 place);
    void pass(float seconds) { frames(roundToInt(seconds / 0.02f)); }

private:
    uint32_t nextSuid_ = 100;
};

}  // namespace halvard
