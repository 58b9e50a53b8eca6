// Magic bullets: loading and training them. The chances are those of the tables.

#include "client/net/protocol/bullets.h"
#include "client/data/Codes.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/game/rules/items/Price.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/presets.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// The same number serves as the item's id and as the group of its training.
bool isBullet(uint32_t tid) {
    return tid == uint32_t(eMagicBulletType::ATTACK) || tid == uint32_t(eMagicBulletType::DEFENSE);
}

// Made on first use.
Rec<MagicBulletLevelInfo> trainingOf(Character& me, uint32_t group) {
    auto& all = me.saved.listMagicBulletLevelInfo;
    if (const auto known = findBy(all, &MagicBulletLevelInfo::magic_bullet_group, group)) return known;
    const auto made = all.emplace_back(makeRec<MagicBulletLevelInfo>());
    made->magic_bullet_group = group, made->magic_bullet_level = 1;
    return made;
}

// Null if the group has no row for the level reached; callers then refuse or add no stats.
Row<MagicBulletLowData::MagicBulletInfo> levelRow(const MagicBulletLevelInfo& training) {
    for (const auto row : LowDataMgr::GetMagicBulletInfoList(training.magic_bullet_group))
        if (row->TrainingLevel == training.magic_bullet_level) return row;
    return nullptr;
}

// Of the current preset.
Rec<PresetInfo> bulletPlace(Character& me) {
    return presetPlace(presetsOf(me).ManaBulletPresetInfos, me.saved.CurrentPresetIdx);
}

}  // namespace

ON(gifts, giveBullets, Character& me) {
    me.gain(uint32_t(eMagicBulletType::ATTACK), 500);
    me.gain(uint32_t(eMagicBulletType::DEFENSE), 500);
    trainingOf(me, uint32_t(eMagicBulletType::ATTACK))->magic_bullet_exp = 60;
}

ON_REQUEST(ReqEquipManaBullet) {
    // Zero is allowed and unloads the bullet.
    if (request.Tid != 0u && !isBullet(uint32_t(request.Tid))) return me.refuse();
    const auto place = bulletPlace(me);
    place->Gsn = request.Tid;
    me.send(ResEquipManaBullet{.ManaBulletPresetInfo = {place}});
    // Must follow the change of place, from which addLoadedBullet reads the bullet.
    me.refreshStats();
}

ON_REQUEST(ReqMagicBulletAddExp) {
    // Training uses up bullets of the very kind that is trained, so the loaded kind can't be fed.
    if (!isBullet(request.ItemTid) || request.AddCnt == 0 || bulletPlace(me)->Gsn == request.ItemTid)
        return me.refuse();
    const auto training = trainingOf(me, request.ItemTid);
    const auto row = levelRow(*training);
    const auto meal = LowDataMgr::GetMagicBulletTrainingPointInfo(training->magic_bullet_level);
    // Training that is already full is refused, so that no bullets are wasted on it.
    if (!row || !row->UseUpgrade || !meal || training->magic_bullet_exp >= int32_t(row->TrainingPoint))
        return me.refuse();
    const Price goods{meal->CostItemID, meal->CostItemCount * request.AddCnt};
    // Both stocks are checked before either is spent; otherwise the bullets could be gone when the
    // other goods turn out to be short.
    if (me.count(request.ItemTid) < request.AddCnt || me.count(goods.item) < goods.count)
        return me.refuse(NetError::NotItemCnt);
    ResMagicBulletAddExp reply;
    reply.listUseItemInfo = {me.spend(request.ItemTid, request.AddCnt), me.spend(goods.item, goods.count)};
    // Points beyond the row's limit are lost. With 60 points, a limit of 100 and 5 bullets worth
    // 10 each, 110 becomes 100, and all 5 bullets are spent.
    training->magic_bullet_exp = int32_t(std::min(
        training->magic_bullet_exp + request.AddCnt * meal->GetTrainingPoint, uint64_t(row->TrainingPoint)));
    reply.MagicBulletLevelinfo = training;
    me.send(reply);
}

ON_REQUEST(ReqMagicBulletUpgrade) {
    if (!isBullet(request.GroupId)) return me.refuse();
    const auto training = trainingOf(me, request.GroupId);
    const auto row = levelRow(*training);
    if (!row || !row->UseUpgrade || training->magic_bullet_exp < int32_t(row->TrainingPoint))
        return me.refuse();
    // The price is paid before the chance is tried, so a failure costs it too.
    const auto paid = me.spend(row->UpgradeCostItemID, row->UpgradeCostItemCount);
    if (!paid) return me.refuse(NetError::NotItemCnt);
    ResMagicBulletUpgrade reply;
    reply.listUseItemInfo = {paid};
    reply.Success = succeeds(me, row->UpgradeRate);
    if (*reply.Success) {
        // The new level begins without points; what is needed for the next comes from the new
        // level's row.
        training->magic_bullet_level = training->magic_bullet_level + 1;
        training->magic_bullet_exp = 0;
    } else {
        constexpr int32_t whole = 1'000'000;
        // The loss is in millionths and capped at the whole, so the kept share is never negative.
        // With 100 points and a loss of 300000, 700000 is kept and 70 points remain. The 64-bit
        // share keeps the product below from overflowing, and fractions are dropped.
        const int64_t kept = whole - std::min(int32_t(row->UpgradeFailedLossRate), whole);
        training->magic_bullet_exp = int32_t(training->magic_bullet_exp * kept / whole);
    }
    reply.MagicBulletLevelinfo = training;
    me.send(reply);
    // A higher level means another row of stats, which counts at once if this kind is loaded.
    me.refreshStats();
}

ON(stats, addLoadedBullet, Character& me, Stats& stats) {
    const auto loaded = uint32_t(bulletPlace(me)->Gsn);
    // Set before the return below, so that unloading shows too, as 0.
    me.looks[eUnitSyncFlagType_MagicBullet] = {{double(loaded)}};
    // The stats are those of the level trained, not of the bullet alone. A kind loaded for the
    // first time gets its training record here, at level 1.
    const auto row = loaded ? levelRow(*trainingOf(me, loaded)) : nullptr;
    if (!row) return;
    for (const auto& [type, value] : UIFormula::GetStatInfoDatas(row->TID))
        stats[eUnitStat(type)] += float(value);
}

}  // namespace halvard::practice
