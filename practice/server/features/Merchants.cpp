// What merchants buy, and what the client keeps of its dealings with them. Monsters of an area drop its
// coins.

#include "client/data/StageLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/settings.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// The piece that was sold, or an empty view.
template <class T>
LowMainObject takePiece(Records<T>& pieces, uint64_t gsn, std::vector<uint32_t>& sold) {
    // A sold piece leaves the list for good, unlike a crafted or decomposed one, which stays there
    // with a mark. piece still holds the record after the erase, so the view can be made from it.
    // A missing or locked piece is neither removed nor listed as sold.
    const auto piece = carried(pieces, gsn);
    if (!piece || piece->LockType != 0) return {};
    sold.push_back(uint32_t(gsn));
    std::erase(pieces, piece);
    return LowMainObject(piece);
}

}  // namespace

ON_REQUEST(ReqSellItem) {
    using enum eItemType;
    ResSellItem reply;
    // By currency, so that the reply has one entry for each, however many things brought it in.
    std::map<uint32_t, uint64_t> proceeds;
    for (const auto& offered : request.listSellItemInfo) {
        const auto kind = eItemType(*offered->ItemType);
        // A piece counts as one, whatever number the request gives; otherwise that number would
        // multiply its price.
        const uint64_t gsn = offered->ullItemGsn, count = kind == eItemType_Item ? *offered->ullItemCnt : 1;
        LowMainObject thing;
        if (kind == eItemType_Equipment)
            thing = takePiece(me.saved.listEquipmentInfo, gsn, reply.listDeleteEquipmentGsn);
        if (kind == eItemType_Rune) thing = takePiece(me.saved.listRuneInfo, gsn, reply.listDeleteRuneGsn);
        if (kind == eItemType_Jewel) thing = takePiece(me.saved.listJewelInfo, gsn, reply.listDeleteJewelGsn);
        // Only what spend really took is valued. If it gives nothing, this entry is passed over
        // and the others are still sold.
        if (kind == eItemType_Item)
            if (const auto spent = me.spend(offered->ItemTid, count)) {
                thing.Add(spent);
                reply.listDeleteItemInfo.push_back(spent);
            }
        // Prices are for one thing: 3 potions at 5 and a sword at 40 in the same currency add up
        // to 55.
        if (const auto price = thing.GetSellItemInfo())
            proceeds[price->SellItemTid] += price->SellItemCount * count;
    }
    if (proceeds.empty()) return me.refuse();
    for (const auto& [currency, amount] : proceeds) reply.listAddItem.push_back(me.gain(currency, amount));
    me.send(reply);
}

// Kept just as the client wrote it, in place of the former text. The server does not read it here
// and sends no answer.
ON_REQUEST(ReqSaveClientDataNPCShop) {
    me.saved.strClientDataNPCShop = *request.SaveStrData;
}

// Kept apart from the text above, so that saving one leaves the other as it is.
ON_REQUEST(ReqSaveClientDataSellShop) {
    me.saved.strClientDataSellShop = *request.SaveStrData;
}

// Adds to the same drop message that findSomething may fill. The coins go to the one who killed
// and are not shared with a party.
ON(looting, dropAreaCoins, Character& me, const Unit&, NotiMonsterDrop& drop) {
    constexpr uint64_t kPointsOfACoin = 100;
    // The area follows from the stage the character was last in. Without an area, or a currency
    // for it, there are no coins.
    const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(me.user().LastStageId);
    const auto currency =
        area ? LowDataMgr::GetStageAreaCurrencyInfoInfo(area->StageAreaCurrencyInfo) : nullptr;
    // Who already holds the reserve limit or more gets nothing.
    if (!currency || me.count(currency->ItemID) >= currency->ReserveLimitCount) return;
    drop.AddAreaPointId = currency->ItemID;
    // Coins are counted in points, a hundred to each: a roll of 2 gives 200.
    drop.AddAreaPointCnt = kPointsOfACoin * uint64_t(me.server.roll(1, 3));
    // Gains just the number the message names, so that client and server agree.
    me.gain(currency->ItemID, drop.AddAreaPointCnt);
}

// For the shops and the market.
ON(gifts, giveAreaCoins, Character& me) {
    constexpr std::pair<uint32_t, uint64_t> kGifts[] = {
        {903450001, 26500}, {903450002, 12000}, {903450003, 3}, {903470001, 2}};
    for (auto [tid, count] : kGifts) me.gain(tid, count);
}

}  // namespace halvard::practice
