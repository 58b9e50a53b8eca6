/*
 * Runs a series of races between two monsters, on which players bet and which they can sway by
 * clicking. The tick handler drives it: the fighters appear after a second, betting closes after
 * 60, and blows are exchanged until one dies or 120 seconds are over, when the next race begins.
 * Ring holds the fighters and visitors, while racesOf holds the past, current and coming races.
 * Without a current race the ticks do nothing, until somebody enters. Bets lie with the character
 * and are paid on request, from the list of past races.
 */
#include "practice/server/features/Arena.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/movement.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using MonsterWarLowData::BattleMonsterInfoInfoList, MonsterWarLowData::BattleMonsterMaterialInfoList;

constexpr double kBetting = 60, kRace = 120;  // seconds from the start
// How many past races are made up at the start, how many are kept at most, and how many a visitor
// gets on entering.
constexpr size_t kRacesBefore = 12, kRacesKept = 200, kRacesTold = 12;
constexpr Vec3 kRing{0, 0, 3000};  // in the scene "MonsterBattle"

// A fighter stands in no Stage, so nothing synchronises it: each change to it must be sent to the
// visitors by hand. Its help counts clicks up to fullHelp, and isHelped tells that the bonus for
// them has been given.
struct Fighter : Unit {
    float strength = 1;
    bool isHelped = false;
    uint32_t help = 0;

private:
    SyncEntry identity() const override {
        // The place of the team in the values of Unit::identity. Both fighters are of type Enemy
        // and would share team 2; their own numbers, 1 and 2, make them opponents.
        constexpr size_t team = 4;
        SyncEntry entry = Unit::identity();
        entry.values[team] = suid;
        return entry;
    }
};

// What belongs to the fight itself, one for the server. The two fighter slots are filled anew for
// each race, while visitors and dice carry over.
struct Ring {
    Fighter fighters[2];
    std::set<uint64_t> visitors;
    std::minstd_rand dice;  // its own, for the races must not change other luck
    double nextBlow = 0, nextNews = 0;
    size_t attacker = 0;
    bool isNewsDue = false, isShown = false;
    // Limits how often one character can click between two pieces of news; emptied by tellOfHelp
    // and with each new race.
    std::map<uint64_t, uint32_t> uncounted;  // clicks by character

    // Both ends are included: roll(18, 52) adds 0 to 34 to 18. The range must not be empty, or the
    // remainder would be taken by 0.
    uint32_t roll(uint32_t least, uint32_t most) { return least + uint32_t(dice() % (most - least + 1)); }
};

Ring& ringOf(Server& server) {
    return server.extra<Ring>();
}

template <class T>
void tellVisitors(Server& server, const T& message) {
    // Visitors are kept by number and looked up anew, so one who is gone or has no client is
    // passed over.
    for (const uint64_t cuid : ringOf(server).visitors)
        if (Character* visitor = server.character(cuid); visitor && visitor->client) visitor->send(message);
}

// Needs a start date, which only schedule sets; a race still waiting in the list of the next ones
// has none.
double ageOf(const MonsterWarRaceInfo& race) {
    return (DateTime::now() - UILogic::GetDate(race.battle_start_dt)).totalSeconds();
}

uint32_t colorFor(Ring& ring, uint32_t monster) {
    std::vector<uint32_t> colors;
    for (const auto row : BattleMonsterMaterialInfoList)
        if (row->MinsterID == monster) colors.push_back(row->TID);
    // A monster without a row in the sheet gets color 0, and no dice are thrown for it.
    return colors.empty() ? 0 : colors[ring.roll(0, uint32_t(colors.size()) - 1)];
}

