#pragma once

// Teleports, and the kinds of server between which they lead. A chaotic character cannot teleport out of the
// prison, and nobody into a guild dungeon.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/account.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

EServerType GetLastServerType();  // that the stage of the character belongs to; eST_None for an unknown one
// The character is on a server that those of several worlds share.
bool IsInterServer();

bool mayTeleport();  // the player is told if not
// False without a word for places that nobody may go to; else the player is told why not.
bool mayTeleportTo(uint32_t TeleportTid);
Row<TeleportLowData::TeleportPointInfo> teleportPointOf(uint32_t TeleportTid);
Vec3 positionOf(const TeleportLowData::TeleportPointInfo& point);
// Ends the automatic play and every walk of the main character.
void standStill();
void tellOfTravel();  // a toast
// Between two teleports to other players. The player is told if it is not over yet.
bool isTeleportPaused();
void startTeleportPause();

void ServerWorldmapTeleport(uint32_t TeleportTid, EServerType destination, Action<bool> callback);
void ServerNpcTeleport(uint32_t TeleportTid, uint32_t NpcSuid, Action<bool> callback);

// Closes the screens of cards and collections, before a change of stage.
void OnCloseHUDFrontPanels();

}  // namespace halvard::UILogic
