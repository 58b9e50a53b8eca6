/*
 * Tells the player that a collection has advanced or is complete. For cards,
 * announceCardCollections checks the collections that contain the new card; for items,
 * ItemCollectionUpdateEvent gets the id of one collection. Both report completion through
 * announce, which queues a title and the granted stats in GlobalData, while an item collection
 * still incomplete gives only a short message.
 */
#include "client/game/rules/collections/CollectionNotices.h"

#include "client/base/Join.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/cards/CardCollections.h"
#include "client/game/rules/collections/CollectionRules.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"

namespace halvard {
namespace {

void announce(uint32_t collectionName, uint32_t rewardOption, eGlobalMessageType kind, uint32_t title) {
    constexpr float seconds = 0.7f;
    const std::string stats = join(UIFormula::GetStatInfoDatas(rewardOption), " / ", [](const auto& stat) {
        return UIFormula::GetStatStr(stat.StatType, stat.Value);
    });
    // A collection whose reward yields no stats is not announced, even when it is complete.
    if (stats.empty()) return;
    GlobalData::instance().MessageData.EnqueueMessage(
        kind, {GetLocale(title, GetLocale(collectionName)), stats, seconds});
}

}  // namespace

void announceCardCollections(UILogic::eCardType type, uint32_t newCard) {
    using enum eGlobalMessageType;
    constexpr uint32_t polymorphsTitle = 10003764, puppetsTitle = 10003763;
    const bool isPuppet = type == UILogic::eCardType::Puppet;
    // The held count must already include the new card, so call this after the card has been
    // added: in a collection of 5 the notice is due at 5, and a count still at 4 would miss it.
    for (const CardCollection& collection : collectionsWith(CardKind::of(type), newCard))
        if (collection.heldCount() == collection.row.CollectionCount)  // with more it was complete before
            announce(collection.row.Name, collection.row.RewardOption, isPuppet ? PuppetAdd : PolymorphAdd,
                     isPuppet ? puppetsTitle : polymorphsTitle);
}

void RedDotManager::ItemCollectionUpdateEvent(uint32_t collectionTid) {
    constexpr uint32_t registered = 10003813, completed = 10003811;
    const auto collection = collectionTid ? LowDataMgr::GetItemCollectionInfo(collectionTid) : nullptr;
    if (!collection || !collection->CollectionConditionID.IsVaild()) return;
    if (!ItemCollections::isRunning(collection)) return;
    // The progress is made at this moment, so the registration must have taken effect before the
    // event; otherwise the last slot would be told as a mere registration.
    if (CollectionProgress().isComplete(collection))
        announce(collection->CollectionName, collection->RewardOption, eGlobalMessageType::ItemCollection,
                 completed);
    else
        tellPlayer(registered);
}

}  // namespace halvard
