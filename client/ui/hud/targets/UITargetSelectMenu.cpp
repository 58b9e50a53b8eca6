/*
 * Builds the small menu for a tapped player and carries out what its buttons ask. AddOwnerUnit
 * stores the player's Suid and fills in the name plate; after that the unit is looked up again by
 * this Suid at each timer tick and each tap. The tick tints the buttons by checks that the deeds
 * make again before they send a request. When the player is gone or too far away, the tick asks
 * HUDPanel to end the target selection.
 */
#include "client/ui/hud/targets/UITargetSelectMenu.h"

#include "client/base/HexColor.h"
#include "client/data/ConfigLookups.h"
#include "client/game/requests/FriendRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/friends/FriendLists.h"
#include "client/game/rules/friends/FriendLogic.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/party.h"
#include "client/services/HUDPanel.h"
#include "client/services/Toasts.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/pvp/Tendency.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox targetMenu() {
    using namespace hint;
    const auto deed = [](std::string_view name, std::string_view sprite, uint32_t text) {
        return column(name, {icon("IconSprite", sprite, 32), hudLabel("Label", 14, text).centered()})
            .gap(1)
            .pad(2, 3)
            .fill()
            .touchable();
    };
    // GuildSprite lies inside GuildBgSprite, so switching the background off in
    // SettingTargetCharacterInfo hides the whole emblem.
    const UiBox emblem =
        stack("GuildBgSprite", {picture("GuildSprite", 20)}).with<Sprite>().size(26).hidden();
    return column({row("TargetCharacterInfo", {emblem, icon("AlertGuildMark", "hud_alert", 22).hidden(),
                                               hudLabel("NicknameLabel", 19).centered()})
                       .height(28),
                   row({deed("PartyUserInviteButton", "icon_addfireteam", 91300020),
                        deed("FriendUserInviteButton", "hud_friends", 91300021),
                        deed("AlertUserRegistButton", "hud_watch", 91300022),
                        deed("BlockUserRegistButton", "hud_block", 91300023),
                        deed("WhisperTargetUserButton", "hud_chat", 91300024)})
                       .gap(2)})
        .gap(2)
        .pad(8, 4)
        .look(theme::glass);
}

COMPONENT(UITargetSelectMenu)
HINTS(UITargetSelectMenu, targetMenu())
HUD_PART(UITargetSelectMenu, HudPlace::TargetMenu)

namespace {

// Without a party there is room, as an invitation then founds one. With 3 players and a limit of 4
// this is true, with 4 of 4 it is false.
bool hasRoomInParty() {
    const auto party = PartyStore::instance()->m_PartyInfo;
    return !party || party->PartyPlayerInfoList.size() < party->ucMaxPartyPlayerCount;
}

// FriendMaxCount is the key of the limit in the config, not the limit itself. If the config says
// 50, a list of 49 passes and a list of 50 does not.
bool mayBefriend(const std::string& nickname) {
    constexpr uint32_t FriendMaxCount = 10001001;
    const auto store = FriendStore::instance();
    return !FriendStore::names(store->FriendReadyInfos, nickname) &&
           std::cmp_less(listedFriends().size(), LowDataMgr::GetConfigValue(FriendMaxCount)) &&
           !FriendStore::names(store->FriendInfos, nickname) && !UIPVPHelper::isPrisonStage();
}

// The first player can be watched without a look at the limit or at AlertUserInfos; both count
// from the second one on.
bool mayWatch(const std::string& nickname) {
    constexpr uint32_t AlertTargetMaxCount = 10001008;
    const size_t count = watchedPlayers().size();
    return count == 0 || (std::cmp_less(count, LowDataMgr::GetConfigValue(AlertTargetMaxCount)) &&
                          !FriendStore::names(FriendStore::instance()->AlertUserInfos, nickname));
}

bool isInParty(const std::string& nickname) {
    const auto party = PartyStore::instance()->m_PartyInfo;
    return party && findBy(party->PartyPlayerInfoList, &PartyPlayerInfo::NickName, nickname);
}

// Grey is just a tint over the widgets of the button. A tap on a grey button still reaches its
// deed, which makes the check itself and can tell the player the reason.
void enable(const Ref<SceneObject>& button, bool isEnabled) {
    constexpr Color grey = rgb(130, 130, 130);
    for (const auto& widget : button->allInChildren<Widget>()) widget->color = isEnabled ? Color{} : grey;
}

}  // namespace

