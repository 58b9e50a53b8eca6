// Using, locking and deleting what a character carries, and buying room for more.

#include "client/net/protocol/inventory.h"
#include "client/data/Codes.h"
#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/storage.h"
#include "client/net/protocol/unit_sync.h"
#include "practice/server/Feature.h"
#include "practice/server/Stage.h"
#include "practice/server/features/Cards.h"
#include "practice/server/features/Crime.h"
#include "practice/server/features/Dungeons.h"
#include "practice/server/features/Gacha.h"
#include "practice/server/features/GachaStorage.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Answers requests about what a character carries: using, locking and deleting things and buying
// slots. Using an item is the largest part: everything that can be refused is checked first, then
// the item is taken, then its effects are applied according to these types and gathered in one
// reply. The values are compared with ItemType in the item table; those without a number follow
// their predecessor, so Mana is 30102 and Elixir 30103. Cool times are kept per character in
// ItemsReadyAt, which is read before an item is used and written after.
enum ItemType : uint32_t {
    ChoiceOfThings = 20401,
    Healing = 30101,
    Mana,
    Elixir,
    HomeScroll = 30312,
    Box = 30904,
    Memoirs = 30905,
    Fortunes = 30911,
    GuildMark = 30906,
    FightPrize = 30991,
    Package = 37000,
    ChoiceOfProducts = 38000
};

// Holds the server time in seconds from which each item may be used again. An item never used
// reads as 0 and is therefore ready.
struct ItemsReadyAt {
    std::map<uint32_t, double> time;  // by Tid
};

// Gathers the goods of all products first and then sets the four lists of the reply as a whole.
// Whatever they held before is replaced, so this has to run before anything that appends to them.
void unpack(Character& me, const std::vector<uint32_t>& products, ResUseItem& reply) {
    Goods goods;
    for (uint32_t product : products) gainProduct(me, *LowDataMgr::GetProductListInfo(product), goods);
    reply.listItemInfo = std::move(goods.items);
    reply.listEquipmentInfo = std::move(goods.pieces);
    reply.listRuneInfo = std::move(goods.runes);
    reply.listJewelInfo = std::move(goods.jewels);
}

// The number alone tells what it is: if the item table knows it, it is an item, otherwise it is
// taken for equipment.
void giveChosen(Character& me, uint32_t thing, ResUseItem& reply) {
    if (LowDataMgr::GetItemInfo(thing))
        reply.listItemInfo.push_back(me.gain(thing, 1));
    else
        reply.listEquipmentInfo.push_back(gainPiece(me, thing));
}

// Tops the experience up to what the level needs in total: with 1,000 of 5,000 he gains 4,000.
// Whoever has that much already gains nothing, and the comparison keeps the unsigned difference
// from wrapping round.
void becomeVeteran(Character& me) {
    constexpr uint32_t kVeteransLevel = 40;
    const uint64_t needed = LowDataMgr::GetExpInfo_Level(kVeteransLevel)->TotalExp;
    if (me.user().ullExp < needed) me.gainExp(needed - me.user().ullExp);
}

bool knows(const Character& me, uint32_t skill) {
    return bool(findBy(me.saved.listCharacterSkillInfo, &CharacterSkillInfo::SkillTid, skill));
}

void beginCoolTime(Character& me, const ItemLowData::ItemInfoInfo& item, ResUseItem& reply) {
    constexpr double lag = 0.2;  // the client's clock may be ahead
    const double seconds = item.UseCoolTime / 1000.;
    // The table counts in milliseconds: 30000 makes 30 seconds, and the server accepts the next
    // use after 29.8.
    me.extra<ItemsReadyAt>().time[item.TID] = me.server.time() + seconds - lag;
    const auto coolTime = reply.ItemCoolTimeinfo = makeRec<ItemCoolTimeInfo>();
    coolTime->cooltime_id = item.TID;
    coolTime->cooltime_duration_sec = item.UseCoolTime;
    // Dates have whole seconds: from one to come it runs in full.
    coolTime->cooltime_reg_dt = Server::date(1);
    coolTime->cooltime_expire_dt = Server::date(1 + seconds);
}

