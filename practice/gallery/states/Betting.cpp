// The older arena, which only the gallery opens.

#include "practice/server/features/Betting.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/spare/ui/arena/betting/UICheerPanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattleCheerListPanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattlePanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattleScorePanel.h"
#include "client/spare/ui/arena/betting/UIMonsterBattleUsePanel.h"
#include "client/spare/ui/arena/betting/UIMonsterHelpPopup.h"
#include "client/ui/arena/UIMonsterBattleResultPanel.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/features/Arena.h"

namespace halvard::gallery {
namespace {

practice::Server& bettingServer() {
    return practice::Play::instance()->server();
}

// The hall, whose usual screen gives way to the older one.
Routine olderArena() {
    co_await village();
    MonsterBattleMgr::ConfirmMonsterBattle();
    co_await appears<UIFightBattleEntryPanel_New>();
    // Destroyed only after it has appeared: findOne is used unchecked here, and a panel that came
    // later would lie over the older screen.
    destroy(findOne<UIFightBattleEntryPanel_New>()->object());
}

// The race has begun so many seconds ago.
Routine showRace(double age) {
    // Race and bets are prepared before the panel opens, so that it finds them there. The callers
    // choose the phase by the age: 10 seconds for the bets, 50 for the countdown, 75 for the
    // fight.
    practice::beginRace(bettingServer(), age);
    practice::playBetting(practice::Play::instance()->me());
    co_await seconds(1.5f);  // the fighters come
    MonsterBattleMgr::OpenUI("UIMonsterBattlePanel", false);
    co_await seconds(0.5f);
}

Routine showBets() {
    co_await showRace(10);
}
Routine showCountdown() {
    co_await showRace(50);
}
Routine showRaceAtItsHeight() {
    co_await showRace(75);
}

Routine showWinner() {
    co_await showRace(75);
    // The first fighter wins. The id is dereferenced, so the current race must have one.
    practice::endRace(bettingServer(),
                      *practice::racesOf(bettingServer()).CurrentMonsterWarRaceInfo->monster_id_1);
    co_await seconds(0.3f);
}

// The button is a template argument, so that each instance is a plain function without parameters,
// as a state requires. The race is only 5 seconds old, and the click opens the screen behind that
// button.
template <Ref<SceneObject> UIMonsterBattlePanel::*button>
Routine showBehind() {
    co_await showRace(5);
    raiseClick((*findOne<UIMonsterBattlePanel>()).*button);
    co_await seconds(0.5f);
}

Routine showKeypad() {
    co_await showBehind<&UIMonsterBattlePanel::BattingButton>();
    const auto keypad = findOne<UICheerPanel>();
    // 9 and 5 are places in NumberGroup, which therefore needs at least ten keys. They are clicked
    // in this order, as if typed.
    for (const size_t key : {9u, 5u}) raiseClick(keypad->Group_L->NumberGroup[key]);
}

Routine showClaim() {
    co_await showRace(5);
    // Needs a row to claim in the open panel, as the result is used unchecked. A click on a single
    // row gives the state "one", while AllGetButton leads to the same screen for "all".
    raiseClick(findOne<ClaimRow>()->object());
}

}  // namespace

// With olderArena as the setting, the village is entered and the usual panel removed before the
// routine begins its race. Opening the older panel first would leave it with the other one on top.
GALLERY(Betting, state<UIMonsterBattlePanel>("bets", showBets).in(olderArena),
        state<UIMonsterBattlePanel>("countdown", showCountdown).in(olderArena),
        state<UIMonsterBattlePanel>("fight", showRaceAtItsHeight).in(olderArena),
        state<UICheerPanel>("", showKeypad).in(olderArena),
        state<UIMonsterBattleResultPanel>("", showWinner).in(olderArena),
        state<UIMonsterBattleScorePanel>("", showBehind<&UIMonsterBattlePanel::RankButton>).in(olderArena),
        state<UIMonsterBattleCheerListPanel>("", showBehind<&UIMonsterBattlePanel::BattingHistoryButton>)
            .in(olderArena),
        state<UIMonsterBattleUsePanel>("one", showClaim).in(olderArena),
        state<UIMonsterBattleUsePanel>("all", showBehind<&UIMonsterBattlePanel::AllGetButton>).in(olderArena),
        state<UIMonsterHelpPopup>("", showBehind<&UIMonsterBattlePanel::InfoButton>).in(olderArena))

}  // namespace halvard::gallery
