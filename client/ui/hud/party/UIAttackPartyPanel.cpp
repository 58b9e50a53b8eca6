/*
 * Shows the guild's raid and lets its leader rearrange it. The selection is held in first_ and
 * second_ as copies of places, not as rows, so it outlives a change of tab and a new sorting.
 * Presses, tab changes and raid events end in Refresh, which drops outdated choices, shows the
 * buttons for the player's role, fills the groups and marks the selection last. The actions send
 * the chosen places to the server, and the role is checked again at each press because it may have
 * changed since the buttons were drawn.
 */
#include "client/ui/hud/party/UIAttackPartyPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/objects/Time.h"
#include "engine/ui/Controls.h"

namespace halvard {

// Serves both as the number of groups laid out and as the step between tabs in Refresh, so the two
// can't drift apart.
static constexpr uint32_t kPartiesOnTab = 10;

static UiBox raidPage() {
    using namespace hint;
    constexpr uint32_t titleText = 91720011, leadText = 91720012, recruitText = 91720013, kickText = 91720008,
                       leaveText = 91720014, firstTab = 91720015, secondTab = 91720016;
    const UiBox takeOver =
        stack("LeaderCollectObject", {button("LeaderCollectButton_Off", leadText).tint(theme::dim),
                                      mainButton("LeaderCollectButton", leadText)});
    const UiBox buttons = row({tabs("ToggleTab", {firstTab, secondTab}), space(), takeOver,
                               button("RecruimentButton", recruitText), dangerButton("KickButton", kickText),
                               button("WithdrawButton", leaveText)});
    const UiBox groups = grid(5, times(int(kPartiesOnTab), part("Party_{0}").width(228).as("Items")));
    return page(title(titleText), "CloseButton", {groups, buttons},
                {roundButton("HelpButton", theme::help, 48)});
}

SCREEN(UIAttackPartyPanel, "Popup/Party/UIAttackPartyPanel")
HINTS(UIAttackPartyPanel, raidPage())

static Rec<SGuildRaidInfo> heldGuildRaid() {
    return GuildStore::instance()->m_sGuildRaidInfo;
}

static bool isRaidLeader() {
    const auto raid = heldGuildRaid();
    return raid && raid->ullGuildRaidMasterCuid == NetData::instance()->MainUserInfo->Cuid;
}

// Gives 0 for a free slot and for a party that isn't in the record, the same value that RaidPlace
// uses for a free place. forgetMoved relies on this to compare the two directly.
static uint64_t memberAt(const SGuildRaidInfo& raid, const RaidPlace& place) {
    const auto party =
        findBy(raid.sGuildRaidPartyInfoList, &SGuildRaidPartyInfo::uiGuildRaidPartyIndex, place.party);
    const auto member =
        party ? findBy(party->PartyPlayerInfoList, &PartyPlayerInfo::PartySlot, place.slot) : nullptr;
    return member ? *member->Cuid : 0;
}

static void recruit() {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    if (guild && isRaidLeader()) UILogic::ServerGuildRaidInvitation(guild->GuildGsn, {});
}

static void openRaidHelp() {
    constexpr uint32_t titleText = 10000139, helpText = 10004924;
    UIMgr::Open<HelpPanel>({GetLocale(titleText), GetLocale(helpText)});
}

void UIAttackPartyPanel::Init() {
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, eUISoundCommon::Close, bind<&UIAttackPartyPanel::Close>(this));
    onClick(WithdrawButton, "click", UIGuildHelper::askToLeaveRaid);
    onClick(RecruimentButton, "click", recruit);
    onClick(HelpButton, "UI_Slot_Align", openRaidHelp);
    onClick(KickButton->object(), bind<&UIAttackPartyPanel::kick>(this));
    // Both buttons lead to takeOver, which tells them apart by whether LeaderCollectButton is
    // active.
    for (const auto& button : {LeaderCollectButton, LeaderCollectButton_Off})
        onClick(button, bind<&UIAttackPartyPanel::takeOver>(this));
    ToggleTab->Init(CurrentTabType, bind<&UIAttackPartyPanel::showTab>(this));
    // The rows are wired once, but the place is read at the moment of the press, since Refresh may
    // have put another member into the row.
    for (const auto& group : Items)
        for (const auto& item : group->Items) {
            onClick(item->ClickObject, "click", bind(this, [this, item] { select(item->place()); }));
            onClick(item->SelectCancelButton, "UI_CloseBtn", bind<&UIAttackPartyPanel::clearSelection>(this));
            onClick(item->SelectChangeButton, "UI_CancelBtn", bind<&UIAttackPartyPanel::exchange>(this));
            onClick(item->LeaderChangeButton, bind<&UIAttackPartyPanel::handLeadOver>(this));
        }
    onEvent<&UIAttackPartyPanel::onRaidChanged>(this, GuildRaidUpdateEvent);
}

void UIAttackPartyPanel::onEnable() {
    // The end of the waiting time is a matter of the clock and not of a raid event, so the button
    // is checked every second.
    start(every(1, [this] { showTakeOver(); }));
}

void UIAttackPartyPanel::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    Refresh();
}

void UIAttackPartyPanel::onRaidChanged() {
    heldGuildRaid() ? Refresh() : Close();
}

