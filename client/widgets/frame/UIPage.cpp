/*
 * Hands the sound to the UI layer when a page is set up and back to the in-game layer when it
 * closes, and turns the main camera off and on as the page is enabled and disabled.
 */
#include "client/widgets/frame/UIPage.h"

#include "client/services/SoundMgr.h"

namespace halvard {

void UIPage::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    SoundMgr::SetLayer(eSoundLayer::UI, false, true);
    OnCloseEventCBList.push_back([] { SoundMgr::SetLayer(eSoundLayer::InGame, true, false); });
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    AddCallBackConditionFunction(CallBackConditionType::Immediately, {OnCloseTargetSelect});
    // For such a page endsNpcFunction has no effect and IsNotOpenSleepPanel stays as it was.
    if (showsWorld) return;
    if (endsNpcFunction)
        AddCallBackConditionFunction(CallBackConditionType::Immediately, {OnCloseNpcFunction});
    AddCallBackConditionFunction(CallBackConditionType::Immediately, {OnCloseHudFrontSimple});
    IsNotOpenSleepPanel = true;
}

void UIPage::onEnable() {
    if (!showsWorld) OnMainCameraEnable(false);
}

void UIPage::onDisable() {
    if (!showsWorld) OnMainCameraEnable(true);
}

}  // namespace halvard
