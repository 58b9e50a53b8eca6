#include "client/widgets/frame/Opening.h"

#include <algorithm>
#include <deque>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Singletons.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/services/Waiting.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/friends/UIFriendPanel.h"
#include "client/ui/guild/joining/UIGuildCreatePanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/quests/SpeechPanel.h"
#include "client/ui/quests/UIQuestSelectPopup.h"
#include "client/ui/settings/SettingPanel.h"
#include "client/ui/tutorial/UITutorialPanel.h"
#include "client/widgets/frame/UIPage.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

template <class... Screens>
bool showsOneOf() {
    return (bool(findOne<Screens>()) || ...);
}

bool isPlayerBusy() {
    return showsOneOf<SpeechPanel, UITutorialPanel, UIQuestSelectPopup, UIItemPopupPanel, UIPopupQuestion,
                      InfinityTowerResultPanel, UIPage, UIGuildPanel, UIGuildCreatePanel, UIFriendPanel,
                      SettingPanel, EquipmentEnchantPanel>();
}

struct Opening : Immortal<Opening> {
    struct PanelQueueData {
        std::string path;
        PrevReturnType PrevState;
        float DelayTime;
        Args args;
    };
    std::deque<PanelQueueData> panels;
    RoutineHandle panelQueue;

    struct ReadyOpenUIData {
        std::string UIName;
        Action<> CB;
    };
    std::deque<ReadyOpenUIData> ReadyOpenUIs;
    bool ReadyOpenUIActive = true;
    float ReadyOpenUIDelay = 0;

    Routine OpenPanels() {
        while (!panels.empty()) {
            const PanelQueueData next = std::move(panels.front());
            panels.pop_front();
            co_await seconds(next.DelayTime);
            co_await until([] { return !UIMgr::IsShowLoading(); });
            auto screen = UIMgr::Open(next.path, next.PrevState, next.args);
            auto hasGone = [screen] { return !screen || !screen->IsOpen; };
            co_await until(hasGone);
        }
    }

    void onFrame() override {
        if (!ReadyOpenUIActive || ReadyOpenUIs.empty()) return;
        if (UIMgr::IsShowLoading() || GlobalGachaEventManager::EventActive() ||
            MonsterBattleMgr::MonsterBattleActive())
            return;
        // A reward follows a moment after its quest has closed.
        if (!panelQueue.done() || isPlayerBusy()) ReadyOpenUIDelay = 1;
        ReadyOpenUIDelay -= Time::frame();
        if (ReadyOpenUIDelay > 0) return;
        ReadyOpenUIDelay = 1;
        ReadyOpenUIActive = false;
        const auto ready = std::move(ReadyOpenUIs.front());
        ReadyOpenUIs.pop_front();
        ready.CB();
    }
};

}  // namespace

void UIMgr::CallEventByDelayTime(Action<> callback, float delay) {
    Opening::instance()->after(delay, callback);
}

void UIMgr::EnqueueOpenPanel(std::string_view path, PrevReturnType prevState, float delay, Args args) {
    auto opening = Opening::instance();
    opening->panels.push_back({std::string(path), prevState, delay, std::move(args)});
    if (opening->panelQueue.done()) opening->panelQueue = opening->start(opening->OpenPanels());
}
void UIMgr::ResetPanelQueue() {
    Opening::instance()->panels.clear();
    Opening::instance()->stop(Opening::instance()->panelQueue);
}

void UIMgr::AddOpenUIQueue(const std::string& name, Action<> callback) {
    auto& waiting = Opening::instance()->ReadyOpenUIs;
    if (waiting.empty()) Opening::instance()->ReadyOpenUIDelay = 1;
    if (std::none_of(waiting.begin(), waiting.end(), [&](const auto& ready) { return ready.UIName == name; }))
        waiting.push_back({name, std::move(callback)});
}
void UIMgr::NextShowReadyUI() {
    Opening::instance()->ReadyOpenUIActive = true;
}
bool UIMgr::isShowingQueued() {
    const auto opening = Opening::instance();
    const auto newPoints = GetUI<CharacterInfoPanel>();  // opens with a new level
    return !opening->panelQueue.done() || !opening->ReadyOpenUIActive || !opening->ReadyOpenUIs.empty() ||
           findOne<LevelupPopup>() || findOne<UITutorialPanel>() || (newPoints && newPoints->IsOpen);
}
void UIMgr::ResetReadyUI() {
    Opening::instance()->ReadyOpenUIs.clear();
    NextShowReadyUI();
}

void UIMgr::OpenAsync(Action<const Ref<SceneObject>&> callback, std::string_view path,
                      PrevReturnType prevState, Args args) {
    const std::string name = NameOf(path);
    if (auto screen = GetUI(name)) return screen->Show(prevState, std::move(args));
    ObjectPoolManager::Instance().AllocateAsync(
        [callback](const auto&, const auto&, const auto&, const Ref<SceneObject>& object) {
            if (object) callback(object);
        },
        UIPrefabName, name);
}

}  // namespace halvard
