/*
 * Offers a player without a guild the recommended guilds, the ranking, his own applications and
 * invitations, and a search by name. Refresh picks the source by tab: applications and invitations
 * are read from GuildStore at once, the other two lists are asked of the server and arrive through
 * showRanking. asked_ numbers these requests, so a late answer cannot replace a newer list. The
 * buttons of a row send the player's request, and a change in the store that brings a guild closes
 * the panel.
 */
#include "client/ui/guild/joining/UIGuildCreatePanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildMemberRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/guild/GuildSearchBox.h"
#include "client/ui/guild/joining/UIGuildMarkPanel.h"
#include "client/ui/guild/window/UIGuildBenefitPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using eUISoundCommon::Confirm;
using eItemType = UIGuildCreateItem::eItemType;

constexpr auto kUnchecked = UILogic::Wait::Unchecked;

// Only entries in state 0 are still waiting for an answer; the others are neither counted against
// the limit nor listed.
auto isOpen = [](const auto& entry) { return entry->state_type == 0u; };

// A request that is confirmed with a toast.
auto telling(uint32_t text) {
    return UILogic::replyTo([text] { tellPlayer(text); }, kUnchecked);
}

void joinAtOnce(uint64_t guild) {
    constexpr uint32_t hasJoined = 19000050;
    MClient::GuildJoin(guild, UILogic::replyTo(
                                  [] {
                                      refuseWith(hasJoined);
                                      UIPanelCloser::Close<UIGuildCreatePanel>();
                                  },
                                  kUnchecked));
}

void apply(const GuildEntry& guild) {
    constexpr uint32_t tooMany = 10004814, isSent = 19000052;
    // The limit is checked before anything is sent, and closed applications don't count. With a
    // limit of 3, a third open application is possible and a fourth is refused.
    const auto open = std::ranges::count_if(GuildStore::instance()->MyGuildRequireInfoList, isOpen);
    if (open >= LowDataMgr::GetConfigValue("GuildJoinApplyMaxCount")) return tellPlayer(tooMany);
    // The answer comes later, so the name is copied now, with its tags escaped for the toast. The
    // panel is looked up again then, as it may have been closed in the meantime.
    const auto sent = [name = escapeTags(guild.GuildName)] {
        tellPlayer(isSent, name);
        if (const auto panel = findOne<UIGuildCreatePanel>()) panel->Refresh();
    };
    MClient::GuildRequireAdd(guild.GuildGsn, UILogic::replyTo(sent, kUnchecked));
}

void acceptInvitation(uint64_t guild) {
    constexpr uint32_t isAccepted = 19000067;
    MClient::GuildInvitationAccept(guild, UILogic::replyTo(
                                              [] {
                                                  tellPlayer(isAccepted);
                                                  UIPanelCloser::Close<UIGuildCreatePanel>();
                                              },
                                              kUnchecked));
}

UiBox joinButtons() {
    using namespace hint;
    constexpr uint32_t joinText = 91400070, applyText = 91400071, cancelText = 91400072,
                       declineText = 91400073, acceptText = 91400074;
    const UiBox invitation = row("Invitation", {smallButton("InvitatioNoButton", declineText),
                                                smallButton("InvitationYesButton", acceptText)});
    const auto action = [](std::string_view name, uint32_t text) {
        return smallButton(name, text).at(Pivot::Right).as("Buttons");
    };
    // These four are gathered in Buttons in this order, which has to match eItemType, because Init
    // uses the action as an index. The invitation is a whole row with two buttons of its own.
    return stack({action("Immediate", joinText), action("JoinSend", applyText), action("Standby", cancelText),
                  invitation.as("Buttons")});
}

}  // namespace

SCREEN(UIGuildCreateItem, "Popup/Guild/UIGuildCreateItem")
HINTS(UIGuildCreateItem, guildRow({joinButtons()}))

