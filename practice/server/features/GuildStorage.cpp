// The storage of a guild: its goods, its offers to members, its loot, and the division of its money.

#include "practice/server/features/GuildStorage.h"

#include "client/data/ConfigLookups.h"
#include "client/game/rules/guild/GuildStorage.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_storage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Mail.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using enum eItemType;

// Pieces with this mark have left the stock, and the reply carries them so that the client can
// drop them. Receipts and sales stay in their lists with it, which is why handlers have to check
// the state of what they find there.
constexpr uint32_t kGone = 1;  // state_type

// Sets only what the storage records have in common; the caller fills in the rest, including any
// serial.
template <class T>
Rec<T> newRecord(const Guild& guild) {
    const auto record = makeRec<T>();
    record->guild_gsn = guild.gsn();
    record->last_upd_dt = Server::date();
    return record;
}

// Never null: an item that the guild doesn't hold gets an empty stack, which stays in the stock.
// Callers can therefore add to the result or compare its count without a check. The record is
// shared with the list, so a change to it is a change to the stock.
Rec<GuildStorageItemInfo> stackOf(Guild& guild, ResGuildStorageGetTotalList& stock, uint32_t tid) {
    if (const auto held = findBy(stock.listGuildStorageItemInfo, &GuildStorageItemInfo::item_id, tid))
        return held;
    const auto stack = stock.listGuildStorageItemInfo.emplace_back(newRecord<GuildStorageItemInfo>(guild));
    stack->item_id = tid;
    stack->guild_storage_reg_dt = Server::date();
    return stack;
}

// The reply gets the records of the change.
void store(Guild& guild, ResGuildStorageGetTotalList& stock, const GuildGood& good, auto& reply) {
    // A new serial each time, so a piece that leaves the stock and returns is known by another one
    // afterwards.
    const uint64_t gsn = guild.server.newSerial();
    if (good.kind == eItemType_Item) {
        // Items pile up on one stack per id, and the reply gets the whole stack with its new
        // total, not the amount added. The other kinds get a record for each call, whatever the
        // count says.
        const auto stack = stackOf(guild, stock, good.tid);
        stack->ullItemCount += good.count;
        reply.listGuildStorageItemInfo.push_back(stack);
    } else if (good.kind == eItemType_Equipment) {
        const auto piece = newRecord<GuildStorageEquipmentInfo>(guild);
        piece->equipment_gsn = gsn, piece->equipment_id = good.tid, piece->enchant_grade = good.enchant;
        stock.listGuildStorageEquipmentInfo.push_back(piece);
        reply.listGuildStorageEquipmentInfo.push_back(piece);
    } else if (good.kind == eItemType_Rune) {
        const auto rune = newRecord<GuildStorageRuneInfo>(guild);
        rune->rune_gsn = gsn, rune->rune_id = good.tid;
        stock.listGuildStorageRuneInfo.push_back(rune);
        reply.listGuildStorageRuneInfo.push_back(rune);
    } else if (good.kind == eItemType_Jewel) {
        const auto jewel = newRecord<GuildStorageGemInfo>(guild);
        jewel->gem_gsn = gsn, jewel->gem_id = good.tid, jewel->enchant_grade = good.enchant;
        stock.listGuildStorageGemInfo.push_back(jewel);
        reply.listGuildStorageGemInfo.push_back(jewel);
    }
}

// A flag of its own, because an empty stock doesn't tell whether the first goods were never given
// or have all been used up.
struct Opened {
    bool isDone = false;
    FIELDS(Opened, isDone)
};

