/*
 * Answers true at once if the store already holds product flags, and asks the server only while
 * that list is empty.
 */
#include "client/ui/shop/ProductFlags.h"

#include "client/net/requests/ShopRequests.h"
#include "client/net/store/ShopStore.h"
#include "client/ui/logic/ServerCall.h"

namespace halvard {

void UILogic::ServerGetShopInfoProductFlagList(Action<bool> SuccessCb) {
    if (!ShopStore::instance()->m_ShopInfoProductFlagList.byteAr.empty()) return SuccessCb(true);
    MClient::GetShopInfoProductFlagList(replyTo(SuccessCb, Wait::Unchecked));
}

}  // namespace halvard