void UIGuildCreateItem::Init(const Data& data) {
    constexpr uint32_t isWithdrawn = 19000054, isDeclined = 19000066;
    // The handlers below keep their own copy of the id, or of the whole guild, and so don't depend
    // on data after this call.
    const uint64_t gsn = data.guild.GuildGsn;
    Show(data.guild);
    UILogic::showOnly(Buttons, data.action);
    onClick(Buttons[size_t(eItemType::Imeediate)], Confirm, [gsn] { joinAtOnce(gsn); });
    onClick(Buttons[size_t(eItemType::JoinSend)], Confirm, [guild = data.guild] { apply(guild); });
    onClick(Buttons[size_t(eItemType::Standby)], Confirm,
            [gsn] { MClient::GuildRequireCancel(gsn, telling(isWithdrawn)); });
    onClick(InvitatioNoButton, Confirm, [gsn] { MClient::GuildInvitationDecline(gsn, telling(isDeclined)); });
    onClick(InvitationYesButton, Confirm, [gsn] { acceptInvitation(gsn); });
}

static UiBox joiningPage() {
    using namespace hint;
    constexpr uint32_t guildText = 10000017, recommendedText = 91400075, ownText = 91400076,
                       rankingText = 91400005, nothingText = 91400077, foundText = 91400063,
                       benefitText = 91400011, refreshText = 91400078;
    // The tab texts stand in the order of eTabType, since the number of the chosen tab is cast to
    // it.
    return page(title(guildText), "CloseButton",
                {row({tabs("ToggleTab", {recommendedText, ownText, rankingText},
                           ERedDotPoints::HUD_MENU_GUILD_JOIN_TAB),
                      space(), part("Search")}),
                 stack({well({paging<UIGuildCreateItem>("ScrollView", "Grid")}),
                        label("EmptyLabel", nothingText).centered().tint(theme::dim)})
                     .fill(),
                 row({button("BenefitButton", benefitText).width(220), button("RefreshButton", refreshText),
                      space(), mainButton("CreateButton", foundText)})});
}

SCREEN(UIGuildCreatePanel, "Popup/Guild/UIGuildCreatePanel")
HINTS(UIGuildCreatePanel, joiningPage())

void UIGuildCreatePanel::Init() {
    using enum CallBackConditionFunction;
    constexpr uint32_t resetPauseRow = 10005001;
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    onClick(CloseButton, bind<&UIGuildCreatePanel::Close>(this));
    onClick(CreateButton, Confirm,
            [] { UIMgr::Open<UIGuildMarkPanel>({UIGuildMarkPanel::ePanelType::Create}); });
    onClick(BenefitButton, Confirm, [] { UIMgr::Open<UIGuildBenefitPanel>(); });
    onClick(RefreshButton, Confirm, bind<&UIGuildCreatePanel::Refresh>(this));
    Search->refusesNothing = Search->showsNotices = true;
    Search->resetPause = float(LowDataMgr::GetConfigValue(resetPauseRow));
    Search->onFound = bind(this, [this](const std::vector<GuildEntry>& found) {
        // A search result counts as a newer list: a ranking that was asked for before it and
        // arrives afterwards would otherwise overwrite the guilds that were found.
        ++asked_;
        Show(found);
    });
    // Resetting the search goes back to the list of the current tab.
    Search->onReset = bind<&UIGuildCreatePanel::Refresh>(this);
    list_ = UIPaging::Create<UIGuildCreateItem>(ScrollView, Grid);
    onEvent<&UIGuildCreatePanel::onGuildChanged>(this, GuildDataUpdateEvent);
}

void UIGuildCreatePanel::LateInit() {
    UIBasePanel::LateInit();
    // Set before the toggle is started, so that a report of this same tab changes nothing in
    // OnEventToggleTab and the list is asked for just once, by Refresh below.
    CurrentTabType = eTabType::RecommendGuild;
    ToggleTab->Init(int32_t(CurrentTabType), bind<&UIGuildCreatePanel::OnEventToggleTab>(this));
    Search->Clear();
    Refresh();
}

