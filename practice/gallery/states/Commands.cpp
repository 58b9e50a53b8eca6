// What operators and testers use.

#include "client/services/HUDPanel.h"
#include "client/ui/commands/TestGetItemListPanel.h"
#include "client/ui/commands/TestMonsterStatUI.h"
#include "client/ui/commands/UICheatkeyPanel.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

// Works on both sides: the practice stage spawns the wolf near the character, and the client then
// has to learn of it before it can be targeted. The names are switched on before the spawn and off
// once the label runs.
static Routine readStatsOfAWolf() {
    constexpr uint32_t wolf = 14001;
    TestMonsterStatUI::viewMonsterName(true);
    practice::Character& me = practice::Play::instance()->me();
    const uint32_t suid = me.stage->spawn(eUnitType::Enemy, wolf, me.position + Vec3(-2, 0, -2.5f)).suid;
    // Gives the client time to create the unit, as the lookup by suid and the loop below count on
    // finding it.
    co_await seconds(2);
    const auto foe = CharacterMgr::instance()->GetUnit(suid);
    // Targeting comes before the wait. The loop then goes on frame by frame, with no time limit of
    // its own, until the plate exists and its label is running.
    PlayerController::instance()->SetTarget(foe, false, false);
    while (!foe->marks.plate() || !foe->marks.plate()->TestMonsterStatLabel->running()) co_await nextFrame();
    TestMonsterStatUI::viewMonsterName(false);  // the plate tells them for another second
}

// Serves as a world for the menu state. The name is the one thing set; the rest of the settings
// keep their defaults.
static Routine operatorInTheVillage() {
    return enterWorld({.name = "operator"});
}

GALLERY(
    Commands,
    state<HUDPanel>("menu of operators", [] { HUDPanel::MenuButtonnEvent(true); }).in(operatorInTheVillage),
    state<UICheatkeyPanel>().in(practice::loggedIn), state<TestGetItemListPanel>().in(practice::loggedIn),
    state<HUDPanel>("stats of monsters", readStatsOfAWolf).in(meadow))

}  // namespace halvard::gallery
