// Raids: the guild gathers in parties, a leader opens a dungeon, and its boss leaves something to the guild.

#include "practice/server/features/GuildRaids.h"

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/guild/GuildRaids.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildStorage.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Teleports.h"

namespace halvard::practice {
namespace {

using Dungeon = StageLowData::DungeonInfoInfo;

// Both are counted from 0, which makes 100 places: parties 0 to 19 with slots 0 to 4.
constexpr uint32_t kSlots = 5, kParties = 20;

// Holds a plain pointer to the character, so a raider must be taken out before his character goes;
// the logout handler below does that.
struct Raider {
    Character* who;
    uint32_t party, slot;
    std::string toldState = {};  // as the others know it
};

// One per guild, kept in the guild's extra data and emptied by assigning a fresh one. The raiders
// stand in the order in which they joined, and leadership falls back on that order. Pointers to a
// Raider hold until somebody joins or leaves, so code that removes one copies it first.
struct RaidGroup {
    uint32_t serial = 0;  // 0: there is none
    uint64_t leader = 0;
    std::vector<Raider> raiders;
    std::map<uint32_t, uint64_t> partyLeaders;
    std::map<uint32_t, EPartyItemDistributionType> lootRules;
    std::string leadIsSafeUntil = UILogic::unsetDate;

