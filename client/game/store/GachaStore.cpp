/*
 * Keeps what gachas have given and turns bonus draws into lists that the presentation can show.
 * Won items lie in one stack per item: one overload of AddGachaStorageInfo takes the new total,
 * the other an amount to add, and both tell RedDotManager. The GetDropInfo overloads differ in the
 * kind of card they pass on and touch no stored state.
 */
#include "client/game/store/GachaStore.h"

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/services/RedDotManager.h"

namespace halvard {

namespace {

constexpr uint32_t bonusTaken = 2;  // a state_type

// These values go into DropInfo::ItemType as they are, so renumbering them changes what a drop
// says it is.
enum class JackpotDrop : uint32_t { Equipment = 1, Item = 2, Polymorph = 5, Pet = 6 };

// A draw of equipment may hold other items too.
Records<DropInfo> jackpotDrops(const std::array<BonusCard, 5>& cards, JackpotDrop kind) {
    Records<DropInfo> drops;
    for (const auto [id, count] : cards) {
        // Only a draw of equipment is looked up: an id without an equipment row becomes Item, 2
        // instead of 1.
        const bool isItem = kind == JackpotDrop::Equipment && !LowDataMgr::GetEquipInfo(id);
        DropInfo& drop = *drops.emplace_back(makeRec<DropInfo>());
        drop.ItemType = uint32_t(isItem ? JackpotDrop::Item : kind);
        drop.ItemId = id;
        drop.ullItemCnt = count;
    }
    return drops;
}

}  // namespace

GachaStore::GachaStore() {
    // The type of each argument decides which record is made, so a further single record only has
    // to join the call below.
    const auto make = []<class... T>(Rec<T>&... records) { ((records = makeRec<T>()), ...); };
    make(m_PetGachaBonusInfo, m_PolymorphGachaBonusInfo, m_GachaJackpotHiddenEquipmentInfo,
         m_GachaJackpotHiddenPetInfo, m_GachaJackpotHiddenPolymorphInfo,
         m_GachaJackpotHiddenEquipmentChoiceInfo, m_GachaJackpotHiddenPetChoiceInfo,
         m_GachaJackpotHiddenPolymorphChoiceInfo, LastDropInfo);
}

Rec<GachaStorageInfo> GachaStore::GetGachaStorageInfo(uint32_t Tid) const {
    return findBy(GachaStorageInfoList, &GachaStorageInfo::item_id, Tid);
}

int64_t GachaStore::AddGachaStorageInfo(const Rec<GachaStorageInfo>& stack) {
    if (!stack) return 0;
    const auto known = GetGachaStorageInfo(stack->item_id);
    // Read before the merge, which may write the new count into the very record that known points
    // to.
    const uint64_t before = known ? *known->ullItemCount : 0, after = stack->ullItemCount;
    merge(GachaStorageInfoList, stack, &GachaStorageInfo::item_id);

    if (!known || after > before)
        RedDotManager::AddEventAction(ERedDotEvents::SHOP_GACHASTORAGE);
    else
        RedDotManager::UpdateEvent(ERedDotEvents::SHOP_GACHASTORAGE);
    // The counts are unsigned, so the smaller is taken from the larger and the sign set
    // afterwards: from 3 to 5 gives 2, from 5 to 3 gives -2. A difference beyond INT64_MAX is cut
    // to it.
    const auto capped = [](uint64_t count) { return int64_t(std::min<uint64_t>(count, INT64_MAX)); };
    return after >= before ? capped(after - before) : -capped(before - after);
}

void GachaStore::AddGachaStorageInfo(uint32_t ItemTid, uint64_t AddCnt) {
    auto stack = GetGachaStorageInfo(ItemTid);
    if (!stack) {
        stack = GachaStorageInfoList.emplace_back(makeRec<GachaStorageInfo>());
        stack->item_id = ItemTid;
    }
    stack->ullItemCount = saturatingAdd(*stack->ullItemCount, AddCnt);
    RedDotManager::AddEventAction(ERedDotEvents::SHOP_GACHASTORAGE);
}

void GachaStore::setOpenBonuses(Records<EquipGachaSelectBonusInfo> bonuses) {
    std::erase_if(bonuses, [](const auto& bonus) { return bonus->state_type == bonusTaken; });
    EquipGachaSelectBonusInfos = std::move(bonuses);
}

Records<DropInfo> GachaStore::GetDropInfo(const GachaJackpotBonusRewardInfo& draw) {
    return jackpotDrops(cardsOf(draw), JackpotDrop::Equipment);
}

Records<DropInfo> GachaStore::GetDropInfo(const GachaJackpotBonusRewardPetInfo& draw) {
    return jackpotDrops(cardsOf(draw), JackpotDrop::Pet);
}

Records<DropInfo> GachaStore::GetDropInfo(const GachaJackpotBonusRewardPolymorphInfo& draw) {
    return jackpotDrops(cardsOf(draw), JackpotDrop::Polymorph);
}

}  // namespace halvard