// With gifts a guild owns something of every kind, and has just beaten the bone king.
ResGuildStorageGetTotalList& stockOf(Guild& guild) {
    // The fields are kind, id, count and enchantment, so the first equipment is one piece at grade
    // 3.
    constexpr GuildGood kFirstGoods[] = {{eItemType_Item, kMoney, 12000},
                                         {eItemType_Item, 901000001, 5},
                                         {eItemType_Item, 901000003, 12},
                                         {eItemType_Item, 902100061, 30},
                                         {eItemType_Item, 902100062, 8},
                                         {eItemType_Equipment, 902100002, 1, 3},
                                         {eItemType_Equipment, 902100012, 1, 1},
                                         {eItemType_Equipment, 902100004},
                                         {eItemType_Rune, 902100041},
                                         {eItemType_Rune, 902100044},
                                         {eItemType_Jewel, 902100031},
                                         {eItemType_Jewel, 902100032}};
    auto& stock = guild.extra<ResGuildStorageGetTotalList>();
    // The flag is set before anything is stored, so the goods come once only. With gifts switched
    // off the exchange isn't reached and the flag stays as it was; the goods then follow on the
    // first call after gifts are switched on.
    if (!guild.server.settings.gifts || std::exchange(guild.extra<Opened>().isDone, true)) return stock;
    // store needs a reply to write to, but nobody is waiting for this one, so it is dropped.
    ResGuildStorageItemDelete nobody;
    for (const GuildGood& good : kFirstGoods) store(guild, stock, good, nobody);
    constexpr uint32_t kBoneKing = 14005;
    KillShares shares;
    // Made-up shares that differ for each member: the first one playing gets 7 + 11 = 18, the
    // second 29, the third 40.
    for (uint32_t part = 7; const Character* member : guild.playing())
        shares.emplace_back(member, part += 11);
    leaveLoot(guild, kBoneKing, {{eItemType_Equipment, 902100014}, {eItemType_Item, 901000005, 2}}, shares);
    return stock;
}

ResGuildStorageGetSellList& salesOf(Guild& guild) {
    return guild.extra<ResGuildStorageGetSellList>();
}

// So many of a good out of the stock; none if it holds fewer.
std::optional<GuildGood> take(Guild& guild, const auto& request, auto& reply) {
    auto& stock = stockOf(guild);
    // Works for the three kinds that are kept piece by piece. The members to compare and to read
    // come in as pointers, and the result is empty if no piece has the serial.
    const auto takePiece = [&](auto& pieces, auto gsn, auto tid, auto& changed) -> std::optional<GuildGood> {
        const auto piece = removeBy(pieces, gsn, request.gsn);
        if (!piece) return {};
        piece->state_type = kGone;
        changed.push_back(piece);
        GuildGood good{.kind = request.kind, .tid = (*piece).*tid};
        // Rune records have no grade, so this line is compiled only for the kinds that do.
        if constexpr (requires { piece->enchant_grade; }) good.enchant = piece->enchant_grade;
        return good;
    };
    switch (request.kind) {
        case eItemType_Equipment:
            return takePiece(stock.listGuildStorageEquipmentInfo, &GuildStorageEquipmentInfo::equipment_gsn,
                             &GuildStorageEquipmentInfo::equipment_id, reply.listGuildStorageEquipmentInfo);
        case eItemType_Rune:
            return takePiece(stock.listGuildStorageRuneInfo, &GuildStorageRuneInfo::rune_gsn,
                             &GuildStorageRuneInfo::rune_id, reply.listGuildStorageRuneInfo);
        case eItemType_Jewel:
            return takePiece(stock.listGuildStorageGemInfo, &GuildStorageGemInfo::gem_gsn,
                             &GuildStorageGemInfo::gem_id, reply.listGuildStorageGemInfo);
        default: {
            // Items go by id and count, and their serial is ignored. An id that the guild never
            // held yields an empty stack, which fails the next check. Taking 8 out of 30 leaves
            // 22, and the reply carries the stack with 22. A stack that falls to 0 stays in the
            // list, so the client hears of that too.
            const auto stack = stackOf(guild, stock, request.tid);
            if (request.count == 0 || stack->ullItemCount < request.count) return {};
            stack->ullItemCount -= request.count;
            reply.listGuildStorageItemInfo.push_back(stack);
            return GuildGood{.tid = request.tid, .count = request.count};
        }
    }
}

// The requests to delete and to sell name their fields differently; this gives take one shape for
// both. Pieces are found by gsn, items by tid and count.
struct Wanted {
    eItemType kind;
    uint64_t gsn;
    uint32_t tid;
    uint64_t count;
};

// All or nothing: if the balance is too small, it stays untouched. The caller has to send the new
// balance itself.
bool pay(Guild& guild, uint32_t currency, uint64_t amount) {
    const auto balance = stackOf(guild, stockOf(guild), currency);
    if (balance->ullItemCount < amount) return false;
    balance->ullItemCount -= amount;
    return true;
}