    template <class T>
    void sendAll(const T& notice, const Character* except = nullptr) const {
        for (const Raider& raider : raiders)
            if (raider.who != except) raider.who->send(notice);
    }
    // Null if the character is not in the raid.
    Raider* find(uint64_t cuid) {
        const auto found =
            std::ranges::find(raiders, cuid, [](const Raider& raider) { return raider.who->cuid(); });
        return found == raiders.end() ? nullptr : &*found;
    }
    // Null means a free place, but also one that does not exist, so callers who take indexes from
    // a client must check the range themselves.
    Raider* at(uint32_t party, uint32_t slot) {
        for (Raider& raider : raiders)
            if (raider.party == party && raider.slot == slot) return &raider;
        return nullptr;
    }
    // The leader of a party is the one who was first in it, until he leaves it.
    uint64_t leaderOf(uint32_t party) {
        // Looking up a party also creates its entry, with 0 for no leader, which is why this
        // method cannot be const.
        uint64_t& leader = partyLeaders[party];
        // A stored leader counts only while he still sits in this party. If A leads party 0 and is
        // moved to party 3, the next call for party 0 finds the longest-serving raider left there
        // and stores him instead.
        if (const Raider* held = find(leader); held && held->party == party) return leader;
        const auto next = std::ranges::find(raiders, party, &Raider::party);
        return leader = next == raiders.end() ? 0 : next->who->cuid();
    }
};

// Null also for a guild member who has not joined. A result that is not null therefore guarantees
// that find() finds the character, and several callers rely on that without a check.
RaidGroup* raidOf(const Character& me) {
    Guild* guild = guildOf(me);
    RaidGroup* raid = guild ? &guild->extra<RaidGroup>() : nullptr;
    return raid && raid->find(me.cuid()) ? raid : nullptr;
}

// None, and refused, unless the character leads the raid.
RaidGroup* raidLedBy(Character& me) {
    RaidGroup* raid = raidOf(me);
    // The refusal has already been sent when this gives null, so callers return without answering
    // again.
    return raid && raid->leader == me.cuid() ? raid : (me.refuse(), nullptr);
}

// The slot is part of the player's data but the party is not, so messages carry the party's index
// beside it.
Rec<PartyPlayerInfo> describe(const Raider& raider) {
    const auto player = playerInfo(*raider.who);
    player->PartySlot = raider.slot;
    return player;
}

// Sorts the flat list of raiders into parties, in the order in which each party first turns up. It
// needs a raid it may change, since leaderOf() and lootRules can add entries.
Rec<SGuildRaidInfo> describe(RaidGroup& raid) {
    const auto info = makeRec<SGuildRaidInfo>();
    info->uiGuildRaidGsn = raid.serial;
    info->ullGuildRaidMasterCuid = raid.leader;
    info->strGuildRaidMasterUsurpCooltime = raid.leadIsSafeUntil;
    for (const Raider& raider : raid.raiders) {
        auto party =
            findBy(info->sGuildRaidPartyInfoList, &SGuildRaidPartyInfo::uiGuildRaidPartyIndex, raider.party);
        if (!party) {
            party = info->sGuildRaidPartyInfoList.emplace_back(makeRec<SGuildRaidPartyInfo>());
            party->uiGuildRaidPartyIndex = raider.party;
            party->ullPartyMasterCuid = raid.leaderOf(raider.party);
            // A party that has set no rule gets the type's zero value.
            party->ePartyItemDistributionType = raid.lootRules[raider.party];
        }
        // The two lists grow together, so the same index means the same raider in both.
        party->PartyPlayerInfoList.push_back(describe(raider));
        party->PartyPlayerBuffInfoList.push_back(buffInfo(*raider.who));
    }
    return info;
}

// For replies that say no more than that it worked; Reply must have a bIsSuccess.
template <class Reply>
void agree(Character& me) {
    Reply reply;
    reply.bIsSuccess = true;
    me.send(reply);
}

// At the first free place; none if the raid is full.
const Raider* seat(RaidGroup& raid, Character& me) {
    // Fills one party after the other: place 7 is party 1, slot 2.
    for (uint32_t place = 0; place < kParties * kSlots; ++place)
        if (!raid.at(place / kSlots, place % kSlots)) {
            // Done only once a place is found, so whoever meets a full raid keeps the party he
            // has.
            leaveParty(me);
            return &raid.raiders.emplace_back(Raider{&me, place / kSlots, place % kSlots});
        }
    return nullptr;
}

// The notice must go first, because the reset empties the list of those who receive it. The reset
// also clears the serial, and with it the way is free to found a new raid.
void endRaid(RaidGroup& raid) {
    raid.sendAll(NotiGuildRaidDestroy{.bIsSuccess = true});
    raid = {};
}

// The dungeon that has this stage; none if it is not a raid's.
Row<Dungeon> raidWith(uint32_t stage) {
    // Also serves as the test whether a stage belongs to a raid at all.
    for (const auto raid : UIGuildHelper::guildRaids())
        if (const auto row = UIGuildHelper::stageOf(*raid); row && row->TID == stage) return raid;
    return nullptr;
}

// Null if the guild has not opened this dungeon yet. The record's stage_id holds the dungeon's
// TID, not that of its stage.
Rec<GuildDungeonInfo> recordOf(const Guild& guild, const Dungeon& raid) {
    return findBy(guild.data.GuildDungeoninfo, &GuildDungeonInfo::stage_id, raid.TID);
}

// Worked out anew from the record and the present time at each call, by the same rules the client
// uses.
eDungeonState stateOf(const Guild& guild, const Dungeon& raid) {
    return UIGuildHelper::raidStatus(raid, recordOf(guild, raid), UILogic::GetDate(Server::date())).state;
}

void tellOfRaid(const Guild& guild, const Rec<GuildDungeonInfo>& record) {
    guild.sendAll(NotiGuildDungeonInfoUpdate{.listGuildDungeonInfo = {record}});
}

// A dead boss does not count, so null also means that the fight is over. Enemies here must have a
// row in the monster table, as the lookup is not checked.
Unit* bossIn(const Stage& stage) {
    for (Unit* unit : stage.units())
        if (unit->type == eUnitType::Enemy && unit->alive() &&
            eMonsterGrade(MonsterLowData::MonsterInfoList.find(unit->tid)->MonsterGrade) ==
                eMonsterGrade::GuildRaidBoss)
            return unit;
    return nullptr;
}

void sendHome(Character& one) {
    if (!one.alive()) one.revive();
    one.teleport(Server::kHomeStage, startOf(Server::kHomeStage));
    // Handed to the companion's client as if it had reported by itself that loading is done.
    if (one.client && isCompanion(one)) one.client->receive(ReqLoadingComplete());
}

void sendHome(Stage& stage) {
    for (Character* one : stage.characters()) sendHome(*one);
}

// Goes by the stage the character was last in, and leaves those outside a raid dungeon where they
// are.
void sendHomeFromDungeon(Character& one) {
    if (raidWith(one.user().LastStageId)) sendHome(one);
}

// A new boss waits in it, and in the end everybody has to leave.
void prepare(Server& server, const Dungeon& raid) {
    Stage& stage = server.stage(UIGuildHelper::stageOf(raid)->TID);
    // What is left of an earlier run has to go before the stage is filled again, or old enemies
    // would stand beside the new ones.
    for (Unit* unit : stage.units())
        if (unit->type == eUnitType::Enemy) stage.remove(*unit);
    stage.populate(true);
    // The timer keeps the boss's suid rather than a pointer, since the unit may be gone when it
    // fires. It clears the stage only if this very boss is still there. The stage must have a
    // living boss by now, because bossIn() is read without a check.
    server.after(raid.DungeonDurationTime, [&stage, boss = bossIn(stage)->suid] {
        if (stage.find(boss)) sendHome(stage);
    });
}

// What each companion has done to a boss
struct Blows {
    std::map<const Character*, uint32_t> byCompanions;
};

// With the companions a boss lasts less than two minutes.
void fightAlong(Character& companion, Unit& boss, size_t companions, float seconds) {
    constexpr float kFight = 95;
    constexpr double kPause = 1;
    companion.target = boss.suid;
    companion.face(boss.position);
    if (!companion.reaches(boss, companion.reach)) {
        companion.state = UnitState_MoveToAttack;
        companion.stepTowards(boss.position, companion.moveSpeed, seconds);
        return;
    }
    companion.state = UnitState_Attack;
    if (companion.server.time() < companion.nextHit) return;
    companion.nextHit = companion.server.time() + kPause;
    // A boss with 950000 health and 10 companions takes 1001 from each blow, about 10010 a second,
    // and so falls in roughly 95 seconds. The added 1 keeps a blow from doing nothing to a weak
    // boss.
    const auto damage = int32_t(float(boss.maxHp) / kFight / float(companions)) + 1;
    // Booked before the blow lands, while the boss's health still shows what was left: a last blow
    // of 1001 against 300 counts as 300.
    companion.server.extra<Blows>().byCompanions[&companion] += uint32_t(std::min(damage, boss.hp));
    hurt(companion, boss, damage);
}

std::vector<Character*> companionsIn(const Stage& stage) {
    auto all = stage.characters();
    std::erase_if(all, [](const Character* one) { return !isCompanion(*one); });
    return all;
}

// Companions get what they have dealt, and the players present split the remainder evenly. With
// 1000 health, of which companions dealt 600 and 150, two players get 250 / 2 + 1 = 126 each.
KillShares sharesOf(const Stage& stage, const Unit& boss) {
    auto& blows = stage.server.extra<Blows>().byCompanions;
    KillShares shares;
    uint32_t rest = uint32_t(boss.maxHp);
    // Taking off at most what is left keeps the unsigned remainder from wrapping below zero.
    for (const auto& [companion, damage] : blows)
        shares.emplace_back(companion, damage), rest -= std::min(rest, damage);
    blows.clear();
    const auto players = stage.characters().size() - companionsIn(stage).size();
    // The division happens only for somebody who is no companion, so the number of players is at
    // least 1 there. The added 1 gives each player present a share even if the companions did all
    // the work.
    for (const Character* one : stage.characters())
        if (!isCompanion(*one)) shares.emplace_back(one, rest / uint32_t(players) + 1);
    return shares;
}

}  // namespace

// Stages that belong to no raid are open as far as this check goes. For a raid's stage the
// character must have joined his guild's raid, and the guild must have it open.
bool mayEnterRaid(Character& me, const StageLowData::StageInfoInfo& stage) {
    const auto raid = raidWith(stage.TID);
    const Guild* guild = guildOf(me);
    return !raid || (guild && raidOf(me) && stateOf(*guild, *raid) == eDungeonState::Open);
}

void shareRaidTarget(Character& me, const ReqTargetShare& request) {
    RaidGroup* raid = raidOf(me);
    const Raider* own = raid ? raid->find(me.cuid()) : nullptr;
    const bool isForAll = request.eTargetShareType == ETargetShareType::eTST_GuildRaid;
    // A target for the whole raid may be set by the raid's leader, one for a party by that party's
    // leader. The test of own comes first, since without it there may be no raid to ask.
    if (!own || (isForAll ? raid->leader : raid->leaderOf(own->party)) != me.cuid()) return me.refuse();
    agree<ResTargetShare>(me);
    const NotiTargetShare notice{.eTargetShareType = request.eTargetShareType,
                                 .uiSuid = request.uiSuid,
                                 .uiStageID = request.uiStageID};
    // The sender is among them and gets the notice as well as his reply.
    for (Character* raider : raidersWith(me, !isForAll)) raider->send(notice);
}

// Does nothing for those who are in no raid, so it can be called for anybody, as the logout
// handler does.
void leaveRaid(Character& me) {
    RaidGroup* raid = raidOf(me);
    if (!raid) return;
    sendHomeFromDungeon(me);
    // A copy, because erasing below invalidates pointers into the list while the place is still
    // needed for the notice.
    const Raider gone = *raid->find(me.cuid());
    std::erase_if(raid->raiders, [&](const Raider& raider) { return raider.who == &me; });
    // The last one to leave ends the raid, with its rules and pauses; there is nobody left to
    // tell.
    if (raid->raiders.empty()) return void(*raid = {});
    // The lead passes to whoever has been in the raid longest. The notice is made after the
    // removal, so it names the new leaders of raid and party.
    if (raid->leader == me.cuid()) raid->leader = raid->raiders[0].who->cuid();
    raid->sendAll(NotiGuildRaiderLeave{.ullCuid = me.cuid(),
                                       .uiGuildRaidPartyIndex = gone.party,
                                       .uiGuildRaidPartyPlayerIndex = gone.slot,
                                       .ullGuildRaidMasterCuid = raid->leader,
                                       .ullPartyMasterCuid = raid->leaderOf(gone.party)});
}

bool isInRaid(const Character& me) {
    return raidOf(me) != nullptr;
}

// Looks at the stage alone; whether the character has joined a raid is not asked.
bool isInRaidDungeon(const Character& me) {
    return raidWith(me.user().LastStageId) != nullptr;
}

// The character himself is among them. Without a raid the list is empty.
std::vector<Character*> raidersWith(const Character& me, bool ofItsPartyOnly) {
    std::vector<Character*> found;
    RaidGroup* raid = raidOf(me);
    if (!raid) return found;
    const uint32_t party = raid->find(me.cuid())->party;
    for (const Raider& raider : raid->raiders)
        if (!ofItsPartyOnly || raider.party == party) found.push_back(raider.who);
    return found;
}

void tellRaidOfState(Character& member) {
    RaidGroup* raid = raidOf(member);
    if (!raid) return;
    Raider& raider = *raid->find(member.cuid());
    const NotiUpdateGuildRaidPlayerInfo notice{.uiGuildRaidPartyIndex = raider.party,
                                               .uiGuildRaidPartyPlayerIndex = raider.slot,
                                               .PartyPlayerinfo = describe(raider)};
    // The whole message is compared as bytes with the one told last, so any difference in it is
    // noticed and calls without a change send nothing. The first call always sends, as the told
    // state starts out empty.
    const std::string state = Packet::of(notice, notice.kind).bytes;
    if (std::exchange(raider.toldState, state) != state) raid->sendAll(notice, &member);
}

// Gathering

// False if there is no raid, no place, or it is in it.
static bool joinRaid(RaidGroup& raid, Character& me) {
    const Raider* own = raid.serial && !raid.find(me.cuid()) ? seat(raid, me) : nullptr;
    if (!own) return false;
    raid.sendAll(NotiGuildRaiderEnter{.ullGuildRaidMasterCuid = raid.leader,
                                      .uiGuildRaidPartyIndex = own->party,
                                      .uiGuildRaidPartyPlayerIndex = own->slot,
                                      .ullPartyMasterCuid = raid.leaderOf(own->party),
                                      .PartyPlayerInfo = describe(*own),
                                      .PartyPlayerBuffInfo = buffInfo(me)},
                 &me);
    return true;
}

// The same button leads to the raid that somebody else has founded.
ON_REQUEST(ReqGuildRaidCreate) {
    Guild* guild = guildOf(me);
    if (guild && joinRaid(guild->extra<RaidGroup>(), me))
        return me.send(ResGuildRaidCreate{.sGuildRaidInfo = describe(guild->extra<RaidGroup>())});
    // Getting here means that there is no raid, that it is full or that the character is already
    // in it. Only founding one takes the rank of a commander.
    if (!guildLedBy(me, eGuildPosition::Commander)) return;
    RaidGroup& raid = guild->extra<RaidGroup>();
    // A raid that exists but could not be joined is not replaced.
    if (raid.serial) return me.refuse();
    raid.serial = me.server.newSerial();
    raid.leader = me.cuid();
    // The raid is empty here, so the founder gets party 0, slot 0, and leads that party as well.
    seat(raid, me);
    me.send(ResGuildRaidCreate{.sGuildRaidInfo = describe(raid)});
}

ON_REQUEST(ReqGuildRaidInvitation) {
    const RaidGroup* raid = raidLedBy(me);
    if (!raid) return;
    agree<ResGuildRaidInvitation>(me);
    // Companions who hear this join by themselves a few seconds later.
    for (Character* member : guildOf(me)->playing())
        if (!raidOf(*member)) member->send(NotiGuildRaidInvitation{.bIsSuccess = true});
}

ON_REQUEST(ReqGuildRaiderEnter) {
    Guild* guild = guildOf(me);
    if (!guild || !joinRaid(guild->extra<RaidGroup>(), me)) return me.refuse();
    me.send(ResGuildRaiderEnter{.sGuildRaidInfo = describe(guild->extra<RaidGroup>())});
}

ON_REQUEST(ReqGuildRaiderLeave) {
    // Asked beforehand, because leaveRaid() does not say whether there was a raid to leave.
    if (!raidOf(me)) return me.refuse();
    leaveRaid(me);
    agree<ResGuildRaiderLeave>(me);
}

ON_REQUEST(ReqGuildRaidDestroy) {
    RaidGroup* raid = raidLedBy(me);
    if (!raid) return;
    agree<ResGuildRaidDestroy>(me);
    // The leader has had his reply, so he is taken out before the others are told that the raid is
    // over.
    std::erase_if(raid->raiders, [&](const Raider& raider) { return raider.who == &me; });
    endRaid(*raid);
}

ON(loggedOut, giveUpPlaceInRaid, Character& me) {
    leaveRaid(me);
}

// Whoever logs out in a raid wakes up at home.
ON(loggingIn, comeHomeFromRaid, Character& me, ResCharacterLogin&) {
    if (!raidWith(me.user().LastStageId)) return;
    // Stage and position have to change together, as the old position belongs to the dungeon.
    me.user().LastStageId = Server::kHomeStage;
    me.position = startOf(Server::kHomeStage);
}

// Its order

ON_REQUEST(ReqGuildRaiderMove) {
    RaidGroup* raid = raidLedBy(me);
    if (!raid) return;
    const uint32_t party = request.uiToGuildRaidPartyIndex, slot = request.uiToGuildRaidPartyPlayerIndex;
    Raider* from = raid->at(request.uiFromGuildRaidPartyIndex, request.uiFromGuildRaidPartyPlayerIndex);
    Raider* to = raid->at(party, slot);
    // The range is checked here because at() gives null for a place beyond the raid just as for a
    // free one.
    if (!from || from == to || party >= kParties || slot >= kSlots) return me.refuse();
    // Two raiders trade places: A at party 0, slot 1 moved onto B at party 2, slot 3 puts B at 0,
    // 1. On a free place the mover simply sits down.
    if (to) to->party = from->party, to->slot = from->slot;
    from->party = party, from->slot = slot;
    agree<ResGuildRaiderMove>(me);
    // Sent after the move, so that leaderOf() settles anew who leads each party if a leader has
    // changed sides.
    raid->sendAll(
        NotiGuildRaiderMove{.ullFromCuid = from->who->cuid(),
                            .uiFromGuildRaidPartyIndex = request.uiFromGuildRaidPartyIndex,
                            .uiFromGuildRaidPartyPlayerIndex = request.uiFromGuildRaidPartyPlayerIndex,
                            .ullToCuid = to ? to->who->cuid() : 0,
                            .uiToGuildRaidPartyIndex = party,
                            .uiToGuildRaidPartyPlayerIndex = slot,
                            .ullFromPartyMasterCuid = raid->leaderOf(request.uiFromGuildRaidPartyIndex),
                            .ullToPartyMasterCuid = raid->leaderOf(party)});
}

ON_REQUEST(ReqGuildRaidPartyMemberKick) {
    RaidGroup* raid = raidLedBy(me);
    const Raider* found = raid ? raid->find(request.ullCuid) : nullptr;
    // Without a raid the refusal has already gone out. The leader cannot kick himself.
    if (!found || found->who == &me) return raid ? me.refuse() : void();
    const Raider gone = *found;
    agree<ResGuildRaidPartyMemberKick>(me);
    std::erase_if(raid->raiders, [&](const Raider& raider) { return raider.who == gone.who; });
    const NotiGuildRaidPartyMemberKick notice{.ullCuid = request.ullCuid,
                                              .uiGuildRaidPartyIndex = gone.party,
                                              .uiGuildRaidPartyPlayerIndex = gone.slot,
                                              .ullPartyMasterCuid = raid->leaderOf(gone.party)};
    // He is no longer on the list, so he has to be told separately.
    gone.who->send(notice);
    raid->sendAll(notice);
    sendHomeFromDungeon(*gone.who);
}

ON_REQUEST(ReqGuildRaidSetPartyItemDistributionType) {
    RaidGroup* raid = raidOf(me);
    const uint32_t party = request.uiGuildRaidPartyIndex;
    // leaderOf() names nobody from outside the party, so this also proves that the character
    // belongs to it.
    if (!raid || raid->leaderOf(party) != me.cuid()) return me.refuse();
    raid->lootRules[party] = request.ePartyItemDistributionType;
    me.send(ResGuildRaidSetPartyItemDistributionType{
        .uiGuildRaidPartyIndex = party, .ePartyItemDistributionType = request.ePartyItemDistributionType});
    for (const Raider& raider : raid->raiders)
        if (raider.party == party)
            raider.who->send(NotiGuildRaidSetPartyItemDistributionType{
                .uiGuildRaidPartyIndex = party,
                .ePartyItemDistributionType = request.ePartyItemDistributionType});
}

ON_REQUEST(ReqGuildRaidPartyMasterDelegate) {
    RaidGroup* raid = raidOf(me);
    const Raider* heir = raid ? raid->find(request.ullCuid) : nullptr;
    // Leading the heir's party means being in it too, so the lead cannot go to another party.
    if (!heir || raid->leaderOf(heir->party) != me.cuid()) return me.refuse();
    // leaderOf() keeps this choice for as long as the heir stays in the party.
    raid->partyLeaders[heir->party] = heir->who->cuid();
    agree<ResGuildRaidPartyMasterDelegate>(me);
    raid->sendAll(NotiGuildRaidPartyMasterDelegate{.uiGuildRaidPartyIndex = heir->party,
                                                   .uiGuildRaidPartyPlayerIndex = heir->slot,
                                                   .ullPrevPartyMasterCuid = me.cuid(),
                                                   .ullNewPartyMasterCuid = heir->who->cuid()});
}

ON_REQUEST(ReqGuildRaidMasterDelegate) {
    RaidGroup* raid = raidLedBy(me);
    if (!raid) return;
    if (!raid->find(request.ullCuid)) return me.refuse();
    raid->leader = request.ullCuid;
    agree<ResGuildRaidMasterDelegate>(me);
    raid->sendAll(NotiGuildRaidMasterDelegate{.ullGuildRaidMasterCuid = raid->leader});
}

ON_REQUEST(ReqGuildRaidMasterUsurp) {
    constexpr uint32_t kPauseRow = 10001241;
    RaidGroup* raid = raidOf(me);
    // The pause belongs to the raid, not to a person: after one takeover nobody can take the lead
    // this way until it is over. Handing it on by ReqGuildRaidMasterDelegate remains possible.
    if (!raid || rankOf(me) < eGuildPosition::Commander || Server::date() < raid->leadIsSafeUntil)
        return me.refuse();
    raid->leader = me.cuid();
    raid->leadIsSafeUntil = Server::date(double(LowDataMgr::GetConfigValue(kPauseRow)));
    agree<ResGuildRaidMasterUsurp>(me);
    raid->sendAll(NotiGuildRaidMasterUsurp{.ullGuildRaidMasterCuid = raid->leader});
}

ON_REQUEST(ReqGuildRaidMemberTeleport) {
    RaidGroup* raid = raidOf(me);
    const Raider* to = raid ? raid->find(request.ullCuid) : nullptr;
    // Checked before the price is taken, so a refusal here costs nothing.
    if (!to || to->who == &me || !mayFollow(me, *to->who)) return me.refuse();
    const auto paid = me.spend(uint32_t(LowDataMgr::GetConfigValue("GuildRaidPartyTeleportCostItemID")),
                               uint64_t(LowDataMgr::GetConfigValue("GuildRaidPartyTeleportCostItemCount")));
    if (!paid) return me.refuse(NetError::NotItemCnt);
    me.send(ResGuildRaidMemberTeleport{.UseItemInfo = paid});
    me.teleport(to->who->stage->tid, me.server.placeNear(to->who->position, 2));
}

// Dungeons

ON_REQUEST(ReqGuildDungeonOpen) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    const auto raid = LowDataMgr::GetDungeonInfoInfo(request.DungeonTid);
    // Level and state are settled before the payment. After it nothing refuses any more, so no
    // item is spent for a dungeon that stays shut.
    if (!raid || guild->info().Level < raid->OpenGuildLevel ||
        stateOf(*guild, *raid) != eDungeonState::OpenPossible)
        return me.refuse();
    const auto paid = me.spend(raid->ActiveConditionItem, raid->ActiveConditionItemCount);
    if (!paid) return me.refuse(NetError::NotItemCnt);
    auto record = recordOf(*guild, *raid);
    // The guild has one record per dungeon, which later openings use again.
    if (!record) record = guild->data.GuildDungeoninfo.emplace_back(makeRec<GuildDungeonInfo>());
    record->guild_gsn = guild->gsn();
    record->stage_id = raid->TID;
    record->unit_gsn = me.cuid();
    record->raid_open_dt = record->last_upd_dt = Server::date();
    // The date of an earlier victory stays; only a record without one gets the unset date.
    if (!record->raid_clear_dt.has()) record->raid_clear_dt = UILogic::unsetDate;
    prepare(me.server, *raid);
    me.send(ResGuildDungeonOpen{.GuildDungeoninfo = record, .DeleteItemInfo = paid});
    tellOfRaid(*guild, record);
}

