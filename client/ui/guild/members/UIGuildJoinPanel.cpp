/*
 * Lets the guild answer applications and send or withdraw invitations, on two tabs over one paged
 * list. UpdateNetInfo asks the server for a tab's list and, when the reply has come, makes that
 * tab the current one. Refresh then draws from GuildStore, keeping entries that are still open,
 * and it also runs on GuildDataUpdateEvent. Each row fills itself through the Init overload for
 * its record and sends its own answers to the server.
 */
#include "client/ui/guild/members/UIGuildJoinPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/pvp/Tendency.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Given to the tabs in the order of eTabType, since a tab's number is cast to that type.
static constexpr uint32_t kApplicationsText = 91400110, kInvitationsText = 91400111;

static UiBox joinRow() {
    using namespace hint;
    constexpr uint32_t declineText = 91400073, acceptText = 91400074, withdrawText = 91400114;
    // The two answers to an application and the button to withdraw an invitation share one place
    // at the right end; Show makes either the pair or the single button visible.
    return row({picture("ClassIcon", 44), label("NameLabel").verbatim(),
                row({picture("TendencyIcon", 28).mayBeEmpty(), note("TendencyLabel")}).width(130),
                note("LastDT").width(230),
                stack(
                    {row({smallButton("RejectButton", declineText), smallButton("AcceptButton", acceptText)}),
                     smallButton("WaitingButton", withdrawText).at(Pivot::Right)})})
        .pad(12, 6)
        .gap(12)
        .look(theme::raised);
}

SCREEN(UIGuildJoinItem, "Popup/Guild/UIGuildJoinItem")
HINTS(UIGuildJoinItem, joinRow())

void UIGuildJoinItem::Show(const auto& user, const std::string& name, bool isInvited) {
    constexpr uint32_t online = 10000208;
    const auto tendency = UIPVPHelper::GetTendencyInfo(user.iTendency);
    UILogic::SetClassIcon(user.uiCid, ClassIcon);
    NameLabel->setText(name);
    UIPVPHelper::SetTendencySprite(TendencyIcon, tendency);
    TendencyLabel->setText(UIPVPHelper::GetTendencyTypeString(tendency));
    // A last connection in 1970, the start of Unix time, is read as being online now.
    LastDT->setText(UILogic::IsDateYear1970(user.LastConnDT)
                        ? GetLocale(online)
                        : UILogic::GetDateDesc(user.LastConnDT, true, false));
    RejectButton->setActive(!isInvited);
    AcceptButton->setActive(!isInvited);
    WaitingButton->setActive(isInvited);
}

void UIGuildJoinItem::Init(const GuildRequireInfoForGuild& application) {
    // Neither pointer is checked here or in the overload below; openEntries has already left out
    // entries that lack one.
    const auto& user = *application.guildRequireUserInfo;
    // The handlers keep this number alone, so a later click does not depend on the record.
    const uint64_t cuid = application.guildRequireInfo->unit_gsn;
    Show(user, user.strNickName, false);
    onClick(RejectButton, eUISoundCommon::Cancel,
            [cuid] { UIGuildHelper::ServerGuildRequireDecline(cuid, {}); });
    onClick(AcceptButton, eUISoundCommon::Confirm,
            [cuid] { UIGuildHelper::ServerGuildRequireAccept(cuid, {}); });
}

void UIGuildJoinItem::Init(const GuildInvitationInfoForGuild& invitation) {
    const auto& user = *invitation.guildInvitationUserInfo;
    const uint64_t cuid = invitation.guildInvitationInfo->unit_gsn;
    // An invited player is shown with a level, worked out from experience; an applicant is shown
    // by name alone.
    Show(user, GetLocale(texts::levelAndName, LowDataMgr::GetLevel(user.ullExp), *user.strNickName), true);
    onClick(WaitingButton, eUISoundCommon::Cancel,
            [cuid] { UIGuildHelper::ServerGuildInvitationCancel(cuid, {}); });
}

SCREEN(UIGuildJoinPanel, "Popup/Guild/UIGuildJoinPanel")
HINTS(UIGuildJoinPanel, popup({1000, 620}, {header(title(91400087), "CloseButton"),
                                            row({tabs("ToggleTab", {kApplicationsText, kInvitationsText},
                                                      ERedDotPoints::HUD_MENU_GUILD_JOINREQUEST_TAB),
                                                 space(), mainButton("InvitationButton", 91400112)})
                                                .height(54),
                                            stack({well({paging<UIGuildJoinItem>("ScrollView", "Grid")}),
                                                   label("EmptyLabel", 91400113).centered().tint(theme::dim)})
                                                .fill()}))

