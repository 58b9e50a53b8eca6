/*
 * Shows the player's party or raid group in the HUD and asks about invitations and leaving.
 * Refresh() rebuilds the whole panel from PartyGroup::own() and the stores; it runs when the panel
 * is enabled, on the party and raid events, and when the other status tab is chosen. Between
 * those, a timer has the rows update their own status. Invitations arrive as events and become a
 * popup whose two answers go to the server.
 */
#include "client/ui/hud/party/HUDPanel_Party.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/party.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/frame/HudPartyButtons.h"
#include "client/ui/hud/party/UIAttackPartyPanel.h"
#include "client/ui/hud/party/UIPartyNoticePopup.h"
#include "client/ui/hud/party/UIPartySettingPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/text/Text.h"
#include "engine/ui/Grid.h"

namespace halvard {

static UiBox partyPanel() {
    using namespace hint;
    constexpr float size = 32;
    constexpr uint32_t pointsText = 91720002, buffsText = 91720003, inviteText = 91720004;
    // The index is the value that the toggle hands to OnEventHpBuffToggle(), which casts it to
    // ePartyStatus, so the order of the tabs must match that enum.
    const auto smallTab = [=](size_t index, uint32_t text) {
        return tab(index, {caption(text).font(13).centered()}).size(42, size);
    };
    const UiBox members =
        row("IsPartyObject", {row("HpBuffToggle", {smallTab(0, pointsText), smallTab(1, buffsText)}).gap(2),
                              roundButton("PartySettingButton", "hud_settings", size),
                              roundButton("PartyExitButton", "hud_logout", size)})
            .gap(3);
    const UiBox head = row({members, roundButton("AttackPartyButton", "icon_addfireteam", size), space()});
    const UiBox invite =
        row("PartyAddButton", {icon("Plus", theme::plus, 20), hudLabel("Caption", 14, inviteText).noField()})
            .gap(6)
            .pad(10, 4)
            .size(200, 36)
            .look(theme::glass)
            .touchable()
            .at(Pivot::Bottom);  // only a party that is not full shows it
    // The five rows are gathered in PartyItems, and Refresh() goes by the size of that list. The
    // invite button is held by the same grid, so it is laid out with them.
    const UiBox rows = column("PartyGrid", times(5, part<HUDPanel_PartyItem>("Member_{0}").as("PartyItems")))
                           .holding({invite});
    // Hidden from the start; Refresh() shows it once there is a party or a raid. Of the two
    // backgrounds, it leaves one active.
    return column("GroupObject",
                  {stack({stack("PartyGroupBg").look(theme::glass).over(),
                          stack("RaidGroupBg").look(theme::ribbon).over(), head.gap(3).pad(2)}),
                   rows.gap(0)})
        .gap(2)
        .hidden();
}

COMPONENT(HUDPanel_Party)
HINTS(HUDPanel_Party, partyPanel())
HUD_PART(HUDPanel_Party, HudPlace::Party)

// The newest invitation takes the place of an earlier one.
static void showInvitation(const std::string& inviter, Action<> accept, Action<> refuse) {
    constexpr uint32_t questionText = 19000293, blockedText = 19000290;
    // The invitation is dropped here without a question, and no refusal is sent.
    if (StageStore::instance()->isInfinityTowerPlaying) return;
    // Whether the inviter is blocked is tested when the player accepts, so a block made while the
    // popup is open counts too. The server then gets no answer from this button.
    const auto confirm = [=] {
        if (ChatStore::instance()->isBlocked(inviter)) return refuseWith(blockedText);
        accept();
    };
    // The name was chosen by another player, so its tags are escaped and appear as plain text in
    // the question.
    UIMgr::Open<UIPartyNoticePopup>({GetLocale(questionText, escapeTags(inviter)), confirm, refuse});
}

void HUDPanel_Party::InvitationCreateParty(const Rec<NotiInvitationCreateParty>& notice) {
    // The answers come later, so they take a copy of this number with them.
    const uint64_t sender = notice->ullSenderCuid;
    showInvitation(
        notice->strSenderNickName, [=] { UILogic::ServerCreatePartyAccept(sender, {}); },
        [=] { UILogic::ServerCreatePartyRefusal(sender, {}); });
}

void HUDPanel_Party::InvitationParty(const Rec<NotiInvitationParty>& notice) {
    const auto party = uint32_t(notice->uiPartyGsn);
    showInvitation(
        notice->strSenderNickName, [=] { UILogic::ServerInvitePartyAccept(party, {}); },
        [=] { UILogic::ServerInvitePartyRefusal(party, {}); });
}

static void askToLeaveParty() {
    constexpr uint32_t questionText = 10004218, leftText = 10004208;
    // A raid has its own question and goes first, even if there is also a party.
    if (GuildStore::instance()->m_sGuildRaidInfo) return UIGuildHelper::askToLeaveRaid();
    const auto asked = PartyStore::instance()->m_PartyInfo;
    if (!asked) return;
    // Only the number of the party is kept, to be compared once the player has answered.
    const auto leave = [gsn = *asked->uiPartyGsn] {
        const auto party = PartyStore::instance()->m_PartyInfo;
        // The party may have ended or changed while the question was open. If the player was asked
        // about party 7 and is now in party 8, nothing is sent.
        if (!party || party->uiPartyGsn != gsn) return;
        // The chat line is written in the callback of the request, not at the moment of the click.
        UILogic::ServerLeaveParty([] { ChatStore::instance()->AddSystemChatting(GetLocale(leftText)); });
    };
    askPlayer(GetLocale(questionText), leave);
}

void HUDPanel_Party::onWake() {
    // Set up without a sound because OnEventHpBuffToggle() plays one itself.
    HpBuffToggle->InitNoSound(int32_t(CurrentPartyStatusType),
                              bind<&HUDPanel_Party::OnEventHpBuffToggle>(this));
    onClick(PartyAddButton, "UI_ConfirmBtn", askWhomToInvite);
    onClick(PartyExitButton, "UI_CloseBtn", askToLeaveParty);
    onClick(PartySettingButton, "UI_ConfirmBtn", [] { UIMgr::Open<UIPartySettingPanel>(); });
    onClick(AttackPartyButton, "UI_ConfirmBtn", [] { UIMgr::Open<UIAttackPartyPanel>(); });
    onEvent<&HUDPanel_Party::Refresh>(this, CreateParty, UpdateParty, RefreshHudParty, GuildRaidUpdateEvent);
    onEvent<&HUDPanel_Party::InvitationCreateParty>(this, events::InvitationCreateParty);
    onEvent<&HUDPanel_Party::InvitationParty>(this, events::InvitationParty);
}

// The first Refresh() catches up with what changed while the panel was disabled. The timer then
// looks after the rows every half second, without rebuilding the panel.
void HUDPanel_Party::onEnable() {
    Refresh();
    start(every(0.5f, [this] {
        for (const auto& item : PartyItems) item->UpdateMyStatus();
    }));
}

void HUDPanel_Party::Refresh() {
    const PartyGroup group = PartyGroup::own();
    const auto party = PartyStore::instance()->m_PartyInfo;
    // Past the return below, a group that is not in a raid must have a party. The test of the
    // invite button relies on this.
    GroupObject->setActive(group.isInRaid || party);
    if (!GroupObject->activeSelf()) return;
    PartyGroupBg->setActive(!group.isInRaid);
    RaidGroupBg->setActive(group.isInRaid);
    AttackPartyButton->setActive(group.isInRaid);
    IsPartyObject->setActive(group.isInRaid || !group.members.empty());
    // With three members the rows 0 to 2 are filled and 3 and 4 are hidden. Members beyond the
    // last row are not shown.
    for (size_t i = 0; i < PartyItems.size(); ++i) {
        PartyItems[i]->object()->setActive(i < group.members.size());
        if (i < group.members.size()) PartyItems[i]->SetData(group, group.members[i], CurrentPartyStatusType);
    }
    // The raid is ruled out first, because party may be null in one. With a limit of 5 the button
    // shows up to the fourth member and goes with the fifth.
    PartyAddButton->setActive(!group.isInRaid && group.isLedByPlayer() &&
                              group.members.size() < party->ucMaxPartyPlayerCount);
    // This comes last, after the rows and the button have been shown or hidden.
    PartyGrid->reposition();
}

void HUDPanel_Party::OnEventHpBuffToggle(int32_t tab) {
    SoundMgr::PlayTableSound("UI_ConfirmBtn", eSoundLayer::All);
    // The new value is stored before the comparison, so Refresh() already hands it to the rows.
    // Choosing the same tab again plays the sound but rebuilds nothing.
    if (std::exchange(CurrentPartyStatusType, ePartyStatus(tab)) != ePartyStatus(tab)) Refresh();
}

}  // namespace halvard
