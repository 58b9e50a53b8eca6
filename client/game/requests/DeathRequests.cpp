#include "client/game/requests/DeathRequests.h"

#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/status.h"

namespace halvard {

void MClient::RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback) {
    ask(ReqRestoreExp{.SlotId = Slot, .UseCash = UseCash, .UseGold = UseGold}, callback);
}

void MClient::RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash,
                               OnReply<ResRestoreEquipment> callback) {
    ask(ReqRestoreEquipment{.SlotId = Slot, .UseCash = UseCash, .UseGold = UseGold}, callback);
}

void MClient::Revival(OnReply<ResRevival> callback) {
    ask(ReqRevival{.UseCash = false}, callback);
}

}  // namespace halvard
