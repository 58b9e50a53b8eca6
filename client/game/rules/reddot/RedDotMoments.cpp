// Which rules hear of each thing that happens.

#include "client/base/Singletons.h"
#include "client/data/Codes.h"
#include "client/net/protocol/items.h"
#include "client/services/RedDotManager.h"

namespace halvard::RedDotManager {
namespace {

using enum ERedDotEvents;
using enum ERedDotPoints;

// Carries the state of one inventory visit between the separate open, tab and close calls.
struct InventoryVisit : Singleton<InventoryVisit> {
    bool IsInventoryRuneTab = false;  // it has shown since the inventory was opened
};

// Runs the rules in the order written, without an id, so this suits changes that concern no single
// thing.
void update(std::initializer_list<ERedDotEvents> events) {
    for (ERedDotEvents event : events) UpdateEvent(event);
}

// Any tab but the right one counts as leaving it, even if it was never shown.
void showsIf(ERedDotEvents event, bool shows) {
    (shows ? CheckEvent : DisableEvent)(event);
}

void leaveGeneralTabs() {
    DisableEvent(GET_NEW_EQUIP);
    DisableEvent(GET_NEW_ITEM);
}

}  // namespace

// clang-format off

// Inventory

void OnEventInventoryPanelOpen() {
    // Without this reset, a rune tab seen on an earlier visit would make the next close put out
    // new runes the player has not seen.
    InventoryVisit::instance().IsInventoryRuneTab = false;
    // Opening asks for the same checks as a sale, so a rule added to that list runs at both
    // moments.
    OnEventSellComplete();
}

void OnEventInventoryPanelClose() {
    // Equipment and items count as seen on every close; runes only if their tab was shown, which
    // the next call checks.
    leaveGeneralTabs();
    OnEventInventoryTabNormal();
}

void OnEventInventoryTabNormal() {
    // The flag stays set, so a later return to this tab or the close repeats the call.
    if (InventoryVisit::instance().IsInventoryRuneTab) DisableEvent(GET_NEW_RUNE);
}

void OnEventInventoryTabRune() {
    InventoryVisit::instance().IsInventoryRuneTab = true;
    // Switching to runes is also the moment at which the other two tabs are left.
    leaveGeneralTabs();
}

void OnEventInvenObjectClick(eItemType type, uint32_t Tid, uint64_t Gsn) {
    using enum eItemType;
    // Equipment and runes are known by Gsn, items by Tid, matching the ids with which they were
    // added. Other types do nothing.
    if (type == eItemType_Equipment) RemoveEventAction(GET_NEW_EQUIP, HUD_INVENTORY_ITEM_EQUIP, Gsn);
    if (type == eItemType_Item) RemoveEventAction(GET_NEW_ITEM, HUD_INVENTORY_ITEM_ITEM, Tid);
    if (type == eItemType_Rune) RemoveEventAction(GET_NEW_RUNE, HUD_INVENTORY_ITEM_RUNE, Gsn);
}

void OnEventCreateInventory() { update({GET_NEW_EQUIP, GET_NEW_ITEM, GET_NEW_RUNE}); }

void OnEventSellComplete() {
    // Rules that depend on what the inventory holds; the badges for new things are not among them.
    update({EQUIP_WEAR, RUNE_WEAR, GET_NOT_SKILL_LEARN, CHECK_RUNE, ITEMCOLLECTION_COMPLETE, ENCHANT_AWAKEN,
            ENCHANT_OPTION_CHANGE});
}

// The new state is not passed on: locking and unlocking both make the three rules look again.
void OnEventItemLockState(bool) { update({ITEMCOLLECTION_COMPLETE, ENCHANT_AWAKEN, ENCHANT_OPTION_CHANGE}); }
void OnEventAddItem(uint32_t Tid) { AddEventAction(GET_NEW_ITEM, HUD_INVENTORY_ITEM_ITEM, Tid); }

void OnEventAddAndStackCountItem(uint32_t Tid) {
    // Each rule gets the point it needs with the Tid, and the rune rule gets NONE. GET_NEW_ITEM is
    // left out here, as OnEventAddItem is the one that reports a new item.
    AddEventAction(GET_NOT_SKILL_LEARN, HUD_INVENTORY_ITEM_ITEM, Tid);
    AddEventAction(MANABULLET_ENHANCE, HUD_MENU_MANABULLET_SLOT, Tid);
    AddEventAction(ENCHANT_RUNE, NONE, Tid);
    AddEventAction(ITEMCOLLECTION_COMPLETE, HUD_MENU_ITEMCOLLECTION_ITEMCHECK, Tid);
}

void OnEventRemoveItem(uint32_t Tid) {
    // Counterpart of the last call in OnEventAddAndStackCountItem, with the same point and id; the
    // other three rules there are not told of a removal.
    RemoveEventAction(ITEMCOLLECTION_COMPLETE, HUD_MENU_ITEMCOLLECTION_ITEMCHECK, Tid);
}

// Equipment and runes

void OnEventAddEquip(uint64_t Gsn) {
    AddEventAction(GET_NEW_EQUIP, HUD_INVENTORY_ITEM_EQUIP, Gsn);
    // The collection rule gets a Gsn with NONE for equipment but a Tid with a point of its own for
    // items, so the point must match the kind of id.
    AddEventAction(ITEMCOLLECTION_COMPLETE, NONE, Gsn);
}

void OnEventUpdateEquip(uint64_t Gsn) {
    AddEventAction(ITEMCOLLECTION_COMPLETE, NONE, Gsn);
    AddEventAction(ENCHANT_ACCES, NONE, Gsn);
    // This rule hears of the change through its UpdateAction, while the two above use AddAction.
    UpdateEvent(ENCHANT_ATTRIBUTE, NONE, Gsn);
}

void OnEventEquipChange() {
    // Shared by putting on and taking off, and no Gsn is passed, so the rules cannot tell which
    // piece changed.
    update({EQUIP_WEAR, ENCHANT_EQUIP, ENCHANT_ACCES, ENCHANT_ATTRIBUTE, ITEMCOLLECTION_COMPLETE,
            ENCHANT_AWAKEN, ENCHANT_OPTION_CHANGE});
}

void OnEventAddRune(uint64_t Gsn) {
    // Clicking the rune later removes this mark, which needs the same point and Gsn.
    AddEventAction(GET_NEW_RUNE, HUD_INVENTORY_ITEM_RUNE, Gsn);
    AddEventAction(CHECK_RUNE, NONE, Gsn);
}

void OnEventEquip() { OnEventEquipChange(); }
void OnEventUnEquip() { OnEventEquipChange(); }
// Appraising leaves ENCHANT_RUNE alone, unlike a change of the worn runes.
void OnEventRuneAppraise() { update({RUNE_WEAR, CHECK_RUNE}); }
void OnEventRuneChange() { update({RUNE_WEAR, ENCHANT_RUNE}); }
void OnEventRuneEquip() { OnEventRuneChange(); }
void OnEventRuneEnchant() { UpdateEvent(ENCHANT_RUNE); }
void OnEventEnchantEquipTab() { UpdateEvent(ENCHANT_EQUIP); }
void OnEventEnchantAccesTab() { UpdateEvent(ENCHANT_ACCES); }
void OnEventEnchantAttributeTab() { UpdateEvent(ENCHANT_ATTRIBUTE); }
void OnEventEnchantRunePanelOpen() { UpdateEvent(ENCHANT_RUNE); }
void OnEventAddMagicBulletLevelInfo() { UpdateEvent(MANABULLET_ENHANCE); }

// Collections and cards

void OnEventItemCollectionPanelOpen() { UpdateEvent(ITEMCOLLECTION_COMPLETE); }
void OnEventPolymorphPanelOpen() { UpdateEvent(POLYMORPHY_MIX); }
void OnEventPetPanelOpen() { UpdateEvent(PET_MIX); }
// A changed card goes to AddAction, while opening the panel and mixing go to UpdateAction, so a
// rule can treat them differently.
void OnEventUpdatePolymorphCard() { AddEventAction(POLYMORPHY_MIX); }
void OnEventUpdatePetCard() { AddEventAction(PET_MIX); }
void OnEventPolymorphMix() { UpdateEvent(POLYMORPHY_MIX); }
void OnEventPetMix() { UpdateEvent(PET_MIX); }
void OnEventPetSoulClick(uint32_t Tid) { RemoveEventAction(GET_NEW_PET_SOUL, HUD_MENU_PET_SOUL_CARD, Tid); }

void OnEventPolymorphSoulClick(uint32_t Tid) {
    RemoveEventAction(GET_NEW_POLYMORPHY_SOUL, HUD_MENU_POLYMORPHY_SOUL_CARD, Tid);
}

// Shop, quests, dungeons, mail

void OnEventCashShopClose() {
    // Neither tab remains visible after closing, so both rules are told, whichever tab was open.
    DisableEvent(CASHSHOP_SUPPLY);
    DisableEvent(SHOP_GACHASTORAGE);
}

void OnEventCashShopTab(uint32_t tab) {
    constexpr uint32_t supplies = 2, gachaStorage = 998;
    // Tab 2 checks the supplies and disables the storage, 998 does the reverse, and any other tab
    // disables both.
    showsIf(CASHSHOP_SUPPLY, tab == supplies);
    showsIf(SHOP_GACHASTORAGE, tab == gachaStorage);
}

void OnEventQuestTab(uint32_t tab) {
    constexpr uint32_t dailyMissions = 3;
    // Tab 3 checks the missions; every other tab disables them, just as closing the panel does.
    showsIf(DAILYMISSION_COMPLETE, tab == dailyMissions);
}

void OnEventCashShopOpen() { UpdateEvent(CASHSHOP_SUPPLY); }
void OnEventShopBuy() { UpdateEvent(CASHSHOP_SUPPLY); }
void OnEventQuestPanelClose() { DisableEvent(DAILYMISSION_COMPLETE); }
void OnEventDungeonPanelClose() { DisableEvent(DUNGEON_TIME); }
void OnEventMailPanelOpen() { update({MESSAGE_PERSONAL, MESSAGE_GUILD}); }

// Guild

void OnEventGuildPanelOpen() {
    // GUILD_RAID is only updated here; its CheckRedDotPoint waits until the raid tab is chosen.
    update({GUILD_JOIN, GUILD_ATTENDANCE, GUILD_DONATION, GUILD_RAID, GUILD_STORAGE_NEWITEM,
            GUILD_STORAGE_SELLITEM, GUILD_STORAGE_RECIEVE, GUILD_STORAGE_TEX, GUILD_STORAGE_CALCULATE});
}

void OnEventGuildTab(uint32_t tab) {
    constexpr uint32_t raids = 5;
    // Tab 5 checks the raids, any other disables them.
    showsIf(GUILD_RAID, tab == raids);
}

// A new guild affects joining as well as the attendance and donation of its first member.
void OnEventGuildCreate() { update({GUILD_JOIN, GUILD_ATTENDANCE, GUILD_DONATION}); }
void OnEventGuildJoinRequest() { UpdateEvent(GUILD_JOINREQUEST); }
void OnEventGuildJoinClose() { DisableEvent(GUILD_JOIN); }
// Closing the panel concerns the raids only; GUILD_JOIN is left through OnEventGuildJoinClose.
void OnEventGuildPanelClose() { DisableEvent(GUILD_RAID); }
void OnEventGuildRaidOpen() { UpdateEvent(GUILD_RAID); }
void OnEventGuildRaidUpdate() { UpdateEvent(GUILD_RAID); }
// The argument is dropped, and both rules look again whichever quest it was.
void OnEventAddGuildQuestInfo(uint32_t) { update({GUILD_QUEST_REWARD, GUILD_MISSION_REWARD}); }
void GuildStorageSellInfo() { UpdateEvent(GUILD_STORAGE_CALCULATE); }
void OnEventAddGuildStorageAcquireInfo() { UpdateEvent(GUILD_STORAGE_RECIEVE); }

// clang-format on

void OnEventAddGuildStorageEquipmentInfo(uint64_t Gsn) {
    // The storage kinds share one event and differ by slot point, so equal ids in two kinds do not
    // touch each other's badges.
    AddEventAction(GUILD_STORAGE_NEWITEM, HUD_MENU_GUILD_STORAGE_INVENSLOT_EQUIP, Gsn);
}

void OnEventAddGuildStorageItemInfo(uint64_t Gsn) {
    AddEventAction(GUILD_STORAGE_NEWITEM, HUD_MENU_GUILD_STORAGE_INVENSLOT_ITEM, Gsn);
}

void OnEventAddGuildStorageRuneInfo(uint64_t Gsn) {
    AddEventAction(GUILD_STORAGE_NEWITEM, HUD_MENU_GUILD_STORAGE_INVENSLOT_RUNE, Gsn);
}

void OnEventAddGuildStorageGemInfo(uint64_t Gsn) {
    AddEventAction(GUILD_STORAGE_NEWITEM, HUD_MENU_GUILD_STORAGE_INVENSLOT_JEWEL, Gsn);
}

void OnEventAddGuildStorageSellInfo(uint64_t Gsn) {
    // Things for sale have an event of their own, so a click in the storage inventory does not
    // remove these marks.
    AddEventAction(GUILD_STORAGE_SELLITEM, HUD_MENU_GUILD_STORAGE_SELLITEM, Gsn);
}

void OnEventGuildStorageInvenItemClick(eRewardType type, uint64_t Gsn, uint32_t Tid) {
    // Returns only if both ids are 0; one of them is enough to go on.
    if (!Gsn && !Tid) return;
    auto seen = [](ERedDotPoints slot, uint64_t id) { RemoveEventAction(GUILD_STORAGE_NEWITEM, slot, id); };
    // At most one branch runs, and a type other than these four leaves the badges as they are.
    if (type == eRewardType::Equip) seen(HUD_MENU_GUILD_STORAGE_INVENSLOT_EQUIP, Gsn);
    if (type == eRewardType::Item) seen(HUD_MENU_GUILD_STORAGE_INVENSLOT_ITEM, Tid);
    if (type == eRewardType::Rune) seen(HUD_MENU_GUILD_STORAGE_INVENSLOT_RUNE, Gsn);
    if (type == eRewardType::Jewel) seen(HUD_MENU_GUILD_STORAGE_INVENSLOT_JEWEL, Gsn);
}

}  // namespace halvard::RedDotManager