// Makes a race that is open but has no date yet. The sheet needs at least two monsters, since two
// different ones are drawn.
Rec<MonsterWarRaceInfo> makeRace(Server& server, uint32_t number) {
    constexpr uint32_t conditions = 4, firstCondition = 50001;
    Ring& ring = ringOf(server);
    const auto rows = BattleMonsterInfoInfoList.rows();
    const auto count = uint32_t(rows.size());
    // The second is the first moved on by 1 to count - 1 places, so it is never the same: of 5
    // rows, 3 moved by 4 is 7, which wraps to 2.
    const uint32_t one = ring.roll(0, count - 1), other = (one + ring.roll(1, count - 1)) % count;
    auto race = makeRec<MonsterWarRaceInfo>();
    race->monster_battle_gsn = number;
    race->monster_battle_race_id = number;
    race->channel_id = Server::kChannel;
    race->monster_id_1 = rows[one]->TID;
    race->monster_id_2 = rows[other]->TID;
    race->monster_hp_1 = rows[one]->MaxHealthPoint;
    race->monster_hp_2 = rows[other]->MaxHealthPoint;
    race->monster_color_1 = colorFor(ring, race->monster_id_1);
    race->monster_color_2 = colorFor(ring, race->monster_id_2);
    race->monster_condition_1 = firstCondition + ring.roll(0, conditions - 1);
    race->monster_condition_2 = firstCondition + ring.roll(0, conditions - 1);
    race->win_monster_id = 0;
    race->battle_complete_type = Open;
    return race;
}

// The end is always a full 120 seconds after the start, also for a race that a death ends sooner.
void schedule(MonsterWarRaceInfo& race, DateTime start) {
    race.battle_start_dt = start.text();
    race.battle_end_dt = race.race_info_reg_dt = (start + TimeSpan::fromSeconds(kRace)).text();
}

// Each eighth race is called off.
bool isUnlucky(const MonsterWarRaceInfo& race) {
    // It hangs on the number alone: 1003 and 1011 are called off, as both leave 3.
    return race.monster_battle_gsn % 8 == 3;
}

// A winner of 0 stands for none, which makes the race one that was called off.
void decide(MonsterWarRaceInfo& race, uint32_t winner) {
    race.win_monster_id = winner;
    race.battle_complete_type = winner ? Won : CalledOff;
}

// Makes up a history, so that the first visitor finds results: races 1001 to 1012 as past ones,
// 1013 and 1014 as the next two.
void recallRaces(Server& server, ResMonsterWarEnter& races) {
    constexpr uint32_t firstNumber = 1001;
    Ring& ring = ringOf(server);
    const DateTime now = DateTime::now();
    for (uint32_t i = 0; i < kRacesBefore; ++i) {
        const auto race = makeRace(server, firstNumber + i);
        // The first of them began 13 * 120 = 1560 seconds ago and the last 240, one directly after
        // the other.
        schedule(*race, now - TimeSpan::fromSeconds(kRace * double(kRacesBefore - i + 1)));
        const bool isFirst = ring.roll(0, 1) == 0;
        decide(*race, isUnlucky(*race) ? 0 : isFirst ? *race->monster_id_1 : *race->monster_id_2);
        if (!isUnlucky(*race)) {
            auto& losers = isFirst ? race->monster_hp_2 : race->monster_hp_1;
            auto& winners = isFirst ? race->monster_hp_1 : race->monster_hp_2;
            // Each fourth loser, from the first on, keeps a ninth of its health, as if time had
            // run out; the others are dead.
            losers = i % 4 == 0 ? losers / 9 : 0u;
            // The winner keeps 12 to 70 percent. Multiplying comes first, since dividing whole
            // numbers first would lose the fraction.
            winners = winners * ring.roll(12, 70) / 100;
        }
        races.PrevMonsterWarRaceInfos.push_back(race);
    }
    for (uint32_t i = 0; i < 2; ++i)
        races.NextMonsterWarRaceInfos.push_back(makeRace(server, firstNumber + uint32_t(kRacesBefore) + i));
}

