/*
 * Runs the life of a panel from showing through hiding or closing to its end. Show stores the
 * arguments, runs the onShow callbacks and tells UIMgr; LateInit then hides or closes the panel
 * before it, if the caller asked for that. Hide leaves the object inactive for another Show, while
 * Close destroys it. Both first run the callbacks that were added for the end of this showing.
 */
#include "client/ui/frame/UIBasePanel.h"

#include "client/ui/frame/UIMgr.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/hud/HUDPanel.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/logic/UILogic.h"

namespace halvard {

COMPONENT(UIBasePanel)
HINTS(UIBasePanel, screen())

void UIBasePanel::run(Callbacks callbacks) {
    // current is shared by all panels, so callbacks do not nest: if one of them shows or hides
    // another panel, that panel's own callbacks are skipped while the first run lasts.
    if (!current.gone()) return;
    struct Running {
        // The destructor clears current however the run ends, even by an exception; otherwise
        // later runs would be turned away for as long as this panel lives.
        ~Running() { current = nullptr; }
    } running;
    current = this;
    for (const auto& callback : callbacks) callback();
}

void UIBasePanel::SetParams(PrevReturnType prevState, Args args) {
    prevPanelState = prevState;
    parameters = std::move(args);
}

void UIBasePanel::Show(PrevReturnType prevState, Args args) {
    cancel("Hide");  // it may have been on its way out
    cancel("Close");
    object()->setActive(true);
    // The arguments must be in place before the callbacks run, and LateInit reads prevState from
    // here.
    SetParams(prevState, std::move(args));
    IsOpen = true;
    run(onShow);
    // One of the callbacks may have closed this panel, and then it must not be announced or
    // touched again.
    if (!alive()) return;
    UIMgr::OnShowPanel(*this);
    // On the first showing onStart has not run yet and calls LateInit itself; later showings have
    // no onStart, so it happens here.
    if (started_) LateInit();
}

void UIBasePanel::onStart() {
    if (!NotBaseLogic) {
        UIMgr::AddUI(*this);
        LateInit();
    }
    started_ = true;
}

void UIBasePanel::LateInit() {
    LateInitLode = true;
    // Other values of prevPanelState leave the panel before this one as it is.
    if (prevPanelState != PrevReturnType::Hide && prevPanelState != PrevReturnType::Close) return;
    auto before = UIMgr::GetFirstUI(this);
    if (before) prevPanelState == PrevReturnType::Hide ? before->Hide() : before->Close();
}

void UIBasePanel::runCloseCallbacks() {
    // The list is emptied before its callbacks run, so each serves one hide or close, and one that
    // adds to the list does not disturb this loop.
    for (const auto& callback : std::exchange(OnCloseEventCBList, {})) callback();
}

void UIBasePanel::Hide() {
    IsOpen = false;
    runCloseCallbacks();
    run(onHide);
    object()->setActive(false);
    // This is taken out before the call, so it serves one hide, and it runs last, when the object
    // is already inactive.
    std::exchange(HideSuccessCB, {})();
}

void UIBasePanel::Close() {
    // A second Close, such as a delayed one after a direct one, ends here.
    if (!alive()) return;
    IsOpen = false;
    runCloseCallbacks();
    run(onClose);
    UIMgr::DestroyObject(object());
}

void UIBasePanel::DelayedHide() {
    // The name lets Show cancel this, so a panel shown again within the delay stays.
    after(closeDelayTime, "Hide", [this] { Hide(); });
}
void UIBasePanel::DelayedClose() {
    after(closeDelayTime, "Close", [this] { Close(); });
}

void UIBasePanel::onDestroy() {
    UIMgr::RemoveUI(*this);
}

void UIBasePanel::AddCallBackConditionFunction(CallBackConditionType condition,
                                               CallBackConditionFunction function) {
    using Function = CallBackConditionFunction;
    Action<> callback;
    switch (function) {
        case Function::OnCloseHUDFrondPanels:
            callback = UIPanelCloser::OnCloseHUDFrontPanels;
            break;
        case Function::OnCloseHudFrontSimple:
            callback = UIPanelCloser::OnCloseHudFrontSimplePanels;
            break;
        case Function::OnCloseNpcFunction:
            callback = UILogic::EndNpcFunction;
            break;
        case Function::OnCloseToolTip:
            callback = UIPanelCloser::Close<ItemInfoPopup>;
            break;
        case Function::OnCloseTargetSelect:
            callback = [] { HUDPanel::OnEnableTargetSelect(false); };
            break;
        case Function::OnCloseLogout:
            callback = [] {
                UILogic::OnMainCameraEnable(true);
                UILogic::GameLogout();
            };
            // Logging out waits for the end of the panel, even if the caller asked for
            // Immediately.
            condition = CallBackConditionType::Close;
            break;
        // These two add no callback, whatever the condition.
        case Function::OnCloseEventCondition:
        case Function::OnOpenTargetSelect:
            return;
    }
    if (condition == CallBackConditionType::Immediately)
        callback();
    else
        OnCloseEventCBList.push_back(callback);
}

void UIBasePanel::OnMainCameraEnable(bool isActive) {
    // The latest call wins: a switch-off still waiting is dropped, so it cannot turn the camera
    // off after a call that turned it on.
    cancel("MainCamera");
    if (isActive)
        UILogic::OnMainCameraEnable(true);
    else
        after(0.5f, "MainCamera", [this] {
            // A panel hidden within the half second no longer covers the view, so the camera stays
            // on.
            if (object()->activeInHierarchy()) UILogic::OnMainCameraEnable(false);
        });
}

}  // namespace halvard
