/*
 * Runs a visit to the monster arena, from the question whether to enter to the return to the
 * field. One MonsterBattleVisit, reached through the global visit, holds the state: it is created
 * before the server is asked, let in by the reply in enter, and then loads the scene and swaps the
 * cameras. The public functions work on the current visit and do nothing, or return an empty
 * value, without one. LeaveMonsterBattle undoes just as much as the visit had reached.
 */
#include "client/game/rules/arena/MonsterBattleMgr.h"

#include <deque>

#include "client/assets/UniversalAssetManager.h"
#include "client/base/EventListner.h"
#include "client/base/Reply.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/ArenaRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/arena_betting.h"
#include "client/net/protocol/arena_war.h"
#include "client/net/protocol/characters.h"
#include "client/services/Popups.h"
#include "client/services/SceneStateBase.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/frame/CameraResolutionBox.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "client/world/WorldEvents.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/audio/Audio.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"

namespace halvard {
namespace {

constexpr uint32_t refusedText = 19000502;

// A scene that is still on its way wakes before it can go.
void unloadAfter(const std::shared_ptr<SceneLoad>& load) {
    // Posts itself again until the load is done; the captured pointer keeps the load alive after
    // the visit has gone.
    if (!load->done()) return engine().post([load] { unloadAfter(load); });
    engine().unloadScene(load->path);
}

void moveBoard(const Ref<SceneObject>& parent) {
    if (const auto board = GameInfoBase::board()) board->object()->setParent(parent, false);
}

// One visit, on the hall's UI root. It begins with the request to enter.
struct MonsterBattleVisit : Component {
    // Set once the server has accepted. Until then there is a visit, but MonsterBattleActive says
    // no and leaving sends no message to the server.
    bool isLetIn = false;
    Ref<Camera> field;  // switched off meanwhile
    Ref<SceneObject> camera;
    std::shared_ptr<halvard::SceneLoad> scene;
    std::vector<Ref<SceneObject>> OpenUIList;
    // Popups by name, so that OpenPopup reuses one that still exists.
    TextMap<Ref<SceneObject>> PanelDic;
    Ref<IndicatorPanel> indicator;
    Ref<ToastPanel> errorToast, toast;

    Ref<SceneObject> root() const { return object()->get<UiRoot>()->camera()->object(); }

    Routine MonsterBattleSceneLoad();
    Routine SceneLoad();
    void showHall();
    void showField();
    void showToast(Ref<ToastPanel>& panel, std::string_view name, const std::string& msg, float showTime);

