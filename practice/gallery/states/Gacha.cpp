// The shows of the dragons, without a server.

#include "client/data/Locale.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/services/Toasts.h"
#include "client/tools/preview/GachaTestMgr.h"
#include "client/ui/gacha/GachCardDefaultEventMgr.h"
#include "client/ui/gacha/GachaAwardResultPanel.h"
#include "client/ui/gacha/GachaBonusResultPanel.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"
#include "client/ui/gacha/GachaDoorSceneMgr.h"
#include "client/ui/gacha/GachaEventMgr.h"
#include "client/ui/gacha/GachaPopupBasePanel.h"
#include "client/ui/gacha/GachaPopupHelpPanel.h"
#include "client/ui/gacha/GachaWappanPanel.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {
namespace {
namespace dragons {

// Waits in two steps: the manager has to exist before its touch panel can be asked for, since
// isReady uses what findOne returns without a check. Call it after a show has been started, or
// there is nothing to wait for.
Routine cardsLie() {
    co_await appears<GachCardDefaultEventMgr>();
    const auto isReady = [] { return findOne<GachCardDefaultEventMgr>()->TouchPanel->activeInHierarchy(); };
    co_await until(isReady);
}

// Uses a fixed time and not cardsLie, because the picture belongs to the part before the cards can
// be touched.
Routine arrival() {
    GachaTestMgr::Default(GachaPrize::Equipment);
    co_await seconds(1.2f);
}

Routine faceDown() {
    GachaTestMgr::Default(GachaPrize::Pet);
    co_await cardsLie();
}

// Starts from the cards lying face down and stops 1.1 seconds into the event, while landed does
// the same with the dragon and 1.8 seconds.
Routine fire() {
    co_await faceDown();
    GachaEventMgr::StartFireEventUpdate({});
    co_await seconds(1.1f);
}

Routine landed() {
    co_await faceDown();
    GachaEventMgr::StartDragonEvent();
    co_await seconds(1.8f);
}

// One click on the touch panel sets the cards going. The close button turning active is taken as
// the sign that the show is over, so no guess at its length is needed.
Routine dealt() {
    GachaTestMgr::Default(GachaPrize::Equipment);
    co_await cardsLie();
    raiseClick(findOne<GachCardDefaultEventMgr>()->TouchPanel);
    const auto isOver = [] { return findOne<GachCardDefaultEventMgr>()->CloseButton->activeSelf(); };
    co_await until(isOver);
}

// Builds on dealt, so the message appears over a finished show.
Routine refused() {
    co_await dealt();
    UIMgr::ShowToastErrorMessagePanel("There's no room for more.", 4);
}

// Makes the same click as dealt but stops a second later, with the show still under way.
Routine running() {
    GachaTestMgr::Default(GachaPrize::Polymorph);
    co_await cardsLie();
    raiseClick(findOne<GachCardDefaultEventMgr>()->TouchPanel);
    co_await seconds(1);
}

// The popup is opened over the cards that faceDown has left lying. Both callbacks are empty, so an
// answer leads nowhere.
Routine question() {
    co_await faceDown();
    const auto popup = GlobalGachaEventManager::OpenPopup("GachaPopupBasePanel")->get<GachaPopupBasePanel>();
    popup->Init(
        GetLocale(19000642), [] {}, [] {}, false);
    popup->SetMoney(903400010, 20, 1500);
}

Routine door() {
    GachaTestMgr::Bonus(GachaPrize::Pet, false);
    co_await appears<GachaDoorSceneMgr>();
    co_await seconds(0.8f);
}

// Waits for the same scene as door but gets there through Award instead of Bonus, and stays for 3
// seconds instead of 0.8 to reach a later moment.
Routine title() {
    GachaTestMgr::Award(GachaPrize::Pet, false);
    co_await appears<GachaDoorSceneMgr>();
    co_await seconds(3);
}

Routine emblems() {
    GachaTestMgr::Bonus(GachaPrize::Equipment, false);
    co_await appears<GachaWappanPanel>();
    co_await seconds(1);
}

// Ends as soon as the manager is there, with no card clicked yet; bonusTurn goes on from this
// point.
Routine bonusBegins() {
    GachaTestMgr::Bonus(GachaPrize::Pet, false);
    co_await appears<GachaCardBonusEventMgr>();
}

Routine bonusTurn() {
    co_await bonusBegins();
    const auto game = findOne<GachaCardBonusEventMgr>();
    raiseClick(game->TouchPanel);
    // The last card stands for the whole set: once its name shows, the wait ends. back() needs at
    // least one card in the list.
    const auto isShown = [game] { return game->CardBonus.back()->Window->NameGroup->activeSelf(); };
    co_await until(isShown);
}

Routine someTurned() {
    GachaTestMgr::Award(GachaPrize::Equipment, false);
    co_await appears<GachaCardAwardEventMgr>();
    const auto game = findOne<GachaCardAwardEventMgr>();
    // Turns two cards and leaves the rest face down. Index 6 means that the award must hold at
    // least seven cards. The pause separates the two clicks and gives the second card time to
    // turn.
    for (size_t card : {1u, 6u}) {
        raiseClick(game->GachaCardAwardEventObjects[card]->object());
        co_await seconds(0.5f);
    }
}

Routine awarded() {
    co_await someTurned();
    const auto game = findOne<GachaCardAwardEventMgr>();
    // Clicks through the whole list, including the two cards that someTurned has clicked already.
    // The result panel awaited below follows from this.
    for (const auto& card : game->GachaCardAwardEventObjects) {
        // The scene can move on during each pause, so the manager is tested again before the next
        // click.
        if (!game) break;
        raiseClick(card->object());
        co_await seconds(0.1f);
    }
    co_await appears<GachaAwardResultPanel>();
    // The panel appears before it is finished; its touch panel becoming active marks the end.
    const auto isOver = [] { return findOne<GachaAwardResultPanel>()->TouchPanel->activeSelf(); };
    co_await until(isOver);
}

Routine help() {
    GachaTestMgr::Award(GachaPrize::Equipment, false);
    co_await appears<GachaCardAwardEventMgr>();
    // The help is opened over the award cards before one of them has been turned.
    raiseClick(findOne<GachaCardAwardEventMgr>()->InfoButton);
}

Routine results() {
    GachaTestMgr::BonusResult(GachaPrize::Equipment);
    co_await seconds(2);
}

}  // namespace dragons
}  // namespace