// What one raider kills goes to the whole raid, not just his party.
ON(killed, teachRaid, Character& me, const Unit& monster) {
    teachMates(me, raidersWith(me, false), monster);
}

ON(killed, endRaidOfBoss, Character& me, const Unit& monster) {
    constexpr uint32_t kEndDelayRow = 10001240;
    Stage& stage = *monster.stage;
    const auto raid = raidWith(stage.tid);
    Guild* guild = guildOf(me);
    // Other monsters in the dungeon, and the same boss met elsewhere, do not end a raid.
    if (!raid || !guild || !UIGuildHelper::bossOf(*raid) || UIGuildHelper::bossOf(*raid)->TID != monster.tid)
        return;
    const auto record = recordOf(*guild, *raid);
    if (!record) return;
    record->raid_clear_dt = Server::date();
    tellOfRaid(*guild, record);
    using enum eItemType;
    leaveLoot(*guild, monster.tid,
              {{eItemType_Equipment, 902100004},
               {eItemType_Item, 901000005, 3},
               {eItemType_Rune, 902100046},
               {eItemType_Jewel, 902100031}},
              sharesOf(stage, monster), true);
    // Everybody on the stage at that later moment is sent home, not just those who were there for
    // the kill.
    me.server.after(double(LowDataMgr::GetConfigValue(kEndDelayRow)), [&stage] { sendHome(stage); });
}

