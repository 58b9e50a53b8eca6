/*
 * Turns the login service's answers into the channels a player can pick. storeServers replaces
 * NetData's sServerInfoList, with rows that come either from a list request or from a sign-in.
 * applyRecommendations then marks the servers in that list, and serversToChooseFrom joins it with
 * the region's table into sorted rows. The marks live in LoginHelper, apart from the list, so they
 * stay as they are until applyRecommendations runs again, and it has to run after the list is
 * filled. The last channel is kept in the preferences under a key that depends on the signed-in
 * platform id.
 */
#include "client/game/rules/login/ServerList.h"

#include <algorithm>

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/game/store/Records.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Waiting.h"
#include "engine/services/Preferences.h"

namespace halvard {
namespace {

struct LoginHelper : Singleton<LoginHelper> {
    // A server that takes new players but has no mark is still here, with None. The map is
    // ordered, so begin() is the lowest such channel.
    std::map<uint32_t, eServerRecommendType> ServerRecommendTidDic;  // by channel
};

// Built anew on each call because the platform id changes with the sign-in. Accounts that share a
// device thus keep separate last channels.
std::string lastServerKey() {
    return NetData::instance()->strPlatformID + "_LastServerChannel";
}

// New wins over Recommend: a channel with is_new 1 and recommended 1 gives New. A row with is_new
// 0 does not end the search, and the advice still decides.
eServerRecommendType markOf(uint32_t channel, const RecommendedResult& marks) {
    const auto fresh = std::ranges::find(marks.new_server_list, int32_t(channel), &NewServerInfo::channel_id);
    if (fresh != marks.new_server_list.end() && fresh->is_new != 0) return eServerRecommendType::New;
    const auto& advised = marks.recommended_server_list;
    const auto advice = std::ranges::find(advised, int32_t(channel), &RecommendedServerInfo::channel_id);
    return advice != advised.end() && advice->recommended == 1 ? eServerRecommendType::Recommend
                                                               : eServerRecommendType::None;
}

// The entry must already have its ServerChannel, since the characters are counted by it.
void describe(ServerSelectInfo& entry, const SServerInfo& server) {
    entry.CharacterCount =
        int32_t(std::ranges::count_if(NetData::instance()->AccountUnitInfos, [&](auto& unit) {
            return unit->ushChannelID == entry.ServerChannel &&
                   unit->eUnitStateType != EUnitStateType::eUST_Delete;
        }));
    entry.CharacterLimit = server.bIsCannotBeCreateCharacter;
    entry.ServerRecommendType = UILogic::GetRecommendServerCheck(server);
    entry.ServerState = UILogic::GetServerSaturation(server);
    entry.ServerType = server.eServerType;
    entry.isEnterPossible = !server.bIsWarning;
}

// The smallest index comes first. An open channel 7 with a mark and Normal load (1) gets 7 + 0 +
// 100 = 107, an unmarked channel 3 with the same load gets 3 + 1000 + 100 = 1103, and a closed
// channel 3 gets 1000003. Load outweighs the channel number only while the numbers stay below 100.
int64_t sortIndexOf(const ServerSelectInfo& entry) {
    constexpr int64_t closed = 1'000'000, unmarked = 1000, perLoad = 100;
    if (!entry.isEnterPossible) return entry.ServerChannel + closed;
    return entry.ServerChannel + (entry.ServerRecommendType == eServerRecommendType::None ? unmarked : 0) +
           perLoad * int64_t(entry.ServerState);
}

}  // namespace

bool UILogic::isChannelOfThisVersion(uint32_t channel) {
    constexpr uint32_t channelWithoutMenu = 100;
    // Compares two truths: with HideMenu set only channel 100 passes, without it every channel but
    // 100.
    return (channel == channelWithoutMenu) == Auth::instance().HideMenu;
}

void UILogic::storeServers(std::span<const ServerJson::ServerInfo> servers) {
    auto& list = NetData::instance()->sServerInfoList;
    // The list is replaced, not merged: a server missing from the new rows is gone, and no rows
    // leave an empty list.
    list.clear();
    for (const ServerJson::ServerInfo& row : servers) {
        SServerInfo& server = *list.emplace_back(makeRec<SServerInfo>());
        server.ushChannelID = uint32_t(row.channel_id);
        server.eServerType = EServerType(row.server_type);
        server.ushMaxUserCount = uint32_t(row.max_user_count);
        server.ushCurrentUserCount = uint32_t(row.current_user_count);
        // The service says whether characters may be created, the record whether they may not,
        // hence the negation.
        server.bIsCannotBeCreateCharacter = !row.create_character_available;
        server.bIsWarning = row.warning;
        server.bDisableFromList = row.disable_from_list;
    }
}

void UILogic::GetGameServerList(Action<bool> callback) {
    const auto net = NetData::instance();
    NetworkLogic::ServerList(net->ullAuid, net->strCertificationKey, [callback](auto response) {
        if (!response || response->error_code != 0) return callback(false);
        auto& servers = response->result.server_list;
        // Must happen before storing, because FindServer does not check the version.
        std::erase_if(servers,
                      [](auto& server) { return !isChannelOfThisVersion(uint32_t(server.channel_id)); });
        storeServers(servers);
        callback(true);
    });
}

void UILogic::GetServerInfoListImmediate(Action<bool> callback) {
    UIMgr::ShowIndicatorPanel(true);
    GetGameServerList([callback](bool isFetched) {
        // Taken down on success and failure alike, and before the callback, so that nothing the
        // callback shows has the indicator over it.
        UIMgr::ShowIndicatorPanel(false);
        callback(isFetched);
    });
}

void UILogic::GetServerInfoList(uint32_t RefreshTime, Action<eCallBackType> callback) {
    // The key holds the platform id, so each account has its own waiting time. When it is too
    // early, the callback runs before this function returns and no request is sent.
    if (!GetRefreshTime(RefreshTime, NetData::instance()->strPlatformID + "_GetServerInfoList").isFlag)
        return callback(eCallBackType::False);
    GetServerInfoListImmediate(
        [callback](bool isFetched) { callback(isFetched ? eCallBackType::True : eCallBackType::Error); });
}

Rec<SServerInfo> UILogic::FindServer(uint32_t channel) {
    return findBy(NetData::instance()->sServerInfoList, &SServerInfo::ushChannelID, channel);
}

bool UILogic::IsServerOpened(uint32_t channel) {
    const auto server = FindServer(channel);
    return server && isOpen(*server);
}

Rec<SServerInfo> UILogic::GetLastServerInfo() {
    // The test with has() tells a channel that was never saved from a saved 0.
    if (NetData::instance()->strPlatformID.empty() || !preferences().has(lastServerKey())) return {};
    return FindServer(uint32_t(preferences().getInt(lastServerKey())));
}

void UILogic::SaveLastServerInfo(uint32_t channel) {
    // Goes under the key of the current platform id, so the account must be in NetData before this
    // is called.
    preferences().setInt(lastServerKey(), int32_t(channel));
    preferences().save();
}

Rec<AccountUnitInfo> UILogic::GetLastAccountUnitInfo() {
    return lastPlayed(NetData::instance()->AccountUnitInfos);
}

bool UILogic::hasCharacterOn(uint32_t channel) {
    return bool(findBy(NetData::instance()->AccountUnitInfos, &AccountUnitInfo::ushChannelID, channel));
}

void UILogic::applyRecommendations(const RecommendedResult& recommendations) {
    auto& candidates = LoginHelper::instance().ServerRecommendTidDic;
    candidates.clear();
    // The version is checked here too, because a sign-in stores its servers without that filter.
    for (const auto& server : NetData::instance()->sServerInfoList)
        if (isListed(*server) && isChannelOfThisVersion(server->ushChannelID) && !server->bIsWarning &&
            !server->bIsCannotBeCreateCharacter)
            candidates.emplace(server->ushChannelID, markOf(server->ushChannelID, recommendations));

    // A last server that is still listed is never overridden, and without candidates nothing is
    // saved.
    if (candidates.empty() || GetLastServerInfo()) return;
    const auto character = GetLastAccountUnitInfo();
    const bool isCandidate = character && candidates.contains(character->ushChannelID);
    // With candidates 3 and 7 and the last played character on 7, channel 7 is saved. If that
    // character is on 9, or there is none, it is 3, the lowest.
    SaveLastServerInfo(isCandidate ? *character->ushChannelID : candidates.begin()->first);
}

// The load is looked up on each call, so a server that has filled up loses its mark although the
// map still holds it.
eServerRecommendType UILogic::GetRecommendServerCheck(const SServerInfo& server) {
    const auto& marks = LoginHelper::instance().ServerRecommendTidDic;
    const auto mark = marks.find(server.ushChannelID);
    return mark == marks.end() || loadOf(server) == ServerLoad::full ? eServerRecommendType::None
                                                                     : mark->second;
}

// Gives neither None nor Close; loadTextOf puts in Close for a server with a warning.
eServerSaturation UILogic::GetServerSaturation(const SServerInfo& server) {
    using enum eServerSaturation;
    const ServerLoad load = loadOf(server);
    return load == ServerLoad::full ? Saturate : load == ServerLoad::crowded ? Confusion : Normal;
}

std::string UILogic::GetServerSaturationText(eServerSaturation load) {
    // Indexed by the values of eServerSaturation, so the order must match: Confusion is 2 and
    // gives 10000010. A new value needs its text at the same place, otherwise the result is empty.
    constexpr uint32_t texts[] = {10000450, 10000009, 10000010, 10000008, 10000481};
    return size_t(load) < std::size(texts) ? GetLocale(texts[size_t(load)]) : "";
}

std::string UILogic::loadTextOf(const SServerInfo& server) {
    return GetServerSaturationText(server.bIsWarning ? eServerSaturation::Close
                                                     : GetServerSaturation(server));
}

std::string UILogic::serverNameOf(uint32_t channel) {
    constexpr uint32_t numberedChannel = 10000671;
    const auto row = LowDataMgr::GetServerInfo(channel);
    return row ? GetLocale(row->ChannelName) : GetLocale(numberedChannel, channel);
}

std::vector<ServerSelectInfo> UILogic::serversToChooseFrom() {
    std::map<uint32_t, ServerSelectInfo> byChannel;
    // Assigns a fresh entry, so a channel found in both sources appears once and the second pass
    // starts it over.
    const auto entryOf = [&](uint32_t channel) -> ServerSelectInfo& {
        return byChannel[channel] = {.ServerChannel = channel, .ServerName = serverNameOf(channel)};
    };
    // A channel that only the table knows keeps isEnterPossible false and so sorts among the
    // closed ones at the end.
    for (const auto row : LowDataMgr::GetCurrentRegionServerListInfos())
        if (isChannelOfThisVersion(row->ServerID)) entryOf(row->ServerID);
    for (const auto& server : NetData::instance()->sServerInfoList)
        if (isListed(*server)) describe(entryOf(server->ushChannelID), *server);

    std::vector<ServerSelectInfo> entries;
    for (auto& [channel, entry] : byChannel) entries.push_back(std::move(entry));
    std::ranges::stable_sort(entries, {}, sortIndexOf);
    return entries;
}

}  // namespace halvard
