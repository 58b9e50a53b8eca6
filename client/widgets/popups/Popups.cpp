/*
 * Opens the client's shared popups on behalf of UIMgr. The calls pack their parameters into the
 * Arguments of a panel, so the order inside the braces has to match the fields of that struct. The
 * other question calls go through the first ShowPopupPanel and then adjust the popup it returns,
 * if there is one.
 */
#include "client/services/Popups.h"

#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "client/widgets/popups/UIInputPopupPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/popups/UIShopModePanel.h"

namespace halvard {

Ref<UIPopupQuestion> UIMgr::ShowPopupPanel(const std::string& title, const std::string& info,
                                           Action<> onConfirm, Action<> onCancel, bool isLink, float LiveTime,
                                           bool showCancelBtn) {
    return Open<UIPopupQuestion>({title, info, onConfirm, onCancel, isLink, LiveTime, showCancelBtn});
}

Ref<UIPopupQuestion> UIMgr::ShowPopupPanel(const std::string& title, const std::string& info,
                                           const std::string& inCancel, const std::string& inConfirm,
                                           Action<> onConfirm, Action<> onCancel, const std::string& inLink) {
    auto popup = ShowPopupPanel(title, info, onConfirm, onCancel);
    // Captions can be set right after opening because SetInfo leaves them alone, even if it runs
    // later.
    if (popup) popup->SetButtonLabel(inCancel, inConfirm, inLink);
    return popup;
}

Ref<UIPopupQuestion> UIMgr::ShowTradePopupPanel(const std::string& title, const std::string& info,
                                                Action<> onConfirm, Action<> onCancel, float LiveTime) {
    auto popup = ShowPopupPanel(title, info, onConfirm, onCancel, false, LiveTime);
    if (popup) popup->OnConfirmButtonTradeSoundSetting();
    return popup;
}

void UIMgr::OpenPopup(const std::string& Msg, Action<> EndCB, const std::string& title) {
    GlobalGachaEventManager::CloseEvent();  // it would hide the message
    // EndCB takes the place of the confirm callback.
    ShowPopupPanel(title, Msg, EndCB);
}

void UIMgr::ShowInputPopupPanel(const std::string& title, const std::string& inInputDesc,
                                int32_t CharacterLimit, Action<const std::string&> onConfirm,
                                Action<> onCancel, bool inIsEmpty) {
    // One input popup at a time: a second request is answered as cancelled at once, and the open
    // popup keeps its text and callbacks.
    if (GetUI<UIInputPopupPanel>()) return onCancel();
    Open<UIInputPopupPanel>({title, inInputDesc, CharacterLimit, onConfirm, onCancel, inIsEmpty});
}

Ref<ServerPopupPanel> UIMgr::ShowServerPopupPanel(const std::string& info, Action<> onConfirm, Pivot pivot) {
    return Open<ServerPopupPanel>({info, pivot, onConfirm});
}

void UIMgr::ShowShopModePanel(bool active, bool showCloseBtn, const std::string& localeText) {
    // Closing from here does not run the callback of the close button, so UIShopCoinPanel is left
    // only when the user presses that button.
    if (!active) return UIPanelCloser::Close<UIShopModePanel>();
    Open<UIShopModePanel>({showCloseBtn, [] { UIPanelCloser::Leave({"UIShopCoinPanel"}); }, localeText});
}

}  // namespace halvard
