// The tour to the places that open later.

#include "client/game/rules/hud/HudButton.h"
#include "client/services/HUDPanel.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/hud/frame/HudLevel.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/hud/party/HUDPanel_Party.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/tour/Tour.h"

namespace halvard {

Routine Tour::LookAtTheMap() {
    co_await Tap(findOne<HudZone>()->MapButton);
    // See takes its picture as soon as the text is there, which would catch the map while it still
    // slides in.
    co_await seconds(sliding);
    co_await See("map", "Bookmarks");
    co_await Leave();
}

Routine Tour::SleepAWhile() {
    co_await Tap(findOne<HudLevel>()->PowerSavingModeButton);
    co_await Tap("Go to sleep");
    co_await seconds(2);  // something is gained
    co_await See("sleep", "Gained");
    co_await Tap("Wake up");
    co_await seconds(sliding);
}

Routine Tour::EnterADungeon() {
    co_await TapInMenu(eHudButton::DungeonButton);
    co_await Tap("Timed");
    co_await See("dungeons", "Hunting Grounds");
    co_await Tap("Enter");
    co_await Tap("Enter");  // its first floor
    co_await Arrive("Meadow");
    // The list of dungeons showed the same words. Only after Arrive do they stand for the dungeon
    // itself.
    co_await See("dungeon", "Hunting Grounds");
}

Routine Tour::DefeatABoss() {
    co_await TapInMenu(eHudButton::FieldBossButton);
    co_await See("bosses", "Old troll");
    co_await Tap("Teleport");
    co_await Tap("Confirm");
    co_await Arrive("Meadow");
    const auto buttons = HUDPanel::part<HudBattleButtons>();
    co_await Tap(buttons->ScanButton);
    co_await Tap("Old troll");
    co_await Tap(buttons->AttackButton);
    // The tap alone proves nothing. The state is asked each frame, which leaves the character up
    // to a minute to reach the troll and strike.
    auto isFighting = [] {
        return CharacterMgr::instance()->MainPlayer->CurrentState() == UnitState::Attack;
    };
    co_await Until(isFighting, "The character does not fight the troll");
    co_await seconds(1);
    co_await Picture("boss");
}

// Alone, as everybody has to.
Routine Tour::ClimbTheTower() {
    // This is the party from InviteMira; without one there would be nothing to leave and the stop
    // would fail.
    co_await Tap(findOne<HUDPanel_Party>()->PartyExitButton);
    co_await Tap("Confirm");
    co_await TapInMenu(eHudButton::DungeonButton);
    co_await Tap("Tower");
    co_await Tap("Enter");
    co_await Arrive("Cave");
    co_await See("tower", "Defeat the grey wolves");
    // Nothing is tapped during the fight. The character has to win by itself within the patience
    // of one wait.
    co_await See("tower won", "Victory");
    co_await seconds(2);  // then the way home is open
    co_await Tap("Home");
    co_await Tap("Confirm");
    co_await Arrive("Village");
    co_await Leave();  // of the dungeons, which show again
}

Routine Tour::SeeTheRelics() {
    co_await TapInMenu(eHudButton::OccupationButton);
    co_await See("relic", "Spring of Dawn");
    co_await Leave();
}

// The last stop of Play, so it may end in the cave without a way home.
Routine Tour::VisitThePrison() {
    co_await TalkTo("Prison");
    co_await See("prison gate", "Enter prison");
    co_await Tap("Enter prison");
    co_await Tap("Confirm");
    co_await Arrive("Cave");
    co_await See("prison", "Prison");
}

Routine Tour::VisitTheArena() {
    co_await TapInMenu(eHudButton::FightBattleButton);
    co_await Tap("Confirm");
    // Recognised by its panel instead of a text, and it must exist before its CloseButton is used
    // below.
    co_await Until([] { return bool(findOne<UIFightBattleEntryPanel_New>()); }, "The arena does not open");
    co_await seconds(2);  // the fighters come in
    co_await Picture("arena");
    co_await Tap(findOne<UIFightBattleEntryPanel_New>()->CloseButton);
    // The next stop talks to somebody, so the character has to be back in the village first.
    co_await Arrive("Village");
}

}  // namespace halvard