static void invite() {
    constexpr uint32_t title = 10004775, longestName = 90000002;
    UIMgr::ShowInputPopupPanel(GetLocale(title), "", int32_t(LowDataMgr::GetConfigValue(longestName, 10)),
                               [](const std::string& name) { UILogic::ServerGuildInvitation(name, {}); });
}

void UIGuildJoinPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, bind<&UIGuildJoinPanel::Close>(this));
    onClick(InvitationButton, invite);
    // A click only asks for the other list. CurrentTabType stays as it is until UpdateNetInfo has
    // its reply, so a failed request leaves the old list in use.
    ToggleTab->Init_NoChangeInit(int32_t(CurrentTabType), bind(this, [this](int32_t tab) {
                                     if (eTabType(tab) != CurrentTabType) UpdateNetInfo(eTabType(tab));
                                 }));
    list_ = UIPaging::Create<UIGuildJoinItem>(ScrollView, Grid);
    onEvent<&UIGuildJoinPanel::Refresh>(this, GuildDataUpdateEvent);
}

void UIGuildJoinPanel::LateInit() {
    UIBasePanel::LateInit();
    // Draws what the store already holds, so that the panel need not wait for the request below.
    Refresh();
    UpdateNetInfo(CurrentTabType);
}

// Of the guild's own list: what is still open, and has somebody to show.
template <class Entry>
static Records<Entry> openEntries(const Records<Entry>& all, auto info, auto user) {
    Records<Entry> open;
    // Here info and user are pointers to members, which lets one template serve both record types.
    // Both are checked before state_type is read, and an entry counts as open when that is 0.
    for (const auto& entry : all)
        if ((*entry).*info && (*entry).*user && ((*entry).*info)->state_type == 0u) open.push_back(entry);
    return open;
}

void UIGuildJoinPanel::Refresh() {
    const auto guild = GuildStore::instance();
    const bool isReceive = CurrentTabType == eTabType::Receive;
    const auto applications =
        openEntries(guild->GuildRequireInfoForGuildList, &GuildRequireInfoForGuild::guildRequireInfo,
                    &GuildRequireInfoForGuild::guildRequireUserInfo);
    const auto invitations =
        openEntries(guild->GuildInvitationInfoForGuildList, &GuildInvitationInfoForGuild::guildInvitationInfo,
                    &GuildInvitationInfoForGuild::guildInvitationUserInfo);
    ToggleTab->VisualSet(int32_t(CurrentTabType));
    InvitationButton->setActive(!isReceive);
    EmptyLabel->setActive(isReceive ? applications.empty() : invitations.empty());
    // Being generic, the lambda takes the Init overload that fits the record, application or
    // invitation.
    const auto show = [](UIGuildJoinItem& row, const auto& who) { row.Init(*who); };
    isReceive ? list_->Show(applications, show) : list_->Show(invitations, show);
}

// The tab changes when its list has come.
void UIGuildJoinPanel::UpdateNetInfo(eTabType tab) {
    constexpr double pause = 3;  // seconds
    const auto guild = GuildStore::instance()->m_GuildInfo;
    double& askedAt = askedAt_[size_t(tab)];
    if (!guild) return;
    // The pause runs for each tab on its own. After a request at 10 s, one at 12 s is turned down,
    // as 12 < 13, and one at 13 s goes out.
    if (Time::now() < askedAt + pause) return tellPlayer(texts::waitAMoment);
    // Set before the request, so the pause also holds when no list comes.
    askedAt = Time::now();
    // Both functions need the same signature for this choice to have one type.
    const auto ask =
        tab == eTabType::Receive ? UILogic::ServerGuildRequireInfo : UILogic::ServerGuildInvitationInfo;
    ask(guild->GuildGsn, bind(this, [this, tab](bool hasCome) {
            if (!hasCome) return;
            // Goes back to the start only when the tab has changed; a new copy of the same list
            // keeps the player's place.
            if (std::exchange(CurrentTabType, tab) != tab) list_->StartOver();
            Refresh();
        }));
}

}  // namespace halvard
