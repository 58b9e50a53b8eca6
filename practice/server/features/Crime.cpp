// Tendency, crimes, and the prison, where they are worked off.

#include "practice/server/features/Crime.h"

#include "client/data/tables/StageLowData.h"
#include "client/game/rules/pvp/PvpSettings.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/status.h"
#include "client/net/protocol/teleport.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRivals.h"
#include "practice/server/features/Strangers.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Tendency stays between minus and plus this.
constexpr int32_t kLimit = 32000;

// Kept with the one who was struck, and lists those who struck it. The entries let the victim hit
// back without being accused.
struct Quarrels {
    std::map<uint32_t, double> until;  // those by Suid who may be struck without a crime, as they began it
};

// Outlaws, prisoners, members of the hostile guild, and whoever struck the attacker a short while
// ago. Looking up a stranger to the map adds an entry of 0, which counts as long past.
bool isFairGame(const Character& victim, Character& attacker) {
    const Guild* guild = guildOf(victim);
    return victim.user().iTendency < 0 || isInPrison(victim) ||
           (guild && guild->info().GuildName == kHostileGuild) ||
           attacker.extra<Quarrels>().until[victim.suid] > attacker.server.time();
}

// Does nothing for those already inside, so several calls for the same crimes are harmless. The
// stage is told first, while the character is still on it, and the dead are revived before they
// travel.
void imprison(Character& me) {
    constexpr uint32_t cells = 52101;  // a teleport point
    if (!me.stage || isInPrison(me) || isStranger(me)) return;
    me.stage->sendAll(NotiMovePrison{.NickName = me.name, .Suid = me.suid});
    if (!me.alive()) me.revive();
    me.teleport(cells);
}

int32_t mostCrimes() {
    return int32_t(setting(UIPVPHelper::CrimePointMaxTID));
}

void callGuards(Character& me) {
    constexpr double untilTheyCome = 3;  // seconds
    // Callers may ask at any time: below the limit nothing is planned.
    if (me.user().iCrimePoint >= mostCrimes()) me.server.after(untilTheyCome, [&me] { imprison(me); });
}

void showTendency(Character& me) {
    me.looks[eUnitSyncFlagType_Tendency] = {{double(me.user().iTendency)}};
}

}  // namespace

bool isInPrison(const Character& me) {
    const auto stage = me.stage ? StageLowData::StageInfoInfoList.find(me.stage->tid) : nullptr;
    return stage && EServerType(stage->StageType) == EServerType::eST_Inter_Prison;
}

// Prisoners whose tendency is no longer negative are free to go.
static bool hasToAtone(const Character& me) {
    return isInPrison(me) && me.user().iTendency < 0;
}

bool mayTravel(const Character& me) {
    return me.alive() && !hasToAtone(me);
}

void judge(Character& me, int32_t tendency, int32_t crimes) {
    UserInfo& user = me.user();
    // At -31000, a murder's -2500 ends at -32000.
    user.iTendency = std::clamp(user.iTendency + tendency, -kLimit, kLimit);
    user.iCrimePoint = std::clamp(user.iCrimePoint + crimes, 0, mostCrimes());
    showTendency(me);
    me.send(NotiTendencyUpdate{.iTendency = user.iTendency, .iCrimePoint = user.iCrimePoint});
    // Only new crimes bring the guards, so atoning or gaining tendency doesn't.
    if (crimes > 0) callGuards(me);
}

ON(arrived, bringTendency, Character& me) {
    showTendency(me);
    callGuards(me);  // who was travelling, or away, when they came
    if (hasToAtone(me)) me.send(NotiNotice{.contents = "Defeat skeletons to atone for your crimes."});
}

ON(struckByPlayer, accuse, Character& victim, Character& attacker, int32_t) {
    constexpr int32_t shame = -150, assault = 1;
    constexpr double grudge = 60;  // seconds
    const double now = attacker.server.time();
    if (isFairGame(victim, attacker)) return;
    // Just the first blow of a quarrel is a crime, and each further one renews the 60 seconds.
    // Blows at 100, 150 and 200 cost one crime point in all, and the quarrel ends at 260.
    if (victim.extra<Quarrels>().until[attacker.suid] < now) judge(attacker, shame, assault);
    victim.extra<Quarrels>().until[attacker.suid] = now + grudge;
}

ON(dying, judgeKiller, Character& dead, NotiDeathPenalty& notice) {
    constexpr int32_t murder = 12, horror = -2500, thanks = 300;
    // The killer is looked for on the stage of the death, so one who has already left it isn't
    // judged.
    Unit* killer = dead.stage->find(uint32_t(*notice.MeKillTargetinfo->AttackerSuid));
    if (!killer || killer == &dead || killer->type != eUnitType::Player || isSafe(*dead.stage)) return;
    auto& slayer = static_cast<Character&>(*killer);
    isFairGame(dead, slayer) ? judge(slayer, thanks, 0) : judge(slayer, horror, murder);
}

ON(looting, earnTrust, Character& me, const Unit&, NotiMonsterDrop& drop) {
    constexpr int32_t trust = 5;
    // Cut at the upper limit: from 31998 it adds 2, not 5. The drop notice carries the gain to the
    // client, which is why judge isn't used.
    drop.iAddTendency = std::min(trust, kLimit - me.user().iTendency);
    me.user().iTendency += *drop.iAddTendency;
    showTendency(me);
}

// Whoever has atoned for everything counts as neutral.
ON(killed, atone, Character& me, const Unit&) {
    constexpr int32_t atonement = -4;
    if (!hasToAtone(me)) return;
    // Worked out before judge lowers the points. From 12 crimes, the first two kills leave 8 and
    // 4, and the third is the last. That one also adds the tendency's opposite, which brings it to
    // exactly 0.
    const bool isLast = me.user().iCrimePoint + atonement <= 0;
    judge(me, isLast ? -me.user().iTendency : 0, atonement);
    if (isLast) me.send(NotiNotice{.contents = "You're free. Aldous will take you home."});
}

}  // namespace halvard::practice
