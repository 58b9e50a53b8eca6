/*
 * Queues a message with name and stat rewards once a collection is complete. The two card
 * functions look up collections by the given card and test each with holdsAllCards against the
 * store. The item handler asks CollectionProgress instead, and tells the player of a mere
 * registration while the collection is incomplete. All of them end in announceCollection.
 */
#include "client/game/rules/reddot/CollectionNotices.h"

#include "client/base/Join.h"
#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/collection/CollectionRules.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/settings/GlobalData.h"
#include "client/game/store/CardStore.h"
#include "client/net/protocol/cards.h"
#include "client/services/Toasts.h"

namespace halvard {
namespace {

void announceCollection(const auto& collection, eGlobalMessageType kind, uint32_t title) {
    constexpr float seconds = 0.7f;
    const std::string stats =
        join(UIFormula::GetStatInfoDatas(collection.RewardOption), " / ",
             [](const auto& stat) { return UIFormula::GetStatStr(stat.StatType, stat.Value); });
    // A reward without any stat text queues nothing, even for a complete collection.
    if (stats.empty()) return;
    const std::string name = GetLocale(collection.CollectionName);
    // The translated name is itself an argument of the translated title.
    GlobalData::instance().MessageData.EnqueueMessage(kind, {GetLocale(title, name), stats, seconds});
}

// Cards count in the order of their list, up to the first that is missing.
template <class Card>
bool holdsAllCards(const JsonCustomData& cards, uint32_t needed, const Records<Card>& held) {
    uint32_t count = 0;
    for (uint32_t tid : cards.ids()) {
        const auto card = findBy(held, &Card::Tid, tid);
        // A card kept with a count of 0 is as good as missing. With the second of three ids
        // missing, count stays at 1.
        if (!card || card->Cnt == 0) break;
        ++count;
    }
    // The match is exact: three held cards with needed at 2 do not pass, and needed at 0 never
    // does.
    return needed > 0 && count == needed;
}

}  // namespace

void announcePolymorphCollections(uint32_t cardTid) {
    constexpr uint32_t completed = 10003764;
    // Nothing here remembers what was announced, so calling again with the same card queues the
    // notices again.
    for (auto collection : LowDataMgr::GetPolymorphCollectionPolymorphID(cardTid))
        if (holdsAllCards(collection->PolymorphID, collection->CollectionCount,
                          CardStore::instance()->PolymorphInfos))
            announceCollection(*collection, eGlobalMessageType::PolymorphAdd, completed);
}

void announcePetCollections(uint32_t cardTid) {
    constexpr uint32_t completed = 10003763;
    for (auto collection : LowDataMgr::PetCollectionDic(cardTid))
        if (holdsAllCards(collection->PetID, collection->CollectionCount, CardStore::instance()->PetInfos))
            announceCollection(*collection, eGlobalMessageType::PuppetAdd, completed);
}

void RedDotManager::ItemCollectionUpdateEvent(uint32_t collectionTid) {
    constexpr uint32_t registered = 10003813, completed = 10003811;
    // Id 0 skips the lookup and ends in the same return as an unknown id.
    const auto collection = collectionTid ? LowDataMgr::GetItemCollectionInfo(collectionTid) : nullptr;
    if (!collection || !collection->CollectionConditionID.IsVaild()) return;
    if (!ItemCollections::isRunning(collection)) return;
    if (CollectionProgress().isComplete(collection))
        announceCollection(*collection, eGlobalMessageType::ItemCollection, completed);
    else
        tellPlayer(registered);
}

}  // namespace halvard
