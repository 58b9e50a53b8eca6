/*
 * Carries quest replies and notices into QuestStore and settles what a quest gives or costs.
 * Rewards go to the inventory through gain or merge, costs are taken by spend, and the events
 * follow once the stores have changed. The replies about travel make the main character drop its
 * fight first, by way of setOutForQuest.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/quests.h"
#include "client/services/Hud.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

// The main character gives up its fight and its place. None between two scenes.
static Ref<Unit> setOutForQuest() {
    const Ref<Unit> player = CharacterMgr::instance()->MainPlayer;
    // Without a main character nothing at all is reset, not even the start centre, and the caller
    // gets null.
    if (!player) return nullptr;
    // Both sides of the fight go: the target the character has chosen and the list of those
    // attacking it.
    player->targets.ResetTargetInfo(false);
    player->targets.AttackerUnits.clear();
    NetData::instance()->SetAutoStartCenterPos(Vec3(0));
    return player;
}

HANDLER(OnQuestAccept, ResQuestAccept) {
    // The store takes lists, and the reply has one quest and one mission, so each is wrapped in a
    // list of one.
    QuestStore::instance()->AddQuestNormalInfo({message->AddQuestNormalInfo});
    QuestStore::instance()->AddQuestMissionInfo({message->AddQuestMissionInfo});
    // Equipment is merged by Gsn, which tells one piece from another; the other rewards go through
    // gain.
    for (const auto& piece : message->listEquipmentInfo)
        merge(InventoryStore::instance()->EquipmentInfos, piece, &EquipmentInfo::Gsn);
    gain(message->listItemInfo, message->listRuneInfo, message->listJewelInfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnQuestComplete, ResQuestComplete) {
    gain(message->AddEquipmentInfo, message->AddItemInfo, message->AddJewelInfo, message->AddRuneInfo);
    const auto quests = QuestStore::instance();
    quests->AddQuestNormalInfo(message->AddQuestNormalInfo);
    quests->AddQuestMissionInfo(message->AddQuestMissionInfo);
    quests->AddQuestEventInfo(message->AddQuestEventInfo);
    quests->AddQuestAreaInfo(message->AddQuestAreaInfo);
    quests->AddQuestRepeatInfo(message->AddQuestRepeatInfo);
    // With no experience won, the character's record stays untouched and ExpUpdate isn't fired.
    if (const uint64_t exp = message->ullAddUnitExp) {
        const auto character = NetData::instance()->MainUserInfo;
        // A sum beyond the largest value stops there. Plain addition would wrap round and leave
        // the character with almost no experience.
        character->ullExp = saturatingAdd(*character->ullExp, exp);
        fire(ExpUpdate);
    }
    spend(message->DeleteItemInfo);
    // Fired last, so listeners find the rewards, the quest records and the used items already
    // settled.
    fire(QuestCompleteEvent);
}

HANDLER(OnQuestCancelMission, ResQuestCancelMission) {
    // The cancelled mission isn't erased here: the reply brings its record, which is stored like
    // any other.
    QuestStore::instance()->AddQuestMissionInfo({message->QuestMissioninfo});
}

HANDLER(OnQuestChangeMission, ResQuestChangeMission) {
    QuestStore::instance()->AddQuestMissionInfo({message->QuestMissioninfo});
    spend(message->RemoveItemInfo);
}

HANDLER(OnQuestTeleport, ResQuestTeleport) {
    constexpr float crossFade = 0.15f;
    // OnNotiChangeStage writes this field again from its own message when the stage really
    // changes.
    NetData::instance()->TeleportPointTid = message->TeleportPointTid;
    UIPanelCloser::OnCloseHUDFrontPanels();
    UIPanelCloser::Leave({"UIFlorinPopupPanel"});
    // setOutForQuest has already cleared the targets when the idle pose is blended in. Between two
    // scenes there is no character to animate, and the rest of the handler still holds.
    if (const auto player = setOutForQuest()) player->animation.PlayAnim(eAnimName::BattleIdle, crossFade);
}

HANDLER(OnQuestMove, ResQuestMove) {
    // Only the reset matters here, so the returned character is ignored.
    setOutForQuest();
}

HANDLER(OnQuestActiveAreaInfo, ResQuestActiveAreaInfo) {
    QuestStore::instance()->AddQuestAreaInfo(message->listQuestAreaInfo);
}

HANDLER(OnNotiQuestUpdate, NotiQuestUpdate) {
    const auto quests = QuestStore::instance();
    quests->AddQuestNormalInfo(message->listQuestNormalInfo);
    quests->AddQuestMissionInfo(message->listQuestMissionInfo);
    quests->AddQuestEventInfo(message->listQuestEventInfo);
    quests->AddQuestAreaInfo(message->listQuestAreaInfo);
    quests->AddQuestRepeatInfo(message->listQuestRepeatInfo);
    // A mission_id of 0 means there is no daily mission in the notice. Such a record must not
    // replace the one held.
    if (const auto& daily = message->QuestWorldDailyMissioninfo; daily && daily->mission_id != 0)
        quests->m_QuestWorldDailyMissionInfo = daily;
}

HANDLER(OnNotiAddQuestInfo, NotiAddQuestInfo) {
    QuestStore::instance()->AddQuestNormalInfo(message->listAddQuestNormalInfo);
}

HANDLER(OnWorldDailyMissionComplete, ResWorldDailyMissionComplete) {
    takeIfPresent(QuestStore::instance()->m_QuestWorldDailyMissionInfo, message->QuestWorldDailyMissioninfo);
    gain(message->listItemInfo, message->listEquipmentInfo, message->listJewelInfo, message->listRuneInfo);
    // The same event as for an ordinary quest, so its listeners serve both; the gains are in by
    // then.
    fire(QuestCompleteEvent);
}

HANDLER(OnQuestAddProgress, ResQuestAddProgress) {}  // the progress comes by a notice

}  // namespace halvard