// Copies what offers, purchases and settlements tell of the good.
template <class To>
Rec<To> dealOf(const GuildStorageSellInfo& sale) {
    const auto deal = makeRec<To>();
    deal->guild_storage_sell_gsn = sale.guild_storage_sell_gsn;
    deal->guild_gsn = sale.guild_gsn;
    deal->item_type = sale.item_type;
    deal->item_id = sale.item_id;
    deal->enchant_grade = sale.enchant_grade;
    deal->ullItemCount = sale.ullItemCount;
    deal->purchase_item_id = sale.purchase_item_id;
    deal->ullPurchasePrice = sale.ullPurchasePrice;
    deal->sell_reg_dt = sale.sell_reg_dt;
    // The time of the purchase or settlement, while sell_reg_dt above remains that of the offer.
    deal->list_reg_dt = Server::date();
    return deal;
}

// Doesn't touch the stock. A good that the guild owns has to be taken out first, as the sell
// request does; the absent master's offers come from nowhere. The price is for the whole lot: 120
// buys all ten of his first item.
Rec<GuildStorageSellInfo> offer(Guild& guild, const GuildGood& good, uint64_t price) {
    const auto sale =
        salesOf(guild).listGuildStorageSellInfo.emplace_back(newRecord<GuildStorageSellInfo>(guild));
    sale->guild_storage_sell_gsn = guild.server.newSerial();
    sale->item_type = uint32_t(good.kind);
    sale->item_id = good.tid;
    sale->enchant_grade = good.enchant;
    sale->ullItemCount = good.count;
    sale->purchase_item_id = uint32_t(LowDataMgr::GetConfigValue("GuildStorageItemSellPriceItemID"));
    sale->ullPurchasePrice = price;
    sale->sell_reg_dt = Server::date();
    return sale;
}

GuildGood goodOf(const GuildStorageSellInfo& sale) {
    return {eItemType(*sale.item_type), sale.item_id, sale.ullItemCount, sale.enchant_grade};
}

// Finds sales in any state, also sold, cancelled or settled ones, because none leaves the list.
// Null if the serial is unknown.
Rec<GuildStorageSellInfo> saleOf(Guild& guild, uint64_t gsn) {
    return findBy(salesOf(guild).listGuildStorageSellInfo, &GuildStorageSellInfo::guild_storage_sell_gsn,
                  gsn);
}

// A master whom nobody plays always has something for the members.
void offerAsAbsentMaster(Guild& guild) {
    constexpr std::pair<GuildGood, uint64_t> kOffers[] = {{{eItemType_Item, 901000001, 10}, 120},
                                                          {{eItemType_Equipment, 902100003, 1, 2}, 900},
                                                          {{eItemType_Rune, 902100043}, 450},
                                                          {{eItemType_Jewel, 902100031}, 600}};
    const auto& sales = salesOf(guild).listGuildStorageSellInfo;
    // One open offer is enough to hold back new ones. Once the last is gone, the next request for
    // the list puts up all four again.
    if (!guild.server.settings.gifts || guild.server.character(*guild.info().MasterGsn) ||
        std::ranges::any_of(sales, [](const auto& sale) { return UIGuildHelper::isOnOffer(*sale); }))
        return;
    for (const auto& [good, price] : kOffers) offer(guild, good, price);
}

// One of the companions in the guild needs just that.
void findBuyer(Guild& guild, uint64_t sale) {
    constexpr double kThought = 10;
    // The guild and the sale are captured by serial and looked up again when the time comes, since
    // a reference to the guild might not outlive the wait.
    guild.server.after(kThought, [&server = guild.server, gsn = guild.gsn(), sale] {
        Guild* const guild = findGuild(server, gsn);
        const auto offered = guild ? saleOf(*guild, sale) : nullptr;
        if (!offered) return;
        for (Character* member : guild->playing()) {
            if (!isCompanion(*member)) continue;
            // The companion gets the price first, because the purchase takes it out of its own
            // goods like anyone else's.
            member->gain(offered->purchase_item_id, offered->ullPurchasePrice);
            // Goes through the ordinary request, so that the sale is checked, marked and recorded
            // as for a player. The return ends the search at the first companion.
            return member->client->receive(ReqGuildStorageItemBuy{.Gsn = sale});
        }
    });
}

