/*
 * Opens screens by class name, after a delay or one after another, and tells whether the player is
 * occupied. One shared object holds two queues: panels, worked off by a routine that waits for
 * each screen to go, and callbacks, which onFrame releases one at a time. Callbacks wait while the
 * panel routine runs, and after each release until NextShowReadyUI is called.
 */
#include "client/widgets/frame/Opening.h"

#include <algorithm>
#include <cmath>
#include <deque>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Singletons.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/services/HUDPanel.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "engine/objects/Time.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

bool isBusyNow() {
    return isTouched() || UIMgr::isAnythingOpen();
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
    // False from the release of a callback until NextShowReadyUI or ResetReadyUI.
    bool ReadyOpenUIActive = true;
    float ReadyOpenUIDelay = 0;
    double busyAt = isBusyNow() ? Time::now() : -INFINITY;  // the first question may come amid a touch

    Routine OpenPanels() {
        while (!panels.empty()) {
            // Taken out before the first wait, as the queue may grow or be cleared meanwhile.
            const PanelQueueData next = std::move(panels.front());
            panels.pop_front();
            // The delay runs even behind a loading screen, whose end is awaited only afterwards,
            // so the two may overlap.
            co_await seconds(next.DelayTime);
            co_await until([] { return !UIMgr::IsShowLoading(); });
            auto screen = UIMgr::Open(next.path, next.PrevState, next.args);
            // A screen that could not be opened counts as gone, which lets the queue go on.
            auto hasGone = [screen] { return !screen || !screen->IsOpen; };
            co_await until(hasGone);
        }
    }

    void onFrame() override {
        // Noted ahead of the returns below, because isPlayerBusy needs it even when no callback
        // waits.
        if (isBusyNow()) busyAt = Time::now();
        if (!ReadyOpenUIActive || ReadyOpenUIs.empty()) return;
        if (UIMgr::IsShowLoading() || UILogic::IsReconnectTrying()) return;
        // Stands still while something loads or reconnects, but runs on while the player is busy.
        // If it has run out by then, the callback follows as soon as he is free.
        ReadyOpenUIDelay -= Time::frame();
        if (ReadyOpenUIDelay > 0 || !panelQueue.done() || UIMgr::isPlayerBusy()) return;
        // Begins to count only after NextShowReadyUI, as the frames until then return early.
        ReadyOpenUIDelay = 1;
        // Cleared ahead of the callback, which may itself call NextShowReadyUI.
        ReadyOpenUIActive = false;
        // Moved out and removed first, since the callback may add to the queue or clear it.
        const auto ready = std::move(ReadyOpenUIs.front());
        ReadyOpenUIs.pop_front();
        ready.CB();
    }
};

}  // namespace

Ref<UIBasePanel> openScreen(std::string_view className, Args args) {
    // A name that belongs to no class is taken as the path itself.
    const ClassInfo* type = classNamed(className);
    return UIMgr::Open(type ? screenPath(*type) : className, PrevReturnType::None, std::move(args));
}

void UIMgr::CallEventByDelayTime(Action<> callback, float delay) {
    Opening::instance()->after(delay, callback);
}

void UIMgr::EnqueueOpenPanel(std::string_view path, PrevReturnType prevState, float delay, Args args) {
    auto opening = Opening::instance();
    opening->panels.push_back({std::string(path), prevState, delay, std::move(args)});
    // A routine under way finds the new entry by itself; a second one would open screens over
    // those of the first.
    if (opening->panelQueue.done()) opening->panelQueue = opening->start(opening->OpenPanels());
}
void UIMgr::ResetPanelQueue() {
    Opening::instance()->panels.clear();
    // Clearing the queue is not enough, as the routine may be waiting with an entry already taken
    // out.
    Opening::instance()->stop(Opening::instance()->panelQueue);
}

void UIMgr::AddOpenUIQueue(const std::string& name, Action<> callback) {
    auto& waiting = Opening::instance()->ReadyOpenUIs;
    // The first in an empty queue starts the delay anew; later ones don't prolong it.
    if (waiting.empty()) Opening::instance()->ReadyOpenUIDelay = 1;
    // For a name that waits already the earlier callback stays and the new one is dropped.
    if (std::none_of(waiting.begin(), waiting.end(), [&](const auto& ready) { return ready.UIName == name; }))
        waiting.push_back({name, std::move(callback)});
}
void UIMgr::NextShowReadyUI() {
    Opening::instance()->ReadyOpenUIActive = true;
}
bool UIMgr::isShowingQueued() {
    const auto opening = Opening::instance();
    // The flag covers the time between a release and NextShowReadyUI, when both queues may be
    // empty.
    return !opening->panelQueue.done() || !opening->ReadyOpenUIActive || !opening->ReadyOpenUIs.empty();
}
bool UIMgr::isPlayerBusy(double pause) {
    // With a pause of 1, a touch last noted at 10.0 counts until 11.0. The present state is asked
    // too, since busyAt is written only once a frame.
    return Time::now() < Opening::instance()->busyAt + pause || isBusyNow();
}
bool UIMgr::isAnythingOpen(std::initializer_list<const UIBasePanel*> besides) {
    const auto counts = [besides](const auto& screen) {
        return screen && !screen->LeavesPlayerFree && screen->ShowOption != ShowOption::Ignore &&
               screen->object()->activeInHierarchy() && std::ranges::count(besides, screen.get()) == 0;
    };
    return GlobalGachaEventManager::EventActive() || MonsterBattleMgr::MonsterBattleActive() ||
           HUDPanel::isMenuOpen() || std::ranges::any_of(ShowingPanels(), counts);
}
void UIMgr::ResetReadyUI() {
    Opening::instance()->ReadyOpenUIs.clear();
    // Otherwise a callback released earlier would hold up those added from now on.
    NextShowReadyUI();
}

void UIMgr::OpenAsync(Action<const Ref<SceneObject>&> callback, std::string_view path,
                      PrevReturnType prevState, Args args) {
    const std::string name = NameOf(path);
    // Here the callback is not called. Only this case uses prevState and args; a new object
    // reaches the callback without them.
    if (auto screen = GetUI(name)) return screen->Show(prevState, std::move(args));
    ObjectPoolManager::Instance().AllocateAsync(
        [callback](const auto&, const auto&, const auto&, const Ref<SceneObject>& object) {
            // If no object could be made, the callback is never called.
            if (object) callback(object);
        },
        UIPrefabName, name);
}

}  // namespace halvard
