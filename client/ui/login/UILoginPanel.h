/*
 * Declares a panel that keeps server information up to date, shows the chosen server and the
 * season, and leads on to the characters or out through logout. Its private steps split into
 * routines that run over time, setters that fill labels, and handlers for the outcome of entering
 * or logging out.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// A scoped enum declared this way has int as its underlying type, so Arguments can hold one by
// value without the enumerators being known here.
enum class AccountLoginType;
struct GamepotLoginErrorManifest;
class Label;
class Sprite;

// Where a signed-in player sees the chosen server and enters it. It keeps the list of servers fresh.
class UILoginPanel : public UIBasePanel {
public:
    struct Arguments {
        // The empty braces give the zero value when a caller names no sign-in.
        AccountLoginType signIn = {};
    };

    Ref<SceneObject> RegionSelectButton, LogoutButton, NoticeButton, CharacterFindButton, ServerFindButton;
    Ref<SceneObject> EnterButton, BlackSprite;
    Ref<Label> VersionLabel, ServerNameLabel, ServerSaturationLabel;
    Ref<SceneObject> SeasonObj, SeasonEndObj, SeasonNotEndObj;
    Ref<Label> SeasonTitleLabel, SeasonDayLabel;
    Ref<Sprite> spLogoutIcon;
    std::vector<std::string> listLogoutIcons{"login_door", "login_friends", "login_games"};
    FIELDS(UILoginPanel, RegionSelectButton, LogoutButton, NoticeButton, CharacterFindButton,
           ServerFindButton, EnterButton, BlackSprite, VersionLabel, ServerNameLabel, ServerSaturationLabel,
           SeasonObj, SeasonEndObj, SeasonNotEndObj, SeasonTitleLabel, SeasonDayLabel, spLogoutIcon,
           listLogoutIcons)

    static void CloseAndOpenCharacterSelectPanel();

    void Init() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    void SeasonSetting();
    Routine StartOnRefreshServerInfo();
    Routine GetRecommendedServerList();
    void SettingServerTextInfo();
    void EnterCharacterSelect();
    void EnterLastServer(bool isListFresh);
    void OnLogoutStart();
    void OnLogOutSuccess();
    void OnAccountFailed(const GamepotLoginErrorManifest& failure);
};

}  // namespace halvard