void UITargetSelectMenu::onWake() {
    offer(PartyUserInviteButton, &UITargetSelectMenu::inviteToParty);
    offer(FriendUserInviteButton, &UITargetSelectMenu::askForFriendship);
    offer(AlertUserRegistButton, &UITargetSelectMenu::watch);
    offer(BlockUserRegistButton, &UITargetSelectMenu::block);
    offer(WhisperTargetUserButton, &UITargetSelectMenu::whisper);
}

void UITargetSelectMenu::onEnable() {
    start(every(1.5f, [this] { OnTargetRefreshSetting(); }));
}

// The tap looks the player up anew instead of binding one, so the wiring done once in onWake
// serves whoever is selected later. A deed can rely on a nickname that is not empty. One that
// waits for a reply copies the nickname into its closure, since the reply comes after this call
// has ended.
void UITargetSelectMenu::offer(const Ref<SceneObject>& button,
                               void (UITargetSelectMenu::*deed)(const std::string& nickname)) {
    constexpr uint32_t nobody = 19000057;
    onClick(button, eUISoundCommon::Confirm, bind(this, [this, deed] {
                const auto player = GetTargetUnit();
                if (!player || player->MyUnitInfo->NickName->empty()) return refuseWith(nobody);
                (this->*deed)(player->MyUnitInfo->NickName);
            }));
}

Ref<Unit> UITargetSelectMenu::GetTargetUnit() const {
    const auto player = PlayerSuid ? CharacterMgr::instance()->GetUnit(PlayerSuid) : nullptr;
    return player && player->Usable() ? player : nullptr;
}

// A second tap on the same player changes nothing, so the name plate is drawn once per selection.
// PlayerSuid has to be set before the refresh, which returns at once while it is 0.
void UITargetSelectMenu::AddOwnerUnit(const Ref<Unit>& player) {
    if (!player || PlayerSuid == player->Suid) return;
    PlayerSuid = player->Suid;
    SettingTargetCharacterInfo(*player->MyUnitInfo);
    OnTargetRefreshSetting();
}

void UITargetSelectMenu::SettingTargetCharacterInfo(const UnitInfo& info) {
    const auto grade = UIPVPHelper::GetTendencyInfo(info.iTendency);
    // The label reads colours from tags: a hex value in brackets begins one and [-] ends it. Names
    // pass through escapeTags so that brackets in them are not read as tags. For the guild Owls,
    // the player Ann and the colour FF0000 the text is [FDE64B]Owls [-][FF0000]Ann[-].
    const std::string guild = info.GuildName->empty() ? "" : "[FDE64B]" + escapeTags(info.GuildName) + " [-]";
    const std::string color = hexOfColor(UIPVPHelper::GetTendencyColorType(info.iTendency, grade));
    NicknameLabel->setText(guild + "[" + color + "]" + escapeTags(info.NickName) + "[-]");

    const bool hasEmblem = info.GuildIconId != 0u && info.GuildBackId != 0u;
    GuildBgSprite->object()->setActive(hasEmblem);
    AlertGuildMark->setActive(hasEmblem && UIGuildHelper::IsAlertGuild(*info.GuildName));
    UIGuildHelper::SetGuildMark(info.GuildIconId, GuildSprite);
    UIGuildHelper::SetGuildMark(info.GuildBackId, GuildBgSprite);
}