// Companions come when their guild calls, follow into the dungeon, fight, and leave with the others.

ON(companionHears, joinRaid, Character& me, const Rec<Message>& message) {
    if (messageAs<NotiGuildRaidInvitation>(message))
        me.server.after(me.server.roll(1, 4), [&me] {
            // The companion may have lost its client during the delay. The request takes the same
            // way as a player's, so the same rules decide whether it gets a place.
            if (me.client) me.client->receive(ReqGuildRaiderEnter());
        });
}

ON(arrived, callCompanionsIntoRaid, Character& me) {
    // Companions are left out, or each one that arrives would call all the others again.
    if (isCompanion(me) || !raidWith(me.stage->tid)) return;
    RaidGroup* raid = raidOf(me);
    for (const Raider& raider : raid ? raid->raiders : std::vector<Raider>())
        if (isCompanion(*raider.who))
            me.server.after(me.server.roll(2, 5), [&me, companion = raider.who] { bring(*companion, me); });
}

ON(stageTicked, fightInRaids, Stage& stage, float seconds) {
    const auto companions = companionsIn(stage);
    if (companions.empty() || !raidWith(stage.tid)) return;
    // Three companions among three characters are alone and go home; with a fourth character there
    // they fight. This is asked first, so companions never fight a boss without a player on the
    // stage.
    const bool isAlone = companions.size() == stage.characters().size();
    for (Character* companion : companions) {
        if (isAlone) {
            sendHome(*companion);
        } else if (!companion->alive()) {
            companion->revive();
        } else if (Unit* boss = bossIn(stage)) {
            fightAlong(*companion, *boss, companions.size(), seconds);
        } else if (companion->state == UnitState_Attack || companion->state == UnitState_MoveToAttack) {
            // With the boss dead nobody calls fightAlong() any more, so the fighting pose has to
            // be ended here.
            companion->state = UnitState_Idle;
        }
    }
}

}  // namespace halvard::practice
