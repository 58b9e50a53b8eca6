/*
 * Sends the character to a place on foot or by teleport, and can offer the teleport with its price
 * first. Walking works only within the present stage and reports through Walk why it did not
 * begin; teleporting goes on to ServerWorldmapTeleport, which applies the rules of the
 * destination. Each way that starts from a teleport id finds its place through teleportPointOf.
 */
#include "client/ui/teleport/Travel.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

static Row<StageLowData::StageInfoInfo> stageOf(uint32_t teleportTid) {
    const auto point = UILogic::teleportPointOf(teleportTid);
    return point ? LowDataMgr::GetStageInfoInfo(point->StageID) : nullptr;
}

// One that went on would call the hero back.
static void endFight() {
    MClient::SetAutoPlay(false);
    PlayerController::instance()->ResetTarget(true);
}

void UILogic::walkTo(Vec3 place) {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->NpcFunctionDelete();
    const auto net = NetData::instance();
    // Comes before the new target is set, so that the fight is over when the walk begins.
    endFight();
    net->SetSelectQuestTargetType(eQuestNextStateType::Move);
    net->SelectQuestTargetPos = place;
    MClient::SetMoveTarget(place, false);
}

UILogic::Walk UILogic::walkTo(uint32_t teleportTid, uint32_t npc) {
    // Asked first, so a forbidden state is reported even if the place is unknown or in another
    // stage.
    if (!isActionPossibleCheck_Move(true, false)) return Walk::Forbidden;
    const auto point = teleportPointOf(teleportTid);
    // positionOf would fill missing coordinates with 0 and send the hero to a wrong spot, so a
    // point with fewer than three is turned away here.
    if (!point || point->TeleportPoint.Count() < 3) return Walk::NoSuchPlace;
    if (point->StageID != NetData::instance()->MainUserInfo->LastStageId) return Walk::OtherStage;
    if (npc) {
        endFight();
        MClient::SetMoveTargetNpcPlayer(positionOf(*point), npc);
    } else {
        walkTo(positionOf(*point));
    }
    return Walk::Begins;
}

void UILogic::teleportTo(uint32_t teleportTid, Action<bool> callback) {
    const auto stage = stageOf(teleportTid);
    // An unknown stage also ends here without a callback. If the destination itself is refused,
    // the callback does come, with false and without a request.
    if (stage && isActionPossibleCheck_Move(true, true))
        ServerWorldmapTeleport(teleportTid, EServerType(stage->StageType), callback);
}

void UILogic::offerTeleport(const std::string& title, uint32_t teleportTid, Action<> onSuccess) {
    if (!stageOf(teleportTid)) return;
    // Needs no null check: stageOf has found a stage, which it can do only through this same row.
    const auto teleport = LowDataMgr::GetTelelportInfo(teleportTid);
    UIMgr::Open<UITeleportCostPopup>(
        {title, GetLocale(texts::travelThere), teleport->PriceItemID, teleport->PriceItemCount, [=] {
             // The hero's state is checked when this runs, not when the popup opens, since it may
             // change while the price is shown.
             teleportTo(teleportTid, [onSuccess](bool success) {
                 if (success) onSuccess();
             });
         }});
}

}  // namespace halvard
