/*
 * Sends the requests that lock, delete and mix the character's belongings. Most functions copy
 * their arguments straight into a request for ask, while the two mixing calls that take lists
 * first build theirs step by step. Mixing items takes two calls: ItemMix first, then ItemMixSelect
 * with the key from its reply.
 */
#include "client/game/requests/InventoryRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/requests/Serials.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/making.h"

namespace halvard {

void MClient::ItemLock(eItemType type, uint64_t Gsn, uint32_t Tid, OnReply<ResItemLock> callback) {
    ask(ReqItemLock{._eItemType = type, .uiItemTableTID = Tid, .ullItemGsn = Gsn}, callback);
}

void MClient::ItemUnlock(eItemType type, uint64_t Gsn, uint32_t Tid, OnReply<ResItemUnlock> callback) {
    ask(ReqItemUnlock{._eItemType = type, .uiItemTableTID = Tid, .ullItemGsn = Gsn}, callback);
}

void MClient::DeleteEquipment(uint64_t Gsn, OnReply<ResDeleteEquipment> callback) {
    ask(ReqDeleteEquipment{.Gsn = Gsn}, callback);
}

void MClient::DeleteItem(uint32_t Tid, uint64_t Cnt, OnReply<ResDeleteItem> callback) {
    ask(ReqDeleteItem{.ItemId = Tid, .ullItemCnt = Cnt}, callback);
}

void MClient::DeleteJewel(uint64_t Gsn, OnReply<ResDeleteJewel> callback) {
    ask(ReqDeleteJewel{.Gsn = Gsn}, callback);
}

void MClient::DeleteRune(uint64_t Gsn, OnReply<ResDeleteRune> callback) {
    ask(ReqDeleteRune{.Gsn = Gsn}, callback);
}

void MClient::ItemMix(std::span<const uint64_t> equipment, const Records<ItemInfo>& items,
                      OnReply<ResItemMix> callback) {
    ReqItemMix request{.listTargetItemInfo = items};
    // If the serials can't be put into the request's list, the callback gets a default-built
    // outcome before ItemMix returns, and nothing is sent. Callers must therefore be ready for the
    // callback to run inside the call.
    if (!narrowInto(request.listTargetEquipGsn, equipment)) return callback({});
    ask(request, callback);
}

void MClient::ItemMixSelect(uint32_t CurrentKeyValue, OnReply<ResItemMixSelect> callback) {
    ask(ReqItemMixSelect{.CurrentKeyValue = CurrentKeyValue}, callback);
}

void MClient::SkillBookMix(std::span<const SendSkillBookData> mixes, OnReply<ResSkillBookMix> callback) {
    ReqSkillBookMix request;
    for (const auto& mix : mixes) {
        // The list gets one entry per mix, in the order given, so two equal mixes stay two
        // entries. The fields are written through group after the entry has been added, which
        // works because group refers to the listed record.
        auto group = request.listSkillBookMixGroupInfo.emplace_back(makeRec<SkillBookMixGroupInfo>());
        group->UseTid_1 = mix.Tid_1;
        group->UseTid_2 = mix.Tid_2;
        group->UseTid_3 = mix.Tid_3;
        group->UseTid_4 = mix.Tid_4;
    }
    ask(request, callback);
}

}  // namespace halvard