Rec<UnitSyncMainInfo> change(const Fighter& fighter, std::initializer_list<eUnitSyncFlagType> flags) {
    const SyncEntries all = fighter.entries();
    SyncEntries changed;
    // Each flag must be one that entries gives, for at throws on a missing one.
    for (const auto flag : flags) changed[flag] = all.at(flag);
    auto info = makeRec<UnitSyncMainInfo>();
    info->Suid = fighter.suid;
    info->UnitSyncGroupinfo = fighter.group(changed);
    return info;
}

NotiUnitSyncData fightersFor(const Character& visitor, const Ring& ring) {
    NotiUnitSyncData notice;
    for (const Fighter& fighter : ring.fighters) {
        if (!fighter.alive()) continue;
        const auto added = notice.listAddUnitGroupInfo.emplace_back(makeRec<AddUnitGroupInfo>());
        // The fighters have no stage of their own, so they are announced in the one where the
        // visitor was last.
        added->StageTid = visitor.user().LastStageId;
        added->UnitSyncGroupinfo = fighter.fullGroup();
    }
    return notice;
}

// Fills both slots for the race and resets what belongs to one race. It overwrites the health of
// the last fighters, so endRace must have read that before.
void bringFighters(Server& server, const MonsterWarRaceInfo& race) {
    constexpr float apart = 2.3f;
    constexpr float strengthOf[] = {1.15f, 1.07f, 1, 0.92f};
    Ring& ring = ringOf(server);
    const std::pair<uint32_t, uint32_t> chosen[] = {{race.monster_id_1, race.monster_condition_1},
                                                    {race.monster_id_2, race.monster_condition_2}};
    for (uint32_t side = 0; side < 2; ++side) {
        const auto row = BattleMonsterInfoInfoList.find(chosen[side].first);
        // A fresh Fighter also clears the help, the bonus and the state of the last race.
        Fighter& fighter = ring.fighters[side] = Fighter();
        fighter.suid = side + 1;
        fighter.type = eUnitType::Enemy;
        fighter.tid = row->TID;
        fighter.name = GetLocale(row->Name);
        fighter.hp = fighter.maxHp = int32_t(row->MaxHealthPoint);
        fighter.weaponSkill = row->NormalAttack;
        fighter.attackSpeed = float(row->AttackSpeed);
        // Each aims at the other: side 0 is number 1 and aims at 2, side 1 is number 2 and aims at
        // 1.
        fighter.target = 2 - side;
        // The condition picks the strength: 50001 leaves 0 and gives 1.15, 50004 leaves 3 and
        // gives 0.92.
        fighter.strength = strengthOf[(chosen[side].second - 1) % std::size(strengthOf)];
        fighter.position = kRing + Vec3(side == 0 ? -apart : apart, 0, 0);
        fighter.face(kRing);
    }
    ring.isShown = false;
    // 0 is always past, so the first blow falls on the first tick after betting has closed.
    ring.nextBlow = ring.nextNews = 0;
    ring.uncounted.clear();
}

void hideFighters(Server& server) {
    NotiRemoveUnitInfo notice;
    // The numbers that bringFighters gives in every race.
    notice.Suid = {1, 2};
    tellVisitors(server, notice);
}

