/*
 * Passes the requests of the enchanting screens on to MClient and wraps each callback with
 * replyTo, which decides how the wait for the answer is shown.
 */
#include "client/game/rules/enchant/EnchantCalls.h"

#include "client/game/requests/EquipmentRequests.h"
#include "client/game/requests/InventoryRequests.h"
#include "client/game/requests/ServerCall.h"

namespace halvard {

void UILogic::ServerEquipmentEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, bool UseEtheral,
                                     Action<bool> callback) {
    MClient::EquipmentEnchant(Gsns, UseItemId, UseEtheral, replyTo(callback, Wait::Silent));
}

void UILogic::ServerJewelEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId,
                                 Action<bool> callback) {
    MClient::JewelEnchant(Gsns, UseItemId, replyTo(callback, Wait::Silent));
}

// One main piece takes the others as SubGsns, unlike the calls above, where all pieces are equal
// and an item is used on them. The wait is the default of replyTo.
void UILogic::ServerAccessoryEnchant(uint64_t MainGsn, const std::vector<uint64_t>& SubGsns,
                                     Action<bool> callback) {
    MClient::AccessoryEnchant(MainGsn, SubGsns, replyTo(callback));
}

void UILogic::ServerSkillBookMix(const std::vector<SendSkillBookData>& list, Action<bool> callback) {
    MClient::SkillBookMix(list, replyTo(callback));
}

}  // namespace halvard
