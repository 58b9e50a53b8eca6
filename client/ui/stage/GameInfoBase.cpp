/*
 * Runs the start of a stage as one routine and keeps the current instance in G_GameInfo, through
 * which board() finds the panel. onStart clears old targets and starts GameReadyUpdate, which
 * builds the pieces in order, waits for scenery and hero model, and reports to the server. A
 * positive answer leads to onGameReady, which swaps the gauge for the HUD. GameStart is a separate
 * entry, and only there does isActive become true.
 */
#include "client/ui/stage/GameInfoBase.h"

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/requests/TeleportRequests.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/game/store/UnitStore.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/GachaEventMgr.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/stage/JackpotOffer.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/input/InGameInputMgr.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

// Falls back to a fixed field track when there is no stage or the sound table has no row for its
// BGM.
void playStageMusic() {
    const auto stage = UILogic::GetStageInfo();
    if (const auto music = stage ? LowDataMgr::GetSoundInfo(stage->BGM) : nullptr)
        SoundMgr::PlayTableSound(music, eSoundLayer::InGame, true);
    else
        SoundMgr::PlayBGM("Sound/bgm/", "BGM_Field_Balt01");
}

// Two loads share one gauge. The tree fills it from 0 to 0.4 and the first view from 0.4 to 1, so
// a half-built tree shows 0.2 and a half-loaded view 0.7. The view is requested only once the tree
// is done.
Routine loadSceneryBehindGauge(Ref<SceneEnvironmentManager> scenery) {
    constexpr float shareOfTree = 0.4f;
    const auto tree = scenery->RequestToBuildTree();
    while (!tree->done()) {
        UIMgr::ShowGaugePanel("", shareOfTree * tree->progress);
        co_await nextFrame();
    }
    const auto view = scenery->RequestFirstLoading();
    while (!view->done()) {
        UIMgr::ShowGaugePanel("", lerp(shareOfTree, 1.f, view->progress()));
        co_await nextFrame();
    }
    scenery->DoneFirstLoading();
}

}  // namespace

Ref<InGameBoardPanel> GameInfoBase::board() {
    return G_GameInfo ? G_GameInfo->_InGameBoardPanel : nullptr;
}

void GameInfoBase::onStart() {
    G_GameInfo = this;
    UIMgr::ShowLoadingPanel();
    // Emptied before the routine creates the main character, so no target of the last scene
    // carries over.
    UnitStore::instance()->TargetSuidDic.clear();
    CharacterMgr::instance()->PrepareNewScene();
    start(GameReadyUpdate());
}

Routine GameInfoBase::GameReadyUpdate() {
    co_await nextFrame();  // the loading screen shows
    CharacterMgr::instance()->CreateMainPlayer();
    UIMgr::ShowGaugePanel("", 0);
    _InGameInputMgr = object()->add<InGameInputMgr>();
    _InGameBoardPanel =
        UIMgr::MakeObject("InGameBoardPanel", UIMgr::RootOf(UIMgr::UIType::Default))->get<InGameBoardPanel>();
    // The travel effect is left out while a reconnect is being tried.
    if (!UILogic::IsReconnectTrying()) UnitTeleport::StartToTeleport();

    const Ref<Unit> hero = CharacterMgr::instance()->MainPlayer;
    CameraManager::instance()->SetCameraMode();
    hero->FollowCamera();
    CameraManager::instance()->Follow(hero->object(), false);  // as the player has zoomed
    // Takes the id and leaves 0 behind, so one teleport turns the camera once and a later start
    // does not reuse it.
    UnitTeleport::turnCameraTo(std::exchange(NetData::instance()->TeleportPointTid, 0));
    playStageMusic();
    GachaEventMgr::CachingModels();

    if (const auto scenery = SceneEnvironmentManager::staticRef()) co_await loadSceneryBehindGauge(scenery);
    // A missing player ends the wait too, otherwise the routine would hang here for good.
    co_await until([] {
        const auto& player = CharacterMgr::instance()->MainPlayer;
        return !player || !player->body.IsModelLoading();
    });
    MClient::LoadingComplete(bind(this, [this](bool isStarted) {
        if (isStarted) onGameReady();
    }));
}

// Time and flag are set before the units wake and the event fires, so listeners already find the
// game started.
void GameInfoBase::GameStart() {
    Logger::Message("[GameStart]");
    GameStartTime = Time::now();
    isActive = true;
    CharacterMgr::instance()->AllActive(true);
    fire(SkillDataUpdateEvent);
}

void GameInfoBase::onGameReady() {
    UIMgr::CloseGaugePanel();
    UIGuildHelper::ServerCallFirstRequestInfo();
    UIMgr::ShowHUDPanel(true);
    if (!UILogic::IsInterServer()) MClient::GuildGetHolyThingMonsterData();
    if (WorldMapTeleportTestActive) after(2, TestWorldMapTeleport);
}

void GameInfoBase::GachaJackpotCheck(float delay, Action<> onSuccess, Action<> onCancel, bool showCancelBtn,
                                     const std::string& text) {
    start(offerOpenJackpot(delay, text, onSuccess, onCancel, showCancelBtn));
}

void GameInfoBase::TestWorldMapTeleport() {
    constexpr uint32_t firstTeleport = 5210001, step = 10000, places = 4;
    static uint32_t CallCnt = 0;
    // The remainder is taken before the multiplication, so the calls go to 5210001, 5220001,
    // 5230001, 5240001 and then 5210001 again.
    MClient::WorldmapTeleport(firstTeleport + CallCnt++ % places * step, {});
}

void GameInfoBase::onDestroy() {
    // The board was made under the Default UI root and not under this object, so it has to be
    // destroyed separately.
    if (_InGameBoardPanel) destroy(_InGameBoardPanel->object());
    // NetData is left alone while the engine quits. Otherwise auto play ends with the stage.
    if (!engine().quitting()) NetData::instance()->SetAutoGameMode(false);
}

}  // namespace halvard
