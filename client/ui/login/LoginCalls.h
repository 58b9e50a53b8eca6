#pragma once

// What lies between the account and the world. Requests show the wait indicator and answer their callback
// once, with false if they failed; the player has then been told.

#include <cstdint>
#include <string>

#include "client/net/protocol/forward/account.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

// Waits until the game server lets the player in, if need be in a queue that the player sees.
void GameServerLogin(uint16_t channel, EServerType type, Action<bool> callback);
void ServerMainLogin(const std::string& loginId, Action<bool> callback);
void ServerGameConnect(Action<bool> callback);
void ServerCreateCharacter(uint32_t tid, const std::string& nickName, uint32_t hairId, uint32_t faceId,
                           Action<> callback);  // only after a success
void ServerCharacterLogin(uint64_t character, Action<bool> callback);
void ServerEnterStage(uint32_t stage, uint32_t channel, Action<bool> callback);
void ServerMove(EServerType type, uint32_t npc, uint32_t teleport, Action<bool> callback);  // no indicator

// Shows the loading screen in place of the login screens.
void OnServerMoveClosePanelList();
void OnServerMoveClosePanelListSimple();  // only closes them

}  // namespace halvard::UILogic