    struct Question {
        uint32_t monster1, monster2;
        Action<const Records<MonsterBattleInfo>&> answer;
    };
    // The question in front is the one being asked; it stays there until its wait is over.
    std::deque<Question> questions;
    Routine askForRecords();
};

Ref<MonsterBattleVisit> visit;

Routine MonsterBattleVisit::SceneLoad() {
    constexpr std::string_view sceneName = "monsterbattle";
    const std::string bundle = SceneStateBase::GetAssetBundleName(sceneName);
    const Reply<std::string> found;
    UniversalAssetManager::Instance().GetScenePath(bundle, sceneName, found);
    const std::string path = co_await found;
    // Returns with scene still null, which the caller treats like a failed load.
    if (path.empty()) {
        logError("[SceneStateBase::LoadLevel] Failed to get level path from AssetBundle(" + bundle + ", " +
                 std::string(sceneName) + ")");
        co_return;
    }
    // Stored before the wait, so that a visit left halfway through the load can still have its
    // scene unloaded.
    scene = engine().loadSceneAdditive(path);
    const auto load = scene;
    co_await load;
}

Routine MonsterBattleVisit::MonsterBattleSceneLoad() {
    constexpr float untilGaugeShows = 0.3f, titleTime = 2;
    UIMgr::ShowLoadingPanel();
    co_await seconds(untilGaugeShows);
    co_await SceneLoad();
    // Leaving comes first, so the refusal appears when the hall's UI has already been given up.
    if (!scene || scene->failed) {
        MonsterBattleMgr::LeaveMonsterBattle();
        refuseWith(refusedText);
        co_return;
    }
    showHall();
    const Ref<SceneObject> title = MonsterBattleMgr::OpenUI("UIFightBattleTitlePanel", false);
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);
    SoundMgr::PlayTableSound("BGM_MonsterBattle_01", eSoundLayer::Direction, true);
    SoundMgr::PlayTableSound("Direct_MonsterBattle_02", eSoundLayer::All);
    // The loading panel stays up until the title has had its time, then the entry screen follows.
    co_await seconds(titleTime);
    destroy(title);
    UIMgr::CloseLoadingPanel();
    if (const auto entry = MonsterBattleMgr::OpenUI("UIFightBattleEntryPanel", false))
        entry->get<UIFightBattleEntryPanel_New>()->Init();
}

void MonsterBattleVisit::showHall() {
    // Must be taken before the hall's own camera is made, as mainCamera() could then no longer be
    // relied on to give the one of the field.
    field = mainCamera();
    if (field) {
        field->setEnabled(false);
        if (const auto ears = field->object()->get<AudioListener>()) ears->setEnabled(false);
    }
    UIMgr::OnCamera(false);
    moveBoard(root());
    fire(SetNaturalEventOption, false);
    // Also the sign for showField that there is something to undo.
    camera = UIMgr::MakeObject("MonsterBattleCamera");
}

void MonsterBattleVisit::showField() {
    // What the player has not answered waits on there.
    for (const auto& question : object()->allInChildren<UIBasePanel>())
        if (!question->NotBaseLogic) question->object()->setParent(UIMgr::RootOf(question->UIType), false);
    // Without a camera the hall was never shown, so the field's camera, UI and board are still as
    // they were.
    if (!camera) return;
    destroyNow(camera);
    if (field) {
        field->setEnabled(true);
        if (const auto ears = field->object()->get<AudioListener>()) ears->setEnabled(true);
    }
    UIMgr::OnCamera(true);
    // The board has to move out before the visit's root is destroyed, or it would be destroyed
    // with it.
    moveBoard(UIMgr::RootOf(UIMgr::UIType::Default));
    fire(SetNaturalEventOption, true);
}

void MonsterBattleVisit::showToast(Ref<ToastPanel>& panel, std::string_view name, const std::string& msg,
                                   float showTime) {
    if (!panel) {
        panel = UIMgr::MakeObject(name, root())->get<ToastPanel>();
        // Keeps showField from moving the toast to the field; it goes down with the visit.
        panel->NotBaseLogic = true;
    }
    panel->object()->setActive(true);
    panel->OpenData(msg, showTime);
}

// One after the other, for the replies do not name their question.
Routine MonsterBattleVisit::askForRecords() {
    constexpr double patience = 5;
    while (!questions.empty()) {
        const Question asked = questions.front();
        const Reply<bool> isAnswered;
        // Holds its own copy of the question, since a late reply can come after the queue has
        // dropped it. A failed reply ends the wait but does not run the callback.
        const auto take = [isAnswered, asked](const Outcome<ResGetMonsterBattleScore>& record) {
            isAnswered(true);
            if (record)
                asked.answer(record->listMonsterBattleInfo);
            else
                logMessage("ERROR!!!");
        };
        MClient::GetMonsterBattleScore(asked.monster1, asked.monster2, bind(this, take));
        // Goes on after 5 seconds without a reply, so that one lost answer does not block the
        // questions behind it.
        co_await isAnswered.within(patience);
        questions.pop_front();
    }
}

void enter(const Ref<MonsterBattleVisit>& guest, const Outcome<ResMonsterWarEnter>& reply) {
    // False when the player left before the reply came, or left and asked again: then visit is
    // null or another visit, which this reply must not touch.
    const bool isThere = guest && guest == visit;
    if (isThere && reply && reply->CurrentMonsterWarRaceInfo) {
        guest->isLetIn = true;
        UIFIghtResultPanel_New::AutoSendPacket = false;
        guest->start(guest->MonsterBattleSceneLoad());
        return;
    }
    if (reply) MClient::MonsterBattleLeave();  // the player has gone elsewhere, or there is no fight
    if (!isThere) return;
    // visit is cleared before the object goes, so nothing run by the destruction finds a visit
    // that is half gone.
    destroyNow(std::exchange(visit, nullptr)->object());
    // A failure that carries no error of its own ends the visit without a message.
    if (reply || reply.error) refuseWith(refusedText);
}

}  // namespace

void MonsterBattleMgr::EnterMonsterBattle() {
    constexpr uint32_t question = 10005507;
    askPlayer(GetLocale(question), ConfirmMonsterBattle);
}

void MonsterBattleMgr::ConfirmMonsterBattle() {
    constexpr uint32_t wrongServerText = 19000501;
    // A visit that is still open ends first, as there is room for one; this happens even if the
    // stage check below then refuses.
    LeaveMonsterBattle();
    CharacterMgr::instance()->MainPlayerCancelCasting();
    const auto stage = LowDataMgr::GetStageInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    if (!stage || stage->StageType != 0) return refuseWith(wrongServerText);

    const auto root = UiRoot::create("MonsterBattleUIRoot");
    // The root has to outlast scene changes, since the arena's scene is loaded and unloaded during
    // its life.
    root->object()->surviveSceneLoads();
    root->camera()->object()->add<CameraResolutionBox>();
    UIMgr::RefreshUIRoot();
    visit = root->object()->add<MonsterBattleVisit>();
    // The reply carries the visit it belongs to, which enter compares with the current one.
    const auto answer = [guest = visit](const Outcome<ResMonsterWarEnter>& reply) { enter(guest, reply); };
    MClient::MonsterBattleEnter(UILogic::replyTo(answer, UILogic::Wait::Unchecked));
}

