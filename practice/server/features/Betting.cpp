/*
 * Shows the arena's races in an older form and takes bets of gold on the current fight.
 * playBetting invents bets on past races if the character has none, sends him the races and his
 * bets, and marks him as playing; from then on the arena's hooks pass new races and results to
 * those marked, until arenaLeft clears the mark. Bets and races are tied together by the id from
 * idOf. A bet is placed while its race is the current one and can be claimed once that race is
 * found among the past ones.
 */
#include "practice/server/features/Betting.h"

#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/arena_betting.h"
#include "client/spare/game/arena/MonsterBets.h"
#include "practice/server/features/Arena.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Race 25 gets the id 10000001000025: the season, then six digits for the number of the race. This
// needs 64 bits.
constexpr uint64_t kGoldSeason = 10000001, kGoldSeasonFactor = 1'000'000;  // before the number of a race
// From the start of one race to the start of the next.
constexpr double kRaceSeconds = 120;

// Kept for each character. The mark only decides who gets notices; the bets outlast leaving the
// arena.
struct GoldBets {
    bool isPlaying = false;
    Records<MonsterBattleBattingInfo> all;
};

uint64_t idOf(const MonsterWarRaceInfo& race) {
    return kGoldSeason * kGoldSeasonFactor + race.monster_battle_gsn;
}

// The start is passed in because races still ahead have theirs reckoned from the current race
// instead of read from their own record.
Rec<MonsterBattleInfo> goldRace(const MonsterWarRaceInfo& race, DateTime start) {
    auto info = makeRec<MonsterBattleInfo>();
    info->monster_battle_race_id = idOf(race);
    info->BattleNumber = uint32_t(kGoldSeason);
    info->BattleCnt = race.monster_battle_gsn;
    info->monster_id_1 = race.monster_id_1;
    info->monster_hp_1 = race.monster_hp_1;
    info->monster_condition_1 = race.monster_condition_1;
    info->monster_color_1 = race.monster_color_1;
    info->monster_id_2 = race.monster_id_2;
    info->monster_hp_2 = race.monster_hp_2;
    info->monster_condition_2 = race.monster_condition_2;
    info->monster_color_2 = race.monster_color_2;
    info->win_monster_id = race.win_monster_id;
    info->battle_complete_type = race.battle_complete_type;
    info->PrevBattleStartDT = info->NextBattleStartDT = start.text();
    return info;
}

Rec<MonsterBattleInfo> goldRace(const MonsterWarRaceInfo& race) {
    return goldRace(race, UILogic::GetDate(*race.battle_start_dt));
}

// One that begins when so many others are over
Rec<MonsterBattleInfo> goldRaceAhead(Server& server, size_t place) {
    const auto& races = racesOf(server);
    // Place 0 begins 120 seconds after the current race began, place 1 after 240. There must be a
    // current race.
    const DateTime now = UILogic::GetDate(*races.CurrentMonsterWarRaceInfo->battle_start_dt);
    return goldRace(*races.NextMonsterWarRaceInfos[place],
                    now + TimeSpan::fromSeconds(kRaceSeconds * double(place + 1)));
}

// Gives null for a race that isn't among the past ones, which is how a claim on an unfinished race
// gets refused.
Rec<MonsterWarRaceInfo> pastRace(Server& server, uint64_t id) {
    for (const auto& race : racesOf(server).PrevMonsterWarRaceInfos)
        if (idOf(*race) == id) return race;
    return nullptr;
}

template <class T>
void tellPlayers(Server& server, const T& notice) {
    for (Character* one : server.online())
        if (one->extra<GoldBets>().isPlaying) one->send(notice);
}

// Starts with no tickets, which the caller must add to the returned record. State 0 marks a bet
// that is not yet claimed.
Rec<MonsterBattleBattingInfo> makeBet(Character& me, uint64_t race, uint32_t monster) {
    const auto bet = me.extra<GoldBets>().all.emplace_back(makeRec<MonsterBattleBattingInfo>());
    bet->monster_battle_batting_gsn = me.server.newSerial();
    bet->monster_battle_race_id = race;
    bet->batting_monster_id = monster;
    bet->batting_ticket_cnt = 0;
    bet->state_type = 0;
    bet->addfare_complete_dt = UILogic::unsetDate;
    bet->list_reg_dt = Server::date();
    return bet;
}

void settle(MonsterBattleBattingInfo& bet) {
    bet.state_type = 1;
    bet.addfare_complete_dt = Server::date();
}

void recallBets(Character& me) {
    constexpr size_t unclaimed = 3;
    const auto& races = racesOf(me.server).PrevMonsterWarRaceInfos;
    for (size_t i = 0; i < races.size(); ++i) {
        const MonsterWarRaceInfo& race = *races[i];
        // The last of the past races may still be going on, and a bet on it would give away
        // nothing to claim.
        if (race.battle_complete_type == Open) continue;
        // Races 0, 3, 6 and so on get a bet on the second monster, the others on the first, so
        // that there are likely to be both wins and losses.
        const auto bet = makeBet(me, idOf(race), i % 3 ? race.monster_id_1 : race.monster_id_2);
        // Gives 1 to 5 tickets: 1, 3, 5, 2, 4 for the first five races, then the same again.
        bet->batting_ticket_cnt = uint32_t(1 + i * 7 % 5);
        // Of ten races, 0 to 6 are settled and 7 to 9 are left to claim. With three or fewer, none
        // is settled.
        if (i + unclaimed < races.size()) settle(*bet);
    }
}

}  // namespace

