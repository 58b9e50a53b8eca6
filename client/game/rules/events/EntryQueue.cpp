/*
 * Holds callbacks in one shared queue that runs them in the order they were added, one for each
 * call to show.
 */
#include "client/game/rules/events/EntryQueue.h"

#include <deque>

#include "client/base/Singletons.h"

namespace halvard {
namespace {

std::deque<Action<>>& entryQueue() {
    struct EntryQueue : std::deque<Action<>> {};
    return onlyInstance<EntryQueue>();
}

}  // namespace

void UIEventHelper::AddEventCallBack(Action<> callback) {
    entryQueue().push_back(std::move(callback));
}

void UIEventHelper::OnShowEventCallBack() {
    if (entryQueue().empty()) return;
    // Taken out before it runs, so the callback may itself add to the queue or clear it.
    const Action<> first = std::move(entryQueue().front());
    entryQueue().pop_front();
    first();
}

void UIEventHelper::AllClearEventCallBack() {
    entryQueue().clear();
}

}  // namespace halvard
