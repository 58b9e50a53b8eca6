/*
 * Takes a screen through its life: shown, given its arguments, hidden, closed. The first opening
 * comes before the object's start, so Show only stores the arguments then, and onStart, unless
 * NotBaseLogic is set, hands them over once UIMgr has placed the screen; later openings do it in
 * Show itself. Hide and Close run OnCloseEventCBList before onHide or onClose. The delayed ways
 * out only set timers, which the next Show cancels.
 */
#include "client/widgets/frame/UIBasePanel.h"

#include "client/services/Details.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/SoundMgr.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/tweens/Tweens.h"

namespace halvard {

COMPONENT(UIBasePanel)
HINTS(UIBasePanel, screen())

void UIBasePanel::run(Callbacks callbacks) {
    if (!current.gone()) return;
    // Clears current on every way out, an exception included; left set, it could make later runs
    // return at the check above.
    struct Running {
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
    SetParams(prevState, std::move(args));
    IsOpen = true;
    run(onShow);
    // A callback in onShow may have closed the screen, which must then not be listed again.
    if (!alive()) return;
    UIMgr::OnShowPanel(*this);
    if (started_) takeArguments();
}

void UIBasePanel::takeArguments() {
    LateInit();
    if (!alive()) return;
    if (const Arg opened = at(parameters, 0); opened.is<detail::OpenedCall>())
        opened.as<detail::OpenedCall>()(*this);
}

void UIBasePanel::onStart() {
    if (!NotBaseLogic) {
        UIMgr::AddUI(*this);
        takeArguments();
    }
    started_ = true;
}

void UIBasePanel::LateInit() {
    LateInitLode = true;
    ease(true);
    // Only Hide and Close touch the page in front. It is looked up without this screen, which Show
    // has already listed.
    if (prevPanelState != PrevReturnType::Hide && prevPanelState != PrevReturnType::Close) return;
    auto before = UIMgr::GetFirstUI(this);
    if (before) prevPanelState == PrevReturnType::Hide ? before->Hide() : before->Close();
}

void UIBasePanel::runCloseCallbacks() {
    // Emptied before the calls, so that a callback added meanwhile waits for the next hide or
    // close and none runs twice.
    for (const auto& callback : std::exchange(OnCloseEventCBList, {})) callback();
}

void UIBasePanel::Hide() {
    IsOpen = false;
    runCloseCallbacks();
    run(onHide);
    object()->setActive(false);
    // Runs last, when the object is already switched off, and is emptied first, so that it may set
    // a new one.
    std::exchange(HideSuccessCB, {})();
}

void UIBasePanel::Close() {
    if (!alive()) return;
    if (!closeSound.empty()) SoundMgr::PlayTableSound(closeSound, eSoundLayer::All);
    IsOpen = false;
    runCloseCallbacks();
    run(onClose);
    UIMgr::DestroyObject(object());
}

void UIBasePanel::ease(bool isIn) {
    for (const auto& part : easedParts) UILogic::ActiveUITweeners(part, isIn ? 0 : 1, isIn);
}
void UIBasePanel::DelayedHide() {
    ease(false);
    after(closeDelayTime, "Hide", [this] { Hide(); });
}
void UIBasePanel::DelayedClose() {
    ease(false);
    after(closeDelayTime, "Close", [this] { Close(); });
}

void UIBasePanel::onDestroy() {
    UIMgr::RemoveUI(*this);
}

static Action<> callbackOf(CallBackConditionFunction function) {
    switch (function) {
        case CallBackConditionFunction::OnCloseHUDFrondPanels:
            return UIPanelCloser::OnCloseHUDFrontPanels;
        case CallBackConditionFunction::OnCloseHudFrontSimple:
            return UIPanelCloser::OnCloseHudFrontSimplePanels;
        case CallBackConditionFunction::OnCloseNpcFunction:
            return UILogic::EndNpcFunction;
        case CallBackConditionFunction::OnCloseToolTip:
            return CloseDetails;
        case CallBackConditionFunction::OnCloseTargetSelect:
            return [] { HUDPanel::OnEnableTargetSelect(false); };
        case CallBackConditionFunction::OnCloseLogout:
            return [] {
                UILogic::OnMainCameraEnable(true);
                UILogic::GameLogout();
            };
        case CallBackConditionFunction::OnCloseEventCondition:
        case CallBackConditionFunction::OnOpenTargetSelect:
            break;
    }
    return {};
}

void UIBasePanel::AddCallBackConditionFunction(CallBackConditionType condition,
                                               std::initializer_list<CallBackConditionFunction> functions) {
    for (const auto function : functions) {
        const bool isLater =
            condition == CallBackConditionType::Close || function == CallBackConditionFunction::OnCloseLogout;
        // OnCloseLogout is put off even for Immediately; otherwise adding it would log the player
        // out on the spot.
        if (isLater)
            OnCloseEventCBList.push_back(callbackOf(function));
        else
            callbackOf(function)();
    }
}

void UIBasePanel::OnMainCameraEnable(bool isActive) {
    cancel("MainCamera");
    if (isActive)
        UILogic::OnMainCameraEnable(true);
    else
        after(0.5f, "MainCamera", [this] {
            // A screen hidden within the half second leaves the camera on.
            if (object()->activeInHierarchy()) UILogic::OnMainCameraEnable(false);
        });
}

}  // namespace halvard
