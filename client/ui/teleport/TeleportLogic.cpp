/*
 * Holds the rules for leaving a place and reaching another, and sends the teleport requests of the
 * world map and of NPCs. mayTeleport looks only at where the character is; mayTeleportTo adds the
 * destination, found through the teleport row, its point and its stage. The pause between
 * teleports to other players stands apart: no request here asks for it or starts it, so callers
 * use isTeleportPaused and startTeleportPause themselves.
 */
#include "client/ui/teleport/TeleportLogic.h"

#include "client/base/Strings.h"
#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/requests/TeleportRequests.h"
#include "client/game/rules/dungeons/DungeonTimes.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard::UILogic {

using enum EServerType;

EServerType GetLastServerType() {
    const auto stage = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    return stage ? EServerType(stage->StageType) : eST_None;
}

bool IsInterServer() {
    const EServerType server = NetData::instance()->eCurrentConnectedServerType;
    // Relies on the order of EServerType: each shared kind has to lie between these two, both
    // included.
    if (server != eST_Development) return server >= eST_Inter_Dungeon && server <= eST_Inter_Max;
    // On the development server the stage decides instead, and an unknown stage counts as not
    // shared.
    const EServerType playedAs = GetLastServerType();  // that server holds stages of all kinds
    return playedAs != eST_Game && playedAs != eST_None;
}

bool mayTeleport() {
    constexpr uint32_t imprisoned = 19000220;
    // Only a tendency below 0 holds the character in the prison; at 0 it may leave.
    if (GetLastServerType() != eST_Inter_Prison || NetData::instance()->MainUserInfo->iTendency >= 0)
        return true;
    refuseWith(imprisoned);
    return false;
}

bool isTeleportPaused() {
    constexpr uint32_t tooSoon = 19000561;
    const auto pause =
        GlobalData::instance().CoolTimeData.GetEtcCooltimeData(eCoolTimeType::FriendPartyAttackTeleport);
    // No record of a pause means that none is running.
    if (!pause || !pause->CoolTimeActive()) return false;
    // Whole minutes, rounded down: a remaining time of 150 is told as 2.
    const auto minutes = int(pause->GetRemainTime()) / 60;
    tellPlayer(tooSoon, minutes);
    return true;
}

void startTeleportPause() {
    const int64_t length = LowDataMgr::GetConfigValue("FriendAndPartyTeleportCoolTime");
    // Has to be the same key that isTeleportPaused reads, or the pause would never be noticed.
    GlobalData::instance().CoolTimeData.AddEtcCoolTime(eCoolTimeType::FriendPartyAttackTeleport,
                                                       double(length));
}

bool mayTeleportTo(uint32_t TeleportTid) {
    constexpr uint32_t noTimeLeft = 19000172;
    if (!mayTeleport()) return false;
    const auto point = teleportPointOf(TeleportTid);
    const auto stage = point ? LowDataMgr::GetStageInfoInfo(point->StageID) : nullptr;
    // Silent, unlike the refusals before and after it: an unknown point, an unknown stage and a
    // guild dungeon all end here.
    if (!stage || eMapType(stage->MapType) == eMapType::GuildDungeon) return false;
    // He would pay, and be thrown out at once.
    const auto dungeon = LowDataMgr::GetDungeonInfoInfo(stage->UseDungeonTID);
    // Stages without a dungeon, and dungeons without a time limit, are open at once; only the
    // others need time left.
    if (!dungeon || !dungeon->TimeUse || timeLeftIn(*dungeon).total() > 0) return true;
    refuseWith(noTimeLeft);
    return false;
}

// Two steps, from the teleport to its point; null if either row is missing, so callers must check
// before using it.
Row<TeleportLowData::TeleportPointInfo> teleportPointOf(uint32_t TeleportTid) {
    const auto teleport = LowDataMgr::GetTelelportInfo(TeleportTid);
    return teleport ? LowDataMgr::GetTeleportPointInfo(teleport->TeleportPoint) : nullptr;
}

Vec3 positionOf(const TeleportLowData::TeleportPointInfo& point) {
    auto xyz = StringExtension::Split<float>(point.TeleportPoint.ToString(), ',');
    // Keeps the reads below within bounds. Missing coordinates become 0, so "12,5" gives 12, 5, 0,
    // and whatever follows the third is dropped.
    xyz.resize(3);
    return {xyz[0], xyz[1], xyz[2]};
}

void standStill() {
    MClient::SetAutoPlay(false);
    PlayerController::instance()->forgetWalks();
    CharacterMgr::instance()->MainPlayerChangeState(UnitState::Idle);
}

void tellOfTravel() {
    constexpr uint32_t onYourWayText = 10000397;
    tellPlayer(onYourWayText);
}

// The callback runs either way: at once with false if the rules forbid the teleport, otherwise
// with the server's answer. The hero is stopped only after a success, so a refused teleport leaves
// his walk and automatic play alone.
void ServerWorldmapTeleport(uint32_t TeleportTid, EServerType destination, Action<bool> callback) {
    if (!mayTeleportTo(TeleportTid)) return callback(false);
    MClient::WorldmapTeleport(TeleportTid, replyTo([destination, callback](bool success) {
                                  if (success) standStill();
                                  callback(success);
                                  if (success && destination == eST_Inter_Prison) tellOfTravel();
                              }));
}

// Checks only whether the character may leave; the destination is not looked at here, as it is for
// the world map.
void ServerNpcTeleport(uint32_t TeleportTid, uint32_t NpcSuid, Action<bool> callback) {
    if (!mayTeleport()) return callback(false);
    MClient::NpcTeleport(NpcSuid, TeleportTid, replyTo(callback));
}

void OnCloseHUDFrontPanels() {
    UIPanelCloser::Leave({"UIPolymorphPanel", "UIPuppetPanel", "UIItemCollectionPanel"});
}

}  // namespace halvard::UILogic
