/*
 * Brings short messages to the toast panels. Errors and untitled plain messages are passed on at
 * once, while titled texts, infos and notices wait in queues that the fixed step empties one by
 * one. Outside the arena each queue keeps its own pace; inside it they also share one end time, so
 * that their texts take turns in a single place.
 */
#include "client/services/Toasts.h"

#include <algorithm>
#include <deque>

#include "client/base/Singletons.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Theme.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

constexpr Color DefaultToastColor{1, 198 / 255.0f, 0, 1};

std::string inOneLine(const auto& news) {
    // Decided at compile time, so argument types without a title compile too. A title "A" with the
    // text "B" becomes "A: B".
    if constexpr (requires { news.title; })
        return news.title + ": " + news.msg;
    else
        return news.msg;
}

template <class Toast>
struct Queue {
    float pause;             // from one to the next
    bool untilGone = false;  // the next one also waits until the one before has faded away
    std::deque<typename Toast::Arguments> waiting = {};
    float delay = 0;

    void add(typename Toast::Arguments news) {
        // Compares all fields, so the same text in another colour or with another duration is
        // kept. A text that has already left the queue can be added again.
        if (std::ranges::find(waiting, news) == waiting.end()) waiting.push_back(std::move(news));
    }

    // The arena hides the field's toasts. There, those of all queues show in one place.
    void step(double& arenaToastEnds) {
        // Runs down even while nothing waits, so the first text after a quiet time need not sit
        // out a pause.
        if (delay > 0) delay -= Time::fixedStep;
        const bool isInArena = MonsterBattleMgr::MonsterBattleActive();
        if (delay > 0 || waiting.empty() || (isInArena && Time::now() < arenaToastEnds)) return;
        auto toast = untilGone ? UIMgr::GetUI<Toast>() : nullptr;
        // Leaves before the pause is set and the text is taken out, so it stays at the front and
        // is tried again at the next step.
        if (toast && toast->object()->activeInHierarchy()) return;
        // Counted from the opening, not from the end: a notice shows for 4 seconds, but the next
        // may follow after about 3.
        delay = pause;
        auto next = std::move(waiting.front());
        waiting.pop_front();
        if (!isInArena) return void(UIMgr::Open<Toast>(std::move(next)));
        arenaToastEnds = Time::now() + next.showTime;
        MonsterBattleMgr::ShowToastMessagePanel(inOneLine(next), next.showTime);
    }
};

struct ToastQueues : Immortal<ToastQueues> {
    Queue<ToastPanel2> titled{.pause = 0.3f, .untilGone = true};
    Queue<ToastInfoPanel> infos{.pause = 3};
    Queue<ToastNoticePanel> notices{.pause = 3};
    double arenaToastEnds = 0;

    void onFixedStep() override {
        // The delays stand still too, so the queues go on afterwards where they stopped.
        if (GlobalGachaEventManager::EventActive()) return;  // it would hide them
        // The order is a priority in the arena: the first queue that shows a text moves the shared
        // end time, and that holds back the queues stepped after it.
        titled.step(arenaToastEnds);
        infos.step(arenaToastEnds);
        notices.step(arenaToastEnds);
    }
};

}  // namespace

void UIMgr::ShowToastErrorMessagePanel(const std::string& msg, float showTime) {
    if (MonsterBattleMgr::MonsterBattleActive())  // the arena hides the field's
        return MonsterBattleMgr::ShowToastErrorMessagePanel(msg, showTime);
    Open<ToastErrorPanel>({msg, showTime});
    // A show hides that one, unless the error ends it.
    if (const auto copy = GlobalGachaEventManager::OpenPopup("MonsterWarToastInfoPanel"))
        copy->get<MonsterWarToastInfoPanel>()->Init(msg, showTime, theme::bad);
}
void UIMgr::ShowToastMessagePanel(const std::string& msg, float showTime) {
    Open<UIPopupToast>({msg, showTime});
}

void UIMgr::ShowToastMessagePanel(const std::string& title, const std::string& msg, float showTime) {
    ToastQueues::instance()->titled.add({title, msg, showTime});
}
void UIMgr::ShowToastInfoMessagePanel(const std::string& msg, bool isDefaultMsgColor) {
    constexpr size_t mostFinds = 5;  // a busy server tells of more than there is time for
    auto& infos = ToastQueues::instance()->infos;
    // Color() also serves as the mark of a find, which isFind looks for below.
    infos.add({msg, 3.0f, isDefaultMsgColor ? DefaultToastColor : Color()});
    const auto isFind = [](const auto& news) { return news.color == Color(); };
    // A sixth waiting find pushes out the oldest one. Each call adds at most one, so a single
    // erase keeps the limit, and texts in DefaultToastColor are neither counted nor dropped.
    if (size_t(std::ranges::count_if(infos.waiting, isFind)) > mostFinds)
        infos.waiting.erase(std::ranges::find_if(infos.waiting, isFind));
}
void UIMgr::ShowToastNoticeMessagePanel(const std::string& msg) {
    ToastQueues::instance()->notices.add({msg, 4.0f});
}

void UIMgr::OnClearShowToastInfoMessages() {
    // Empties just the waiting texts; a toast already on screen and the running delay are left
    // alone.
    ToastQueues::instance()->infos.waiting.clear();
}
void UIMgr::ClearToastQueue() {
    ToastQueues::instance()->titled.waiting.clear();
}

}  // namespace halvard
