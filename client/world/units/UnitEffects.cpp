/*
 * Hangs pooled effects on a unit's link points and sees that they are given back. SpawnEffect
 * records each hanging in CreateEffects with its link, size and a serial; Free, DestroyEffects and
 * rehang work from that record. Since a given-back object can turn up on another unit, they ask
 * hangsHere before touching it. Effects from showAt are not recorded, as the pool ends those by
 * their lifetime. Drop flights have their own list, where inactive ones are used again, and
 * release empties both lists.
 */
#include "client/world/units/UnitEffects.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "client/data/GameDefine.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/effects/Effect_DropItem.h"
#include "client/world/units/CharacterParts.h"
#include "client/world/units/Unit.h"
#include "engine/world/Camera.h"

namespace halvard {

Ref<SceneObject> UnitEffects::SpawnEffect(Row<EffectLowData::EffectInfo> row, float lifetime, float size) {
    return row ? SpawnEffect(row->EffectName, linkOfSocket(row->Socket), lifetime, size) : nullptr;
}

Ref<SceneObject> UnitEffects::SpawnEffect(std::string_view name, LinkPoint link, float lifetime, float size) {
    const auto effect = EffectMgr::instance()->Instantiate(name, Vec3(0), size, unit_.body.linkOrRoot(link));
    if (!effect) return nullptr;
    // What others gave back may have come here again, as this very effect.
    std::erase_if(CreateEffects,
                  [&](const Hung& hung) { return hung.object == effect || !hangsHere(hung.object); });
    // The serial tells one hanging from another of the same pooled object. If an effect is hung as
    // serial 1 for five seconds, freed after two and hung again as serial 2, the first timer finds
    // no serial 1 and leaves the new hanging alone.
    CreateEffects.push_back({effect, link, size, ++serials_});
    if (lifetime > 0)
        unit_.later(lifetime, [this, serial = serials_] {
            const auto hung = std::ranges::find(CreateEffects, serial, &Hung::serial);
            // Free erases the entry that holds this reference, so it is handed a copy that
            // outlives the entry.
            if (hung != CreateEffects.end()) Free(Ref(hung->object));
        });
    return effect;
}

void UnitEffects::SpawnEffectBottom(std::string_view name, float size) {
    SpawnEffect(name, LinkPoint::Bottom, 5, size);
}

bool UnitEffects::hangsHere(const Ref<SceneObject>& effect) const {
    return effect && effect->inParents<Unit>() == &unit_;
}

void UnitEffects::Free(const Ref<SceneObject>& effect) {
    const auto isIt = [&](const Hung& hung) { return hung.object == effect; };
    // Only an effect that was on the list and still sits under this unit goes back. One that has
    // moved elsewhere merely loses its entry, so its new holder keeps it.
    if (std::erase_if(CreateEffects, isIt) && hangsHere(effect)) giveBack(effect);
}

void UnitEffects::DestroyEffects() {
    // The list is emptied before the first effect is given back, so the loop runs over a copy that
    // nothing else can change.
    for (const Hung& hung : std::exchange(CreateEffects, {}))
        if (hangsHere(hung.object)) giveBack(hung.object);
}

void UnitEffects::rehang() {
    for (const Hung& hung : CreateEffects) {
        // Effects at the root do not depend on the body's links and stay where they are.
        if (hung.link == LinkPoint::Root || !hangsHere(hung.object)) continue;
        TransformHelper::Attach(unit_.body.linkOrRoot(hung.link), hung.object);
        // The size asked for at the spawn is set again, whatever scale the move has left.
        hung.object->setLocalScale(Vec3(hung.size));
        if (const auto lift = hung.object->get<LinkTopOffset>()) lift->SetPosition();
    }
}

void UnitEffects::DisplayMagicBulletEffect(uint32_t effectTid, bool attach) {
    constexpr float lifetime = 1.5f;
    if (!effectTid) return;
    const auto row = LowDataMgr::GetEffectLowData(effectTid);
    if (!row)
        return Logger::ErrorFormat("[Unit::DisplayMagicBulletHitEffect] Effect table is not found({0})",
                                   effectTid);
    // Attached, the effect is recorded and moves with the unit. Otherwise the link's position is
    // read once and the effect stays there.
    if (attach)
        SpawnEffect(row, lifetime);
    else
        showAt(row->EffectName, unit_.body.linkOrRoot(linkOfSocket(row->Socket))->position(), lifetime);
}

Ref<SceneObject> UnitEffects::showAt(std::string_view name, Vec3 position, float lifetime, float size) {
    const auto effect = EffectMgr::instance()->Instantiate(name, position, size, nullptr);
    if (effect) ObjectPoolManager::Instance().Free(effect, lifetime);
    return effect;
}

void UnitEffects::DisplayBloodEffect(uint32_t skillTid) {
    const auto skill = LowDataMgr::GetSkillInfoInfo(skillTid);
    const auto& model = unit_.body.Model();
    if (!unit_.ShowBloodEffect || !skill || skill->BloodEffectUse != 1 || !model) return;
    // The blood takes the model's x scale as its size, so a model at scale 2 gets an effect of
    // size 2.
    const auto blood = showAt("Effect_Hit_Blood", unit_.body.linkOrRoot(LinkPoint::Middle)->position(), 2,
                              model->localScale().x);
    if (const auto camera = mainCamera(); blood && camera) blood->lookAt(camera->object()->position());
}

void UnitEffects::OnDropItem(const Ref<SceneObject>& from, eItemType kind, uint32_t tid) {
    if (tid == GlobalValue::G_GOLDITEM_TID) return;
    // Empty references must go first, because the search below dereferences each entry.
    std::erase_if(Effect_DropItemList, std::logical_not());
    auto flight = std::ranges::find_if(Effect_DropItemList,
                                       [](const auto& one) { return !one->object()->activeSelf(); });
    if (flight == Effect_DropItemList.end()) {
        const auto object =
            ObjectPoolManager::Instance().Allocate(Effect_DropItem::bundle, Effect_DropItem::asset);
        const auto fresh = object ? object->get<Effect_DropItem>() : nullptr;
        if (!fresh) return;
        // The insert may move the whole list, so the iterator is taken anew from its result and
        // points at the fresh flight.
        flight = Effect_DropItemList.insert(flight, fresh);
    }
    (*flight)->object()->setActive(true);
    (*flight)->Show(unit_.object(), from, kind, tid);
}

void UnitEffects::release() {
    DestroyEffects();
    for (const auto& flight : std::exchange(Effect_DropItemList, {}))
        if (flight) giveBack(flight->object());
}

}  // namespace halvard
