#pragma once

// The effects that hang on a unit. They move over to a new body, and go back to the pool when their time is
// up or the unit's life ends:
//
//     unit->effects.SpawnEffect(LowDataMgr::GetEffectLowData(tid), 2.5f);

#include <vector>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/items.h"
#include "client/world/units/UnitBody.h"

namespace halvard {

class Effect_DropItem;

class UnitEffects {
public:
    static constexpr float untilFreed = 0;

    explicit UnitEffects(Unit& unit) : unit_(unit) {}

    // None if there is no such row or effect.
    Ref<SceneObject> SpawnEffect(Row<EffectLowData::EffectInfo> row, float lifetime = untilFreed,
                                 float size = 1);
    Ref<SceneObject> SpawnEffect(std::string_view name, LinkPoint link, float lifetime = untilFreed,
                                 float size = 1);
    void SpawnEffectBottom(std::string_view name, float size = 1);  // for five seconds
    void Free(const Ref<SceneObject>& effect);                      // if it still hangs on this unit
    void DestroyEffects();
    bool hangsHere(const Ref<SceneObject>& effect) const;

    // In the world, on no unit.
    static Ref<SceneObject> showAt(std::string_view name, Vec3 position, float lifetime, float size = 1);
    // For 1.5 seconds; unless it is attached, it stays where it was shown.
    void DisplayMagicBulletEffect(uint32_t effectTid, bool attach);
    void DisplayBloodEffect(uint32_t skillTid);
    // A dropped thing flies to the unit; gold does not.
    void OnDropItem(const Ref<SceneObject>& from, eItemType kind, uint32_t tid);

    void rehang();  // the body's links have changed
    void release();

private:
    struct Hung {
        Ref<SceneObject> object;
        LinkPoint link;
        float size;
        uint32_t serial;
    };

    Unit& unit_;
    std::vector<Hung> CreateEffects;
    uint32_t serials_ = 0;
    std::vector<Ref<Effect_DropItem>> Effect_DropItemList;  // the inactive ones are free
};

}  // namespace halvard