// Fills the one field of the reply that matches the kind; the others stay unset.
void hand(Character& me, const GuildGood& good, ResGuildStorageItemBuy& reply) {
    if (good.kind == eItemType_Item) reply.AddItemInfo = me.gain(good.tid, good.count);
    if (good.kind == eItemType_Equipment) reply.AddEquipmentInfo = gainPiece(me, good.tid, good.enchant);
    if (good.kind == eItemType_Rune) reply.AddRuneInfo = gainRune(me, good.tid);
    if (good.kind == eItemType_Jewel) reply.AddJewelInfo = gainJewel(me, good.tid);
}

// Who did how much for each kill
struct KillRecords {
    std::vector<ResGuildMonsterContributionUnitList> all;

    std::string save() const {
        // Each record becomes a text of its own, and the texts then form one JSON array. restore
        // undoes the two steps in reverse.
        std::vector<std::string> texts;
        for (const auto& one : all) texts.push_back(toSaved(one));
        return toJson(texts);
    }
    void restore(const std::string& text) {
        const auto texts = fromJson<std::vector<std::string>>(text, "the kills of a guild");
        // A text that can't be read counts as an empty list, so the guild goes on without its old
        // kills. Records are added to those already there.
        for (const auto& one : texts.value_or(std::vector<std::string>())) fromSaved(one, all.emplace_back());
    }
};

}  // namespace

// The goods don't enter the stock here. They wait in the list of receipts until somebody of
// sufficient rank asks for them, and the receive request then stores them. The returned records
// are the listed ones, for the caller to announce.
Records<GuildStorageAcquireInfo> awaitReceipt(Guild& guild, uint32_t monster,
                                              const std::vector<GuildGood>& goods, uint64_t kill) {
    Records<GuildStorageAcquireInfo> gained;
    for (const GuildGood& good : goods) {
        const auto won = gained.emplace_back(newRecord<GuildStorageAcquireInfo>(guild));
        won->guild_storage_acquire_gsn = guild.server.newSerial();
        won->drop_monster_id = monster;
        won->monster_contribution_gsn = kill;
        won->item_type = uint32_t(good.kind);
        won->item_id = good.tid;
        won->ullItemCount = good.count;
        won->enchant_grade = good.enchant;
        won->item_reg_dt = Server::date();
        // Taken directly and not through stockOf, which itself gets here by way of leaveLoot when
        // it gives the first goods.
        guild.extra<ResGuildStorageGetTotalList>().listGuildStorageAcquireInfo.push_back(won);
    }
    return gained;
}

// Records a kill under a new serial in three places: the list of kills, the shares of the members,
// and the receipts for the loot. That serial is how the client gets from a receipt to the kill and
// from there to who took part.
void leaveLoot(Guild& guild, uint32_t monster, const std::vector<GuildGood>& loot, const KillShares& shares,
               bool isOfDungeon) {
    const auto kill = makeRec<GuildMonsterContributionInfo>();
    kill->monster_contribution_gsn = guild.server.newSerial();
    kill->guild_gsn = guild.gsn();
    kill->monster_id = monster;
    kill->list_reg_dt = Server::date();
    guild.extra<ResGuildMonsterContributionList>().GuildMonsterContributionInfoList.push_back(kill);

    auto& members = guild.extra<KillRecords>().all.emplace_back();
    members.ullGuildMonsterContributionGsn = kill->monster_contribution_gsn;
    for (const auto& [member, share] : shares)
        members.GuildMonsterContributionUnitInfoList.push_back(makeRec<GuildMonsterContributionUnitInfo>(
            GuildMonsterContributionUnitInfo{.ullCuid = member->cuid(),
                                             .uiCid = member->tid,
                                             .eGuildPosition = EGuildPosition(rankOf(*member)),
                                             .strNickname = member->name,
                                             .uiContribution = share}));

    // The kill is announced before the loot, whose receipts refer to it by serial.
    guild.sendAll(NotiGuildMonsterContributionInfo{.GuildMonsterContributionInfo = kill});
    guild.sendAll(NotiGuildStorageAcquireInfoList{
        .GuildStorageAcquireInfolist = awaitReceipt(guild, monster, loot, kill->monster_contribution_gsn),
        .bIsGuildInstanceDungeonKillBoss = isOfDungeon});
}

ON_REQUEST(ReqGuildStorageGetTotalList) {
    Guild* guild = guildOf(me);
    guild ? me.send(stockOf(*guild)) : me.refuse();
}

