// The hall of the arena, and the monster war with all its phases.

#include "practice/server/features/Arena.h"
#include "client/game/requests/ArenaRequests.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/UIFightPopup.h"
#include "client/ui/arena/war/UIFIghtBattlePanel_New.h"
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"
#include "client/ui/arena/war/UIFIghtTicketPanel_New.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "client/ui/arena/war/UIFightBattleRefundPanel_New.h"
#include "client/ui/arena/war/UIFightBattleTitlePanel_New.h"
#include "client/ui/arena/war/UIFightScorePanel_New.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {
namespace hall {

constexpr double betting = 20, countdown = 53, fight = 75;  // seconds after the start of a race

practice::Server& server() {
    return practice::Play::instance()->server();
}

// When a race has begun so long ago.
Routine enter(double secondsAgo) {
    // The race has to be on the server before the hall is opened; its age decides which phase the
    // panels show.
    practice::beginRace(server(), secondsAgo);
    MonsterBattleMgr::ConfirmMonsterBattle();
    co_await appears<UIFightBattleEntryPanel_New>();
    co_await seconds(1);
}

// Unlike enter, this begins no race, and the same call then brings the title panel instead of the
// entry panel.
Routine title() {
    MonsterBattleMgr::ConfirmMonsterBattle();
    co_await appears<UIFightBattleTitlePanel_New>();
    co_await seconds(0.5f);
}

Routine entry() {
    co_await enter(betting);
}

Routine lateEntry() {
    co_await enter(fight);
}

// The button is given as a pointer to a field of the entry panel, so one routine serves them all.
// The panel must already be on the screen, as the result of findOne is used unchecked. The wait
// afterwards is for whatever the click opens.
Routine press(Ref<SceneObject> UIFightBattleEntryPanel_New::*button) {
    raiseClick((*findOne<UIFightBattleEntryPanel_New>()).*button);
    co_await seconds(0.6f);
}

Routine tickets() {
    co_await entry();
    // No wait is needed after the click, since a state is looked at only half a second after its
    // routine has ended.
    raiseClick(findOne<UIFightBattleEntryPanel_New>()->TeamGroup_Red->TicketSelectButton);
}

// The age picks the phase: 53 seconds lead into the countdown, 75 into the fight. No side is
// entered on this way.
Routine watch(double secondsAgo) {
    co_await enter(secondsAgo);
    co_await press(&UIFightBattleEntryPanel_New::BtnWatch);
}

// On the blue side, before the fight
Routine bet() {
    co_await entry();
    raiseClick(findOne<UIFightBattleEntryPanel_New>()->TeamGroup_Blue->EnterButton);
    co_await appears<UIFIghtBattlePanel_New>();
    co_await seconds(1.5f);
}

// Shifts the running race in time without beginning another. Both the server's record and the one
// in the client's store are changed, because nothing here sends the new dates across; with only
// one changed the two would disagree about the phase. The list holds references, so the races
// themselves are altered.
void moveRace(double secondsAgo) {
    for (const auto& race : {practice::racesOf(server()).CurrentMonsterWarRaceInfo,
                             ArenaStore::instance()->CurrentMonsterWarRaceInfo}) {
        // For fight = 75 the start lies 75 seconds back and the end 120 - 75 = 45 seconds ahead,
        // so the race always spans 120 seconds.
        race->battle_start_dt = practice::Server::date(-secondsAgo);
        race->battle_end_dt = practice::Server::date(120 - secondsAgo);
    }
}

Routine watchCountdown() {
    co_await watch(countdown);
}

// A later race, with other fighters
Routine watchFight() {
    // These three races are only passed over; watch begins the fourth, and that is the one seen.
    for (int before = 0; before < 3; ++before) practice::beginRace(server());
    co_await watch(fight);
    co_await seconds(6);
}

// A side is entered while betting is open, but help belongs to the fight. So the race entered by
// bet is moved on to the fight; beginning a new one would leave that race, and the side taken in
// it, behind.
Routine help() {
    co_await bet();
    moveRace(fight);
    practice::helpFighter(server(), 0, 60);
    practice::helpFighter(server(), 1, 25);
    co_await seconds(6.2f);
    // The help above is given straight on the server. This one goes through the client's own
    // request, as a player's click would, and the wait below leaves time for the answer.
    MClient::MonsterWarBuffClick(practice::racesOf(server()).CurrentMonsterWarRaceInfo->monster_battle_gsn,
                                 practice::racesOf(server()).CurrentMonsterWarRaceInfo->monster_id_1);
    co_await seconds(0.4f);
}

// The click in help went to monster_id_1, so ending the race with that fighter as the winner shows
// the good outcome. The routine for a defeat differs only in naming monster_id_2.
Routine won() {
    co_await help();
    practice::endRace(server(), practice::racesOf(server()).CurrentMonsterWarRaceInfo->monster_id_1);
    co_await appears<UIFIghtResultPanel_New>();
    co_await seconds(1.5f);
}

Routine lost() {
    co_await help();
    practice::endRace(server(), practice::racesOf(server()).CurrentMonsterWarRaceInfo->monster_id_2);
    co_await appears<UIFIghtResultPanel_New>();
    co_await seconds(1.5f);
}

Routine calledOff() {
    co_await bet();
    // 0 names neither fighter, and what follows is the refund panel, not a result. The bet has to
    // come first, so that there is a side to be called off.
    practice::endRace(server(), 0);
    co_await appears<UIFightBattleRefundPanel_New>();
}

// The race ends for someone who only watched: the result panel comes without a side having been
// entered.
Routine watchEnd() {
    co_await watch(fight);
    practice::endRace(server(), practice::racesOf(server()).CurrentMonsterWarRaceInfo->monster_id_2);
    co_await appears<UIFIghtResultPanel_New>();
    co_await seconds(1.5f);
}

// Bets of some races that are over
Routine history() {
    // A race is begun before the past ones are read, and entry begins another. The bets are
    // written to the saved character in between, so they are there before the panel opens.
    practice::beginRace(server(), betting);
    practice::Character& me = practice::Play::instance()->me();
    const auto& past = practice::racesOf(server()).PrevMonsterWarRaceInfos;
    for (size_t i = 0; i < past.size(); ++i) {
        const auto bet = me.saved.listMonsterWarBattingInfo.emplace_back(makeRec<MonsterWarBattingInfo>());
        bet->monster_battle_batting_gsn = me.server.newSerial();
        bet->channel_id = practice::Server::kChannel;
        bet->monster_battle_gsn = past[i]->monster_battle_gsn;
        bet->monster_battle_race_id = uint32_t(past[i]->monster_battle_race_id);
        // i % 3 is 0 for i = 0, 3, 6 and so on: every third bet is on monster_id_2, the others on
        // monster_id_1, which gives the list a mixture.
        bet->batting_monster_id = i % 3 ? past[i]->monster_id_1 : past[i]->monster_id_2;
        // Five tickets in turn, from 205011011 for i = 0 to 205015011 for i = 4; with i = 5 they
        // begin again.
        bet->batting_ticket_id = 205011011 + 1000 * uint32_t(i % 5);
        bet->reward_receive_type = 1;
        bet->list_reg_dt = past[i]->battle_start_dt;
    }
    co_await entry();
    co_await press(&UIFightBattleEntryPanel_New::HistoryButton);
}

Routine noHistory() {
    co_await entry();
    co_await press(&UIFightBattleEntryPanel_New::HistoryButton);
}

Routine previous() {
    co_await entry();
    co_await press(&UIFightBattleEntryPanel_New::BeforeButton);
}

Routine rivals() {
    practice::beginRace(server(), betting);
    auto& races = practice::racesOf(server());
    // Needs at least six past races and one to come. entry begins one more race after this, so the
    // pair is taken from the next race and not from the current one. monster_id_2 wins for i = 0
    // and 3, monster_id_1 for the other four, so the record stands at 4 to 2.
    for (size_t i = 0; i < 6; ++i) {  // the two have met before
        auto& race = *races.PrevMonsterWarRaceInfos[i];
        const auto& next = *races.NextMonsterWarRaceInfos.front();
        race.win_monster_id = i % 3 ? next.monster_id_1 : next.monster_id_2;
        race.monster_id_1 = next.monster_id_1;
        race.monster_id_2 = next.monster_id_2;
    }
    co_await entry();
    co_await press(&UIFightBattleEntryPanel_New::BtnRecord);
}

}  // namespace hall
}  // namespace