// One strikes, and a moment later the other is hit.
void exchangeBlow(Server& server, Ring& ring) {
    constexpr double kWindUp = 0.35, kPause = 0.95;
    Fighter &one = ring.fighters[ring.attacker], &other = ring.fighters[1 - ring.attacker];
    // The next blow is due 0.95 seconds on and this one lands after 0.35, so they take turns
    // without overlapping.
    ring.nextBlow = server.time() + kPause;
    ring.attacker = 1 - ring.attacker;
    one.state = UnitState_Attack;
    NotiUnitSyncData swing;
    swing.TotalUnitSyncinfo = makeRec<TotalUnitSyncInfo>();
    swing.TotalUnitSyncinfo->listUnitSyncInfo = {change(one, {eUnitSyncFlagType_CurrentState})};
    tellVisitors(server, swing);

    // 1.8 to 5.2 percent of the other's full health, times strength and bonus. A roll of 40 with
    // 1.15 and 1.6 is 7.36 percent, or 73 of 1000.
    const float part = float(ring.roll(18, 52)) / 1000 * one.strength * (one.isHelped ? 1.6f : 1);
    const auto damage = int32_t(float(other.maxHp) * part);
    const uint32_t race = racesOf(server).CurrentMonsterWarRaceInfo->monster_battle_gsn;
    server.after(kWindUp, [&server, &one, &other, damage, race] {
        const auto current = racesOf(server).CurrentMonsterWarRaceInfo;
        // The slots behind one and other may hold new fighters by now, or the race may have ended
        // during the swing; then the blow is dropped.
        if (current->monster_battle_gsn != race || current->battle_complete_type != Open) return;
        other.hp = std::max(other.hp - damage, 0);
        if (!other.alive()) other.state = UnitState_Dying;
        NotiUnitSyncData landed;
        landed.TotalUnitSyncinfo = makeRec<TotalUnitSyncInfo>();
        const auto hit = makeRec<TakeDamageInfo>();
        hit->CasterSuid = one.suid;
        hit->TargetSuid = other.suid;
        hit->Damage = uint32_t(damage);
        hit->TargetCurrentHp = other.hp;
        hit->SkillInfoTid = one.weaponSkill;
        landed.TotalUnitSyncinfo->listTakeDamageInfo = {hit};
        tellVisitors(server, landed);
        // The tid is that of the monster's row, the same number that the race and the bets carry.
        if (!other.alive()) endRace(server, one.tid);
    });
}

uint32_t fullHelp() {
    return uint32_t(LowDataMgr::GetConfigValue(12000013));
}

// Clicks are counted for all to see every two seconds.
void tellOfHelp(Server& server, Ring& ring) {
    constexpr double kPause = 2;
    constexpr uint32_t buffs[] = {50001, 50002};
    // Set even if there is nothing to tell, so the clicks are looked at again only after the
    // pause.
    ring.nextNews = server.time() + kPause;
    if (!std::exchange(ring.isNewsDue, false)) return;
    NotiAddMonsterWarBuffValue notice;
    notice.CurrentMonsterWarGsn = *racesOf(server).CurrentMonsterWarRaceInfo->monster_battle_gsn;
    notice.Team1_CurrentBuffValue = ring.fighters[0].help;
    notice.Team2_CurrentBuffValue = ring.fighters[1].help;
    const auto strengthen = [&](size_t side, auto& suid, auto& buff) {
        Fighter& fighter = ring.fighters[side];
        // The exchange runs only once the help is full, and from then on returns true, so a race
        // gives each fighter its buff once. The stronger blows begin here and not with the click
        // that filled the help.
        if (fighter.help < fullHelp() || std::exchange(fighter.isHelped, true)) return;
        suid = fighter.suid;
        buff = buffs[side];
    };
    strengthen(0, notice.AddBuffTargetSuid, notice.AddBuffTid);
    strengthen(1, notice.AddBuffTargetSuid_2, notice.AddBuffTid_2);
    // With the news out, everybody may click up to the limit again.
    ring.uncounted.clear();
    tellVisitors(server, notice);
}

// Side 0 is Team1 and side 1 is Team2, in the same order as the fighters and the monsters of the
// race.
std::string& firstOf(ResMonsterWarEnter& races, size_t side) {
    return side == 0 ? races.Team1_FirstUserNickname.edit() : races.Team2_FirstUserNickname.edit();
}

void tellNames(Server& server) {
    const ResMonsterWarEnter& races = racesOf(server);
    NotiMonsterWarChangeNickname notice;
    notice.Team1_FirstPlayerNickName = races.Team1_FirstUserNickname;
    notice.Team2_FirstPlayerNickName = races.Team2_FirstUserNickname;
    tellVisitors(server, notice);
}

