/*
 * Shows the chosen server and the season, and takes a signed-in player on to the character
 * selection. Init starts two routines: one may fetch the server list and recommendations at once,
 * the other renews the list after each pause. Both show their outcome through
 * SettingServerTextInfo, which reads the chosen server from UILogic, so the choice has to be made
 * before it is called. Entering fetches the list once more and checks that server before
 * connecting. Logging out forgets the region as well and hands over to UIAccountLoginPanel.
 */
#include "client/ui/login/UILoginPanel.h"

#include "client/base/EventListner.h"
#include "client/base/Reply.h"
#include "client/data/ConfigLookups.h"
#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/RegionListLowData.h"
#include "client/data/tables/SeasonLowData.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/account.h"
#include "client/platform/GamePotHelper.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/LoginBoxes.h"
#include "client/ui/login/LoginEvents.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/ui/login/UIPopupLoginCharacterPanel.h"
#include "client/ui/login/UIPopupServerSelect.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

UiBox cornerButton(std::string_view name, const UiBox& sign, uint32_t text) {
    using namespace hint;
    return row(name, {sign, caption(text)}).size(176, 54).pad(12, 0).look(theme::plainFace).touchable();
}

UiBox seasonBanner() {
    using namespace hint;
    const UiBox running = stack("SeasonNotEndObj", {label("SeasonDayLabel").centered()});
    const UiBox ended = stack("SeasonEndObj", {caption(91180018).centered()});
    return column("SeasonObj", {heading("SeasonTitleLabel", 10001914).centered(), stack({running, ended})})
        .width(260)
        .pad(12)
        .look(theme::window);
}

UiBox chosenServer() {
    using namespace hint;
    return row("ServerFindButton",
               {label("ServerNameLabel").font(theme::largeFont),
                label("ServerSaturationLabel").width(130).right(), icon("Icon", theme::downArrow, 24)})
        .size(560, 64)
        .pad(theme::margin, 0)
        .gap(theme::wideGap)
        .look(theme::window)
        .touchable();
}

// The date's parts are used in the order they stand, so 2031, 5, 9 with an EndTime of 6 make
// DateTime(2031, 5, 9, 6). A date with fewer than three parts gives a default DateTime instead of
// a read past its end.
DateTime endOf(const SeasonLowData::SeasonInfo& season) {
    const auto day = season.EndDate.ids();
    return day.size() < 3 ? DateTime() : DateTime(int(day[0]), int(day[1]), int(day[2]), int(season.EndTime));
}

// One hour or less, a time already past included, gives the last-hour text. Above that, hours are
// cut to whole ones: 5.8 hours show as 5, and 24 still count as hours, while 30 hours show as 1
// day.
std::string seasonTimeText(TimeSpan left) {
    constexpr uint32_t daysText = 10001911, hoursText = 10001912, lastHourText = 10001913;
    if (left.totalHours() <= 1) return GetLocale(lastHourText);
    return left.totalHours() <= 24 ? GetLocale(hoursText, int(left.totalHours()))
                                   : GetLocale(daysText, left.days());
}

}  // namespace

SCREEN(UILoginPanel, "UILoginPanel")
HINTS(UILoginPanel, stack("BlackSprite").look(theme::white).tint({0, 0, 0, 0.12f}).cover(),
      stack({gameTitle(), versionCorner(),
             anchored("Anchor_TL", Pivot::TopLeft, {seasonBanner()}).pad(theme::wideGap),
             anchored("Anchor_BR", Pivot::BottomRight,
                      {column({cornerButton("NoticeButton", icon("Icon", "login_notice"), 91180019),
                               cornerButton("CharacterFindButton", icon("Icon", "login_guest"), 91180011),
                               cornerButton("RegionSelectButton", icon("Icon", "login_region"), 91180010),
                               cornerButton("LogoutButton", icon("spLogoutIcon", "login_door"), 10000001)})})
                 .pad(theme::margin),
             column({chosenServer(),
                     mainButton("EnterButton", 91180009).size(320, 72).font(theme::titleFont)})
                 .centered()
                 .gap(theme::wideGap)
                 .at(Pivot::Bottom, 56)}))

