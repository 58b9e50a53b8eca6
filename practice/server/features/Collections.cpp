// Registering things in item collections, and what complete ones add.

#include "client/net/protocol/collections.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/status.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Operator.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using CollectionTable = ItemCollectionLowData::ItemCollectionInfo;

// A collection without slots doesn't count, and neither does one whose ExpireTime can't be parsed.
// An end in 1970 stands for no end; any other is compared with the server's date, and an end equal
// to it still counts as open.
bool isCollecting(const CollectionTable& collection) {
    const auto end = DateTime::parse(collection.ExpireTime);
    return collection.CollectionCount != 0 && end &&
           (end->year() == 1970 || *end >= *DateTime::parse(Server::date()));
}

// Finds the saved slot, or appends a blank one with these two ids. The result refers to the saved
// record, so what callers write through it is in the save at once. A call therefore changes the
// save even if the caller refuses afterwards.
Rec<ItemCollectionInfo> slotOf(Character& me, uint32_t collection, uint32_t slot) {
    for (const auto& known : me.saved.listItemCollectionInfo)
        if (known->collection_id == collection && known->slot_id == slot) return known;
    const auto added = me.saved.listItemCollectionInfo.emplace_back(makeRec<ItemCollectionInfo>());
    added->collection_id = collection;
    added->slot_id = slot;
    return added;
}

// Takes a piece out of the bag, or gives none.
template <class T>
Rec<T> takeFreePiece(Records<T>& pieces, uint64_t gsn) {
    const auto piece = carried(pieces, gsn);
    // A locked piece stays where it is, and the caller gets the same null as for a missing one.
    if (!piece || piece->LockType != 0) return nullptr;
    // The handle in piece keeps the record alive after it leaves the list, so that a reply can
    // still show it, marked as removed.
    std::erase(pieces, piece);
    piece->StateType = PieceState::Removed;
    return piece;
}

// Counts the filled slots of each collection and keeps the reward option of those that are
// complete. With a CollectionCount of 3, two filled slots give nothing and three give the option.
// It is worked out anew on each call, so a collection that expires stops counting while its slots
// stay filled.
UIFormula::StatList bonusesOf(const Character& me) {
    std::map<uint32_t, uint32_t> filled;
    // Empty slots add 0 but still make an entry. That does no harm, since isCollecting rules out a
    // CollectionCount of 0 and a count of 0 matches nothing.
    for (const auto& slot : me.saved.listItemCollectionInfo) filled[slot->collection_id] += isFilled(*slot);
    std::vector<uint32_t> options;
    for (const auto& [id, count] : filled)
        if (const auto collection = LowDataMgr::GetItemCollectionInfo(id);
            collection && isCollecting(*collection) && count == collection->CollectionCount)
            options.push_back(collection->RewardOption);
    return UIFormula::GetStatInfoDatas(options);
}

}  // namespace

ON_REQUEST(ReqAddItemCollection) {
    using enum eItemType;
    // The checks come first, then the piece is taken, and only then is the slot filled and the
    // reply sent, so a refusal costs the character no item.
    const auto collection = LowDataMgr::GetItemCollectionInfo(request.Tid);
    if (!collection || !isCollecting(*collection)) return me.refuse();
    // Looks up the places open to this item at this enchant level and searches them for the
    // requested collection and slot. The level is part of the lookup, so an item can fit at one
    // level and not at another.
    const auto fits = [&](uint64_t tid, uint32_t enchant) {
        const auto places = LowDataMgr::ItemCollectionDic(uint32_t(tid), enchant);
        return std::ranges::count(places, LowDataMgr::ItemCollectionSlot{request.Tid, request.Slot}) > 0;
    };
    const auto slot = slotOf(me, request.Tid, request.Slot);
    if (isFilled(*slot)) return me.refuse();

    ResAddItemCollection reply;
    const auto kind = eItemType(*request.ItemType);
    // One lambda serves equipment, runes and jewels, whose levels lie in differently named
    // members; hence the member pointer. The odd first return gives a null of the type
    // takeFreePiece returns, because both returns of a lambda must agree in type.
    const auto take = [&](auto& pieces, auto level) {
        const auto piece = carried(pieces, request.ullItemGsn);
        if (!piece || !fits(piece->Tid, (*piece).*level)) return decltype(takeFreePiece(pieces, 0))();
        slot->enchant_grade = (*piece).*level;
        return takeFreePiece(pieces, request.ullItemGsn);
    };
    bool isTaken = false;
    // Plain items are looked up at level 0. A failed spend gives null, which leaves isTaken false.
    if (kind == eItemType_Item && fits(request.ItemId, 0))
        isTaken = bool(reply.DeleteItemInfo = me.spend(request.ItemId, 1));
    if (kind == eItemType_Equipment)
        isTaken = bool(reply.DeleteEquipmentInfo = take(me.saved.listEquipmentInfo, &EquipmentInfo::Enchant));
    if (kind == eItemType_Rune) isTaken = bool(take(me.saved.listRuneInfo, &RuneInfo::EnchantGrade));
    if (kind == eItemType_Jewel)
        isTaken = bool(reply.DeleteJewelInfo = take(me.saved.listJewelInfo, &JewelInfo::EnchantGrade));
    // An unknown kind ends here as well, just like a piece that is missing, locked or doesn't fit.
    if (!isTaken) return me.refuse(NetError::NotItemCnt);

    slot->item_type = request.ItemType;
    slot->item_id = request.ItemId;
    slot->item_gsn = request.ullItemGsn;
    slot->item_reg_dt = slot->collection_reg_dt = Server::date();
    reply.AddItemCollectionInfo = slot;
    me.send(reply);
    // The bonuses are read from the saved slots, so the slot has to be filled before this.
    me.refreshStats();
    countForQuests(me, eQuestCompleteType_EquipmentCollection, request.ItemId);
}