// She bets on the other side, and helps it a little.
void letMiraBet(Server& server, size_t side) {
    // She only puts her name down: no ticket is spent and no bet is stored. The tick handler goes
    // by that name when it adds her clicks.
    constexpr double untilBet = 2;
    const Character* mira = server.character(std::string_view("Mira"));
    if (!mira || !mira->client) return;
    const uint32_t race = racesOf(server).CurrentMonsterWarRaceInfo->monster_battle_gsn;
    server.after(untilBet, [&server, side, race] {
        ResMonsterWarEnter& races = racesOf(server);
        // In the two seconds a new race may have begun, or a player may have become the first on
        // this side; then she stays out.
        if (races.CurrentMonsterWarRaceInfo->monster_battle_gsn != race || !firstOf(races, side).empty())
            return;
        firstOf(races, side) = "Mira";
        tellNames(server);
    });
}

}  // namespace

// The store has the type of the reply to a visitor, so entering only needs a copy of it.
ResMonsterWarEnter& racesOf(Server& server) {
    return server.extra<ResMonsterWarEnter>();
}

// Moves the first of the coming races up to be the current one. A positive secondsAgo puts its
// start in the past, so that it joins a timetable already running.
void beginRace(Server& server, double secondsAgo) {
    ResMonsterWarEnter& races = racesOf(server);
    if (races.NextMonsterWarRaceInfos.empty()) recallRaces(server, races);
    const auto before = races.CurrentMonsterWarRaceInfo;
    // A race still open is called off first, while its fighters are in the ring.
    if (before && before->battle_complete_type == Open) endRace(server, 0);
    const auto race = races.NextMonsterWarRaceInfos.front();
    races.CurrentMonsterWarRaceInfo = race;
    races.NextMonsterWarRaceInfos.erase(races.NextMonsterWarRaceInfos.begin());
    // Two races are always waiting: when 1013 begins, 1014 is left and 1015 is added.
    races.NextMonsterWarRaceInfos.push_back(makeRace(server, race->monster_battle_gsn + 2));
    schedule(*race, DateTime::now() - TimeSpan::fromSeconds(secondsAgo));
    firstOf(races, 0) = firstOf(races, 1) = "";
    // Old and new fighters have the same numbers, so clients must drop the old ones before the new
    // ones are shown.
    hideFighters(server);
    bringFighters(server, *race);

    NotiChangeMonsterWarBattingInfo notice;
    notice.NewMonsterWarRaceInfo = race;
    notice.PrevMonsterWarRaceinfo = before;
    notice.NextMonsterWarRaceInfos = races.NextMonsterWarRaceInfos;
    tellVisitors(server, notice);
    Hooks::raceBegun(server, *race);
}

void endRace(Server& server, uint32_t winner) {
    constexpr double kLying = 5;  // seconds
    ResMonsterWarEnter& races = racesOf(server);
    const auto race = races.CurrentMonsterWarRaceInfo;
    // Makes a second call harmless: a race is decided, listed and announced once, whether by a
    // death, by time or by being called off.
    if (!race || race->battle_complete_type != Open) return;
    Ring& ring = ringOf(server);
    decide(*race, winner);
    // From here on the race carries the health that was left, in place of the full health it began
    // with.
    race->monster_hp_1 = uint32_t(ring.fighters[0].hp);
    race->monster_hp_2 = uint32_t(ring.fighters[1].hp);
    race->race_info_reg_dt = Server::date();
    auto& past = races.PrevMonsterWarRaceInfos;
    past.push_back(race);
    // The oldest race goes. A bet on it can then no longer be settled, as its race is not found.
    if (past.size() > kRacesKept) past.erase(past.begin());
    NotiMonsterWarEndGame notice;
    notice.PrevMonsterWarRaceinfo = race;
    tellVisitors(server, notice);
    Hooks::raceEnded(server, *race);
    server.after(kLying, [&server, race] {
        // The fallen lies for five seconds. If the next race has begun by then, its fighters must
        // not be hidden.
        if (racesOf(server).CurrentMonsterWarRaceInfo != race) return;
        ringOf(server).isShown = false;
        hideFighters(server);
    });
}