void UILoginPanel::Init() {
    constexpr auto sound = eUISoundCommon::Confirm;
    IsMutePrev = true;
    SeasonSetting();
    NoticeButton->setActive(false);
    BlackSprite->setActive(true);
    VersionLabel->setText(versionText());
    // Stays until a server is chosen, as SettingServerTextInfo leaves the label alone without one.
    ServerNameLabel->setText(GetLocale(ServerRefusal::noneChosen));
    SettingServerTextInfo();

    onClick(RegionSelectButton, sound, [] { UIMgr::Open<UILoginLocalPanel>({true}); });
    onClose.push_back([] { UIPanelCloser::Close<UILoginLocalPanel>(); });
    onClick(LogoutButton, sound, bind<&UILoginPanel::OnLogoutStart>(this));
    onClick(NoticeButton, sound, [] { GamePotHelper::ShowNotice(false, {}); });
    onClick(CharacterFindButton, sound, [] { UIMgr::Open<UIPopupLoginCharacterPanel>(); });
    onClick(ServerFindButton, sound, [] { UIMgr::Open<UIPopupServerSelect>(); });
    onClick(EnterButton, sound, bind<&UILoginPanel::EnterCharacterSelect>(this));
    onEvent<&UILoginPanel::SettingServerTextInfo>(this, OnLoginPanelServerTextRefresh);
    onEvent<&UILoginPanel::OnLogOutSuccess>(this, GamepotLogoutSuccessCallBack);
    onEvent<&UILoginPanel::OnAccountFailed>(this, GamepotLoginFailCallBack);

    start(StartOnRefreshServerInfo());
    start(GetRecommendedServerList());
}

void UILoginPanel::Opened(const Arguments& asked) {
    using enum AccountLoginType;
    const auto way = asked.signIn;
    // listLogoutIcons needs at least three entries in this order; a Google or guest sign-in falls
    // to the first.
    const size_t icon = way == Facebook ? 1 : way == GameCenter || way == Apple ? 2 : 0;
    UIMgr::SetSprite(spLogoutIcon, listLogoutIcons.at(icon));
}

void UILoginPanel::SeasonSetting() {
    const DateTime now = UILogic::serverTime();
    const auto season = LowDataMgr::GetSeasonInfoByDateTime(now);
    const TimeSpan left = season ? endOf(*season) - now : TimeSpan();
    // The banner appears once the time left is within the season's own limit: with a limit of 72
    // hours it is hidden at 80 and shown at 70. After the end the time left is negative, so the
    // banner stays, with the ended sign, as long as the lookup still finds the season.
    SeasonObj->setActive(season && left.totalHours() <= season->EndTimeOutputDHour);
    SeasonEndObj->setActive(left <= TimeSpan());
    SeasonNotEndObj->setActive(left > TimeSpan());
    SeasonDayLabel->setText(seasonTimeText(left));
}

Routine UILoginPanel::StartOnRefreshServerInfo() {
    constexpr float pause = 5;
    bool wasListed = false;  // the chosen server; one list may lack it and the next have it again
    for (;;) {
        co_await seconds(pause);
        // Asked before the fetch, which may replace the list, and kept once true. So a player
        // whose server has been listed keeps that choice when a list lacks it, and a
        // recommendation is sought only while none has been found.
        wasListed |= bool(UILogic::GetLastServerInfo());
        const Reply<bool> isFetched;
        UILogic::GetGameServerList(isFetched);
        if (!co_await isFetched) continue;
        if (!wasListed && !UILogic::GetLastServerInfo())
            UILogic::applyRecommendations({});  // one may have opened
        SettingServerTextInfo();
        fire(OnServerSelectPanelListRefresh);
    }
}

// Whatever fails here, the list of the sign-in is enough to choose a server from.
Routine UILoginPanel::GetRecommendedServerList() {
    constexpr uint32_t coolTime = 20;
    // The fetch is skipped only if the cool time still runs and a server is already chosen;
    // without one the player could not enter, so it goes ahead regardless.
    if (!UILogic::GetRefreshTime(coolTime, "GetRecommendedServerInfoTask").isFlag &&
        UILogic::GetLastServerInfo())
        co_return;
    UIMgr::ShowIndicatorPanel(true);
    const Reply<bool> isFetched;
    UILogic::GetGameServerList(isFetched);
    std::optional<RecommendedResponse> marks;
    if (co_await isFetched) {
        const Reply<std::optional<RecommendedResponse>> reply;
        NetworkLogic::GetRecommendedServerInfoTask(reply);
        marks = co_await reply;
    }
    UIMgr::ShowIndicatorPanel(false);
    // After a failed fetch or reply this gets an empty result, yet it still runs, so that a server
    // can be chosen from the list there is.
    UILogic::applyRecommendations(marks.value_or(RecommendedResponse()).result);
    SettingServerTextInfo();
}

