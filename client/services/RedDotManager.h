#pragma once

// Which badges show. A badge is a kind of place and an id: 0 for a button, the index of a tab, or the Gsn or
// Tid of what a row shows. It shows while any event marks it. Each event has a rule (RedDotEventBase.h), to
// which the rest of the client tells what has happened; without a running rule that does nothing.

#include "client/net/protocol/forward/items.h"
#include "client/services/RedDots.h"
#include "engine/objects/Action.h"

namespace halvard {

enum class eRewardType : int32_t;

namespace RedDotManager {

void Init();              // at stage entry: starts the rules, unless they run
void Clear();             // at logout: ends them, and all badges go dark
void OnCharacterLogin();  // rules that still run, after a reconnect, look again at the next stage entry

// For those who show a badge
bool IsShowRedDot(ERedDotPoints, uint64_t id);
void RegisterPointEvent(ERedDotPoints, uint64_t id, Action<>);  // told of each update of this badge
void RemovePointEvent(ERedDotPoints, uint64_t id, const Action<>&);

// For rules. Marks are not counted: one removal undoes any number of additions by the same event.
void AddRedDotPoint(ERedDotEvents, ERedDotPoints, uint64_t id);
void RemoveRedDotPoint(ERedDotEvents, ERedDotPoints, uint64_t id);
void TriggerPointEvent(ERedDotPoints, uint64_t id);
void UpdateRedDotPoint(ERedDotEvents, ERedDotPoints, uint64_t id,
                       bool inFlag);  // one of both, and the trigger

// To the rule of an event; RedDotEventBase tells what each means.
void InitEvent(ERedDotEvents);
void UpdateEvent(ERedDotEvents, ERedDotPoints = {}, uint64_t id = 0);
void AddEventAction(ERedDotEvents, ERedDotPoints = {}, uint64_t id = 0);
void RemoveEventAction(ERedDotEvents, ERedDotPoints, uint64_t id);
void DisableEvent(ERedDotEvents);
void CheckEvent(ERedDotEvents);

// Inventory
void OnEventInventoryPanelOpen();
void OnEventInventoryPanelClose();
void OnEventInventoryTabNormal();
void OnEventInventoryTabRune();
void OnEventInvenObjectClick(eItemType, uint32_t Tid, uint64_t Gsn);
void OnEventCreateInventory();
void OnEventSellComplete();
void OnEventAddItem(uint32_t Tid);  // the first of its kind
void OnEventAddAndStackCountItem(uint32_t Tid);
void OnEventRemoveItem(uint32_t Tid);
void OnEventItemLockState(bool locked);

// Equipment and runes
void OnEventAddEquip(uint64_t Gsn);
void OnEventUpdateEquip(uint64_t Gsn);
void OnEventEquip();
void OnEventUnEquip();
void OnEventEquipChange();
void OnEventAddRune(uint64_t Gsn);
void OnEventRuneAppraise();
void OnEventRuneEquip();
void OnEventRuneChange();
void OnEventRuneEnchant();
void OnEventEnchantEquipTab();
void OnEventEnchantAccesTab();
void OnEventEnchantAttributeTab();
void OnEventEnchantRunePanelOpen();
void OnEventAddMagicBulletLevelInfo();

// Collections and cards
void OnEventItemCollectionPanelOpen();
void ItemCollectionUpdateEvent(uint32_t collectionTid);  // tells the player that a slot was filled
void OnEventPolymorphPanelOpen();
void OnEventPetPanelOpen();
void OnEventUpdatePolymorphCard();
void OnEventUpdatePetCard();
void OnEventPolymorphSoulClick(uint32_t Tid);
void OnEventPetSoulClick(uint32_t Tid);
void OnEventPolymorphMix();
void OnEventPetMix();

// Shop, quests, dungeons, mail
void OnEventCashShopOpen();
void OnEventCashShopClose();
void OnEventCashShopTab(uint32_t tab);
void OnEventShopBuy();
void OnEventQuestTab(uint32_t tab);
void OnEventQuestPanelClose();
void OnEventLevelUp(uint32_t level);
void OnEventDungeonPanelClose();
void OnEventMailPanelOpen();

// Guild
void OnEventGuildCreate();
void OnEventGuildJoinRequest();
void OnEventGuildJoinClose();
void OnEventGuildPanelOpen();
void OnEventGuildPanelClose();
void OnEventGuildTab(uint32_t tab);
void OnEventGuildRaidOpen();
void OnEventGuildRaidUpdate();
void OnEventAddGuildQuestInfo(uint32_t questTid);
void OnEventAddGuildStorageEquipmentInfo(uint64_t Gsn);
void OnEventAddGuildStorageItemInfo(uint64_t Gsn);
void OnEventAddGuildStorageRuneInfo(uint64_t Gsn);
void OnEventAddGuildStorageGemInfo(uint64_t Gsn);
void OnEventGuildStorageInvenItemClick(eRewardType, uint64_t Gsn, uint32_t Tid);
void OnEventAddGuildStorageSellInfo(uint64_t Gsn);
void GuildStorageSellInfo();
void OnEventAddGuildStorageAcquireInfo();

}  // namespace RedDotManager
}  // namespace halvard
