// From the account's key to a character that has logged in.

#include "client/data/tables/CharacterLowData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/storage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Operator.h"

namespace halvard::practice {
namespace {

// Every player has come back that long ago, in seconds: it is the third day, which begins at five.
constexpr double kSinceReturn = (2 * 24 + 5) * 3600;
constexpr auto kNameIsTaken = NetError(14002), kNoRoomForCharacter = NetError(14003);

// Those whose deletion has come due are gone from now on.
std::vector<Character*> charactersOf(const Account& account) {
    std::vector<Character*> existing;
    for (Character* character : account.characters) {
        UserInfo& user = character->user();
        // No timer carries out a deletion; it happens here, when somebody next asks for the
        // characters. Until then the state still says that the character is waiting.
        if (user.eUnitStateType == EUnitStateType::eUST_DeleteStandby && *user.DeleteDT <= Server::date())
            user.eUnitStateType = EUnitStateType::eUST_Delete;
        // A deleted character stays in the account's own list and is only left out here, so
        // whoever wants the existing ones has to come through this function.
        if (user.eUnitStateType != EUnitStateType::eUST_Delete) existing.push_back(character);
    }
    return existing;
}

// Null for an unknown number and for a character of another account alike. The numbers come from
// the client, so requests that name a character go through here.
Character* ownCharacter(const Client& client, uint64_t cuid) {
    Character* character = client.server.character(cuid);
    return character && &character->account == client.account ? character : nullptr;
}

Rec<AccountUnitInfo> summaryOf(const Character& character) {
    auto info = makeRec<AccountUnitInfo>();
    info->ushChannelID = Server::kChannel;
    info->ullCuid = character.cuid();
    info->strNickName = character.name;
    info->uiLevel = character.level();
    info->strLastUpdateDT = character.user().LastConnDT;
    info->eUnitStateType = character.user().eUnitStateType;
    info->Cid = character.tid;
    return info;
}

}  // namespace

ON_CLIENT_REQUEST(ReqMainServerLogin, Needs::Nothing) {
    Account* account = client.server.account(request.ullAuid, request.strCertificationKey);
    if (!account) return client.refuse(NetError::LoginReady);
    // This very player before a reconnect does not hear it any more.
    for (const auto& other : client.server.clients())
        if (other->account == account && other.get() != &client) {
            other->send(NotiDuplicateLogin());
            other->close();
        }
    // Comes before the account is replaced, so that a character still played on this connection is
    // left under the account it belongs to.
    client.logOut();
    client.account = account;

    ResMainServerLogin reply;
    reply.ServerTime = Server::date();
    AccountInfo& info = *(reply.AddAccountInfo = makeRec<AccountInfo>());
    info.ullAuid = account->id;
    info.eAccountType = EAccountType::eAT_Normal;
    info.ePlatformType = request.ePlatformType;
    info.strPlatformID = request.LoginId;
    // The constant makes 53 hours, so the date lies two days and five hours back from now,
    // whenever he logs in.
    info.comeback_dt = Server::date(-kSinceReturn);
    reply.AccountUnitListInfo = makeRec<AccountUnitListInfo>();
    for (const Character* character : charactersOf(*account))
        reply.AccountUnitListInfo->AccountUnitInfoList.push_back(summaryOf(*character));
    client.send(reply);
}

// The request carries a complete login inside it and gets the same answer as that one.
ON_CLIENT_REQUEST(ReqCharacterLoginForServerMove, Needs::Nothing) {
    answerReqMainServerLogin(client, *request.ReqMainServerLogin);
}

ON_CLIENT_REQUEST(ReqGameServerConnect, Needs::Account) {
    ResGameServerConnect reply;
    for (const Character* character : charactersOf(*client.account)) {
        const Guild* guild = guildOf(*character);
        reply.listUserInfo.push_back(character->saved.Userinfo);
        // The names go with the characters by index, so one without a guild needs an entry as
        // well; leaving it out would shift all that follow.
        reply.listGuildName.push_back(guild ? *guild->info().GuildName : "-");
    }
    reply.AccountSlotinfo = makeRec<AccountSlotInfo>(client.account->extra<AccountSlotInfo>());
    reply.GameTestMode = isOperator(*client.account);
    client.send(reply);
}

ON_CLIENT_REQUEST(ReqCreateCharacter, Needs::Account) {
    constexpr size_t kMostCharacters = 10, kLongestName = 48;  // bytes
    // The size counts bytes, not letters: in UTF-8, a name of three-byte letters can have 16 of
    // them.
    if (!CharacterLowData::CharacterInfoList.find(request.CharacterId) || request.NickName->empty() ||
        request.NickName->size() > kLongestName)
        return client.refuse(NetError::NotCreatePlayer);
    if (client.server.character(*request.NickName)) return client.refuse(kNameIsTaken);
    // Characters waiting for their deletion still take up room; those already deleted do not.
    if (charactersOf(*client.account).size() >= kMostCharacters) return client.refuse(kNoRoomForCharacter);

    PlayerCustomInfo looks;
    looks.FaceId = request.FaceId;
    looks.HairId = request.HairId;
    ResCreateCharacter reply;
    reply.AddAccountUnitInfo =
        summaryOf(client.server.create(*client.account, request.CharacterId, request.NickName, looks));
    // Asked for again after the creation, so the new character is in the list.
    for (const Character* character : charactersOf(*client.account))
        reply.listUserInfo.push_back(character->saved.Userinfo);
    client.send(reply);
}

ON_CLIENT_REQUEST(ReqDeleteCharacter, Needs::Account) {
    constexpr double kGrace = 300;  // seconds
    Character* character = ownCharacter(client, request.ullCuid);
    // A character that is being played cannot be deleted; its client is set at login.
    if (!character || character->client) return client.refuse();
    // Only marks the character. It still exists for the next 300 seconds and can be kept by
    // cancelling.
    character->user().eUnitStateType = EUnitStateType::eUST_DeleteStandby;
    character->user().DeleteDT = Server::date(kGrace);
    ResDeleteCharacter reply;
    reply.ullCuid = request.ullCuid;
    reply.strUnitDeleteDT = character->user().DeleteDT;
    client.send(reply);

    // One second more than the grace, because dates have whole seconds and the deletion should
    // surely be due by then. The callback holds its own share of the client, which may have
    // disconnected in the meantime.
    client.server.after(kGrace + 1, [character, waiting = client.server.share(client)] {
        // This call also turns a due deletion into a final one. If the character is still listed,
        // the deletion was cancelled, or asked for again with a later date, and nothing is
        // announced.
        if (std::ranges::count(charactersOf(character->account), character)) return;
        waiting->send(NotiDeleteCharacterComplete{.ullCuid = character->cuid()});
    });
}

ON_CLIENT_REQUEST(ReqDeleteCancelCharacter, Needs::Account) {
    Character* character = ownCharacter(client, request.ullCuid);
    if (!character) return client.refuse();
    // The old deletion date may stay, since charactersOf looks at it only while the character is
    // waiting for deletion.
    character->user().eUnitStateType = EUnitStateType::eUST_Exists;
    client.send(ResDeleteCancelCharacter{.ullCuid = request.ullCuid});
}

ON_CLIENT_REQUEST(ReqCharacterLogin, Needs::Account) {
    constexpr uint32_t kAllContents = 4095;
    Character* me = ownCharacter(client, request.Cuid);
    // A character waiting for deletion cannot be played until the deletion has been cancelled.
    if (!me || me->user().eUnitStateType != EUnitStateType::eUST_Exists) return client.refuse();
    // Has to come before the new links are set, so that it ends the session of the character
    // played before and not the one that begins here.
    client.logOut();
    client.character = me;
    // Both sides know each other from here on; ReqDeleteCharacter relies on this link to spot a
    // character in play.
    me->client = &client;
    me->user().LastConnDT = Server::date();
    me->refreshStats();
    // Whoever logged out dead starts alive at the beginning of his last stage; anyone else keeps
    // his position.
    if (!me->alive()) {
        me->revive();
        me->position = startOf(me->user().LastStageId);
    }

    // Starts from everything that is saved; the lines below add what belongs to this session and
    // not to the character.
    ResCharacterLogin reply = me->saved;
    reply.Cuid = uint32_t(me->cuid());
    reply.ServerTime = Server::date();
    reply.ChannelId = Server::kChannel;
    reply.PacketRange = Server::kPacketRange;
    reply.ContentsOpenFlag = kAllContents;
    reply.eServerType = EServerType::eST_Development;  // it holds the stages of all kinds of servers
    reply.AccountSlotinfo = makeRec<AccountSlotInfo>(me->account.extra<AccountSlotInfo>());
    // The last step before sending, so other features see the reply already filled and can still
    // add to it.
    Hooks::loggingIn(*me, reply);
    client.send(reply);
}

ON_CLIENT_REQUEST(ReqCharacterLogout, Needs::Account) {
    client.logOut();
    ResCharacterLogout reply;
    reply.ushChannelID = Server::kChannel;
    // Names this same server, so the client comes back here after leaving the character.
    reply.strExternalHostname = client.server.host;
    reply.ushExternalPort = client.server.port;
    client.send(reply);
}

ON_CLIENT_REQUEST(ReqGetServerList, Needs::Account) {
    ResGetServerList reply;
    reply.eServerType = request.eServerType;
    reply.sServerListInfo = makeRec<SServerListInfo>();
    // There is just one channel to list, whatever type of server was asked for; the type is handed
    // back as it came.
    const auto info = reply.sServerListInfo->sServerInfoList.emplace_back(makeRec<SServerInfo>());
    info->ushChannelID = Server::kChannel;
    info->ushMaxUserCount = 100;
    info->ushCurrentUserCount = client.server.online().size();
    client.send(reply);
}

ON(gifts, giveBasics, Character& me) {
    constexpr std::pair<uint32_t, uint64_t> kGifts[] = {{kMoney, 100'000}, {901000001, 50}, {901000002, 20},
                                                        {901000003, 10},   {901000004, 1},  {901000005, 3}};
    for (const auto& [item, number] : kGifts) me.gain(item, number);
}

}  // namespace halvard::practice