void MonsterBattleMgr::LeaveMonsterBattle() {
    // Taken out first, so a second call made during the clean-up finds no visit and returns.
    const Ref<MonsterBattleVisit> left = std::exchange(visit, nullptr);
    if (!left) return;
    const bool wasInside = left->isLetIn;
    if (wasInside) {
        MClient::MonsterBattleLeave();
        // The numbers the battle screen gives its two sides.
        for (const uint32_t fighter : {1u, 2u}) CharacterMgr::instance()->DeleteUnit(fighter, false);
    }
    // Has to run while the visit's objects still exist, because it moves some of them back to the
    // field's UI.
    left->showField();
    if (left->scene) unloadAfter(left->scene);
    left->object()->setActive(false);
    destroy(left->object());
    // Before being let in, the visit has touched neither the loading panel nor the sound layers,
    // so there is nothing to put back.
    if (!wasInside) return;
    UIMgr::ShowIndicatorPanel(false);
    UIMgr::CloseLoadingPanel();
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
}

bool MonsterBattleMgr::MonsterBattleActive() {
    return visit && visit->isLetIn;
}

Ref<SceneObject> MonsterBattleMgr::OpenUI(std::string_view UIName, bool AddList) {
    const Ref<SceneObject> screen = visit ? UIMgr::MakeObject(UIName, visit->root()) : nullptr;
    // Listed screens count in GetOpenUICnt and so hold back the back key of the battle screen. The
    // title and entry screens pass false and do not count.
    if (screen && AddList) visit->OpenUIList.push_back(screen);
    return screen;
}

int32_t MonsterBattleMgr::GetOpenUICnt() {
    if (!visit) return 0;
    // Closed screens stay in the list as empty references until they are dropped here. Two listed
    // screens, one of them closed, plus one open question give 2.
    std::erase_if(visit->OpenUIList, [](const auto& screen) { return !screen; });
    return int32_t(visit->OpenUIList.size() + visit->object()->allInChildren<UIPopupQuestion>().size());
}

Ref<SceneObject> MonsterBattleMgr::OpenPopup(std::string_view PanelName, Ref<SceneObject> ParentTrn) {
    if (!visit) return nullptr;
    // A reference into the map, so a new popup is stored by the assignment below. One that was
    // destroyed reads as empty and is made again; ParentTrn matters only when it is made.
    Ref<SceneObject>& popup = visit->PanelDic[std::string(PanelName)];
    if (!popup) popup = UIMgr::MakeObject(PanelName, ParentTrn ? ParentTrn : visit->root());
    return popup;
}

Ref<SceneObject> MonsterBattleMgr::UICamera_() {
    return visit ? visit->root() : nullptr;
}

Ref<Camera> MonsterBattleMgr::MainCamera() {
    return mainCamera();  // that of the field is off
}

void MonsterBattleMgr::ShowIndicatorPanel(bool active) {
    constexpr float delay = 0.5f;
    if (!visit) return;
    // Made on the first request to show; a request to hide makes none.
    if (!visit->indicator && active) {
        const auto object = UIMgr::MakeObject("IndicatorPanel", visit->root());
        object->setActive(false);
        visit->indicator = object->get<IndicatorPanel>();
    }
    if (visit->indicator) active ? visit->indicator->Show(delay) : visit->indicator->Hide();
}

void MonsterBattleMgr::ShowToastErrorMessagePanel(const std::string& msg, float showTime) {
    if (visit) visit->showToast(visit->errorToast, "ToastErrorPanel", msg, showTime);
}

void MonsterBattleMgr::HideToastErrorMessagePanel() {
    if (visit && visit->errorToast) visit->errorToast->object()->setActive(false);
}

void MonsterBattleMgr::ShowToastMessagePanel(const std::string& msg, float showTime) {
    if (visit) visit->showToast(visit->toast, "ToastPanel", msg, showTime);
}

void MonsterBattleMgr::GetMonsterBattleInfos(uint32_t monster_id_1, uint32_t monster_id_2,
                                             Action<const Records<MonsterBattleInfo>&> CB) {
    if (!visit) return;
    visit->questions.push_back({monster_id_1, monster_id_2, std::move(CB)});
    // A size of 1 means the queue was empty and nothing is working through it. With more, the
    // running routine will reach the new question, and a second one would mix up the replies.
    if (visit->questions.size() == 1) visit->start(visit->askForRecords());
}

void MonsterBattleMgr::GetMonsterBattleScore(uint32_t monster_id_1, uint32_t monster_id_2,
                                             Action<const BattleScore&> CB) {
    // The score is counted from the side of monster_id_1, so swapping the two monsters swaps the
    // view. Like the call it builds on, it may end without running CB.
    GetMonsterBattleInfos(monster_id_1, monster_id_2, [=](const Records<MonsterBattleInfo>& fights) {
        CB(scoreOf(fights, monster_id_1));
    });
}

}  // namespace halvard
