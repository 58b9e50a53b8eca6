/*
 * Covers what can be done with items: locking, deleting, mixing, making them from materials and
 * adding them to collections. A function fills one request and gives it to ask, and the reply goes
 * to the callback. The only check made on this side is in ItemMix, which can end without sending;
 * the other functions pass their arguments on untested.
 */
#include "client/game/requests/ItemRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/requests/Serials.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/making.h"

namespace halvard {

void MClient::ItemLock(eItemType type, uint64_t Gsn, uint32_t Tid, OnReply<ResItemLock> callback) {
    // The request declares the table id before the serial, the reverse of the parameters. The
    // designators follow the request, and C++ rejects them in any other order.
    ask(ReqItemLock{._eItemType = type, .uiItemTableTID = Tid, .ullItemGsn = Gsn}, callback);
}

void MClient::ItemUnlock(eItemType type, uint64_t Gsn, uint32_t Tid, OnReply<ResItemUnlock> callback) {
    ask(ReqItemUnlock{._eItemType = type, .uiItemTableTID = Tid, .ullItemGsn = Gsn}, callback);
}

void MClient::DeleteEquipment(uint64_t Gsn, OnReply<ResDeleteEquipment> callback) {
    ask(ReqDeleteEquipment{.Gsn = Gsn}, callback);
}

void MClient::DeleteItem(uint32_t Tid, uint64_t Cnt, OnReply<ResDeleteItem> callback) {
    // Goes by table id and count, as there is no serial to name a stack by; equipment, jewels and
    // runes are deleted by serial, one per call.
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
    // This must come before ask: a request whose equipment list could not be filled would
    // otherwise go out with its item list alone or with part of the equipment.
    if (!narrowInto(request.listTargetEquipGsn, equipment)) return callback({});
    ask(request, callback);
}

void MClient::ItemMixSelect(uint32_t CurrentKeyValue, OnReply<ResItemMixSelect> callback) {
    // The key must be the one from the reply to the ItemMix before it, so this call belongs in or
    // after that callback.
    ask(ReqItemMixSelect{.CurrentKeyValue = CurrentKeyValue}, callback);
}

void MClient::SkillBookMix(std::span<const SendSkillBookData> mixes, OnReply<ResSkillBookMix> callback) {
    ReqSkillBookMix request;
    for (const auto& mix : mixes) {
        // UseTid_1 to UseTid_4 keep the positions of Tid_1 to Tid_4. An id left at its default of
        // 0 is sent as 0, not skipped.
        auto group = request.listSkillBookMixGroupInfo.emplace_back(makeRec<SkillBookMixGroupInfo>());
        group->UseTid_1 = mix.Tid_1;
        group->UseTid_2 = mix.Tid_2;
        group->UseTid_3 = mix.Tid_3;
        group->UseTid_4 = mix.Tid_4;
    }
    ask(request, callback);
}

void MClient::MakingItem(uint32_t Tid, uint32_t CreateCnt, const MakingMaterials& materials,
                         OnReply<ResMakingItem> callback) {
    // Equipment, runes and jewels are picked by serial, the other two lists by table id. CreateCnt
    // does not scale them: with a count of 3 the lists still go out just as the caller filled
    // them.
    ask(ReqMakingItem{.Tid = Tid,
                      .CreateCnt = CreateCnt,
                      .listEquipSelectGsn = materials.EquipList,
                      .listRuneSelectGsn = materials.RuneList,
                      .listItemSelectTid = materials.ItemList,
                      .listJewelSelectGsn = materials.JewelList,
                      .listMakeItemMaterialTid = materials.MaterialTidList},
        callback);
}

void MClient::GetMakingItemLimitData(OnReply<ResGetMakingItemLimitData> callback) {
    ask(ReqGetMakingItemLimitData{.ChannelId = 0}, callback);
}

void MClient::AddItemCollection(uint32_t Tid, uint32_t Slot, uint32_t ItemType, uint64_t ItemGsn,
                                uint32_t ItemId, OnReply<ResAddItemCollection> callback) {
    // Tid and ItemId are separate ids, and together with Slot and ItemType they make four 32-bit
    // numbers whose order the compiler can't check.
    const ReqAddItemCollection request{
        .Tid = Tid, .Slot = Slot, .ItemType = ItemType, .ullItemGsn = ItemGsn, .ItemId = ItemId};
    ask(request, callback);
}

void MClient::RemoveItemCollection(const std::vector<uint32_t>& collections,
                                   OnReply<ResRemoveItemCollection> callback) {
    ask(ReqRemoveItemCollection{.list_collection_id = collections}, callback);
}

}  // namespace halvard