// Equipment, runes and jewels are found by their own number, as each piece has its own lock. Any
// other kind is looked up by table number, so the lock applies to the whole entry of that item.
template <class Reply>
void setLock(Character& me, const auto& request, bool isLocked) {
    using enum eItemType;
    // Sets the lock and yields true through the comma; for a missing thing it yields false and
    // touches nothing, which leads to the refusal below.
    auto lock = [&](const auto& thing) { return thing && (thing->LockType = isLocked, true); };
    const eItemType kind = request._eItemType;
    const bool isHeld = kind == eItemType_Equipment
                            ? lock(carried(me.saved.listEquipmentInfo, request.ullItemGsn))
                        : kind == eItemType_Rune ? lock(carried(me.saved.listRuneInfo, request.ullItemGsn))
                        : kind == eItemType_Jewel
                            ? lock(carried(me.saved.listJewelInfo, request.ullItemGsn))
                            : lock(findBy(me.saved.listItemInfo, &ItemInfo::Tid, request.uiItemTableTID));
    Reply reply;
    reply._eItemType = kind;
    reply.uiItemTableTID = request.uiItemTableTID;
    reply.ullItemGsn = request.ullItemGsn;
    isHeld ? me.send(reply) : me.refuse();
}

// Shared by equipment, runes and jewels; the member pointer says which field of the reply takes
// the removed piece.
template <class Reply, class T>
void deletePiece(Character& me, Records<T>& pieces, uint64_t gsn, Rec<T> Reply::*field) {
    const auto piece = carried(pieces, gsn);
    // A locked piece has to be unlocked before it can be deleted.
    if (!piece || piece->LockType != 0) return me.refuse();
    std::erase(pieces, piece);
    // The piece has left the list, but the local Rec still refers to it, so the reply can show it
    // to the client as removed.
    piece->StateType = PieceState::Removed;
    Reply reply;
    reply.*field = piece;
    me.send(reply);
}

}  // namespace

// Up to the point where the item is taken, nothing has changed and a refusal is free. New
// conditions belong there, because nothing further down gives the item back.
ON_REQUEST(ReqUseItem) {
    const auto item = LowDataMgr::GetItemInfo(request.ItemId);
    if (!item || !item->UsedByInventory || !me.alive()) return me.refuse(NetError::NotUseItem);
    if (me.server.time() < me.extra<ItemsReadyAt>().time[item->TID]) return me.refuse(NetError::ItemCoolTime);
    const uint32_t type = item->ItemType, choice = request.SelectValue_1;
    if ((type == HomeScroll && !mayTravel(me)) || wouldWaste(me, item->TID))
        return me.refuse(NetError::NotUseItem);
    // What these numbers are depends on the type: products in a box, things to choose from, the
    // prizes to draw or the skill a book teaches.
    const auto contents = item->CallFunctionID.ids();
    const bool isChoice = type == ChoiceOfThings || type == ChoiceOfProducts;
    // The choice comes from the client, so it must be one of those this very item offers.
    if (isChoice && !std::ranges::count(contents, choice)) return me.refuse(NetError::NotUseItem);
    const bool isBook = eItemKind(item->CategoryKind) == eItemKind::SkillBook;
    // A known skill would otherwise be added to the list a second time and the book be lost.
    if (isBook && knows(me, contents.front())) return me.refuse(NetError::NotUseItem);
    Guild* guild = type == GuildMark ? guildLedBy(me) : nullptr;
    if (type == GuildMark && !guild) return;
    ResUseItem reply;
    // A number of its own means a unique item, which is removed from its list and goes into the
    // reply. Otherwise one is spent from the ordinary stock.
    if (request.ullItemGsn != 0) {
        reply.UseUniqueItemInfo =
            removeBy(me.saved.listUniqueItemInfo, &UniqueItemInfo::unique_item_gsn, request.ullItemGsn);
        if (!reply.UseUniqueItemInfo) return me.refuse(NetError::NotItemCnt);
        reply.UseUniqueItemInfo->state_type = 1;
    } else {
        if (!me.spend(item->TID, 1)) return me.refuse(NetError::NotItemCnt);
        reply.ItemId = item->TID;
        reply.UseCount = 1;
    }

    // An elixir fills up completely, the others restore a third of the maximum. With 700 of 900
    // points a healing potion would give 1000, which is cut to 900.
    if (type == Healing || type == Elixir)
        me.hp = std::min(me.maxHp, me.hp + me.maxHp / (type == Elixir ? 1 : 3));
    if (type == Mana || type == Elixir)
        me.mp = std::min(me.maxMp, me.mp + me.maxMp / (type == Elixir ? 1 : 3));
    // Only potions are noted among the stage's happenings, and there may be no stage while he is
    // between two.
    if (eItemKind(item->CategoryKind) == eItemKind::Potion && me.stage)
        me.stage->happenings.listUseItemInfo.push_back(
            makeRec<UseItemInfo>(UseItemInfo{.Suid = me.suid, .ItemTid = item->TID}));
    if (type == Box || type == Package) unpack(me, contents, reply);
    if (type == Fortunes || type == FightPrize) drawPrizes(me, contents.front(), reply);
    if (type == ChoiceOfProducts) unpack(me, {choice}, reply);
    if (type == ChoiceOfThings) giveChosen(me, choice, reply);
    // These two are called for every item, whatever its type.
    openCardPack(me, *item, reply);
    openGachaBox(me, *item, reply);
    if (guild) {
        reply.AddGuildMarkId = item->TID;
        guild->info().listAddGuildMarkId.push_back(item->TID);
    }
    if (isBook) {
        reply.CharacterSkillinfo =
            me.saved.listCharacterSkillInfo.emplace_back(makeRec<CharacterSkillInfo>());
        reply.CharacterSkillinfo->SkillTid = contents.front();
    }
    if (item->UseCoolTime) beginCoolTime(me, *item, reply);
    // Sent before the follow-ups below, so the client gets the answer to its request before the
    // home scroll takes the character away or the memoirs raise his experience.
    me.send(reply);
    if (isBook) me.refreshStats();
    Hooks::itemUsed(me, *item);
    if (type == HomeScroll) me.teleport(Server::kHomeStage, startOf(Server::kHomeStage));
    if (type == Memoirs) becomeVeteran(me);
    countForQuests(me, eQuestCompleteType_UseItem, item->TID);
}

