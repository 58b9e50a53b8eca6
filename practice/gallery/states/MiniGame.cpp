// The small game that is played while content loads.

#include "client/ui/gacha/mini/MiniGame.h"
#include "client/game/rules/gacha/MiniGameItems.h"
#include "client/game/web/MiniGameRankHelper.h"
#include "client/game/web/WebService.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/GachaAwardResultPanel.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"
#include "client/ui/gacha/GachaDeal.h"
#include "client/ui/gacha/GachaDoorSceneMgr.h"
#include "client/ui/gacha/GachaWappanPanel.h"
#include "client/ui/gacha/mini/GachCardDefaultEventMgrMini.h"
#include "client/ui/gacha/mini/GachaPopupRewardMini.h"
#include "client/ui/gacha/mini/MiniAccounts.h"
#include "client/ui/gacha/mini/MiniGamePanel.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {
namespace {
namespace mini {

// Each state of the mini game starts here, directly or through loaded. The host is set before the
// game is created, so that a ranking query made on the way already finds its answer.
Ref<MiniGamePanel> begin() {
    WebService::useHost([](const WebQuery&) {
        // The answer is the same for any query, whose contents are ignored. The places are listed
        // by falling score, with ranks 1 to 4 written out to match.
        const std::vector<RankItems> places = {
            {"U1227123", 15200, 1}, {"U816540", 9400, 2}, {"U30199", 2100, 3}, {"U5513421", 1250, 4}};
        return WebAnswer{.status = 200, .body = "{\"result\": " + toJson(places) + "}"};
    });
    // The id is that of the second place above, so the player has a row in the ranking. The
    // assignment replaces the whole record, so items that another state added don't carry over.
    MiniGameUserInfo::instance() = {.id = "U816540", .GameCoin = 10};
    UIMgr::CreateMiniGame();
    UIMgr::ShowMiniGame(true);
    return UIMgr::ShownMiniGame();
}

void loading() {
    begin();
    // The caption and the bar's fraction are separate arguments; neither is worked out from the
    // other.
    UIMgr::ShowGaugePanel("Downloading content (12/40)", 0.31f);
}

void loaded() {
    begin()->StartLoadEnd([] {});
}

// Starts a deal with the given event and waits for a T to appear, so T must be something that this
// event brings up. The game must already be shown, since its Cards are used at once.
template <class T>
Routine leadsTo(eGachaRewardType event) {
    MiniSummon summon{.event = event, .award = MiniGame::GetEquipInfo(73)};
    // Five fixed prizes keep the deal the same on each run. The award, item 73, is filled in for
    // each kind of event, even None.
    for (uint32_t item : {3u, 12u, 7u, 16u, 1u}) summon.prizes.push_back(MiniGame::GetEquipInfo(item));
    UIMgr::ShownMiniGame()->Cards->EventStart(summon, [] {});
    co_await appears<T>();
}

Routine running() {
    raiseClick(begin()->SommonButton);
    co_await seconds(1);
}

Routine dealt() {
    loaded();
    co_await leadsTo<MiniGamePanel>(eGachaRewardType::None);
    // T is the game panel here, which begin has already shown, so its appearance says nothing
    // about the cards. The long wait gives them time to be dealt.
    co_await seconds(12);
}

Routine emblems() {
    begin();
    co_await leadsTo<GachaWappanPanel>(eGachaRewardType::Bonus);
    co_await seconds(1);
}

Routine title() {
    begin();
    co_await leadsTo<GachaDoorSceneMgr>(eGachaRewardType::Award);
    co_await seconds(3);
}

Routine award() {
    loaded();
    co_await leadsTo<GachaCardAwardEventMgr>(eGachaRewardType::Award);
    const auto game = findOne<GachaCardAwardEventMgr>();
    for (const auto& card : game->GachaCardAwardEventObjects) {
        // The pauses give the event time to end while cards are still being turned, so the
        // reference is tested again before each click.
        if (!game) break;
        raiseClick(card->object());
        co_await seconds(0.1f);
    }
}

Routine awarded() {
    co_await award();
    // The result panel may not exist yet, so it is tested before its TouchPanel is read. The
    // panel's mere presence isn't enough: the state is done when TouchPanel is active.
    const auto isOver = [] {
        const auto result = findOne<GachaAwardResultPanel>();
        return result && result->TouchPanel->activeSelf();
    };
    co_await until(isOver);
}

Routine accounts() {
    const auto game = begin();
    // The items are added after begin, which resets the record. Counts run from 1 to 4 by the
    // remainder: item 8 gives 1, item 5 gives 2 and item 2 gives 3.
    for (uint32_t item : {1u, 2u, 5u, 8u, 12u, 13u, 16u, 18u, 72u, 74u})
        MiniGameUserInfo::instance().MyItems.push_back({.ItemId = item, .ItemCnt = 1 + item % 4});
    raiseClick(game->AccountsButton);
    co_await seconds(0.2f);
}

void result() {
    // The popup is made as a child of the game's object, so begin has to come first. The 2 and
    // 9400 agree with the player's rank and score in the ranking.
    UIMgr::MakeObject("MiniGame/GachaPopupRewardMini", begin()->object())
        ->get<GachaPopupRewardMini>()
        ->Init(2, 9400, 1215);
}

}  // namespace mini
}  // namespace

// These states name no world with in(), because begin sets up what they need by itself.
GALLERY(MiniGame, state<MiniGamePanel>("loading", mini::loading),
        state<MiniGamePanel>("loaded", mini::loaded), state<MiniGamePanel>("running", mini::running),
        state<MiniGamePanel>("dealt", mini::dealt), state<MiniGamePanel>("emblems", mini::emblems),
        state<MiniGamePanel>("title", mini::title), state<MiniGamePanel>("award", mini::award),
        state<MiniGamePanel>("awarded", mini::awarded), state<MiniAccounts>("", mini::accounts),
        state<GachaPopupRewardMini>("", mini::result))

}  // namespace halvard::gallery
