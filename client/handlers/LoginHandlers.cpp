/*
 * Leads the player from the server list to a game server and from one server to the next, and
 * keeps the account's character list. A move has two halves: the answer that names the next server
 * fills the ServerMove fields, and the later connect answer turns them into the current connection
 * and empties them. The character list and the guild names are parallel lists, matched by
 * position, so they must be changed together. Kicks, double logins, notices and fresh mail are
 * handled here too.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/settings.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/ServerSwitch.h"

namespace halvard {
namespace {

// Null if the character is not in the held list, which the callers rely on.
Rec<UserInfo> listedCharacter(uint64_t Cuid) {
    return findBy(NetData::instance()->UserInfos, &UserInfo::Cuid, Cuid);
}

// False, and the request fails, if the reply names no place to connect to.
bool aimAtServer(const auto& reply, EServerType type) {
    // The port is checked in its wider type before it is cast below; 65536 cut to 16 bits would
    // become 0.
    if (reply.strExternalHostname->empty() || reply.ushExternalPort == 0 ||
        reply.ushExternalPort > UINT16_MAX) {
        RecvHandler::failRequest();
        UILogic::abandonServerSwitch();
        return false;
    }
    const auto net = NetData::instance();
    // The target is kept apart from the current connection until OnGameServerConnect takes it
    // over.
    net->eUserState = EUserState::eUS_ServerMove;
    net->eServerMoveServerType = type;
    net->ushServerMoveChannelID = uint16_t(reply.ushChannelID);
    net->strServerMoveExternalHostname = reply.strExternalHostname;
    net->ushServerMoveExternalPort = uint16_t(reply.ushExternalPort);
    return true;
}

// The popup carries the way out: its callback quits the game, while the client is released and the
// waits are ended right away.
void throwOut(uint32_t text) {
    UIMgr::OpenPopup(GetLocale(text), UIMgr::OnGameQuit);
    UIMgr::OnReleaseGameClient();
    UIMgr::EndWaits();
}

}  // namespace

// Into a game server, and on to the next

HANDLER(OnGetServerList, ResGetServerList) {
    auto& servers = NetData::instance()->sServerInfoList;
    // Emptied before the check, so an answer without a list leaves no old servers behind.
    servers.clear();
    if (!message->sServerListInfo) return;
    for (const auto& server : message->sServerListInfo->sServerInfoList)
        if (UILogic::isChannelOfThisVersion(server->ushChannelID)) servers.push_back(server);
}

HANDLER(OnMainServerLogin, ResMainServerLogin) {
    const auto net = NetData::instance();
    // An answer without the list keeps the units already held.
    if (message->AccountUnitListInfo)
        net->AccountUnitInfos = message->AccountUnitListInfo->AccountUnitInfoList;
    takeIfPresent(net->m_AccountInfo, message->AddAccountInfo);
    // If the time cannot be parsed, the clock stays as it was.
    if (const auto now = DateTime::parse(message->ServerTime)) net->SetServerTime(*now);
}

HANDLER(OnGameServerConnect, ResGameServerConnect) {
    const auto net = NetData::instance();
    net->UserInfos = message->listUserInfo;
    net->UserInfosGuildName = message->listGuildName;
    takeIfPresent(net->m_AccountSlotInfo, message->AccountSlotinfo);
    // Test mode needs the server's word and a menu that is not hidden.
    InGameEditor::instance()->ServerTestMode = message->GameTestMode && !Auth::instance().HideMenu;
    if (net->eServerMoveServerType == EServerType::eST_None) return;  // only the list was asked for again
    // Each exchange takes the target over and resets it in one step. With the type back at
    // eST_None, a later answer that just refreshes the list stops at the check above.
    net->eCurrentConnectedServerType = std::exchange(net->eServerMoveServerType, EServerType::eST_None);
    net->ushCurrentConnectedChannelID = std::exchange(net->ushServerMoveChannelID, 0);
    net->strCurrentConnectedExternalHostname = std::exchange(net->strServerMoveExternalHostname, {});
    net->ushCurrentConnectedExternalPort = std::exchange(net->ushServerMoveExternalPort, 0);
}

HANDLER(OnCharacterLogout, ResCharacterLogout) {
    if (aimAtServer(*message, EServerType::eST_Game)) UILogic::switchToCharacterSelect();
}

HANDLER(OnServerMove, ResServerMove) {
    // The cost is booked and the switch begun only once the target has been accepted.
    if (!aimAtServer(*message, message->eServerType)) return;
    spend(message->UseItemInfo);
    UILogic::switchWithCharacter(message->ullCuid);
}

// The characters of the account

HANDLER(OnCreateCharacter, ResCreateCharacter) {
    const auto net = NetData::instance();
    // The new character is the one that the held list does not know yet, so this loop must run
    // before that list is replaced below. Afterwards nobody would look new.
    for (const auto& character : message->listUserInfo) {
        if (listedCharacter(character->Cuid)) continue;
        net->ForgetOthers(character->Cuid);
        net->MainUserInfo->Cuid = character->Cuid;
        net->MainUserInfo->NickName = character->NickName;
        net->MainUserInfo->ullExp = 1;
    }
    net->UserInfos = message->listUserInfo;
    // Keeps the names as long as the list: with three names and four characters, the fourth gets a
    // dash.
    net->UserInfosGuildName.resize(net->UserInfos.size(), "-");  // a newcomer has none
    replace(net->AccountUnitInfos, message->AddAccountUnitInfo, &AccountUnitInfo::ullCuid);
}

HANDLER(OnDeleteCharacter, ResDeleteCharacter) {
    const auto character = listedCharacter(message->ullCuid);
    if (!character) return;
    // The character stays in the list, waiting with its date, until NotiDeleteCharacterComplete
    // removes it or the deletion is cancelled.
    character->DeleteDT = message->strUnitDeleteDT;
    character->eUnitStateType = EUnitStateType::eUST_DeleteStandby;
}

HANDLER(OnDeleteCancelCharacter, ResDeleteCancelCharacter) {
    const auto character = listedCharacter(message->ullCuid);
    if (!character) return;
    character->DeleteDT = UILogic::unsetDate;
    character->eUnitStateType = EUnitStateType::eUST_Exists;
}

HANDLER(OnNotiDeleteCharacterComplete, NotiDeleteCharacterComplete) {
    const auto net = NetData::instance();
    // The index is needed, not just the record, because the guild name at the same place must go
    // too. For the third character both lists lose entry 2. An unknown character gives the size of
    // the list, and nothing is erased.
    const auto place =
        std::ranges::find(net->UserInfos, listedCharacter(message->ullCuid)) - net->UserInfos.begin();
    if (place == std::ssize(net->UserInfos)) return;
    net->UserInfos.erase(net->UserInfos.begin() + place);
    // The list of names may be shorter than that of the characters.
    if (auto& guilds = net->UserInfosGuildName; place < std::ssize(guilds))
        guilds.erase(guilds.begin() + place);
}

// Notices

HANDLER(OnNotiNotice, NotiNotice) {
    // The values count from 0, so 0 shows the notice in both places, 1 as a toast and 2 in the
    // chat. Another value shows it nowhere.
    enum ShowType { Both, Toast, Chat };
    const int32_t where = message->showType;
    if (where == Both || where == Toast) UIMgr::ShowToastNoticeMessagePanel(message->contents);
    if (where == Both || where == Chat) ChatStore::instance()->AddSystemChatting(message->contents);
}

HANDLER(OnNotiServerKick, NotiServerKick) {
    constexpr uint32_t kicked = 19000636;
    throwOut(kicked);
}

HANDLER(OnNotiDuplicateLogin, NotiDuplicateLogin) {
    constexpr uint32_t loggedInElsewhere = 19000629;
    throwOut(loggedInElsewhere);
}

HANDLER(OnNotiDataUpdate, NotiDataUpdate) {
    MailStore::instance()->AddAccountMailInfo(message->listAccountMailInfo);
    MailStore::instance()->AddUnitMailInfo(message->listUnitMailInfo);
    // An update that brings nothing but shop limits does not disturb the mail screens.
    if (!message->listAccountMailInfo.empty() || !message->listUnitMailInfo.empty()) fire(MailUpdateEvent);
    for (const auto& limit : message->listShopBuylimitInfo) ShopStore::instance()->AddShopBuylimitInfo(limit);
}

// The session keeps the time and the line alive; a changed option counts at once.
HANDLER(OnResPing, ResPing) {}
HANDLER(OnNotiPing, NotiPing) {}
HANDLER(OnNotiServerTime, NotiServerTime) {}
HANDLER(OnSetOptionData, ResSetOptionData) {}

// The answer that counts is a ResMainServerLogin.
HANDLER(OnCharacterLoginForServerMove, ResCharacterLoginForServerMove) {}

}  // namespace halvard
