/*
 * Shows the game world itself: the travel popup at two prices, and the player standing, fighting
 * and dying. While offer just opens the popup, scene turns a routine into a State on
 * StageGameInfo, ties it to a setting and puts "Field " before its name. The routines drive the
 * live client or the practice server, then wait for the moment to be shown.
 */
#include "client/game/requests/StageRequests.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/Combat.h"

namespace halvard::gallery::field {

void offer(uint64_t price) {
    open<UITeleportCostPopup>(
        {"Hollow of Bones", "Do you want to travel there?", practice::kMoney, price, {}});
}

State scene(std::string_view name, Routine (*show)(), Setting where) {
    State shown = makeState(classInfo<StageGameInfo>(), {}, show).in(where);
    shown.name = "Field " + std::string(name);
    return shown;
}

Routine standing() {
    co_await seconds(1);
}

Routine fighting() {
    MClient::SetMoveTarget({-12, 0, 14}, false);
    co_await seconds(4);
    // The walk gets four seconds first; autoplay then picks the fight, and the loop below waits
    // for the first attack.
    MClient::SetAutoPlay(true);
    while (CharacterMgr::instance()->MainPlayer->CurrentState() != UnitState::Attack) co_await nextFrame();
    co_await seconds(1);
}

Routine fallen() {
    practice::Character& me = practice::Play::instance()->me();
    constexpr uint32_t troll = 14004;
    // The blow is as large as the hit points left, whatever the character's level.
    practice::hurt(me.stage->spawn(eUnitType::Enemy, troll, me.position + Vec3(2, 0, -2)), me, me.hp);
    co_await seconds(2);
}

GALLERY(Field, state<UITeleportCostPopup>("", [] { offer(100); }).in(practice::loggedIn),
        state<UITeleportCostPopup>("too dear", [] { offer(999'999'999); }).in(practice::loggedIn),
        scene("village", standing, village), scene("fight", fighting, meadow), scene("death", fallen, meadow))

}  // namespace halvard::gallery::field