void helpFighter(Server& server, size_t side, uint32_t clicks) {
    Ring& ring = ringOf(server);
    uint32_t& help = ring.fighters[side].help;
    // Help beyond the full amount is lost. Visitors are not told here but by the next tellOfHelp.
    help = std::min(help + clicks, fullHelp());
    ring.isNewsDue = true;
}

void visitArena(Character& me) {
    Ring& ring = ringOf(me.server);
    // Entering twice changes nothing. If the fighters are already out, a latecomer gets them now;
    // otherwise the tick handler shows them to all.
    if (!ring.visitors.insert(me.cuid()).second) return;
    if (ring.isShown) me.send(fightersFor(me, ring));
}

void leaveArena(Character& me) {
    // The hook runs only for one who was inside, so logging out after leaving does not set it off
    // again.
    if (ringOf(me.server).visitors.erase(me.cuid())) Hooks::arenaLeft(me);
}

ON(loggedOut, leaveArenaAtLogout, Character& me) {
    leaveArena(me);
}

// Takes the race one step on, by its age. The order matters: time running out comes first, then
// showing, then the fight, and each early return keeps the later phases from starting.
ON(ticked, runRaces, Server& server, float) {
    constexpr double untilShown = 1;
    const auto race = racesOf(server).CurrentMonsterWarRaceInfo;
    if (!race) return;
    const double age = ageOf(*race);
    Ring& ring = ringOf(server);
    if (ring.fighters[0].suid == 0) bringFighters(server, *race);  // the server was restarted
    const bool isOpen = race->battle_complete_type == Open;
    if (age >= kRace) {
        const auto health = [&](size_t side) {
            return double(ring.fighters[side].hp) / double(ring.fighters[side].maxHp);
        };
        // A fighter keeps the attack state after its first blow. If it has none at the end, for
        // instance after a restart, there was no fight to judge and the race is called off.
        const bool hasFought = ring.fighters[0].state == UnitState_Attack;
        // The greater share of health wins, not the greater number: 300 of 1000 beats 500 of 2000.
        // A tie goes to the first.
        if (isOpen) endRace(server, hasFought ? ring.fighters[health(0) < health(1)].tid : 0);
        const double late = std::fmod(DateTime::utcNow().timeOfDay().totalSeconds(), kRace);
        // Up to a second late, the new race starts where the old one ended, so at 120.4 it is 0.4
        // seconds old and no time is lost. After a longer gap it joins the two-minute grid of the
        // UTC day: at 00:05:30 it is 90 seconds old.
        return beginRace(server, age < kRace + 1 ? age - kRace : late);
    }
    if (!isOpen) return;
    if (!ring.isShown && age >= untilShown) {
        ring.isShown = true;
        for (const uint64_t cuid : ring.visitors)
            if (Character* visitor = server.character(cuid); visitor && visitor->client)
                visitor->send(fightersFor(*visitor, ring));
    }
    if (age < kBetting) return;
    // Called off when the fight would begin, so bets have been taken and are given back.
    if (isUnlucky(*race)) return endRace(server, 0);
    if (server.time() >= ring.nextBlow) exchangeBlow(server, ring);
    if (server.time() < ring.nextNews) return;
    for (size_t side = 0; side < 2; ++side)
        if (firstOf(racesOf(server), side) == "Mira") helpFighter(server, side, 1);
    tellOfHelp(server, ring);
}

// Visits

