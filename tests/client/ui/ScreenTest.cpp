/*
 * Reads the question and toasts that are open and answers the question, for tests of screens.
 */
#include "tests/client/ui/ScreenTest.h"

#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/toasts/ToastPanel.h"

namespace halvard {

// A screen that is not open gives an empty text.
template <class Screen>
static std::string textOf(const Ref<Screen>& screen) {
    return screen ? screen->InfoLabel->text() : "";
}

std::string ScreenTest::question() {
    return textOf(UIMgr::GetUI<UIPopupQuestion>());
}

// A question must be open, since its button is reached without a check.
void ScreenTest::confirm() {
    tap(UIMgr::GetUI<UIPopupQuestion>()->ConfirmButton);
}

std::string ScreenTest::toast() {
    frames(1);
    return textOf(UIMgr::GetUI<UIPopupToast>());
}

std::string ScreenTest::refusal() {
    frames(1);
    return textOf(UIMgr::GetUI<ToastErrorPanel>());
}

}  // namespace halvard
