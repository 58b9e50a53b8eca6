/*
 * Carries out deaths and revivals, and the buying back of what a death took. A death notice first
 * settles its price in the stores, then leaves tutorial and monster battle, and last opens the
 * death panel or, in the infinity tower, the result panel. The losses it leaves in DeathStore are
 * what the two restoring handlers later update, paid for with items. Revival comes either as a
 * notice about some player in view or as the answer to the player's own request, and both go
 * through the same helper.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/DungeonEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/game/store/PvpStore.h"
#include "client/game/store/StageStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/bullets.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/status.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/hero/Hero.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

// Books everything the death cost before a panel opens, so that the panel finds the stores up to
// date. Experience is set to the total from the server and not reduced by a difference.
void payForDeath(const NotiDeathPenalty& penalty) {
    constexpr uint32_t bibleUsedText = 19000605;
    if (penalty.MainUserInfo) NetData::instance()->MainUserInfo->ullExp = penalty.MainUserInfo->ullExp;
    spend(penalty.UseBibleItem);
    // The record may be there with a count of 0, which means that nothing was used and nothing
    // needs telling.
    if (penalty.UseBibleItem && penalty.UseBibleItem->Cnt != 0)
        ChatStore::instance()->AddSystemChatting(GetLocale(bibleUsedText), false);
    spend(penalty.RemoveMoneyItem);

    const auto losses = DeathStore::instance();
    // The losses are kept twice: the Last fields are overwritten and hold this death alone, while
    // the Add calls put the same records among those of earlier deaths.
    losses->LastRestoreExpInfo = penalty.AddRestoreExpInfo;
    losses->LastRestoreEquipInfos = penalty.AddRestoreEquipInfo;
    losses->AddRestoreExpInfo(penalty.AddRestoreExpInfo);
    for (const auto& piece : penalty.AddRestoreEquipInfo) losses->AddRestoreEquipInfo(piece);
    gain(penalty.listEquipmentInfo);
    if (penalty.PresetinfoGroup) PresetStore::instance()->AddPresetInfo(penalty.PresetinfoGroup);
}

// The unit must have its MyUnitInfo, which is used unchecked. Both the notice and the answer fit
// as the second argument, since they name their points and place alike.
void revive(Unit& unit, const auto& notice) {
    auto& points = unit.MyUnitInfo->CurrentHpinfo;
    // A unit may not have had its points sent yet, so a record is made for them on demand.
    if (!points) points = makeRec<CurrentHpInfo>();
    points->CurrentHp = notice.CurrentHp;
    points->CurrentMp = notice.CurrentMp;
    // A place that sanePlace turns down is ignored altogether, and the unit gets up where it lies.
    // Otherwise record and movement are set together, so that they agree.
    if (const auto place = sanePlace(notice.Positioninfo)) {
        unit.MyUnitInfo->Positioninfo = notice.Positioninfo;
        unit.movement.SetUpdatePos(*place);
    }
    // The object is switched on before Revival runs on it.
    unit.object()->setActive(true);
    unit.Revival();
    if (unit.IsMain) unit.FollowCamera();
}

}  // namespace

HANDLER(OnNotiDeathPenalty, NotiDeathPenalty) {
    payForDeath(*message);
    takeIfPresent(PvpStore::instance()->m_PvpInfo, message->Pvpinfo);
    if (NetData::instance()->MyUnitInfo->PolymorphTid != 0)
        CharacterMgr::instance()->MainPlayerChangeState(UnitState::Dying);
    PvpStore::instance()->AddPvpListInfo(message->PvpListInfo);
    fire(ExpUpdate);
    fire(RecoverUpdate, eRecoverEvent::DeathNoti);
    fire(UpdateLevelOpenContentsInfoEvent, StopHPDyingEffectEvent);
    UIPanelCloser::Leave({"UITutorialPanel"});
    MonsterBattleMgr::LeaveMonsterBattle();  // it hides the field
    // The tower has no death panel: dying there ends the run as lost.
    if (!StageStore::instance()->isInfinityTowerPlaying) {
        UIMgr::Open<DeathPanel>({message});
    } else if (!findOne<InfinityTowerResultPanel>()) {  // else it is won or lost already
        // A death brings no result of the tower, so the panel gets an empty record, and the event
        // reports the run as failed.
        UIMgr::Open<InfinityTowerResultPanel>({makeRec<NotiInfinityGameClear>()});
        fire(InfinityTowerEndGame, false);
    }
}

HANDLER(OnNotiRevival, NotiRevival) {
    const auto unit = liveUnit(message->Suid);
    // The notice may concern someone out of view or a unit that is no player.
    if (!unit || !unit->isPlayer()) return;
    revive(*unit, *message);
    // What follows touches the player's own controls and screen, so other players stop here,
    // already revived.
    if (!unit->IsMain) return;
    stopAutoPlay();
    UIPanelCloser::Close<DeathPanel>();  // somebody else has helped
}

HANDLER(OnRevival, ResRevival) {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) {
        revive(*hero, *message);
        // The flag is held both by the hero's record and by NetData, and the latter is cleared
        // even if no hero is in the world.
        hero->MyUnitInfo->PvpActiveType = false;
    }
    NetData::instance()->MyUnitInfo->PvpActiveType = false;
}

HANDLER(OnRestoreEquipment, ResRestoreEquipment) {
    gain(message->Equipmentinfo);
    // Despite its name, the Add call is given the record that the answer lists for removal.
    DeathStore::instance()->AddRestoreEquipInfo(message->RemoveRestoreEquipInfo);
    spendItem(message->UseItemId, message->ullUseItemCnt);
    fire(RecoverUpdate, eRecoverEvent::None);
}

HANDLER(OnRestoreExp, ResRestoreExp) {
    NetData::instance()->MainUserInfo->ullExp = *message->ullExp;
    DeathStore::instance()->AddRestoreExpInfo(message->RemoveRestoreExpInfo);
    spendItem(message->UseItemId, message->UseItemCnt);
    takeIfPresent(DeathStore::instance()->m_RestoreExpCountInfo, message->RestoreExpCountinfo);
    // A total of 0 is still stored above, but fires no experience update.
    if (message->ullExp != 0) fire(ExpUpdate);
    fire(RecoverUpdate, eRecoverEvent::None);
    fire(QuestUpdateEvent);
}

}  // namespace halvard
