/*
 * Plays characters that have no real client behind them. On each tick it brings in those who are
 * due, hands them the packets the server sent them, and then lets them stroll at home or follow
 * and help a player in their party. They answer by passing requests to their own client's receive,
 * the way a player's client would. Their state is kept per server and outlasts their connection:
 * self stays set after a companion has left, so its client has to be checked before it is made to
 * act.
 */
#include "practice/server/features/Companion.h"

#include "client/data/Codes.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/FriendStore.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/stage.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/BonusHours.h"
#include "practice/server/features/Crime.h"
#include "practice/server/features/Party.h"

namespace halvard::practice {
namespace {

struct Part {
    const char* name;
    uint32_t classTid;
    // Centre of its strolls at home, and also the direction in which it stands from a player it
    // follows. It must not be the zero vector, which can't be normalized.
    Vec3 haunt;
    uint32_t hair = 0;  // 0: that of its class
};

// Companions keep pointers into this array, so it has to live as long as the servers do.
const Part kParts[] = {{"Mira", eCharacterClassType::SORCERESS, {-3, 0, -2}, 5000105},
                       {"Osric", eCharacterClassType::PALADIN, {7, 0, -1}},
                       {"Sigrun", eCharacterClassType::ARCHER, {11, 0, 9}},
                       {"Torben", eCharacterClassType::WARLOCK, {-10, 0, 6}},
                       {"Linnea", eCharacterClassType::ARCHER, {1, 0, 10}}};

struct Companion {
    const Part* part;
    // Null until it first enters, then kept while it is away.
    Character* self = nullptr;
    Vec3 destination{0};
    // All in server time, in seconds. A backAt of 0 lets it enter on the first tick, and a wakesAt
    // of 0 means that it hasn't fainted.
    double nextStroll = 0, backAt = 0, nextBlow = 0, wakesAt = 0;
};

struct Companions {
    std::vector<Companion> all;
};

void enter(Companion& companion, Server& server) {
    companion.self = &server.bringIn(companion.part->name, companion.part->classTid);
    if (companion.part->hair) companion.self->user().PlayerCustominfo->HairId = companion.part->hair;
    companion.self->position = companion.part->haunt;
}

void listen(Character& self) {
    // The outbox is swapped for an empty one first. The hooks make requests whose replies land in
    // the new outbox, to be heard on the next tick; adding to the list being walked would break
    // the loop. A hook may also close the client, hence the check for each packet.
    for (const Packet& packet : std::exchange(self.client->outbox, {}))
        if (self.client && packet.kind != NotiUnitSyncData::kind) Hooks::companionHears(self, packet.open());
}

// Alternates between standing and walking to a random place near its haunt. Arriving at time 100
// with a roll of 5, it stands until 105. In other states nothing happens here.
void stroll(Companion& companion, float seconds) {
    Character& me = *companion.self;
    if (me.state == UnitState_Idle && me.server.time() >= companion.nextStroll) {
        companion.destination = me.server.placeNear(companion.part->haunt, 5);
        me.state = UnitState_Move;
    }
    if (me.state != UnitState_Move || !me.stepTowards(companion.destination, me.moveSpeed, seconds)) return;
    me.state = UnitState_Idle;
    companion.nextStroll = me.server.time() + me.server.roll(3, 8);
}

// The first party member who isn't a companion. Null without a party, or if companions are the
// only ones in it.
Character* playerWith(Character& me) {
    const auto party = partyOf(me);
    const auto player = std::ranges::find_if(party, [](const Character* one) { return !isCompanion(*one); });
    return player == party.end() ? nullptr : *player;
}

// The stage must have a row in the table, as the result of the search is used directly.
eMapType mapTypeOf(const Stage& stage) {
    return eMapType(StageLowData::StageInfoInfoList.find(stage.tid)->MapType);
}

// The last blow is the player's, as are the spoils.
void fightBeside(Companion& companion, Unit& foe, float seconds) {
    constexpr double kPause = 1;
    Character& me = *companion.self;
    const double now = me.server.time();
    hunt(me, foe, seconds);
    me.nextHit = now + kPause;  // else the stage would strike for it, too
    // Until hunt has brought it into the attacking state, and until the pause is over, there is no
    // blow. A foe with 1 health is left to the player.
    if (me.state != UnitState_Attack || now < companion.nextBlow || foe.hp <= 1) return;
    companion.nextBlow = now + kPause;
    me.shown.erase(eUnitSyncFlagType_CurrentState);
    // With an attack of 50 against a foe with 30 health, it deals 29 and leaves 1.
    hurt(me, foe, std::min(me.attack, foe.hp - 1));
}

void keepCompany(Companion& companion, Character& player, float seconds) {
    constexpr double kFaint = 8;
    Character& me = *companion.self;
    // It doesn't follow into map types beyond Dungeon or into prison, and stays as it is until the
    // player comes out.
    if (!me.stage || !player.stage || mapTypeOf(*player.stage) > eMapType::Dungeon || isInPrison(player))
        return;
    // Keeps it one point behind the player: 500 gives 499. The max keeps a player with 0 from
    // wrapping round to a huge number. Its experience is only ever raised here.
    const uint64_t justBelow = std::max<uint64_t>(player.user().ullExp, 1) - 1;
    if (me.user().ullExp < justBelow) me.gainExp(justBelow - me.user().ullExp);
    // Comes before the check for death, so a fainted companion is brought along too.
    if (me.stage != player.stage) return bring(me, player);
    if (!me.alive()) {
        // The moment is set once, on the first tick that finds it dead. Fainting at 100, it gets
        // up at 108, close to the player.
        if (companion.wakesAt == 0) companion.wakesAt = me.server.time() + kFaint;
        if (me.server.time() < companion.wakesAt) return;
        me.revive();
        me.position = me.server.placeNear(player.position, 3);
    }
    // Cleared while it lives, so that the next faint lasts its full time again.
    companion.wakesAt = 0;
    Unit* foe = foeOf(me, player.target);
    // Only a monster that is already after the player or the companion itself is fought; it
    // doesn't start fights.
    if (foe && foe->type == eUnitType::Enemy && (foe->target == player.suid || foe->target == me.suid))
        return fightBeside(companion, *foe, seconds);
    // Once standing, it stays until the player is out of this reach. Its goal is closer than that,
    // so it doesn't shuffle along with each small step of the player.
    if (me.state == UnitState_Idle && me.reaches(player, 5)) return;
    // A haunt of (-3, 0, -2) gives about (-2.1, 0, -1.4). Different directions keep several
    // companions from standing on one spot.
    const Vec3 ownSide = glm::normalize(companion.part->haunt) * 2.5f;
    const bool isThere = me.stepTowards(player.position + ownSide, me.moveSpeed, seconds);
    me.state = isThere ? UnitState_Idle : UnitState_Move;
}

// A player in the party comes first. Without one, it stays put in a guild dungeon, strolls on the
// home stage, and returns there from anywhere else.
void live(Companion& companion, float seconds) {
    Character& me = *companion.self;
    if (Character* player = playerWith(me)) return keepCompany(companion, *player, seconds);
    if (!me.stage || mapTypeOf(*me.stage) == eMapType::GuildDungeon) return;
    if (me.stage->tid == Server::kHomeStage) return stroll(companion, seconds);
    me.teleport(Server::kHomeStage, companion.part->haunt);
    // A player's client reports this once it has loaded the new stage; for a companion it has to
    // be done here.
    me.client->receive(ReqLoadingComplete());
}

}  // namespace

std::vector<Character*> companionsOf(Server& server) {
    std::vector<Character*> playing;
    for (const Companion& companion : server.extra<Companions>().all)
        if (companion.self && companion.self->client) playing.push_back(companion.self);
    return playing;
}

// Stays true while the companion is away, since self is kept.
bool isCompanion(const Character& who) {
    const auto& all = who.server.extra<Companions>().all;
    return std::ranges::find(all, &who, &Companion::self) != all.end();
}

// Only for companions, as the entry found is used directly. The time is set before the client
// closes, so that the next tick doesn't bring it straight back in.
void sendAway(Character& companion, double seconds) {
    auto& all = companion.server.extra<Companions>().all;
    std::ranges::find(all, &companion, &Companion::self)->backAt = companion.server.time() + seconds;
    if (companion.client) companion.client->close();
}

void bring(Character& companion, const Character& to) {
    if (!companion.client || companion.stage == to.stage || !to.stage) return;
    companion.teleport(to.stage->tid, companion.server.placeNear(to.position, 3));
    companion.client->receive(ReqLoadingComplete());
}

ON(ticked, playCompanions, Server& server, float seconds) {
    if (!server.settings.companion) return;
    auto& all = server.extra<Companions>().all;
    // Filled once, on the first tick with the setting on, and not grown later.
    if (all.empty())
        for (const Part& part : kParts) all.push_back({&part});
    for (Companion& companion : all) {
        const bool isPlaying = companion.self && companion.self->client;
        if (!isPlaying && server.time() >= companion.backAt) enter(companion, server);
        if (!companion.self || !companion.self->client) continue;
        listen(*companion.self);
        // Asked again because what it heard may have closed its client.
        if (companion.self->client) live(companion, seconds);
    }
}

ON(companionHears, acceptInvitations, Character& me, const Rec<Message>& message) {
    if (const auto founding = messageAs<NotiInvitationCreateParty>(message)) {
        me.client->receive(ReqInvitationCreatePartyAccept{.ullSenderCuid = founding->ullSenderCuid});
    } else if (const auto invitation = messageAs<NotiInvitationParty>(message)) {
        me.client->receive(ReqInvitationPartyAccpet{.uiPartyGsn = uint32_t(invitation->uiPartyGsn)});
    } else if (const auto wish = messageAs<NotiUpdateFriendRequireInfo>(message)) {
        const auto relation = FriendRequest(*wish->FriendReadyinfo->RelationState);
        // Passes over everything but requests that were received, such as the news of its own.
        if (wish->FriendReadyinfo->StateType || relation != FriendRequest::Received) return;
        me.client->receive(ReqFriendRequireAccept{.TargetGsn = wish->FriendReadyinfo->Gsn});
    }
}

// Conditions are checked when the blow falls, since either of them may have died or left while it
// was waiting. The blow is a twentieth of the full health but doesn't kill: with a maxHp of 1000
// and 30 left it is 29, not 50.
static void strikeLightly(Character& me, Character& other) {
    if (other.alive() && me.stage && other.stage == me.stage)
        hurt(me, other, std::min(other.maxHp / 20, other.hp - 1));
}

ON(companionHears, answerWhispers, Character& me, const Rec<Message>& message) {
    constexpr double untilAsleep = 8;  // seconds
    constexpr const char* kAnswers[] = {
        "Well met! Orrin will send you to the meadow.",         "Wolves leave you alone. Skeletons don't.",
        "Mind the troll at the far end of the meadow.",         "Say party, and I'll invite you to mine.",
        "Say strike beside me and go to sleep. I'll wake you.", "Say bonus, and I'll make the hours golden."};
    const auto notice = messageAs<NotiChattingMsg>(message);
    if (!notice) return;
    for (const auto& line : notice->listChattingInfo) {
        // Its own lines are skipped, or it would answer itself.
        if (line->eChattingType != EChattingType::EChattingType_Whisper || line->SendCuid == me.cuid())
            continue;
        ReqSendChatting answer;
        answer.eChattingType = line->eChattingType;
        answer.TargetNickName = line->NickName;
        answer.Msg = kAnswers[me.server.roll(0, std::size(kAnswers) - 1)];
        Character* const other = me.server.character(line->NickName);
        // The words are tried in the order strike, bonus, party, and the first that applies wins.
        // They must be in lower case. A strike asked for from another stage falls through to the
        // others.
        if (line->Msg->find("strike") != std::string::npos && other && other->stage == me.stage) {
            me.server.after(untilAsleep, [&me, other] { strikeLightly(me, *other); });
        } else if (line->Msg->find("bonus") != std::string::npos) {
            startBonusHours(me.server);
        } else if (line->Msg->find("party") == std::string::npos) {
            me.client->receive(answer);
        } else if (partyOf(me).empty()) {
            // Without a party it founds one with the whisperer; otherwise it invites them into its
            // own.
            me.client->receive(ReqInvitationCreateParty{.strTargetNickName = line->NickName});
        } else {
            me.client->receive(ReqInvitationParty{.strTargetNickName = line->NickName});
        }
    }
}

}  // namespace halvard::practice
