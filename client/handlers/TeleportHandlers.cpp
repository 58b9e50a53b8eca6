/*
 * Brings the hero's state and the screens in line with a teleport, and keeps the remembered
 * positions up to date. An area teleport breaks off the fight on both sides, since the hero drops
 * its opponents and the other units drop the hero, before the arrival is prepared. A world map
 * teleport clears just the hero's side and the automatic goals. The answers about remembered
 * positions pass their records to one DungeonStore call.
 */
#include "client/base/Logger.h"
#include "client/game/connection/Handler.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/teleport.h"
#include "client/services/Hud.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

void forgetOpponents(Unit& hero) {
    hero.targets.ResetTargetInfo(false);
    hero.targets.AttackerUnits.clear();
}

// Goes through players, enemies and NPCs, so that none keeps the hero as its target or attacker
// after the hero has left. The lists can hold empty entries.
void beForgotten(const Unit& hero) {
    const auto units = CharacterMgr::instance();
    for (const auto* kind :
         {&units->InstantiatedPlayers(), &units->InstantiatedEnemies(), &units->InstantiatedNpcs()})
        for (const auto& unit : *kind) {
            if (!unit) continue;
            if (unit->targets.TargetUnitSuid == hero.Suid) unit->targets.SetTargetUnit(nullptr);
            unit->targets.removeAttacker(hero.Suid);
        }
}

}  // namespace

HANDLER(OnNotiAreaTeleport, NotiAreaTeleport) {
    UIPanelCloser::OnTakenAway();
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const auto place = sanePlace(message->CurrentPos);
    // The panels are closed by now in any case. A missing position, or one with a coordinate
    // beyond a million or NaN, leaves the hero's fight and movement untouched.
    if (!hero || !place) return;
    forgetOpponents(*hero);
    beForgotten(*hero);
    hero->movement.TargetPos = Vec3(0);
    hero->animation.PlayAnim(eAnimName::BattleIdle);
    const auto net = NetData::instance();
    // Automatic play gets the arrival point as its new centre, or it would stay tied to the place
    // just left. With the mode off, the centre is reset to zero.
    net->SetAutoStartCenterPos(net->AutoGameMode() ? *place : Vec3(0));

    if (!GameInfoBase::G_GameInfo) return;
    hero->teleport.TeleportReady(message->TeleportPointTid, *place);
    if (const auto board = GameInfoBase::board()) board->hideChatBubbles();
}

HANDLER(OnNotiTeleportTarget, NotiTeleportTarget) {
    const auto unit = liveUnit(message->TargetSuid);
    // The main character's effect is shown regardless of the model setting, which can suppress it
    // for other units.
    if (unit && (unit->IsMain || !Unit::NotPlayerModelLoad()))
        UnitEffects::showAt("Effect_Return", unit->position(), 1);
}

HANDLER(OnWorldmapTeleport, ResWorldmapTeleport) {
    Logger::Message("OnWorldmapTeleport");
    UIPanelCloser::OnCloseHUDFrontPanels();
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return;
    forgetOpponents(*hero);
    // Opponents are cleared first, so the hero turns idle with no target left to go back to.
    hero->ChangeState(UnitState::Idle);
    NetData::instance()->SetAutoStartCenterPos(Vec3(0));
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
}

HANDLER(OnNpcTeleport, ResNpcTeleport) {
    NetData::instance()->TeleportPointTid = message->TeleportPointTid;
    UIPanelCloser::OnCloseHUDFrontPanels();
    UIPanelCloser::Leave({"UIFlorinPopupPanel"});
    UILogic::tellOfTravel();
}

HANDLER(OnAddMemoryPosition, ResAddMemoryPosition) {
    DungeonStore::instance()->AddMemoryPositionInfo(message->MemoryPositioninfo);
}

HANDLER(OnMemoryPositionNameChange, ResMemoryPositionNameChange) {
    DungeonStore::instance()->AddMemoryPositionInfo(message->MemoryPositioninfo);
}

HANDLER(OnMemoryPositionRemove, ResMemoryPositionRemove) {
    // The answer to a removal carries a record too, and it takes the same path as an added or
    // renamed one.
    DungeonStore::instance()->AddMemoryPositionInfo(message->MemoryPositioninfo);
}

HANDLER(OnMemoryPositionSlotChange, ResMemoryPositionSlotChange) {
    for (const auto& place : message->listMemoryPositionInfo)
        DungeonStore::instance()->AddMemoryPositionInfo(place);
}

HANDLER(OnMemoryPositionTeleport, ResMemoryPositionTeleport) {
    UIPanelCloser::OnCloseHUDFrontPanels();
    spend(message->UseItemInfo);
}

HANDLER(OnNotiForcedMovementToPrison, NotiForcedMovementToPrison) {}

}  // namespace halvard
