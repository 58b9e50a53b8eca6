// The guild's storage and its market.

#include <unordered_set>

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/MailStore.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/items.h"
#include "client/services/RedDotManager.h"
#include "engine/text/Format.h"

namespace halvard {

namespace {

// Takes the four lists of goods that several replies have in common.
void updateGuildStock(const auto& reply) {
    // Works for any reply that has the four lists under these names; one that lacks a list will
    // not compile.
    const auto storage = GuildStorageStore::instance();
    for (const auto& piece : reply.listGuildStorageEquipmentInfo)
        storage->AddGuildStorageEquipmentInfo(piece);
    for (const auto& jewel : reply.listGuildStorageGemInfo) storage->AddGuildStorageGemInfo(jewel);
    for (const auto& stack : reply.listGuildStorageItemInfo) storage->AddGuildStorageItemInfo(stack);
    for (const auto& rune : reply.listGuildStorageRuneInfo) storage->AddGuildStorageRuneInfo(rune);
    // Callers that change more than the stock do so before calling, so that this single event
    // covers everything.
    fire(GuildDataUpdateEvent);
}

// All of a list. What is new since it came last gets a badge.
template <class T>
void takeGuildList(Records<T>& held, const Records<T>& list, auto key, void (*markAsNew)(uint64_t),
                   bool wasHeld) {
    // The ids held until now. With 1 and 2 held and a new list of 2 and 3, only 3 is marked, and 1
    // is gone without further notice.
    std::unordered_set<uint64_t> known;
    // The exchange stores the new list and hands back the old one, which lives until the loop is
    // done. The ids must be taken from the old list, or nothing would ever look new.
    for (const auto& record : std::exchange(held, list)) known.insert((*record).*key);
    // The first list only fills the store. Marking it would put a badge on everything the guild
    // already owns.
    if (!wasHeld) return;
    for (const auto& record : list)
        if (!known.contains((*record).*key)) markAsNew((*record).*key);
}

// In the colour of its grade; empty without a row, and none for what is no item.
std::optional<std::string> nameOfGuildLoot(const GuildStorageAcquireInfo& loot) {
    using namespace LowDataMgr;
    // One lambda for four tables: the row's type follows from the lookup, and the member pointer
    // says which column holds the id of the name.
    const auto name = []<class T>(Row<T> row, uint32_t T::*text) {
        return row ? UILogic::GetGradeName(row->ItemGrade, GetLocale((*row).*text)) : "";
    };
    switch (eItemType(*loot.item_type)) {
        case eItemType::eItemType_Equipment:
            return name(GetEquipInfo(loot.item_id), &EquipLowData::EquipInfoInfo::ItemName);
        case eItemType::eItemType_Item:
            return name(GetItemInfo(loot.item_id), &ItemLowData::ItemInfoInfo::ItemName);
        case eItemType::eItemType_Rune:
            // Runes have their rows in the soul table.
            return name(GetSoulInfoInfo(loot.item_id), &SoulLowData::SoulInfoInfo::Name);
        case eItemType::eItemType_Jewel:
            return name(GetJewelInfoInfo(loot.item_id), &JewelLowData::JewelInfoInfo::JewelName);
        default:
            // Not the same as an empty name: the caller skips this loot, whereas loot whose row is
            // missing still gets its line.
            return std::nullopt;
    }
}

void BossKillMessageShow(const NotiGuildStorageAcquireInfoList& notice) {
    constexpr uint32_t inDungeon = 19000168, inField = 19000166;
    // Chosen once, since the flag belongs to the whole notice and not to a single piece of loot.
    const std::string format = GetLocale(notice.bIsGuildInstanceDungeonKillBoss ? inDungeon : inField);
    for (const auto& loot : notice.GuildStorageAcquireInfolist) {
        const auto item = nameOfGuildLoot(*loot);
        if (!item) continue;
        const auto boss = LowDataMgr::GetEnemyInfo(loot->drop_monster_id);
        // An unknown monster leaves its name empty, and the line is still shown.
        const std::string bossName = boss ? GetLocale(boss->Name) : "";
        ChatStore::instance()->AddSystemChatting(formatText(format, bossName, *item, *loot->ullItemCount),
                                                 false);
    }
}

}  // namespace

HANDLER(OnGuildStorageGetTotalList, ResGuildStorageGetTotalList) {
    const auto storage = GuildStorageStore::instance();
    // Replaced outright, without badges for what is new.
    storage->listGuildStorageAcquireInfo = message->listGuildStorageAcquireInfo;
    // Read and set once for all four lists. If each call did the exchange itself, the first reply
    // would already look like a second one from the next list on, and those goods would all be
    // marked.
    const bool wasHeld = std::exchange(storage->hasStock, true);
    takeGuildList(storage->listGuildStorageEquipmentInfo, message->listGuildStorageEquipmentInfo,
                  &GuildStorageEquipmentInfo::equipment_gsn,
                  RedDotManager::OnEventAddGuildStorageEquipmentInfo, wasHeld);
    // Stacks are known by their item id, so a changed count does not make one new. The other three
    // lists go by the id of the single piece.
    takeGuildList(storage->listGuildStorageItemInfo, message->listGuildStorageItemInfo,
                  &GuildStorageItemInfo::item_id, RedDotManager::OnEventAddGuildStorageItemInfo, wasHeld);
    takeGuildList(storage->listGuildStorageGemInfo, message->listGuildStorageGemInfo,
                  &GuildStorageGemInfo::gem_gsn, RedDotManager::OnEventAddGuildStorageGemInfo, wasHeld);
    takeGuildList(storage->listGuildStorageRuneInfo, message->listGuildStorageRuneInfo,
                  &GuildStorageRuneInfo::rune_gsn, RedDotManager::OnEventAddGuildStorageRuneInfo, wasHeld);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildStorageGetSellList, ResGuildStorageGetSellList) {
    const auto storage = GuildStorageStore::instance();
    // The old value of hasSales is passed on while the flag is being set, so the first list of
    // sales marks nothing.
    takeGuildList(storage->listGuildStorageSellInfo, message->listGuildStorageSellInfo,
                  &GuildStorageSellInfo::guild_storage_sell_gsn,
                  RedDotManager::OnEventAddGuildStorageSellInfo, std::exchange(storage->hasSales, true));
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildStorageGetSellHistoryList, ResGuildStorageGetSellHistoryList) {
    const auto storage = GuildStorageStore::instance();
    storage->listGuildStorageSellHistoryInfo = message->listGuildStorageSellHistoryInfo;
    storage->listGuildStorageAddfareInfo = message->listGuildStorageAddfareInfo;
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildStorageAcquireInfoList, NotiGuildStorageAcquireInfoList) {
    for (const auto& won : message->GuildStorageAcquireInfolist)
        GuildStorageStore::instance()->AddGuildStorageAcquireInfo(won);
    fire(GuildDataUpdateEvent);
    // The chat lines come last, after the store is filled and listeners have been told.
    BossKillMessageShow(*message);
}

HANDLER(OnGuildStorageAcquireReceive, ResGuildStorageAcquireReceive) {
    // Merged first, because updateGuildStock ends by firing the event.
    for (const auto& won : message->GuildStorageAcquireinfo)
        GuildStorageStore::instance()->AddGuildStorageAcquireInfo(won);
    updateGuildStock(*message);
}

HANDLER(OnGuildStorageItemDelete, ResGuildStorageItemDelete) {
    updateGuildStock(*message);
}

HANDLER(OnGuildStorageItemSell, ResGuildStorageItemSell) {
    // The sale is stored before the stock that it changes, so listeners never see the goods gone
    // without their sale.
    GuildStorageStore::instance()->AddGuildStorageSellInfo(message->AddGuildStorageSellInfo);
    updateGuildStock(*message);
}

HANDLER(OnGuildStorageItemSellCancel, ResGuildStorageItemSellCancel) {
    // A cancelled sale is not erased here. Its returned record is merged like a new one, and the
    // stock follows.
    GuildStorageStore::instance()->AddGuildStorageSellInfo(message->AddGuildStorageSellInfo);
    updateGuildStock(*message);
}

HANDLER(OnGuildStorageItemBuy, ResGuildStorageItemBuy) {
    // What the player receives goes to his own goods; the records after it update the guild's side
    // of the same purchase.
    gain(message->AddEquipmentInfo, message->AddItemInfo, message->AddJewelInfo, message->AddRuneInfo);
    const auto storage = GuildStorageStore::instance();
    // This reply carries single records and not lists, so updateGuildStock cannot be used and the
    // event has to be fired here.
    storage->AddGuildStorageEquipmentInfo(message->GuildStorageEquipmentInfo);
    storage->AddGuildStorageGemInfo(message->GuildStorageGemInfo);
    storage->AddGuildStorageItemInfo(message->GuildStorageItemInfo);
    storage->AddGuildStorageRuneInfo(message->GuildStorageRuneInfo);
    storage->AddGuildStorageSellHistoryInfo(message->GuildStorageSellHistoryinfo);
    storage->AddGuildStorageSellInfo(message->GuildStorageSellinfo);
    spend(message->UseItemInfo);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildStorageItemSellAddfare, ResGuildStorageItemSellAddfare) {
    const auto storage = GuildStorageStore::instance();
    storage->AddGuildStorageAddfareInfo(message->AddGuildStorageAddfareInfo);
    storage->AddGuildStorageItemInfo(message->AddGuildStorageItemInfo);
    storage->AddGuildStorageSellInfo(message->AddGuildStorageSellInfo);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildStorageAddSlot, ResGuildStorageAddSlot) {
    // The guild's own record comes back along with an item of its storage, and both must be stored
    // before the event.
    GuildStore::instance()->AddGuildInfo(message->GuildInfo);
    GuildStorageStore::instance()->AddGuildStorageItemInfo(message->GuildStorageItemInfo);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildStorageProfitDistribution, ResGuildStorageProfitDistribution) {
    GuildStorageStore::instance()->AddGuildStorageItemInfo(message->GuildStorageIteminfo);
    fire(GuildDataUpdateEvent);
}

HANDLER(OnNotiGuildStoragedistribution, NotiGuildStoragedistribution) {
    GuildStore::instance()->AddGuildInfo(message->Guildinfo);
    // The mail is wrapped in a list of one. Only MailUpdateEvent follows, although the guild's
    // record was merged as well.
    MailStore::instance()->AddUnitMailInfo({message->Mailinfo});
    fire(MailUpdateEvent);
}

}  // namespace halvard