ON_REQUEST(ReqGuildStorageGetSellList) {
    Guild* guild = guildOf(me);
    if (!guild) return me.refuse();
    // Done before sending, so that the new offers are already in the reply.
    offerAsAbsentMaster(*guild);
    me.send(salesOf(*guild));
}

ON_REQUEST(ReqGuildStorageGetSellHistoryList) {
    Guild* guild = guildOf(me);
    guild ? me.send(guild->extra<ResGuildStorageGetSellHistoryList>()) : me.refuse();
}

ON_REQUEST(ReqGuildMonsterContributionList) {
    Guild* guild = guildOf(me);
    guild ? me.send(guild->extra<ResGuildMonsterContributionList>()) : me.refuse();
}

ON_REQUEST(ReqGuildMonsterContributionUnitList) {
    Guild* guild = guildOf(me);
    if (!guild) return me.refuse();
    // The client names a kill by the serial that it got with the list of kills; one that isn't
    // found is refused.
    for (const auto& kill : guild->extra<KillRecords>().all)
        if (kill.ullGuildMonsterContributionGsn == request.ullGuildMonsterContributionGsn)
            return me.send(kill);
    me.refuse();
}

ON_REQUEST(ReqGuildStorageAcquireReceive) {
    // The only request here that names a rank; the others leave it to the default of guildLedBy.
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    auto& stock = stockOf(*guild);
    ResGuildStorageAcquireReceive reply;
    for (const uint64_t gsn : request.Gsn) {
        const auto won = findBy(stock.listGuildStorageAcquireInfo,
                                &GuildStorageAcquireInfo::guild_storage_acquire_gsn, gsn);
        // Receipts that are unknown or already used are passed over, and the rest still go
        // through. Since the mark is set before the goods are stored, a serial that is listed
        // twice counts once. The request is refused only if nothing was left to receive.
        if (!won || won->state_type != 0) continue;
        won->state_type = kGone;
        reply.GuildStorageAcquireinfo.push_back(won);
        store(*guild, stock,
              {eItemType(*won->item_type), won->item_id, won->ullItemCount, won->enchant_grade}, reply);
    }
    reply.GuildStorageAcquireinfo.empty() ? me.refuse() : me.send(reply);
}

ON_REQUEST(ReqGuildStorageItemDelete) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    ResGuildStorageItemDelete reply;
    const Wanted wanted{eItemType(*request.ItemType), request.ItemGsn, request.ItemTid, request.ullItemCount};
    // The good that take returns is dropped, and that is the deletion; the reply already holds the
    // changed records.
    take(*guild, wanted, reply) ? me.send(reply) : me.refuse();
}

ON_REQUEST(ReqGuildStorageItemSell) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    ResGuildStorageItemSell reply;
    const Wanted wanted{eItemType(*request.ItemType), request.ullItemGsn, request.ItemTid,
                        request.ullItemCount};
    // The good leaves the stock before it is offered, so the same piece can't be sold twice or
    // used while it is on offer. The reply thus carries both the change to the stock and the new
    // sale.
    const auto good = take(*guild, wanted, reply);
    if (!good) return me.refuse();
    reply.AddGuildStorageSellInfo = offer(*guild, *good, request.ullCostItemCnt);
    me.send(reply);
    findBuyer(*guild, reply.AddGuildStorageSellInfo->guild_storage_sell_gsn);
}

ON_REQUEST(ReqGuildStorageItemSellCancel) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    const auto sale = saleOf(*guild, request.Gsn);
    if (!sale || !UIGuildHelper::isOnOffer(*sale)) return me.refuse();
    // The sale stays in the list with this mark, and its good goes back into the stock. A piece
    // returns under a new serial, an item onto its old stack.
    sale->state_type = kGone;
    ResGuildStorageItemSellCancel reply{.AddGuildStorageSellInfo = sale};
    store(*guild, stockOf(*guild), goodOf(*sale), reply);
    me.send(reply);
}