ON_REQUEST(ReqItemLock) {
    setLock<ResItemLock>(me, request, true);
}

ON_REQUEST(ReqItemUnlock) {
    setLock<ResItemUnlock>(me, request, false);
}

ON_REQUEST(ReqDeleteEquipment) {
    deletePiece(me, me.saved.listEquipmentInfo, request.Gsn, &ResDeleteEquipment::Equipmentinfo);
}

ON_REQUEST(ReqDeleteRune) {
    deletePiece(me, me.saved.listRuneInfo, request.Gsn, &ResDeleteRune::Runeinfo);
}

ON_REQUEST(ReqDeleteJewel) {
    deletePiece(me, me.saved.listJewelInfo, request.Gsn, &ResDeleteJewel::Jewelinfo);
}

ON_REQUEST(ReqDeleteItem) {
    if (!me.spend(uint32_t(request.ItemId), request.ullItemCnt)) return me.refuse(NetError::NotItemCnt);
    me.send(ResDeleteItem{.ItemId = request.ItemId, .ullItemCnt = request.ullItemCnt});
}

ON_REQUEST(ReqAddUnitSlot) {
    // The slot type is the index, so the order of the rows matters. The member pointer lets the
    // same code raise any of the four counts.
    constexpr struct {
        Opt<uint32_t> UnitSlotInfo::*bought;
        uint32_t mostRow, currencyRow;
    } kKinds[] = {{&UnitSlotInfo::InvenSlotCnt, 10000302, 10000303},  // by eUnitSlotType
                  {&UnitSlotInfo::RuneSlotCnt, 10000302, 10000403},
                  {&UnitSlotInfo::RestoreExpSlotCnt, 10000104, 10000105},
                  {&UnitSlotInfo::RestoreEquipSlotCnt, 10000204, 10000205}};
    // The type comes from the client and is used as an index: with four rows, 0 to 3 are valid.
    if (request.SlotType >= std::size(kKinds)) return me.refuse();
    const auto& [bought, mostRow, currencyRow] = kKinds[request.SlotType];
    // A character who has never bought slots has no record yet.
    if (!me.saved.UnitSlotinfo) me.saved.UnitSlotinfo = makeRec<UnitSlotInfo>();
    ResAddUnitSlot reply;
    // The reply refers to the saved record itself, so the count handed to payForSlots below is the
    // saved one and not a copy.
    reply.UnitSlotinfo = me.saved.UnitSlotinfo;
    const auto paid = payForSlots(me, (*reply.UnitSlotinfo).*bought, request.SlotCnt, mostRow, currencyRow);
    if (!paid) return;
    reply.UseItemId = paid->Tid;
    reply.UseItemCnt = paid->Cnt;
    me.send(reply);
}

}  // namespace halvard::practice
