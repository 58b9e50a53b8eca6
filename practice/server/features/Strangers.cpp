/*
 * Brings in a fixed cast of characters without a player behind them and plays them on each tick of
 * their stage. Each strolls around its haunt until it has prey: a player who struck it, or for the
 * one who strikes first, a player in sight. It then takes on the prey's experience and hunts it,
 * and if it dies, it lies for a while and rises at its haunt. What it is doing now is kept in an
 * extra of the character, which has a role only for these.
 */
#include "practice/server/features/Strangers.h"

#include "client/data/Codes.h"
#include "client/data/FieldStages.h"
#include "client/net/protocol/death.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRivals.h"
#include "practice/server/features/Relics.h"

namespace halvard::practice {
namespace {

constexpr uint32_t kPrison = 52101;

// The name is also the key: isStranger and playStrangers recognise a character by it, so no two
// roles may share one.
struct Role {
    const char* name;
    uint32_t classTid, stage;
    Vec3 haunt;
    bool isRival = false, strikesFirst = false;
    int32_t tendency = 0;
};

const Role kRoles[] = {{"Ragna", eCharacterClassType::WARRIOR, outerStage, {-21, 0, -4}, true, true},
                       {"Ulric", eCharacterClassType::PALADIN, outerStage, {-16, 0, -4}, true},
                       {"Hobb", eCharacterClassType::ARCHER, outerStage, {13, 0, -14}},
                       {"Grim", eCharacterClassType::WARLOCK, kPrison, {-3, 0, 8}, false, false, -3000},
                       {"Vesna", eCharacterClassType::PALADIN, kPrison, {3, 0, 10}, false, false, 2000}};

// Other characters get this too when it is asked for, with role null; that is the test for who is
// not played here.
struct Stranger {
    const Role* role = nullptr;
    Vec3 destination{0};
    // While risesAt is 0, no rising has been planned.
    double nextStroll = 0, risesAt = 0;
    uint32_t opponent = 0;  // whom it has measured up to
};

// Strangers are left out, so they do not hunt each other, and the dead are no longer prey.
bool isPlayers(const Character& who) {
    return who.client && !isStranger(who) && who.alive();
}

void enter(Server& server, const Role& role) {
    Character& self = server.bringIn(role.name, role.classTid, role.stage);
    // The pointer may be kept, because kRoles lasts as long as the program.
    self.extra<Stranger>().role = &role;
    self.position = role.haunt;
    self.user().iTendency = role.tendency;
    self.looks[eUnitSyncFlagType_Tendency] = {{double(role.tendency)}};
    // No guild is looked up for those who are not rivals. One who comes in again may still be a
    // member, so only those without a guild are admitted.
    Guild* rivals = role.isRival ? findGuild(server, std::string_view(kHostileGuild)) : nullptr;
    if (rivals && !guildOf(self)) admit(*rivals, self);
}

Character* preyOf(Character& self) {
    constexpr float sight = 6, leash = 9;  // world units
    const Role& role = *self.extra<Stranger>().role;
    // Measured from the haunt and not from the stranger, so it cannot be lured away: once the prey
    // is 9 or more from there, the hunt is over, however close the two are.
    const auto isNear = [&](const Character& other) {
        return glm::distance(other.position, role.haunt) < leash;
    };
    for (Character* other : self.stage->characters())
        if (isPlayers(*other) && isNear(*other) &&
            (other->suid == self.target || (role.strikesFirst && self.reaches(*other, sight))))
            return other;
    return nullptr;
}

// As strong as whoever it meets
void measureUp(Character& self, const Character& prey) {
    // Done once for each new opponent. Otherwise the last line would heal the stranger on every
    // tick, and it could not be beaten. The stats must be refreshed before that line, as they
    // decide maxHp.
    if (std::exchange(self.extra<Stranger>().opponent, prey.suid) == prey.suid) return;
    self.user().ullExp = prey.user().ullExp;
    self.refreshStats();
    self.hp = self.maxHp;
}

void rise(Character& self, Stranger& stranger) {
    constexpr double lying = 15;  // seconds
    const double now = self.server.time();
    // The first tick after death sets the time: dead at 100, it rises at 115. Clearing risesAt
    // afterwards readies it for the next death, and clearing opponent lets measureUp start over
    // even with the same player.
    if (stranger.risesAt == 0) stranger.risesAt = now + lying;
    if (now < stranger.risesAt) return;
    stranger.risesAt = stranger.opponent = 0;
    self.client->receive(ReqRevival());
    self.position = stranger.role->haunt;
    self.target = 0;
}

void stroll(Character& self, Stranger& stranger, float seconds) {
    Server& server = self.server;
    // A target left over means that the prey has just been lost, so it walks home first. The
    // target must be cleared, or this would start again on each tick and the player would stay
    // prey on returning.
    if (self.target) {
        self.target = 0;
        stranger.destination = stranger.role->haunt;
        self.state = UnitState_Move;
    } else if (self.state == UnitState_Idle && server.time() >= stranger.nextStroll) {
        stranger.destination = server.placeNear(stranger.role->haunt, 2);
        self.state = UnitState_Move;
    }
    // Not there yet: the next tick takes the next step. Once it arrives, it stands for 4 to 9
    // seconds before it picks another place.
    if (self.state != UnitState_Move || !self.stepTowards(stranger.destination, self.moveSpeed, seconds))
        return;
    self.state = UnitState_Idle;
    stranger.nextStroll = server.time() + server.roll(4, 9);
}

}  // namespace

bool isStranger(const Character& who) {
    // Goes by the name alone, so it holds even before enter has set the role.
    return std::ranges::any_of(kRoles, [&](const Role& role) { return who.name == role.name; });
}

bool isPlayed(const Character* who) {
    return !isCompanion(*who) && !isStranger(*who) && !isRaider(*who);
}

// They come with the first player.
ON(stageTicked, playStrangers, Stage& stage, float seconds) {
    if (!stage.server.settings.companion) return;
    // Missing ones enter before the loop below, and one whose client is gone is brought in again.
    // Only roles of the stage that ticks are looked at.
    for (const Role& role : kRoles) {
        if (role.stage != stage.tid) continue;
        const Character* known = stage.server.character(std::string_view(role.name));
        if (!known || !known->client) enter(stage.server, role);
    }
    for (Character* self : stage.characters()) {
        Stranger& stranger = self->extra<Stranger>();
        if (!stranger.role || !self->client) continue;
        // Nobody reads what is sent to a stranger; without this, its messages would pile up from
        // tick to tick.
        self->client->outbox.clear();
        if (!self->alive()) {
            rise(*self, stranger);
        } else if (Character* prey = preyOf(*self)) {
            measureUp(*self, *prey);
            hunt(*self, *prey, seconds);
        } else {
            stroll(*self, stranger, seconds);
        }
    }
}

ON(struckByPlayer, strikeBack, Character& victim, Character& attacker, int32_t) {
    // The first to strike stays the target; others are ignored until stroll or rise clears it.
    if (isStranger(victim) && !victim.target) victim.target = attacker.suid;
}

// The one who strikes first is a match for good equipment.
ON(stats, armRivals, Character& me, Stats& stats) {
    const Role* role = me.extra<Stranger>().role;
    if (!role || !role->strikesFirst) return;
    stats[UnitStat_Attack] += 25;
    // Doubles what has been summed so far, so the result depends on which other stats come before
    // this.
    stats[UnitStat_MaxHealthPoint] *= 2;
}

}  // namespace halvard::practice