ON_REQUEST(ReqGuildStorageItemBuy) {
    constexpr uint32_t kSold = 1;
    Guild* guild = guildOf(me);
    const auto sale = guild ? saleOf(*guild, request.Gsn) : nullptr;
    if (!sale || !UIGuildHelper::isOnOffer(*sale)) return me.refuse();
    ResGuildStorageItemBuy reply{.UseItemInfo = me.spend(sale->purchase_item_id, sale->ullPurchasePrice)};
    // Checked before the sale is marked, so a buyer who can't pay leaves it on offer for others.
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    // The guild has no money from this yet. The price is only credited when the proceeds are
    // collected with ReqGuildStorageItemSellAddfare.
    sale->sell_type = sale->addfare_type = kSold;
    const auto purchase = dealOf<GuildStorageSellHistoryInfo>(*sale);
    purchase->buyer_gsn = me.cuid();
    guild->extra<ResGuildStorageGetSellHistoryList>().listGuildStorageSellHistoryInfo.push_back(purchase);
    reply.GuildStorageSellinfo = sale;
    reply.GuildStorageSellHistoryinfo = purchase;
    hand(me, goodOf(*sale), reply);
    me.send(reply);
}

ON_REQUEST(ReqGuildStorageItemSellAddfare) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    const auto sale = saleOf(*guild, request.Gsn);
    if (!sale || !isUnsettled(*sale)) return me.refuse();
    const uint64_t proceeds = UIGuildHelper::proceedsOf(sale->ullPurchasePrice);
    sale->state_type = kGone;
    const auto settled = dealOf<GuildStorageAddfareInfo>(*sale);
    settled->ullAddfarePrice = proceeds;
    // The commission is whatever the proceeds leave of the price, so the two add up to it exactly,
    // however the proceeds are rounded.
    settled->total_commission = sale->ullPurchasePrice - proceeds;
    guild->extra<ResGuildStorageGetSellHistoryList>().listGuildStorageAddfareInfo.push_back(settled);
    // The proceeds go to the currency that the sale was made in, on a new stack if the guild has
    // none of it.
    const auto balance = stackOf(*guild, stockOf(*guild), sale->purchase_item_id);
    balance->ullItemCount += proceeds;
    me.send(ResGuildStorageItemSellAddfare{.AddGuildStorageSellInfo = sale,
                                           .AddGuildStorageItemInfo = balance,
                                           .AddGuildStorageAddfareInfo = settled});
}

ON_REQUEST(ReqGuildStorageProfitDistribution) {
    constexpr uint32_t kShareMail = 40301;
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    const auto currency = uint32_t(request.ItemTid);
    std::vector<uint64_t> members = request.listGsn;
    std::erase_if(members, [&](uint64_t member) { return !guild->member(member); });  // has left meanwhile
    // Worked out after those who left are struck off, so that the guild doesn't pay for them.
    const GuildDivision division = UIGuildHelper::divisionOf(request.ullItemCount, members.size());
    // The order matters: pay takes the money as soon as it is called, so a division that shares
    // out nothing has to be ruled out first.
    if (division.shared == 0 || !pay(*guild, currency, division.cost()))
        return me.refuse(NetError::NotItemCnt);
    me.send(ResGuildStorageProfitDistribution{.GuildStorageIteminfo =
                                                  stackOf(*guild, stockOf(*guild), currency)});
    for (const uint64_t member : members)
        if (Character* one = me.server.character(member))
            one->send(NotiGuildStoragedistribution{
                .Guildinfo = guild->data.Guildinfo,
                .Mailinfo = sendMail(*one, kShareMail, eItemType_Item, currency, request.ullItemCount)});
}

ON_REQUEST(ReqGuildStorageAddSlot) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    const auto currency = uint32_t(LowDataMgr::GetConfigValue("GuildStorageSlotBuyCostItemID"));
    const auto price = uint64_t(LowDataMgr::GetConfigValue("GuildStorageSlotBuyCostItemCount"));
    // A reference into the guild's info, so the reply below already shows the new number.
    Opt<uint32_t>& bought = guild->info().guild_storage_slot_cnt;
    // Reaching the limit exactly is allowed. The test comes before the payment, so a refused
    // request costs nothing.
    if (bought + request.AddSlotCnt > uint64_t(LowDataMgr::GetConfigValue("GuildStorageSlotExpansionCount")))
        return me.refuse();
    // The configured price is for one slot: three slots cost three times as much.
    if (!pay(*guild, currency, price * request.AddSlotCnt)) return me.refuse(NetError::NotItemCnt);
    bought += uint32_t(request.AddSlotCnt);
    me.send(ResGuildStorageAddSlot{.GuildInfo = guild->data.Guildinfo,
                                   .GuildStorageItemInfo = stackOf(*guild, stockOf(*guild), currency)});
}

}  // namespace halvard::practice