// The first entry has no routine and shows the test screen as it opens. Several entries share a
// screen class and are told apart by their names.
GALLERY(Gacha, state<GachaTestMgr>(), state<GachCardDefaultEventMgr>("arrival", dragons::arrival),
        state<GachCardDefaultEventMgr>("face down", dragons::faceDown),
        state<GachCardDefaultEventMgr>("running", dragons::running),
        state<GachCardDefaultEventMgr>("landed", dragons::landed),
        state<GachCardDefaultEventMgr>("fire", dragons::fire),
        state<GachCardDefaultEventMgr>("dealt", dragons::dealt),
        state<GachCardDefaultEventMgr>("refused", dragons::refused),
        state<GachaPopupBasePanel>("", dragons::question), state<GachaDoorSceneMgr>("door", dragons::door),
        state<GachaDoorSceneMgr>("title", dragons::title), state<GachaWappanPanel>("", dragons::emblems),
        state<GachaCardBonusEventMgr>("", dragons::bonusBegins),
        state<GachaCardBonusEventMgr>("turn", dragons::bonusTurn),
        state<GachaBonusResultPanel>("", dragons::results),
        state<GachaCardAwardEventMgr>("", dragons::someTurned),
        state<GachaCardAwardEventMgr>("help", dragons::help),
        state<GachaAwardResultPanel>("", dragons::awarded))

}  // namespace halvard::gallery
