#pragma once

// From a new connection to the character, and from one game server to another.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/account.h"
#include "client/net/protocol/forward/login.h"
#include "client/net/protocol/forward/server.h"

namespace halvard::MClient {

void MainServerLogin(const std::string& LoginId, EPlatformType ePlatformType, const std::string& MailId,
                     OnReply<ResMainServerLogin> callback);
void GameServerConnect(OnReply<ResGameServerConnect> callback);

void CreateCharacter(uint32_t CharacterId, const std::string& NickName, uint32_t HairId, uint32_t FaceId,
                     OnReply<ResCreateCharacter> callback);
void CharacterLogin(uint64_t Cuid, OnReply<ResCharacterLogin> callback);
// The reply leads to the choice of a character, over a new connection.
void CharacterLogout(const std::string& LoginId, EPlatformType ePlatformType,
                     OnReply<ResCharacterLogout> callback);
void DeleteCharacter(uint64_t ullCuid, OnReply<ResDeleteCharacter> callback);
void DeleteCancelCharacter(uint64_t ullCuid, OnReply<ResDeleteCancelCharacter> callback);

void GetServerList(EServerType eServerType, OnReply<ResGetServerList> callback);
void ServerMove(EServerType eServerType, uint32_t uiNpcSuid, uint32_t uiTeleportInfoDataTid,
                OnReply<ResServerMove> callback);
void CharacterLoginForServerMove(const std::string& LoginId, EPlatformType ePlatformType,
                                 const std::string& MailId, OnReply<ResMainServerLogin> callback);

}  // namespace halvard::MClient
