/*
 * Leads the character into a stage, from the server's word to the end of loading. OnEnterStage and
 * OnNotiChangeStage both check the entry and pass it to enterStageAs, which swaps the character's
 * data and clears the old units. OnLoadingComplete then starts the game, puts the buffs back and
 * fires the events that wait for a loaded scene. Last of all it opens or closes the tower's
 * panels, by comparing the new stage with the state kept in StageStore.
 */
#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/FieldStages.h"
#include "client/data/Locale.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/DungeonEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/events/StageEvents.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/handlers/UnitRecords.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/stats.h"
#include "client/services/Hud.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/dungeons/InfinityTowerHudPanel.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/ui/login/ServerSwitch.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/stage/StageChange.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

void enterOrLeaveInfinityTower() {
    constexpr uint8_t towerMap = 9;
    const auto stage = UILogic::GetStageInfo();
    // With no stage information the character counts as outside.
    const bool isInside = stage && stage->MapType == towerMap;
    // Stores the new state and yields the old one in a single step. The old one is needed to tell
    // leaving the tower from never having been in it: from true to false the dungeon panel
    // returns, from false to false nothing opens.
    const bool wasInside = std::exchange(StageStore::instance()->isInfinityTowerPlaying, isInside);
    if (const auto player = CharacterMgr::instance()->MainPlayer) player->ReadyActive = isInside;
    if (isInside) {
        UIPanelCloser::Hide<DungeonPanel>();
        UIMgr::Open<InfinityTowerHudPanel>();
        UIPanelCloser::OnCloseHudFrontSimplePanels();
    } else if (wasInside) {
        UIPanelCloser::Leave({"InfinityTowerHudPanel", "InfinityTowerResultPanel"});
        UIMgr::Open<DungeonPanel>({true});
    }
}

// The units of the old stage go.
void enterStageAs(const EnterStageInfo& entry) {
    // The character's new data is in NetData before the units are cleared. The callers have made
    // sure that Userinfo is there.
    const auto net = NetData::instance();
    SetUnitInfoData(net->MyUnitInfo, entry.UnitSyncGroupinfo);
    net->MainUserInfo = entry.Userinfo;
    CharacterMgr::instance()->ClearAll();
    RecvHandler::answer(ResCheckAttackTarget::kind, {});  // nobody else does, once the hero has left
    StageStore::instance()->StageChannelId = entry.Channel;
    for (const auto& dungeon : entry.listUnitDungeonInfo)
        DungeonStore::instance()->AddUnitDungeonInfo(dungeon);
}

// Nobody has told the ends that fell into the journey.
void endOverdueBuffs(Unit& hero) {
    // Walks a copy, because SetBuff below may change the hero's list and so upset a loop over it.
    for (const Buff& buff : std::vector(hero.buffController->Buffs)) {
        // A DurationType of 0 doesn't run out with time. Of the others, a buff with 2 left stays,
        // one with 0 or less is ended.
        if (buff.m_BuffTableInfo->DurationType == 0 || buff.GetBuffDuration() > 0) continue;
        // The end goes through SetBuff with ActiveType off, the same way the server's own buff
        // records are applied.
        buff.m_BuffInfo->ActiveType = false;
        hero.SetBuff(buff.m_BuffInfo);
    }
}

}  // namespace

HANDLER(OnEnterStage, ResEnterStage) {
    logMessage("OnEnterStage");
    const auto entry = message->EnterStageinfo;
    // Checked before anything is written, so a failed entry leaves the old stage's data whole.
    if (!entry || !entry->Userinfo) return RecvHandler::failRequest();
    // Only this handler also fills the main player's own unit data; a change of stage goes by
    // NetData's copy.
    SetUnitInfoData(CharacterMgr::instance()->MainPlayerUnitInfo, entry->UnitSyncGroupinfo);
    enterStageAs(*entry);

    const auto stage = StageStore::instance();
    stage->StageRealStartX = entry->realStartX;
    stage->StageRealStartZ = entry->realStartZ;
    stage->PacketRange = entry->PacketRange;
    stage->AddPacketGridRange = entry->AddPacketGridRange;
    fire(AddUnitDungeonInfoUpdate);
    Logger::MessageFormat("Channel {0}", entry->Channel);
    // Comes last, when the start position, the packet ranges and the channel are in the store.
    UILogic::OnEnterStage();
}

HANDLER(OnNotiChangeStage, NotiChangeStage) {
    constexpr uint32_t channelText = 19000637;
    const auto entry = message->EnterStageinfo;
    // Only a missing entry is logged. Missing user data or a StageTid of 0 fails the request
    // without a word.
    if (!entry) logError("[RecvHandler::OnNotiChangeStage] EnterStageinfo is null.");
    if (!entry || !entry->Userinfo || message->StageTid == 0) return RecvHandler::failRequest();

    UIPanelCloser::OnTakenAway();
    enterStageAs(*entry);
    // The channel is told in the chat only on arrival at baltStage; on other stages it goes to the
    // log alone.
    if (entry->Userinfo->LastStageId == baltStage)
        ChatStore::instance()->AddSystemChatting(GetLocale(channelText, *entry->Channel));
    Logger::MessageFormat(">>>>>>>>>>>>>>> Channel {0}", *entry->Channel);
    // Set before the change begins, so whatever runs during it finds the new teleport point.
    NetData::instance()->TeleportPointTid = message->TeleportPointTid;
    startStageChange();
}

HANDLER(OnLoadingComplete, ResLoadingComplete) {
    const auto net = NetData::instance();
    net->IsLodingComplete = true;
    if (const auto game = GameInfoBase::G_GameInfo) game->GameStart();
    net->eUserState = EUserState::eUS_Idle;
    const auto player = CharacterMgr::instance()->MainPlayer;
    // A quest's teleport may have been broken off, and another have led elsewhere.
    if (!std::exchange(net->QuestTeleport, false) || (player && !MClient::isAtQuestTarget()))
        net->SetSelectQuestTargetType(eQuestNextStateType::None);
    // The reply's buffs go in first and the overdue ones are ended after. The other way round, a
    // buff that ran out on the way but is still in the reply would stay on the hero.
    if (player && player->buffController) {
        for (const auto& buff : message->listBuffInfo) player->SetBuff(buff);
        endOverdueBuffs(*player);
    }
    // Listeners are told only now, when the hero's buffs are those of the new stage.
    fire(UpdateStatus, BuffUpdateEvent, SceneLodingComplete);
    CharacterMgr::instance()->OnLodingComplete();
    // Guards take the dead along, and revive them.
    if (!CharacterMgr::instance()->IsMainPlayerDead()) UIPanelCloser::Close<DeathPanel>();
    enterOrLeaveInfinityTower();
}

HANDLER(OnGetStageChannelInfos, ResGetStageChannelInfos) {
    StageStore::instance()->StageChannelInfos = message->listStageChannelInfo;
}

HANDLER(OnChangeChannel, ResChangeChannel) {}  // a ResEnterStage leads there

}  // namespace halvard
