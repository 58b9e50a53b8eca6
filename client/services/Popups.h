#pragma once

// Questions to the player. Each gets a popup of its own, which waits for its answer and then runs exactly one
// of its callbacks. They return none if the popup cannot be opened.

#include <string>

#include "client/base/Reply.h"
#include "engine/objects/Action.h"
#include "engine/objects/Object.h"
#include "engine/ui/Widget.h"

namespace halvard {

class ServerPopupPanel;
class UIPopupQuestion;

namespace UIMgr {

// For so many seconds a call that comes by itself takes no answer: the tap was meant for what lay there.
inline constexpr double callLock = 0.7;

// Without onCancel, or with showCancelBtn off, there is only the confirm button; with isLink it says "Open".
// A live time above 0 makes it a call, which cancels by itself after that many seconds.
Ref<UIPopupQuestion> ShowPopupPanel(const std::string& title, const std::string& info, Action<> onConfirm,
                                    Action<> onCancel = {}, bool isLink = false, float LiveTime = 0,
                                    bool showCancelBtn = true);
// With captions of its own; empty ones stay as usual.
Ref<UIPopupQuestion> ShowPopupPanel(const std::string& title, const std::string& info,
                                    const std::string& inCancel, const std::string& inConfirm,
                                    Action<> onConfirm, Action<> onCancel = {},
                                    const std::string& inLink = {});
// Confirming sounds like a trade.
Ref<UIPopupQuestion> ShowTradePopupPanel(const std::string& title, const std::string& info,
                                         Action<> onConfirm, Action<> onCancel = {}, float LiveTime = 0);

// A message to be confirmed. It ends a gacha show, and shows in the monster arena too.
void OpenPopup(const std::string& Msg, Action<> EndCB, const std::string& title = {});

// Asks for a text, with inInputDesc to begin with: without line breaks and not empty, unless inIsEmpty
// allows both. While one is open, another one counts as cancelled.
void ShowInputPopupPanel(const std::string& title, const std::string& inInputDesc, int32_t CharacterLimit,
                         Action<const std::string&> onConfirm, Action<> onCancel = {},
                         bool inIsEmpty = false);

// A message of the server. The back key does not close it.
Ref<ServerPopupPanel> ShowServerPopupPanel(const std::string& info, Action<> onConfirm,
                                           Pivot pivot = Pivot::Center);

// Covers everything while a shop waits for a purchase. Its close button closes the coin shop too; an empty
// text stands for the usual one.
void ShowShopModePanel(bool active, bool showCloseBtn = false, const std::string& localeText = {});

}  // namespace UIMgr

// Whether to do something, with a button for each answer.
inline void askPlayer(const std::string& question, Action<> onConfirm, const std::string& title = {}) {
    UIMgr::ShowPopupPanel(title, question, onConfirm, [] {});
}
// What a screen's question leads to: nothing if the back key has closed the screen below it.
template <class Screen, class Call>
Action<> ifStillOpen(Screen* screen, Call call) {
    return bind(screen, [=] {
        if (screen->running()) call();
    });
}
// For a routine: if (!co_await agreementTo(question)) co_return;
inline Reply<bool> agreementTo(const std::string& question) {
    const Reply<bool> agreed;
    const auto answer = [agreed](bool agrees) { return [=] { agreed(agrees); }; };
    if (!UIMgr::ShowPopupPanel("", question, answer(true), answer(false))) agreed(false);
    return agreed;
}

}  // namespace halvard
