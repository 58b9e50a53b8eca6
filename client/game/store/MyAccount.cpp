/*
 * Finds the main character by Cuid among the account's characters and reads its channel there,
 * since the list covers all servers.
 */
#include "client/game/store/MyAccount.h"

#include "client/game/store/NetData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"

namespace halvard {

uint32_t UILogic::GetMyAccountUnitChannelID() {
    const auto net = NetData::instance();
    const auto mine = findBy(net->AccountUnitInfos, &AccountUnitInfo::ullCuid, net->MainUserInfo->Cuid);
    return mine ? *mine->ushChannelID : 0;
}

}  // namespace halvard