void playBetting(Character& me) {
    const ResMonsterWarEnter& races = racesOf(me.server);
    GoldBets& bets = me.extra<GoldBets>();
    if (bets.all.empty()) recallBets(me);
    // Leaving has to come before the mark is set, since stopBetting clears it when the arena is
    // left.
    leaveArena(me);
    bets.isPlaying = true;
    for (const auto& race : races.PrevMonsterWarRaceInfos)
        me.send(NotiChangeMonsterBattleInfo{.RemoveBattleId = idOf(*race),
                                            .AddMonsterBattleInfo = goldRace(*race)});
    // A current race that is over is not announced as one to bet on.
    if (races.CurrentMonsterWarRaceInfo->battle_complete_type == Open)
        me.send(
            NotiChangeMonsterBattleInfo{.AddMonsterBattleInfo = goldRace(*races.CurrentMonsterWarRaceInfo)});
    for (size_t place = 0; place < races.NextMonsterWarRaceInfos.size(); ++place)
        me.send(NotiChangeMonsterBattleInfo{.AddMonsterBattleInfo = goldRaceAhead(me.server, place)});
    for (const auto& bet : bets.all) me.send(ResMonsterBattleCalculate{.MonsterBattleBattinginfo = bet});
    visitArena(me);  // the notices have removed the fighters
}

ON(arenaLeft, stopBetting, Character& me) {
    me.extra<GoldBets>().isPlaying = false;
}

ON(raceBegun, announceRace, Server& server, const MonsterWarRaceInfo&) {
    // Only the race at the far end is new to the players; the nearer ones were announced before.
    // With three ahead it is place 2, which begins 360 seconds after the current one.
    const size_t last = racesOf(server).NextMonsterWarRaceInfos.size() - 1;
    tellPlayers(server, NotiChangeMonsterBattleInfo{.AddMonsterBattleInfo = goldRaceAhead(server, last)});
}

ON(raceEnded, tellWinner, Server& server, const MonsterWarRaceInfo& race) {
    tellPlayers(server, NotiChangeMonsterBattleInfo{.RemoveBattleId = idOf(race),
                                                    .ResultMonsterBattleInfo = goldRace(race)});
}

ON_REQUEST(ReqMonsterBattleBatting) {
    const auto race = racesOf(me.server).CurrentMonsterWarRaceInfo;
    // Bets are taken on the current race only, while it is open to them, and only on one of its
    // two fighters.
    if (!race || idOf(*race) != request.BattleId || !takesBets(*goldRace(*race)) || request.BuyCnt == 0u ||
        (request.MonsterId != race->monster_id_1 && request.MonsterId != race->monster_id_2))
        return me.refuse();
    auto& bets = me.extra<GoldBets>().all;
    const auto sameBet = std::ranges::find_if(bets, [&](const auto& bet) {
        return bet->monster_battle_race_id == request.BattleId &&
               bet->batting_monster_id == request.MonsterId;
    });
    // Tickets are counted per race and monster, so bets on both fighters of a race each have the
    // full limit. The sum is made in 64 bits and can't wrap around below the limit.
    const uint64_t before = sameBet == bets.end() ? 0 : *(*sameBet)->batting_ticket_cnt;
    if (before + request.BuyCnt > uint64_t(setting(12000001))) return me.refuse();
    const auto paid = me.spend(kMoney, request.BuyCnt * uint64_t(setting(12000003)));
    if (!paid) return me.refuse(NetError::NotItemCnt);
    // The record is made only after payment, so a refused request leaves no empty bet behind.
    // Buying again on the same monster adds to the bet already there.
    const auto bet = sameBet == bets.end() ? makeBet(me, request.BattleId, request.MonsterId) : *sameBet;
    bet->batting_ticket_cnt += *request.BuyCnt;
    me.send(ResMonsterBattleBatting{
        .UseItemTid = kMoney, .UseItemCnt = uint32_t(*paid->Cnt), .MonsterBattleBattinginfo = bet});
}

ON_REQUEST(ReqMonsterBattleCalculate) {
    const auto bet = findBy(me.extra<GoldBets>().all, &MonsterBattleBattingInfo::monster_battle_batting_gsn,
                            request.BattleBattingGsn);
    const auto race = bet ? pastRace(me.server, bet->monster_battle_race_id) : nullptr;
    // A settled bet is refused here, so none pays twice.
    if (!race || bet->state_type != 0u) return me.refuse();
    // The payout for one ticket. A race called off returns the setting that was charged for it, so
    // three tickets bring back exactly what they cost; otherwise it depends on whether the monster
    // bet on has won.
    const uint64_t each = race->battle_complete_type == CalledOff             ? setting(12000003)
                          : *race->win_monster_id == *bet->batting_monster_id ? setting(12000005)
                                                                              : setting(12000007);
    settle(*bet);
    me.send(ResMonsterBattleCalculate{.MonsterBattleBattinginfo = bet,
                                      .AddItemInfo = me.gain(kMoney, each * bet->batting_ticket_cnt)});
}

ON_REQUEST(ReqGetMonsterBattleScore) {
    // As sets, the two monsters match whichever side each of them fought on.
    const std::set<uint32_t> pair{request.MonsterId_1, request.MonsterId_2};
    ResGetMonsterBattleScore reply;
    // The past races run from the oldest on, and each match goes in at the front, so the reply has
    // the latest first. Races called off are left out.
    for (const auto& race : racesOf(me.server).PrevMonsterWarRaceInfos)
        if (race->battle_complete_type == Won &&
            std::set<uint32_t>{race->monster_id_1, race->monster_id_2} == pair)
            reply.listMonsterBattleInfo.insert(reply.listMonsterBattleInfo.begin(), goldRace(*race));
    me.send(reply);
}

}  // namespace halvard::practice