ON_REQUEST(ReqMonsterWarEnter) {
    ResMonsterWarEnter& races = racesOf(me.server);
    if (!races.CurrentMonsterWarRaceInfo)
        beginRace(me.server, std::fmod(DateTime::utcNow().timeOfDay().totalSeconds(), kRace));
    // A copy, so that cutting the history short below leaves the stored one whole.
    ResMonsterWarEnter reply = races;
    reply.Success = true;
    auto& past = reply.PrevMonsterWarRaceInfos;
    if (past.size() > kRacesTold) past.erase(past.begin(), past.end() - kRacesTold);
    reply.Team1_CurrentBuffCnt = ringOf(me.server).fighters[0].help;
    reply.Team2_CurrentBuffCnt = ringOf(me.server).fighters[1].help;
    me.send(reply);
    // After the reply, so that the client knows the race before its fighters arrive.
    visitArena(me);
}

ON_REQUEST(ReqMonsterWarLeave) {
    leaveArena(me);
    me.send(ResMonsterWarLeave{.Success = true});
}

// Bets

ON_REQUEST(ReqMonsterWarBatting) {
    constexpr auto kBetAlready = NetError::ErrorCode_4200, kTooLate = NetError::ErrorCode_4201;
    ResMonsterWarEnter& races = racesOf(me.server);
    const auto race = races.CurrentMonsterWarRaceInfo;
    auto& bets = me.saved.listMonsterWarBattingInfo;
    // The number must be that of the current race, so a bet sent just before a change does not
    // land on the next one.
    if (!race || race->monster_battle_gsn != request.BattingGsn || ageOf(*race) >= kBetting)
        return me.refuse(kTooLate);
    // One bet for each race and character, on whichever side.
    if (findBy(bets, &MonsterWarBattingInfo::monster_battle_gsn, race->monster_battle_gsn))
        return me.refuse(kBetAlready);
    if (!LowDataMgr::GetMonsterBattleRewardInfo(request.ItemTid)) return me.refuse();
    // The ticket is taken after all other checks, so a refused bet costs nothing.
    const auto ticket = me.spend(request.ItemTid, 1);
    if (!ticket) return me.refuse(NetError::NotItemCnt);

    const auto bet = bets.emplace_back(makeRec<MonsterWarBattingInfo>());
    // The client names the bet by this number when it asks for the reward.
    bet->monster_battle_batting_gsn = me.server.newSerial();
    bet->unit_gsn = me.cuid();
    bet->account_gsn = me.account.id;
    bet->channel_id = Server::kChannel;
    bet->monster_battle_gsn = race->monster_battle_gsn;
    bet->monster_battle_race_id = uint32_t(race->monster_battle_race_id);
    bet->batting_monster_id = request.MonsterTid;
    bet->batting_ticket_id = request.ItemTid;
    bet->batting_ticket_cnt = 1;
    // 0 until the reward is collected, then 1.
    bet->reward_receive_type = 0;
    bet->list_reg_dt = Server::date();

    const size_t side = race->monster_id_1 == request.MonsterTid ? 0 : 1;
    // Only the first to bet on a side gives it a name.
    if (firstOf(races, side).empty()) firstOf(races, side) = me.name;
    ResMonsterWarBatting reply;
    reply.UseItemInfo = ticket;
    reply.MonsterWarBattingInfo = bet;
    reply.Team1_FirstPlayerNickName = races.Team1_FirstUserNickname;
    reply.Team2_FirstPlayerNickName = races.Team2_FirstUserNickname;
    me.send(reply);
    letMiraBet(me.server, 1 - side);
}