void UIAttackPartyPanel::Refresh() {
    const auto raid = heldGuildRaid();
    // Must run before the selection is shown, or a mark and its buttons could refer to somebody
    // who has left the place.
    forgetMoved();
    showRoles();
    for (uint32_t i = 0; i < Items.size(); ++i) {
        Items[i]->object()->setActive(bool(raid));
        // The second tab continues the count: tab 1 and group 3 give party 1 * 10 + 3 = 13.
        if (raid) Items[i]->SetData(*raid, uint32_t(CurrentTabType) * kPartiesOnTab + i);
    }
    // Comes after SetData, which hides the selection mark of every row it fills.
    showSelection();
}

void UIAttackPartyPanel::forgetMoved() {
    const auto raid = heldGuildRaid();
    // A place is outdated once its occupant differs from the one remembered. A chosen free place
    // has member 0 and so stays valid until somebody moves in.
    const auto isGone = [&](const auto& place) {
        return place && (!raid || memberAt(*raid, *place) != place->member);
    };
    if (isGone(second_)) second_.reset();
    // The second choice has no meaning without the first, so it goes too; losing the second alone
    // leaves the first chosen.
    if (isGone(first_)) first_.reset(), second_.reset();
}

void UIAttackPartyPanel::showRoles() {
    // Recruiting needs the raid's lead, and the kick button needs the guild's lead as well. A
    // guild leader who doesn't lead the raid is offered to take it over instead.
    const bool leads = isRaidLeader(), commands = UIGuildHelper::IsGuildLeader();
    RecruimentButton->setActive(leads);
    KickButton->object()->setActive(leads && commands);
    LeaderCollectObject->setActive(heldGuildRaid() && commands && !leads);
    showTakeOver();
}

void UIAttackPartyPanel::showTakeOver() {
    const auto raid = heldGuildRaid();
    LeaderCollectButton->setActive(raid &&
                                   !UILogic::IsDateRemainTime(*raid->strGuildRaidMasterUsurpCooltime));
}

void UIAttackPartyPanel::showSelection() {
    const auto raid = heldGuildRaid();
    // The raid's leader may be exchanged with another place, but can't be kicked or given the lead
    // it already has.
    const bool isLeaderChosen = raid && first_ && first_->member == raid->ullGuildRaidMasterCuid;
    for (const auto& group : Items)
        for (const auto& item : group->Items) {
            // An empty choice equals no place, so nothing is marked without a selection. The first
            // row offers the lead and the second the exchange; a chosen place on the other tab is
            // just not drawn.
            const bool isFirst = first_ == item->place(), isSecond = second_ == item->place();
            if (isFirst || isSecond) item->ShowSelected(isSecond, isFirst && !isLeaderChosen);
        }
    KickButton->setUsable(first_ && !second_ && !isLeaderChosen);
}

void UIAttackPartyPanel::showTab(int32_t tab) {
    if (std::exchange(CurrentTabType, tab) != tab) Refresh();
}

void UIAttackPartyPanel::select(const RaidPlace& place) {
    constexpr uint32_t chooseMemberText = 10005030;
    if (!isRaidLeader()) return;
    if (!first_ && !place.member) return tellPlayer(chooseMemberText);
    // Pressing a chosen place again changes nothing. The first choice must be a member, the second
    // may be free, and any further press replaces the second.
    if (first_ == place || second_ == place) return;
    (first_ ? second_ : first_) = place;
    Refresh();
}

void UIAttackPartyPanel::clearSelection() {
    first_.reset();
    second_.reset();
    Refresh();
}

void UIAttackPartyPanel::exchange() {
    constexpr uint32_t chooseTwoText = 10005031;
    if (!isRaidLeader()) return;
    if (!first_ || !second_) return tellPlayer(chooseTwoText);
    // With a free second place its member is 0 and the exchange is a plain move, for instance from
    // party 2, slot 1 to party 12, slot 4. The selection stays if the move is refused, so the
    // player can try again.
    UILogic::ServerGuildRaiderMove(first_->member, first_->party, first_->slot, second_->member,
                                   second_->party, second_->slot, bind(this, [this](bool isMoved) {
                                       if (isMoved) clearSelection();
                                   }));
}

void UIAttackPartyPanel::handLeadOver() {
    if (!isRaidLeader() || !first_ || first_->member == NetData::instance()->MainUserInfo->Cuid) return;
    UILogic::ServerGuildRaidMasterDelegate(first_->party, first_->slot, first_->member,
                                           bind<&UIAttackPartyPanel::clearSelection>(this));
}

bool UIAttackPartyPanel::isLocked() {
    if (Time::now() < ButtonLock) return true;
    ButtonLock = Time::now() + 1;
    return false;
}

void UIAttackPartyPanel::kick() {
    constexpr uint32_t questionText = 10004923;
    // The lock is asked last, so a press without a chosen member doesn't use it up.
    if (!isRaidLeader() || !first_ || isLocked()) return;
    // The place is copied, so the answer applies to the member the question was about even if the
    // selection changes meanwhile.
    const auto confirm = bind(this, [this, place = *first_] {
        UILogic::ServerGuildRaidPartyMemberKick(place.member, place.party, place.slot, {});
        clearSelection();
    });
    askPlayer(GetLocale(questionText), confirm);
}

void UIAttackPartyPanel::takeOver() {
    // Here the lock comes first, so even a press that only brings the waiting message holds back
    // the next for a second.
    if (isLocked() || isRaidLeader() || !UIGuildHelper::IsGuildLeader()) return;
    if (LeaderCollectButton->activeSelf()) return UIGuildHelper::ServerGuildRaidMasterUsurp();
    tellPlayer(texts::waitAMoment);
}

}  // namespace halvard
