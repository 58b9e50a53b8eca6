/*
 * Calls back with true at once if ShopStore has a list that is not empty; otherwise the callback
 * goes along with the request.
 */
#include "client/game/rules/shop/ProductFlags.h"

#include "client/game/requests/ServerCall.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/ShopStore.h"

namespace halvard {

void UILogic::ServerGetShopInfoProductFlagList(Action<bool> SuccessCb) {
    if (!ShopStore::instance()->m_ShopInfoProductFlagList.byteAr.empty()) return SuccessCb(true);
    MClient::GetShopInfoProductFlagList(replyTo(SuccessCb, Wait::Unchecked));
}

}  // namespace halvard