ON_REQUEST(ReqMonsterWarCalculate) {
    const auto bet = findBy(me.saved.listMonsterWarBattingInfo,
                            &MonsterWarBattingInfo::monster_battle_batting_gsn, request.BattingGsn);
    // Looks among the past races only, so a bet on one that is still running is refused.
    const auto race = bet ? findBy(racesOf(me.server).PrevMonsterWarRaceInfos,
                                   &MonsterWarRaceInfo::monster_battle_gsn, bet->monster_battle_gsn)
                          : nullptr;
    // A bet that has been paid is refused, so a repeated request gives nothing more.
    if (!race || bet->reward_receive_type != 0) return me.refuse();
    const auto row = LowDataMgr::GetMonsterBattleRewardInfo(bet->batting_ticket_id);
    const bool hasWon = race->win_monster_id == bet->batting_monster_id;
    // A race called off gives back a ticket of the same kind, and so does a ticket without a
    // reward row. Otherwise both winners and losers get an item, each their own.
    const uint32_t item = race->battle_complete_type == CalledOff || !row ? *bet->batting_ticket_id
                          : hasWon                                        ? row->WinRewardItemID
                                                                          : row->LoseRewardItemID;
    bet->reward_receive_type = 1;
    bet->reward_item_id = item;
    bet->reward_item_cnt = 1;
    bet->reward_complete_dt = Server::date();
    ResMonsterWarCalculate reply;
    reply.AddItemInfo = me.gain(item, 1);
    reply.MonsterWarBattingInfo = bet;
    me.send(reply);
}

ON_REQUEST(ReqGetMonsterWarBattingData) {
    ResGetMonsterWarBattingData reply;
    reply.listMonsterWarBattingInfo = me.saved.listMonsterWarBattingInfo;
    me.send(reply);
}

ON_REQUEST(ReqMonsterWarBuffClick) {
    Ring& ring = ringOf(me.server);
    const auto race = racesOf(me.server).CurrentMonsterWarRaceInfo;
    const auto most = uint32_t(LowDataMgr::GetConfigValue(12000016));
    // Clicks count only during the fight, from 60 seconds until the race ends. Others are dropped
    // without a refusal, as are those above the limit between two pieces of news.
    if (!race || race->monster_battle_gsn != uint32_t(request.CurrentMonsterWarGsn) ||
        race->battle_complete_type != Open || ageOf(*race) < kBetting || ring.uncounted[me.cuid()] >= most)
        return;
    ++ring.uncounted[me.cuid()];
    helpFighter(me.server, race->monster_id_1 == request.TargetMonsterTid ? 0 : 1, 1);
    NotiAddMonsterWarBuffCnt notice;
    // Only the one who clicked gets this; the totals reach all visitors with tellOfHelp.
    notice.CurrentMonsterWarGsn = request.CurrentMonsterWarGsn;
    notice.AddBuffCnt = 1;
    me.send(notice);
}

// What is over

ON_REQUEST(ReqGetMonsterWarResult) {
    ResGetMonsterWarResult reply;
    // Numbers that are not among the past races are simply missing from the answer.
    for (const auto& race : racesOf(me.server).PrevMonsterWarRaceInfos)
        if (std::ranges::count(request.MonsterWarGsn, uint64_t(*race->monster_battle_gsn)))
            reply.MonsterWarRaceinfo.push_back(race);
    me.send(reply);
}

ON_REQUEST(ReqGetMonsterWarMatchData) {
    // As sets, the two compare equal in either order, so 3 against 7 also finds 7 against 3.
    const std::set<uint32_t> pair{request.MonsterTid_1, request.MonsterTid_2};
    const auto history = makeRec<MonsterMatchHistoryInfo>();
    history->MonsterTid_1 = request.MonsterTid_1;
    history->MonsterTid_2 = request.MonsterTid_2;
    for (const auto& race : racesOf(me.server).PrevMonsterWarRaceInfos)
        if (std::set<uint32_t>{race->monster_id_1, race->monster_id_2} == pair)
            history->listMonsterWarRaceInfo.push_back(race);
    ResGetMonsterWarMatchData reply;
    // If the two have not met, the field stays unset instead of carrying an empty history.
    if (!history->listMonsterWarRaceInfo.empty()) reply.MonsterMatchHistoryinfo = history;
    me.send(reply);
}

ON(gifts, giveTickets, Character& me) {
    constexpr uint32_t bag = 905000001;
    giveBox(me, bag);
}

}  // namespace halvard::practice