// The routines in hall reach the server through Play and need the world around them, so they are
// set in the village. The popup at the end needs only its text and has no setting.
GALLERY(Arena, state<UIFightBattleTitlePanel_New>("", hall::title).in(village),
        state<UIFightBattleEntryPanel_New>("", hall::entry).in(village),
        state<UIFightBattleEntryPanel_New>("fight", hall::lateEntry).in(village),
        state<UIFIghtTicketPanel_New>("", hall::tickets).in(village),
        state<UIFIghtBattlePanel_New>("bet", hall::bet).in(village),
        state<UIFIghtBattlePanel_New>("countdown", hall::watchCountdown).in(village),
        state<UIFIghtBattlePanel_New>("fight", hall::watchFight).in(village),
        state<UIFIghtBattlePanel_New>("help", hall::help).in(village),
        state<UIFIghtResultPanel_New>("won", hall::won).in(village),
        state<UIFIghtResultPanel_New>("lost", hall::lost).in(village),
        state<UIFIghtResultPanel_New>("watch", hall::watchEnd).in(village),
        state<UIFightBattleRefundPanel_New>("", hall::calledOff).in(village),
        state<UIFightScoreListPanel_New>("", hall::history).in(village),
        state<UIFightScoreListPanel_New>("empty", hall::noHistory).in(village),
        state<UIFightScorePanel_New>("", hall::rivals).in(village),
        state<UIFightScorePreviousPanelNew>("", hall::previous).in(village),
        state<UIFightPopup>("", [] { open<UIFightPopup>({"Your prizes are waiting in the shop chest."}); }))

}  // namespace halvard::gallery