void UITargetSelectMenu::OnTargetRefreshSetting() {
    constexpr float earshot = 30;
    if (!IsTargetUnitSelect()) return;
    const auto player = GetTargetUnit(), hero = CharacterMgr::instance()->MainPlayer;
    // Squares are compared, which spares a root: at a distance of 29, 841 is below 900 and the
    // menu stays; at exactly 30 it goes. A missing hero counts like a missing player.
    if (player && hero && hero->GetSqrDistanceBetweenUnit(*player) < earshot * earshot)
        RefreshMenu(player->MyUnitInfo->NickName);
    else
        HUDPanel::OnEnableTargetSelect(false);
}

// Whispering has no condition and is not tinted. The block button turns grey just for players who
// are blocked already; friends and party members are refused later, in block.
void UITargetSelectMenu::RefreshMenu(const std::string& nickname) {
    enable(PartyUserInviteButton, hasRoomInParty());
    enable(FriendUserInviteButton, mayBefriend(nickname));
    enable(AlertUserRegistButton, mayWatch(nickname));
    enable(BlockUserRegistButton, !ChatStore::instance()->isBlocked(nickname));
}

void UITargetSelectMenu::inviteToParty(const std::string& nickname) {
    constexpr uint32_t isPartyFull = 10004215, isBlocked = 19000290, onlyTheMaster = 10004214,
                       invited = 19000217;
    // The order decides which reason is told when several hold. Leadership matters once a party
    // exists; without one the player founds it.
    if (!hasRoomInParty()) return refuseWith(isPartyFull);
    if (ChatStore::instance()->isBlocked(nickname)) return refuseWith(isBlocked);
    if (PartyStore::instance()->m_PartyInfo && !UILogic::IsPartyLeader()) return refuseWith(onlyTheMaster);
    UILogic::inviteOrFoundParty(nickname, [nickname] { tellPlayer(invited, escapeTags(nickname)); });
}

void UITargetSelectMenu::askForFriendship(const std::string& nickname) {
    constexpr uint32_t notPossible = 19000295, isBlocked = 19000223;
    if (!mayBefriend(nickname)) return refuseWith(notPossible);
    if (ChatStore::instance()->isBlocked(nickname)) return refuseWith(isBlocked);
    // The news of the request tells the player.
    UILogic::Server_FriendRequireAdd(nickname, bind(this, [this](const auto&) { OnTargetRefreshSetting(); }));
}

void UITargetSelectMenu::watch(const std::string& nickname) {
    constexpr uint32_t notPossible = 19000299, isWatched = 19000300;
    if (!mayWatch(nickname)) return refuseWith(notPossible);
    // Nothing is announced until the reply runs this. The refresh then brings the tints up to date
    // without waiting for the next tick.
    const Action<> confirm = bind(this, [this, nickname] {
        tellPlayer(isWatched, escapeTags(nickname));
        OnTargetRefreshSetting();
    });
    MClient::AlertUserAdd(nickname, UILogic::replyTo(confirm, UILogic::Wait::Unchecked));
}

void UITargetSelectMenu::block(const std::string& nickname) {
    constexpr uint32_t alreadyBlocked = 19000302, hasAsked = 19000303, isFriend = 19000304,
                       inParty = 19000305, blocked = 19000306;
    const auto friends = FriendStore::instance();
    // The first match wins, and 0 stands for no objection. A friend who is also in the party is
    // refused as a friend.
    const uint32_t objection = ChatStore::instance()->isBlocked(nickname)                ? alreadyBlocked
                               : FriendStore::names(friends->FriendReadyInfos, nickname) ? hasAsked
                               : FriendStore::names(friends->FriendInfos, nickname)      ? isFriend
                               : isInParty(nickname)                                     ? inParty
                                                                                         : 0;
    if (objection) return refuseWith(objection);
    UILogic::Server_ChattingBlockUser(nickname, bind(this, [this, nickname](const auto&) {
                                          tellPlayer(blocked, escapeTags(nickname));
                                          OnTargetRefreshSetting();
                                      }));
}

void UITargetSelectMenu::whisper(const std::string& nickname) {
    UIMgr::Open<ChattingPanel>({nickname});
}

}  // namespace halvard
