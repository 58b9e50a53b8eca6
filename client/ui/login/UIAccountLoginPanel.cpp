/*
 * Signs the player in on the account server and opens UILoginPanel when that succeeds. A button, a
 * typed guest ID or the remembered platform leads to ReStartSavedLoginID, by way of the account
 * service's event where that service is used. The routine it starts takes its ID, mail and
 * platform from UILogic, so SetPlatformInfos has to come first. Logging out deletes these details
 * and opens the panel anew, or the choice of region if none is found.
 */
#include "client/ui/login/UIAccountLoginPanel.h"

#include "client/base/EventListner.h"
#include "client/base/Reply.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/RegionListLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/web/NetworkLogic.h"
#include "client/platform/ADJustMgr.h"
#include "client/platform/GamePotHelper.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/LoginBoxes.h"
#include "client/ui/login/StartChoices.h"
#include "client/ui/login/UILoginPanel.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox signInButton(std::string_view name, std::string_view sign, uint32_t text) {
    using namespace hint;
    return button(name, text).size(400, 62).holding({icon("Icon", sign, 40).at(Pivot::Left, 16)});
}

SCREEN(UIAccountLoginPanel, "UIAccountLoginPanel")
HINTS(UIAccountLoginPanel,
      stack({gameTitle(), versionCorner(),
             column("ButtonGrid", {signInButton("GoogleLoginButton", "login_key", 91180003),
                                   signInButton("FacebookLoginButton", "login_friends", 91180005),
                                   signInButton("GuestLoginButton", "login_guest", 91180002),
                                   signInButton("GameCenterLoginButton", "login_games", 91180004)})
                 .gap(12)
                 .at(Pivot::Bottom)}),
      stack("IDInputObject",
            {popup(600,
                   {header(title(91180006), "AccountIDInputCloseButton"), inputField("IDInput", 91180007),
                    note("Warning", 91180008).centered(), answer("AccountIDConfirmButton")})})
          .layer()
          .hidden())

void UIAccountLoginPanel::OpenInSavedRegion() {
    const auto region = RegionListLowData::RegionListInfoList.find(UILogic::GetLastRegionType());
    if (!region) return void(UIMgr::Open<UILoginLocalPanel>());
    // The region is set before the panel opens, because LateInit may sign in without waiting for a
    // touch.
    Auth::instance().SetRegion(region);
    UIMgr::Open<UIAccountLoginPanel>();
}

// Clearing the flag lets the next sign-in be tracked again. The saved account has to go before the
// panel opens, or LateInit would find it and sign the same player in once more.
void UIAccountLoginPanel::LogOutSuccessSetting() {
    isTrackingLoginCheck = false;
    UILogic::DeletePlatformAllInfo();
    OpenInSavedRegion();
    UIMgr::ShowIndicatorPanel(false);
}

void UIAccountLoginPanel::Init() {
    using namespace eServerPlatformType;
    using Self = UIAccountLoginPanel;
    GamePotHelper::InitPlugIn();
    IsMutePrev = true;
    VersionLabel->setText(versionText());
    // DeviceUsePossibleType gives All in test mode alone, so the guest button shows only there.
    GuestLoginButton->setActive(UILogic::DeviceUsePossibleType() == eDeviceUsePossibleType::All);
    GameCenterLoginButton->setActive(false);
    // Closes the gaps that the hidden buttons leave.
    ButtonGrid->reposition();

    const auto on = [this](const Ref<SceneObject>& button, auto call) {
        onClick(button, eUISoundCommon::Confirm, bind(this, call));
    };
    on(GoogleLoginButton, [this] { OnClickGamePotLoginButton(GOOGLE_PLAY_GAME, AccountLoginType::Google); });
    on(FacebookLoginButton, [this] { OnClickGamePotLoginButton(FACEBOOK, AccountLoginType::Facebook); });
    on(GameCenterLoginButton,
       [this] { OnClickGamePotLoginButton(APPLE_GAME_CENTER, AccountLoginType::GameCenter); });
    on(GuestLoginButton, [this] {
        IDInputObject->setActive(true);
        selectObject(IDInput->object());
    });
    IDInput->onSubmit = bind<&Self::OnInputAndConfirmGuestAccountID>(this);
    on(AccountIDInputCloseButton, [this] { IDInputObject->setActive(false); });
    on(AccountIDConfirmButton, [this] { OnInputAndConfirmGuestAccountID(); });

    onEvent<&Self::OnAccountSignedIn>(this, GamepotLoginSuccessCallBack);
    onEvent<&Self::OnAccountFailed>(this, GamepotLoginFailCallBack);
    onEvent<&Self::OnAppStatus>(this, GamepotLoginOnNeedUpdate, GamepotLoginOnMainternance);
    onEvent<&Self::OnAccountSignedOut>(this, GamepotLogoutSuccessCallBack);
}

