#pragma once

// The game servers of the region, as the login service lists and recommends them. Each has its channel.

#include <span>
#include <vector>

#include "client/game/rules/login/ServerSelectInfo.h"
#include "client/net/protocol/forward/account.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"

namespace halvard {

struct RecommendedResult;
namespace ServerJson {
struct ServerInfo;
}

enum class eCallBackType { True, False, Error };  // fetched, not due yet, failed

// Why a server cannot be entered: ids of texts.
namespace ServerRefusal {
inline constexpr uint32_t noNewCharacters = 19000244, beingDeleted = 19000245, noneChosen = 19000248,
                          closed = 19000249, noList = 19000250;
inline constexpr uint32_t noAccount = 19000006, disconnected = 19000007, moveRefused = 19000505,
                          accountUnavailable = 19000630, interrupted = 19000633;
}  // namespace ServerRefusal

namespace UILogic {

// A version that hides its menus sees one channel, which no other sees.
bool isChannelOfThisVersion(uint32_t channel);

// They fill NetData::sServerInfoList; after a failure it stays as it was, and the player is not told.
void GetGameServerList(Action<bool> callback);           // in the background
void GetServerInfoListImmediate(Action<bool> callback);  // behind the wait indicator
void GetServerInfoList(uint32_t RefreshTime,
                       Action<eCallBackType> callback);  // at most once in so many seconds
void storeServers(std::span<const ServerJson::ServerInfo> servers);

Rec<SServerInfo> FindServer(uint32_t channel);  // none if it is not listed
bool IsServerOpened(uint32_t channel);

// The server that this account has entered last on this device; none if that is not listed.
Rec<SServerInfo> GetLastServerInfo();
void SaveLastServerInfo(uint32_t channel);
Rec<AccountUnitInfo> GetLastAccountUnitInfo();  // the character that was played last, wherever
bool hasCharacterOn(uint32_t channel);

// Marks the servers that take new players, and chooses one of them if the account has no last server.
void applyRecommendations(const RecommendedResult& recommendations);
eServerRecommendType GetRecommendServerCheck(const SServerInfo& server);  // none for a full one

eServerSaturation GetServerSaturation(const SServerInfo& server);  // whether it is open or not
std::string GetServerSaturationText(eServerSaturation load);
std::string loadTextOf(const SServerInfo& server);  // or that it is closed
std::string serverNameOf(uint32_t channel);         // by the table, or else by its number

// The servers of the table and of the list, those first that a new player should take.
std::vector<ServerSelectInfo> serversToChooseFrom();

}  // namespace UILogic
}  // namespace halvard
