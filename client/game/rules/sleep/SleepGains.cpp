/*
 * Collects drop notices into totals for the time of unattended play. Gold goes to money,
 * everything else to things, where stacks_ remembers the place of each stack so that later drops
 * raise its count. Experience isn't summed from notices but measured against the value read at
 * construction.
 */
#include "client/game/rules/sleep/SleepGains.h"

#include "client/base/Saturating.h"
#include "client/data/GameDefine.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/death.h"

namespace halvard {

SleepGains::SleepGains() : startExp_(NetData::instance()->MainUserInfo->ullExp) {}

void SleepGains::add(const NotiMonsterDrop& drop) {
    for (const auto& piece : drop.listEquipmentInfo) add(LowMainObject(piece));
    for (const auto& stack : drop.listItemInfo)
        if (stack->Tid == GlobalValue::G_GOLDITEM_TID)
            money = saturatingAdd(money, *stack->Cnt);
        else
            add(LowMainObject(stack));
    for (const auto& item : drop.listUniqueItemInfo) add(LowMainObject(item));
    for (const auto& rune : drop.listRuneInfo) add(LowMainObject(rune));
    for (const auto& jewel : drop.listJewelInfo) add(LowMainObject(jewel));
}

void SleepGains::add(const LowMainObject& thing) {
    if (const ItemKey key = ItemKey::of(thing); key.isStack()) {
        // The place stored is the one push_back fills below. Removing or reordering things would
        // make these places wrong.
        const auto [stack, isNew] = stacks_.try_emplace(key, things.size());
        if (!isNew) {
            uint64_t& count = things[stack->second]->ItemCount;
            count = saturatingAdd(count, thing.ItemCount());
            return;
        }
    }
    things.push_back(makeRec<ViewLowDataInfo>(thing.DeepCopyViewLowData()));
}

std::optional<double> SleepGains::expPercent() const {
    const uint64_t exp = NetData::instance()->MainUserInfo->ullExp;
    const auto level = LowDataMgr::GetExpInfo(exp);
    if (!level) return std::nullopt;
    // The values are unsigned, so the smaller is always subtracted from the larger. From 500 down
    // to 300 with 1000 needed gives -20 percent.
    const double gained = exp >= startExp_ ? double(exp - startExp_) : -double(startExp_ - exp);
    return level->NeedExp == 0 ? 0 : gained / double(level->NeedExp) * 100;
}

}  // namespace halvard