void UIAccountLoginPanel::LateInit() {
    UIBasePanel::LateInit();
    UIMgr::HideBlackBoardPanel();
    UIMgr::OnGaugePanelDisableShuffleLoading();
    UIMgr::CloseLoadingPanel();
    SoundMgr::LocalPlayBGM("Sound/Bgm/", "BGM_MainTheme");

    const int32_t platform = UILogic::GetLastPlatformType();
    // A DeviceID account goes through the account service again, and its event carries on from
    // there. A guest needs no such service and goes straight to the login with the saved ID. Other
    // kinds wait for a button.
    const auto kind = UILogic::GetDeviceIDLoginType(platform);
    if (kind == eDeviceIDLoginType::DeviceID)
        OnClickGamePotLoginButton(platform, GamePotHelper::GetLastLoginType());
    if (kind == eDeviceIDLoginType::GuestID) ReStartSavedLoginID();
}

void UIAccountLoginPanel::OnClickGamePotLoginButton(int32_t platform, AccountLoginType type) {
    // Kept until the service answers: OnAccountSignedIn takes the platform from here, and
    // UILoginPanel is opened with the type.
    SelectButtonPlatformType = platform;
    CurrentSelectLoginType = type;
    GamePotHelper::Login(type);
}

void UIAccountLoginPanel::OnInputAndConfirmGuestAccountID() {
    IDInputObject->setActive(false);
    const std::string& id = IDInput->value();
    if (id.empty()) return UIMgr::ShowToastErrorMessagePanel("Account ID is Empty!");
    CurrentSelectLoginType = AccountLoginType::None;
    // A guest's ID stands for both the mail and the member ID.
    UILogic::SetPlatformInfos(eServerPlatformType::GUEST, id, id);
    ReStartSavedLoginID();
}

void UIAccountLoginPanel::OnAccountSignedIn(const AccountUser& user) {
    if (user.memberId.empty()) return UIMgr::ShowToastErrorMessagePanel("Not Find User Info");
    // Zero means that no platform was chosen on this panel, so the one saved last is used.
    const int32_t platform =
        SelectButtonPlatformType ? SelectButtonPlatformType : UILogic::GetLastPlatformType();
    if (!platform) return UIMgr::ShowToastErrorMessagePanel("Not Find User Platform");
    ADJustMgr::SetDeviceToken(GamePotHelper::GetPushToken());
    UILogic::SetPlatformInfos(platform, user.email, user.memberId);
    ReStartSavedLoginID();
}

void UIAccountLoginPanel::OnAccountFailed(const GamepotLoginErrorManifest& failure) {
    UILogic::showAccountFailure(failure);
}

void UIAccountLoginPanel::OnAppStatus(const AppStatus& status) {
    GamePotHelper::ShowAppStatusPopup(status);
}

void UIAccountLoginPanel::OnAccountSignedOut() {
    // This panel closes first, as LogOutSuccessSetting may open another of the same class.
    Close();
    LogOutSuccessSetting();
}

void UIAccountLoginPanel::ReStartSavedLoginID() {
    // An attempt still under way is stopped, so that two do not run side by side and both open
    // UILoginPanel.
    stopAll();
    start(CoroutineCheckSavedLoginID());
}

Routine UIAccountLoginPanel::CoroutineCheckSavedLoginID() {
    using enum eDeviceLoginReturnInfo;
    constexpr int mostTries = 5;
    constexpr float pause = 2, spinnerDelay = 4;
    const std::string id = UILogic::GetPlatformID();
    const int32_t platform = UILogic::GetLastPlatformType();

    // Without an ID or a platform the result is a failure from the start, which skips the loop and
    // ends the routine without a toast.
    auto result = id.empty() || !platform ? LoginFailed : NoAnswer;
    // Silence alone is tried again; a success or a refusal ends the loop. Five tries have four
    // pauses of 2 seconds between them, so 8 seconds pass on top of the waits for the replies.
    for (int tries = 0; result == NoAnswer && tries < mostTries; ++tries) {
        UIMgr::ShowIndicatorPanel(true, spinnerDelay);
        if (tries > 0) co_await seconds(pause);
        const Reply<eDeviceLoginReturnInfo> login;
        UILogic::Login(id, UILogic::GetMailID(), platform, login);
        result = co_await login;
    }
    UIMgr::ShowIndicatorPanel(false);
    if (result == NoAnswer) UIMgr::ShowToastErrorMessagePanel("No Response Account Login Server!", 5);
    if (result != LoginSuccess) co_return;

    // The exchange returns the old value while setting the flag, so both events go out for the
    // first success and not again until LogOutSuccessSetting clears it. The flag is static and
    // outlasts the panel.
    if (!std::exchange(isTrackingLoginCheck, true)) {
        ADJustMgr::TrackEvent(eADJustEvent::Login);
        ADJustMgr::TrackEvent(eADJustEvent::AccountCreate);
    }
    UIMgr::Open<UILoginPanel>({CurrentSelectLoginType});
    Close();
}

}  // namespace halvard