void UILoginPanel::SettingServerTextInfo() {
    constexpr uint32_t dash = 10000790;
    const auto server = UILogic::GetLastServerInfo();
    if (!server) return;
    const auto region = RegionListLowData::RegionListInfoList.find(UILogic::GetLastRegionType());
    // The region's name goes in front only when both the region and the server are in the tables;
    // otherwise the server's name stands alone.
    const bool isInTable = region && LowDataMgr::GetServerInfo(server->ushChannelID);
    ServerNameLabel->setText((isInTable ? GetLocale(region->RegionName) + " " + GetLocale(dash) + " " : "") +
                             UILogic::serverNameOf(server->ushChannelID));
    ServerSaturationLabel->setText(UILogic::loadTextOf(*server));
}

void UILoginPanel::EnterCharacterSelect() {
    constexpr uint32_t coolTime = 2;
    // A press within the cool time does nothing. Otherwise the list is fetched anew, so that
    // EnterLastServer judges the server's present state.
    if (UILogic::GetRefreshTime(coolTime, "UIPopupLoginRefreshCoolTime").isFlag)
        UILogic::GetServerInfoListImmediate(bind<&UILoginPanel::EnterLastServer>(this));
}

void UILoginPanel::EnterLastServer(bool isListFresh) {
    const auto server = UILogic::GetLastServerInfo();
    if (!isListFresh || !server) return refuseWith(ServerRefusal::noList);
    // A server closed to new characters still admits a player who has one there.
    if (server->bIsCannotBeCreateCharacter && !UILogic::hasCharacterOn(server->ushChannelID))
        return refuseWith(ServerRefusal::noNewCharacters);
    if (server->bIsWarning) return refuseWith(ServerRefusal::closed);
    if (server->bDisableFromList) return;
    // The callback captures nothing and calls a static method, so it does not depend on the panel
    // still being there when the answer comes.
    UILogic::ConnectToServer(server->ushChannelID, server->eServerType, 0, [](ConnectResult result) {
        result == ConnectResult::Connected ? CloseAndOpenCharacterSelectPanel()
                                           : UILogic::showConnectFailure(result);
    });
}

void UILoginPanel::CloseAndOpenCharacterSelectPanel() {
    UIPanelCloser::Close<UILoginPanel>();
    UIMgr::Open<UIPopupCharacterSelect>();
}

void UILoginPanel::OnLogoutStart() {
    const auto kind = UILogic::GetDeviceIDLoginType(UILogic::GetLastPlatformType());
    if (kind == eDeviceIDLoginType::None) {
        UILogic::DeletePlatformAllInfo();
        return UIMgr::ShowToastErrorMessagePanel("Platform LogOut Error");
    }
    UIMgr::ShowIndicatorPanel(true, 0);
    // A guest's logout needs no answer from the account service and is done at once. For others
    // the service's event calls OnLogOutSuccess, and the indicator stays until
    // LogOutSuccessSetting takes it away.
    kind == eDeviceIDLoginType::GuestID ? OnLogOutSuccess() : GamePotHelper::Logout();
}

// Only now: after a logout that has failed the player is still in the region.
void UILoginPanel::OnLogOutSuccess() {
    // The region goes before LogOutSuccessSetting, which looks up the last region to tell whether
    // the account panel or the choice of region opens.
    NetData::instance()->curRegionType = 0;
    preferences().remove("CurrentRegionTypeInfo");
    Close();
    UIAccountLoginPanel::LogOutSuccessSetting();
}

void UILoginPanel::OnAccountFailed(const GamepotLoginErrorManifest& failure) {
    UILogic::showAccountFailure(failure);
}

}  // namespace halvard
