#pragma once

// A fixture whose character stands in the loaded meadow of the practice server, at 0, 0, 30, on a road
// that leads straight on to z = 17, over a bridge at 22.

#include "client/game/requests/StageRequests.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/movement.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Touch.h"
#include "tests/client/PlayTest.h"

namespace halvard {

struct FieldTest : PlayTest {
    static constexpr uint32_t village = baltStage, meadow = outerStage, cave = 3;
    static constexpr uint32_t wolf = 14001, boar = 14002, skeleton = 14003, troll = 14004;

    explicit FieldTest(uint32_t stage = meadow, practice::WorldSettings world = kEmptyWorld,
                       uint32_t level = 1)
        : PlayTest({.stage = stage}, world) {
        if (level > 1) setLevel(level);
        loadScene();
    }
    ~FieldTest() override { preferences().clear(); }

    // The login service knows the player, who comes back by himself after a lost connection.
    void serveLogin() {
        play->serveLogin();
        UILogic::SetPlatformInfos(eServerPlatformType::GUEST, "", me.name);
    }

    const Ref<PlayerController> controller = PlayerController::instance();
    static Ref<Unit> hero() { return CharacterMgr::instance()->MainPlayer; }
    static WalkOrder walkTo(Vec3 place) { return MClient::SetMoveTarget(place, false); }
    static Ref<Unit> shown(const practice::Unit& unit) {
        return CharacterMgr::instance()->GetUnit(unit.suid);
    }

    // Once it has appeared, so far from the character.
    Ref<Unit> bring(uint32_t monster, Vec3 offset) {
        return appeared(me.stage->spawn(eUnitType::Enemy, monster, me.position + offset));
    }
    Ref<Unit> appeared(const practice::Unit& unit) {
        until([&] { return shown(unit) && shown(unit)->Usable(); });
        return shown(unit);
    }
    practice::Unit& onServer(const Ref<Unit>& unit) const { return *me.stage->find(unit->Suid); }

    // From the server, whatever its rules say.
    template <class T>
    void receive(const T& message) {
        me.send(message);
        frames(1);
    }
    template <class Req>
    size_t countSent() {
        frames(1);
        return size_t(std::ranges::count(sent, Req::kind, &practice::Packet::kind));
    }

    void tapWorld(Vec3 place) {
        const Vec2 screen = CameraManager::instance()->MainCamera()->worldToScreen(place);
        touchDown(0, screen);
        frames(1);
        touchUp(0, screen);
        frames(6);
    }
    void tapUnit(const Ref<Unit>& unit) { tapWorld(unit->position() + Vec3(0, 0.6f, 0)); }

    void untilState(UnitState state) {
        until([&] { return hero()->CurrentState() == state; });
    }
    static float away(const Ref<Unit>& unit, Vec3 place) {
        return std::hypot(unit->position().x - place.x, unit->position().z - place.z);
    }
};

}  // namespace halvard
