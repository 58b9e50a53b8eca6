/*
 * Offers the deeds that the player can do to one guild member. The panel keeps only the member's
 * id and looks him up again for each redraw and each press, so it works on current guild data.
 * SetButton sets which buttons are usable, on opening and after every guild update; OnEventButton
 * turns the pressed index into a GuildDeed and carries it out. Delegation, dismissal and transfers
 * ask the player first, and their server calls are handed the closing of the menu as a callback.
 */
#include "client/ui/guild/members/UIGuildManagerPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/friends/FriendLogic.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/guild/members/UIGuildLegionAppointPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Text.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

using enum GuildDeed;
using enum eGuildPosition;

constexpr uint32_t kTravelScroll = 303110011;

void closeMenu() {
    UIPanelCloser::Close<UIGuildManagerPanel>();
}
void closeMenuAndGuild() {
    UIPanelCloser::Close<UIGuildManagerPanel, UIGuildPanel>();
}

// The master is named by his position alone; anyone else gets a title made from both legion and
// position.
std::string titleOf(const GuildMemberInfo& member) {
    return eGuildPosition(*member.guild_position) == Master
               ? UIGuildHelper::GetPositionStr(member.guild_position)
               : UIGuildHelper::GetLegionPosition(member.guild_legion, member.guild_position);
}

// Tells the player itself when the legion is full, so the caller only has to stop. With 10 places,
// 9 members pass and 10 do not.
bool hasRoomInMyLegion() {
    constexpr uint32_t isFull = 10004820;
    const auto legion = UIGuildHelper::GetGuildMyLegion();
    if (UIGuildHelper::membersOf(legion).size() < UIGuildHelper::placesIn(legion)) return true;
    tellPlayer(isFull);
    return false;
}

// Only the master gets further, and only while some legion can still be given a leader. The choice
// of legion is left to the panel opened here, and this menu stays open behind it.
void appointCommander(uint64_t cuid) {
    constexpr uint32_t onlyTheMaster = 10004825, noLegionIsFree = 10004803;
    if (UIGuildHelper::GetGuildMyPosition() != Master) return refuseWith(onlyTheMaster);
    if (UIGuildHelper::legionsToLead().empty()) return refuseWith(noLegionIsFree);
    UIMgr::Open<UIGuildLegionAppointPanel>({cuid});
}

void whisper(const std::string& nickname) {
    UIMgr::Open<ChattingPanel>({nickname});
    closeMenuAndGuild();
}

// The block list is checked before anything is sent. The player is told of the request only in the
// callback, whatever the answer holds.
void befriend(const std::string& nickname) {
    constexpr uint32_t isBlocked = 19000223, isSent = 19000042;
    if (ChatStore::instance()->isBlocked(nickname)) return refuseWith(isBlocked);
    UILogic::Server_FriendRequireAdd(nickname, [](const auto&) { tellPlayer(isSent); });
}

void travelTo(const GuildMemberInfo& member) {
    constexpr uint32_t title = 10000629;
    // The popup answers after this call has ended, so its action holds a copy of the id and not
    // the reference to the member.
    UIMgr::Open<UITeleportCostPopup>(
        {GetLocale(title, titleOf(member), escapeTags(member.nickname)), GetLocale(texts::travelThere),
         kTravelScroll, 1,
         [cuid = *member.unit_gsn] { UIGuildHelper::ServerGuildMemberTeleport(cuid, closeMenuAndGuild); }});
}

// For those who have to be there
void ifOnline(const GuildMemberInfo& member, uint32_t refusal, const Action<>& then) {
    // The presence of the gameplay record is what counts as being online. The action runs at once
    // or not at all; it is not kept for later.
    member.gameplay ? then() : refuseWith(refusal);
}

}  // namespace

SCREEN(UIGuildManagerPanel, "Popup/Guild/UIGuildManagerPanel")
HINTS(UIGuildManagerPanel,
      popup(560,
            {header(title("NameLabel"), "CloseButton"), grid(2, [] {
                 // Name, text and position all follow from the value of the deed: deed 3 becomes
                 // "Deed_3" with text 91400103. Init turns the position back into a GuildDeed, so
                 // the buttons must stay in enum order and the texts must run on without a gap.
                 // Max only ends the loop.
                 constexpr uint32_t firstText = 91400100;
                 UiBoxes buttons;
                 for (uint32_t deed = 0; deed < uint32_t(Max); ++deed)
                     buttons.push_back(
                         button("Deed_" + std::to_string(deed), firstText + deed).width(240).as("Buttons"));
                 return buttons;
             }())}))

void UIGuildManagerPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, bind<&UIGuildManagerPanel::Close>(this));
    // The index is captured by value, so each button keeps its own deed after the loop has moved
    // on.
    for (size_t i = 0; i < Buttons.size(); ++i)
        onClick(Buttons[i]->object(), "click", bind(this, [this, i] { OnEventButton(GuildDeed(i)); }));
    onEvent<&UIGuildManagerPanel::SetButton>(this, GuildDataUpdateEvent);
}

void UIGuildManagerPanel::Opened(const Arguments& asked) {
    TargetGsn = asked.member;
    SetButton();
}

void UIGuildManagerPanel::SetButton() {
    const auto target = GuildStore::instance()->GetGuildMemberInfo(TargetGsn);
    // The menu closes itself when the member is no longer in the store or the player himself holds
    // no position in the guild. This also happens while it is open, since guild updates lead here.
    if (!target || UIGuildHelper::GetGuildMyPosition() == eGuildPosition::None) return Close();
    NameLabel->setText(escapeTags(target->nickname));
    for (size_t i = 0; i < Buttons.size(); ++i)
        Buttons[i]->setUsable(UIGuildHelper::mayDo(GuildDeed(i), *target));
}

void UIGuildManagerPanel::OnEventButton(GuildDeed deed) {
    constexpr uint32_t cannotWhisper = 19000218, cannotInvite = 19000521, cannotTravel = 19000522;
    // Looked up again because the member may have left or changed rank since the buttons were last
    // set.
    const auto target = GuildStore::instance()->GetGuildMemberInfo(TargetGsn);
    if (!target || eGuildPosition(*target->guild_position) == eGuildPosition::None) return;
    // A local copy lets the callbacks below hold the id alone, without reaching into the panel
    // after it may have closed.
    const uint64_t cuid = TargetGsn;
    const bool isMaster = eGuildPosition(*target->guild_position) == Master;
    const auto myLegion = UIGuildHelper::GetGuildMyLegion();
    // The plain nickname goes to chat, friend and party calls, which need the real name; the
    // escaped one is only for texts on screen.
    const std::string nickname = target->nickname, name = escapeTags(nickname), rank = titleOf(*target),
                      legion = UIGuildHelper::GetLegionStr(myLegion);
    // Builds an action and sends nothing yet, so it can be handed to askPlayer as the step after a
    // yes. The inner lambda copies its values because position and where end with the outer call.
    const auto appoint = [cuid](eGuildPosition position, eGuildLegion where) {
        return [=] { UIGuildHelper::ServerGuildMemberAppoint(cuid, position, where, closeMenu); };
    };
    // Relieving a commander and removing a soldier are the same request: a move to the reserve
    // without a post.
    const auto toReserve = appoint(NoAssign, eGuildLegion::Reserve);
    switch (deed) {
        case MasterDelegate:
            return askPlayer(GetLocale(10004766, rank, name),
                             [cuid] { UIGuildHelper::ServerGuildMasterDelegate(cuid, closeMenuAndGuild); });
        case GuildKick:
            // A second guard beside the button state: a press that reaches this point for the
            // master ends without a message.
            if (isMaster) return;
            return askPlayer(GetLocale(10004767, rank, name),
                             [cuid] { UIGuildHelper::ServerGuildMemberKick(cuid, closeMenu); });
        case LigionAppoint:
            return appointCommander(cuid);
        case LigionRelieve:
            // The inserts follow each text's own order: here the name comes before the rank, in
            // the two questions at the top the rank comes first.
            return askPlayer(GetLocale(10004768, name, rank), toReserve);
        case LigionMemberScout:
            // The master is tested first because hasRoomInMyLegion speaks to the player when it
            // fails.
            if (isMaster || !hasRoomInMyLegion()) return;
            return askPlayer(GetLocale(10004769, name, legion), appoint(Soldier, myLegion));
        case LigionMemberKick:
            if (isMaster) return;
            return askPlayer(GetLocale(10004770, name, legion), toReserve);
        case IndividualChat:
            return ifOnline(*target, cannotWhisper, [nickname] { whisper(nickname); });
        case FriendRequest:
            return befriend(nickname);
        case PartyRequest:
            return ifOnline(*target, cannotInvite, [nickname] { UILogic::PartyInvitation(nickname); });
        case ImmediateMove:
            return ifOnline(*target, cannotTravel, [target] { travelTo(*target); });
        case Max:
            return;
    }
}

}  // namespace halvard