void UIGuildCreatePanel::Close() {
    // The two panels that can be opened from here go first, so they don't stay behind without this
    // one.
    UIPanelCloser::Close<UIGuildMarkPanel, UIGuildBenefitPanel>();
    RedDotManager::OnEventGuildJoinClose();
    UIBasePanel::Close();
}

void UIGuildCreatePanel::OnEventToggleTab(int32_t tab) {
    // Stores the new tab and compares the old one in a single step. Choosing the current tab again
    // keeps the list and the search as they are.
    if (std::exchange(CurrentTabType, eTabType(tab)) == eTabType(tab)) return;
    // Drops a search still on its way, whose guilds would otherwise appear under the new tab.
    Search->Clear();
    Refresh();
}

// A guild may accept the player, invite him, or change its mind at any time.
void UIGuildCreatePanel::onGuildChanged() {
    constexpr uint32_t hasJoined = 19000067;
    if (GuildStore::instance()->m_GuildInfo) {
        if (!UIMgr::IsShowIndicator()) tellPlayer(hasJoined);  // else the player's own request tells it
        return Close();
    }
    // The other tabs don't show what the store holds, so a change there leaves them alone.
    if (CurrentTabType == eTabType::JoinManagement) ShowJoinManagement();
}

void UIGuildCreatePanel::Refresh() {
    // Has to happen before showRanking() is called below, which remembers the number. In the other
    // order the new answer would look outdated and be dropped.
    ++asked_;
    Search->Forget();
    if (CurrentTabType == eTabType::JoinManagement) {
        // Done here and not in ShowJoinManagement, because onGuildChanged calls that too, at
        // moments when the player may be reading the list.
        list_->StartOver();
        return ShowJoinManagement();
    }
    // Clears the rows of the former list while the answer is awaited.
    Show({});
    if (CurrentTabType == eTabType::GuildRank)
        return UIGuildHelper::ServerGuildGetTotalRanking(showRanking());
    UIGuildHelper::ServerGuildGetRecommendation(showRanking());
}

Action<const Records<GuildRankingInfo>&> UIGuildCreatePanel::showRanking() {
    // The number is copied when the request is made. If a request was sent as number 4 and a
    // change of tab has raised asked_ to 5, its answer is ignored.
    return bind(this, [this, asked = asked_](const Records<GuildRankingInfo>& ranking) {
        if (asked != asked_) return;
        std::vector<GuildEntry> guilds;
        for (const auto& guild : ranking) guilds.emplace_back(*guild);
        // The lowest ranking number comes first, and guilds with the same number keep the order in
        // which they arrived.
        std::ranges::stable_sort(guilds, {}, &GuildEntry::Ranking);
        Show(guilds);
    });
}

void UIGuildCreatePanel::Show(const std::vector<GuildEntry>& guilds) {
    std::vector<UIGuildCreateItem::Data> rows;
    // A JoinType of 0 lets the player join at once; another value means that he has to apply.
    for (const GuildEntry& guild : guilds)
        rows.push_back({guild, guild.JoinType ? eItemType::JoinSend : eItemType::Imeediate});
    // Stays hidden even without rows, because an empty list here can also mean that the answer is
    // still to come.
    EmptyLabel->setActive(false);
    list_->ShowFromStart(rows, &UIGuildCreateItem::Init);
}

void UIGuildCreatePanel::ShowJoinManagement() {
    std::vector<UIGuildCreateItem::Data> rows;
    const auto add = [&](const auto& entries, eItemType action) {
        for (const auto& entry : entries)
            if (isOpen(entry)) rows.push_back({GuildEntry(*entry), action});
    };
    // The player's own applications come before the invitations. Both are read from the store, so
    // an empty result is final and the text for it can be shown.
    add(GuildStore::instance()->MyGuildRequireInfoList, eItemType::Standby);
    add(GuildStore::instance()->MyGuildInvitationInfoList, eItemType::Invitation);
    EmptyLabel->setActive(rows.empty());
    list_->Show(rows, &UIGuildCreateItem::Init);
}

}  // namespace halvard
