/*
 * Applies the server's messages about stages to the client's shared stores. OnEnterStage stores
 * the user record, unit data, channel and dungeons; OnLoadingComplete then starts the game, puts
 * buffs on the main player and switches the Infinity Tower panels by the stage id in that stored
 * record. A third handler replaces the list of stage channels.
 */
#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/Codes.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/net/Handler.h"
#include "client/net/NetData.h"
#include "client/net/events/CharacterEvents.h"
#include "client/net/events/DungeonEvents.h"
#include "client/net/events/SkillEvents.h"
#include "client/net/events/StageEvents.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stage.h"
#include "client/net/store/DungeonStore.h"
#include "client/net/store/StageStore.h"
#include "client/net/store/UnitRecords.h"
#include "client/ui/dungeon/DungeonPanels.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/login/ServerSwitch.h"
#include "client/world/stage/GameInfoBase.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// Reads LastStageId from the stored user info, so MainUserInfo must be set by now. A stage id
// without table data counts as outside.
void enterOrLeaveInfinityTower() {
    constexpr uint8_t towerMap = 9;
    const auto stage = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    const bool isInside = stage && stage->MapType == towerMap;
    // Stores the new state and yields the old one. Going from one tower stage to another opens the
    // HUD panel again, while the dungeon panel opens just on the way out.
    const bool wasInside = std::exchange(StageStore::instance()->isInfinityTowerPlaying, isInside);
    if (const auto player = CharacterMgr::instance()->MainPlayer) player->ReadyActive = isInside;
    if (isInside) {
        UIPanelCloser::Hide<DungeonPanel>();
        UIMgr::Open<InfinityTowerHudPanel>();
        UIPanelCloser::OnCloseHudFrontSimplePanels();
    } else if (wasInside) {
        UIPanelCloser::Leave({"InfinityTowerHudPanel", "InfinityTowerResultPanel"});
        UIMgr::Open<DungeonPanel>(PrevReturnType::None, {true});
    }
}

}  // namespace

HANDLER(OnEnterStage, ResEnterStage) {
    logMessage("OnEnterStage");
    const auto entry = message->EnterStageinfo;
    // Without the user info nothing is stored, and failRequest makes the waiting callback get
    // null.
    if (!entry || !entry->Userinfo) return RecvHandler::failRequest();
    const auto net = NetData::instance();
    const auto units = CharacterMgr::instance();
    SetUnitInfoData(units->MainPlayerUnitInfo, entry->UnitSyncGroupinfo);
    SetUnitInfoData(net->MyUnitInfo, entry->UnitSyncGroupinfo);
    net->MainUserInfo = entry->Userinfo;
    units->ClearAll();

    const auto stage = StageStore::instance();
    stage->StageChannelId = entry->Channel;
    stage->StageRealStartX = entry->realStartX;
    stage->StageRealStartZ = entry->realStartZ;
    stage->PacketRange = entry->PacketRange;
    stage->AddPacketGridRange = entry->AddPacketGridRange;

    for (const auto& dungeon : entry->listUnitDungeonInfo)
        DungeonStore::instance()->AddUnitDungeonInfo(dungeon);
    fire(AddUnitDungeonInfoUpdate);
    Logger::MessageFormat("Channel {0}", entry->Channel);
    UILogic::OnEnterStage();
}

HANDLER(OnLoadingComplete, ResLoadingComplete) {
    const auto net = NetData::instance();
    Unit::CreatePlayerCnt = 0;
    net->IsLodingComplete = true;
    if (const auto game = GameInfoBase::G_GameInfo) game->GameStart();
    net->eUserState = EUserState::eUS_Idle;
    // QuestTeleport spares the quest target for one loading: the exchange clears the flag, so the
    // next loading resets the target to None unless the flag is set again.
    if (!std::exchange(net->QuestTeleport, false)) net->SetSelectQuestTargetType(eQuestNextStateType::None);
    // Buffs go on before the events below, so that their listeners can see them. Without a main
    // player they are left out.
    if (const auto player = CharacterMgr::instance()->MainPlayer)
        for (const auto& buff : message->listBuffInfo) player->SetBuff(buff);
    fire(UpdateStatus, BuffUpdateEvent, SceneLodingComplete);
    CharacterMgr::instance()->OnLodingComplete();
    enterOrLeaveInfinityTower();
}

HANDLER(OnGetStageChannelInfos, ResGetStageChannelInfos) {
    StageStore::instance()->StageChannelInfos = message->listStageChannelInfo;
}

}  // namespace halvard
