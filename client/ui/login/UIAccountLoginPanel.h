#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

enum class AccountLoginType;
struct AccountUser;
struct AppStatus;
struct GamepotLoginErrorManifest;
class Grid;
class InputField;
class Label;

// Signs an account in, through the publisher's account service or as a guest, and then gives way to the login
// screen. With a sign-in that the device remembers it needs no touch.
class UIAccountLoginPanel : public UIBasePanel {
public:
    Ref<Grid> ButtonGrid;
    Ref<SceneObject> GuestLoginButton, GoogleLoginButton, GameCenterLoginButton, FacebookLoginButton;
    Ref<Label> VersionLabel;
    Ref<SceneObject> IDInputObject, AccountIDInputCloseButton, AccountIDConfirmButton;
    Ref<InputField> IDInput;
    FIELDS(UIAccountLoginPanel, ButtonGrid, GuestLoginButton, GoogleLoginButton, GameCenterLoginButton,
           FacebookLoginButton, VersionLabel, IDInputObject, AccountIDInputCloseButton,
           AccountIDConfirmButton, IDInput)

    inline static bool isTrackingLoginCheck = false;  // the attribution service knows of this login

    static void OpenInSavedRegion();     // without one the player chooses a region first
    static void LogOutSuccessSetting();  // forgets the account, and begins anew

    void ReStartSavedLoginID();

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    void OnClickGamePotLoginButton(int32_t platform, AccountLoginType type);
    void OnInputAndConfirmGuestAccountID();
    void OnAccountSignedIn(const AccountUser& user);
    void OnAccountFailed(const GamepotLoginErrorManifest& failure);
    void OnAppStatus(const AppStatus& status);
    void OnAccountSignedOut();
    Routine CoroutineCheckSavedLoginID();

    int32_t SelectButtonPlatformType = 0;
    AccountLoginType CurrentSelectLoginType{};
};

}  // namespace halvard