// Only collections of plain items can be reset, and these come back.
ON_REQUEST(ReqRemoveItemCollection) {
    constexpr uint32_t currencyRow = 10000811, priceRow = 10000812;
    const auto isReset = [&](const ItemCollectionInfo& slot) {
        const auto collection = LowDataMgr::GetItemCollectionInfo(slot.collection_id);
        return isFilled(slot) && collection->CollectionResetType != 0 &&
               std::ranges::count(request.list_collection_id, *slot.collection_id) > 0;
    };
    ResRemoveItemCollection reply;
    // One price covers the whole request, however many collections it lists, and it is paid before
    // any slot is touched.
    reply.UseItemInfo = me.spend(uint32_t(setting(currencyRow)), uint64_t(setting(priceRow)));
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    for (const auto& slot : me.saved.listItemCollectionInfo) {
        if (!isReset(*slot)) continue;
        reply.listAddItemInfo.push_back(me.gain(slot->item_id, 1));
        // Starting from a fresh record clears type, item and number together. The two ids are kept
        // so that slotOf finds this slot again and doesn't append a second one.
        ItemCollectionInfo empty;
        empty.collection_id = slot->collection_id;
        empty.slot_id = slot->slot_id;
        empty.item_reg_dt = empty.collection_reg_dt = UILogic::unsetDate;
        *slot = empty;
        reply.listItemCollectioninfos.push_back(slot);
    }
    me.send(reply);
    me.refreshStats();
}

// Fills them whole, with what belongs there.
ON_REQUEST(ReqTest_AddItemCollection) {
    if (!isOperator(me.account)) return me.refuse();
    ResTest_AddItemCollection reply;
    for (uint32_t tid : request.Tid) {
        const auto collection = LowDataMgr::GetItemCollectionInfo(tid);
        // An unknown collection gives no conditions, so the loop below passes over it and goes on
        // with the next.
        const auto conditions =
            collection ? collection->CollectionConditionID.ids() : std::vector<uint32_t>();
        // The position in the condition list is also the slot's id: the first condition belongs to
        // slot 0.
        for (uint32_t place = 0; place < conditions.size(); ++place) {
            const auto condition =
                ItemCollectionLowData::ItemCollectionConditionInfoList.find(conditions[place]);
            const auto slot = slotOf(me, tid, place);
            // A slot filled earlier keeps its content and isn't listed in the reply.
            if (!condition || isFilled(*slot)) continue;
            slot->item_type = condition->TableType;
            slot->item_id = condition->ConditionItemID;
            slot->enchant_grade = condition->ConditionEquipEnchant;
            slot->item_reg_dt = slot->collection_reg_dt = Server::date();
            reply.listItemCollectioninfo.push_back(slot);
        }
    }
    me.send(reply);
    me.refreshStats();
}

// Adds to what is there, so the contributions to the same stat from elsewhere are kept.
ON(stats, addCollections, Character& me, Stats& stats) {
    for (const auto& [type, value] : bonusesOf(me)) stats[eUnitStat(type)] += float(value);
}

// Takes its numbers from bonusesOf, as addCollections does, so that the client is told the same
// bonuses the server counts with.
ON(tellingStats, tellOfCollections, Character& me, NotiChangeStatus& notice) {
    for (const auto& [type, value] : bonusesOf(me)) {
        const auto bonus = notice.ItemCollectionStatInfo.emplace_back(makeRec<StatValueInfo>());
        bonus->StatType = type;
        bonus->StatValue = float(value);
    }
}

}  // namespace halvard::practice
