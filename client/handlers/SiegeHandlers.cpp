/*
 * Keeps the siege rankings of guilds and users in RankingStore, for whoever reads them there. The
 * other siege messages have handlers that do nothing, so their arrival changes no state here.
 */
#include "client/game/connection/Handler.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/siege.h"

namespace halvard {

HANDLER(OnEarlSiegeDeclare, ResEarlSiegeDeclare) {}
HANDLER(OnCastleInfo, ResCastleInfo) {}
HANDLER(OnCastleInfoList, ResCastleInfoList) {}
HANDLER(OnSiegeGuildInfoList, ResSiegeGuildInfoList) {}
HANDLER(OnSiegeRecord, ResSiegeRecord) {}
HANDLER(OnNotiEarlSiegeDeclare, NotiEarlSiegeDeclare) {}
HANDLER(OnNotiSiegeStart, NotiSiegeStart) {}
HANDLER(OnNotiDestroyCastleGate, NotiDestroyCastleGate) {}
HANDLER(OnNotiDestroyGuardTower, NotiDestroyGuardTower) {}
HANDLER(OnNotiCreateSacredThings, NotiCreateSacredThings) {}
HANDLER(OnNotiSiegeChangeDefener, NotiSiegeChangeDefener) {}
HANDLER(OnNotiSiegeEnd, NotiSiegeEnd) {}

HANDLER(OnSiegeRankingGuild, ResSiegeRankingGuild) {
    // The list is replaced whole, so an empty reply clears the ranking; the same holds for users
    // below.
    RankingStore::instance()->SiegeRankingGuildList = message->sSiegeRankingGuildList;
}

HANDLER(OnSiegeRankingUser, ResSiegeRankingUser) {
    RankingStore::instance()->SiegeRankingUserList = message->sSiegeRankingUser;
}

}  // namespace halvard
