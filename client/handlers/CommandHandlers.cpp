/*
 * Applies the server's answers to test and GM commands to the client's stores. Each handler copies
 * what its message brings into the store that owns it, mostly through the shared gain and spend
 * helpers, and then fires an event where open screens have to redraw. Nothing is computed here
 * beyond differences and capped sums, because the server has already decided the result. Two of
 * the answers change nothing on this side and have empty handlers.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/units.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

// The counts are the new totals.
HANDLER(OnTest_GetItems, ResTest_GetItems) {
    for (const auto& item : message->AddItemInfo) {
        const uint64_t held = InventoryStore::instance()->GetItemCount(item->Tid);
        // The counts are unsigned, so they are compared before subtracting; otherwise a smaller
        // total would wrap to a huge number. With 3 held and 5 announced, 2 are gained; with 5
        // held and 3 announced, 2 are spent; equal counts do nothing.
        if (item->Cnt > held) gainItem(item->Tid, item->Cnt - held);
        if (item->Cnt < held) spendItem(item->Tid, held - item->Cnt);
    }
}

HANDLER(OnTest_AddExp, ResTest_AddExp) {
    const auto me = NetData::instance()->MainUserInfo;
    // The message brings an increase and not a total, so it is added to what is held, and the sum
    // stops at the limit of its type.
    me->ullExp = saturatingAdd(*me->ullExp, *message->ullAddExp);
    me->iTendency = saturatingAdd(*me->iTendency, int32_t(message->AddTendency));  // it may be a loss
    // A change of tendency alone fires nothing here.
    if (message->ullAddExp != 0) fire(ExpUpdate);
}

HANDLER(OnTest_SetHpMp, ResTest_SetHpMp) {
    const auto player = CharacterMgr::instance()->MainPlayer;
    // The command may be answered while no character stands in the world or before its points are
    // known, so each link is checked before the write.
    if (player && player->MyUnitInfo && player->MyUnitInfo->CurrentHpinfo)
        player->MyUnitInfo->CurrentHpinfo->CurrentHp = *message->CurrentHp;
}

HANDLER(OnTest_SetQuestAddProgress, ResTest_SetQuestAddProgress) {
    // The store takes lists, so the single record is wrapped in one.
    QuestStore::instance()->AddQuestNormalInfo({message->AddQuestNormalInfo});
    QuestStore::instance()->AddQuestMissionInfo({message->AddQuestMissionInfo});
    fire(QuestUpdateEvent);
}

HANDLER(OnTest_SetMainQuest, ResTest_SetMainQuest) {
    QuestStore::instance()->AddQuestNormalInfo({message->QuestNormalinfo});
}

HANDLER(OnTest_GetAllPolymorph, ResTest_GetAllPolymorph) {
    gain(message->listPolymorphInfo);
}

HANDLER(OnTest_GetAllPet, ResTest_GetAllPet) {
    gain(message->listPetInfo);
}

HANDLER(OnTest_GuildLevelUp, ResTest_GuildLevelUp) {
    takeIfPresent(GuildStore::instance()->m_GuildInfo, message->Guildinfo);
    fire(UpdateGuildLevelOpenContents);
}

HANDLER(OnTest_AddItemCollection, ResTest_AddItemCollection) {
    CollectionStore::instance()->ResetItemCollectionInfos(message->listItemCollectioninfo);
}

HANDLER(OnGM_LevelUp, ResGM_LevelUp) {}
HANDLER(OnTest_ResetGuildDatas, ResTest_ResetGuildDatas) {}

HANDLER(OnGM_GetEquipmentItem, ResGM_GetEquipmentItem) {
    gain(message->equipmentInfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnGM_GetItem, ResGM_GetItem) {
    gain(message->itemInfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnGM_GetJewelItem, ResGM_GetJewelItem) {
    gain(message->jewelInfo);
    fire(InventoryUpdateEvent);
}

HANDLER(OnGM_SetGuildQuestProgress, ResGM_SetGuildQuestProgress) {
    const auto guild = GuildStore::instance();
    // The player may be in no guild, or in another one than the command named; the progress is
    // then dropped, so that a foreign quest never gets among the guild's own.
    if (guild->m_GuildInfo && guild->m_GuildInfo->GuildGsn == message->ullGuildGsn)
        guild->AddGuildQuestInfo(message->guildQuestinfo);
}

}  // namespace halvard
