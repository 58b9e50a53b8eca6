#pragma once

// The show of a draw, from the server's answer until the player is back in the field. It hides the field and
// all screens. The dragon brings five cards; they may lead into a game for a bonus or a hidden award, behind
// a door. A game that was left unfinished can be played later without the cards. All that shows is done in
// client/ui/gacha/GachaShow.cpp.

#include <string_view>

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

enum class eGachaJackpotType;

namespace GlobalGachaEventManager {

// What the next show presents; the drops are in GachaStore.
inline eGachaJackpotType CurrentGachaJackpotType{};
inline uint32_t LastUseItemTid = 0;

// While a show runs, its cards are dealt anew. A game alone, which leads on to the shop, then changes
// nothing.
void StartEvent(bool isBonusScene = false, Action<> onEnd = {}, bool isOneEvent = false);
// At once, whatever it is showing; nothing if there is none.
void CloseEvent();

bool EventActive();
// Whether it turns cards just now, or plays what comes of them.
bool isCardEventActive();
bool isGameActive();  // which the cards, or an earlier show, have led to

// For the parts of the show

bool RestartItem();          // the box that brought the last draw is not the last one
uint32_t CurrentBonusCnt();  // the serial of the turn that the bonus has come to
uint32_t BonusCnt();         // its turns that are left
void EndOfCards();           // the next box may be opened
void StartGame();            // what the cards have led to
void HideCards();            // the door has shut before them
void CloseEventScene();      // it is over
// A panel over the show; none without one.
Ref<SceneObject> OpenPopup(std::string_view panel);

}  // namespace GlobalGachaEventManager
}  // namespace halvard
