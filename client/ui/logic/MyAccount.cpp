/*
 * Looks up the main user's Cuid among the units of the account and gives that unit's channel, or 0
 * when the list lacks it.
 */
#include "client/ui/logic/MyAccount.h"

#include "client/net/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/store/Records.h"

namespace halvard {

uint32_t UILogic::GetMyAccountUnitChannelID() {
    const auto net = NetData::instance();
    const auto mine = findBy(net->AccountUnitInfos, &AccountUnitInfo::ullCuid, net->MainUserInfo->Cuid);
    return mine ? *mine->ushChannelID : 0;
}

}  // namespace halvard
