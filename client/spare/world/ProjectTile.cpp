/*
 * Both movers step their object towards a point each frame, by speed times frame time. ProjectTile
 * gets its data from Init, which also places it at the caster, and then follows only the height of
 * its target. ProjectileTest takes its values from its fields, follows its target across the
 * ground and ends itself on arrival.
 */
#include "client/spare/world/ProjectTile.h"

#include <glm/geometric.hpp>

#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/spare/base/DeleteTimer.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/content/Assets.h"
#include "engine/objects/Time.h"

namespace halvard {

COMPONENT(ProjectTile)
COMPONENT(ProjectileTest)

void ProjectTile::Init(uint32_t puid, uint32_t tid, const Ref<Unit>& caster, Vec3 targetPos,
                       uint32_t targetSuid, float moveSpeed, bool critical, bool miss) {
    Puid = puid, isCri = critical, isMiss = miss;
    Caster = caster, TargetPos = targetPos, TargetSuid = targetSuid, MoveSpeed = moveSpeed;
    const auto row = LowDataMgr::GetProjectTileInfo(tid);
    if (!row || !caster) return object()->setActive(false);
    const LinkPoint socket = linkOfSocket(row->StartSocket);
    // A shot starts at a hand only if the row names one and the body has that link; otherwise it
    // starts from the middle.
    const bool isInHand =
        (socket == LinkPoint::LeftHand || socket == LinkPoint::RightHand) && caster->body.link(socket);
    object()->setPosition(caster->body.linkOrRoot(isInHand ? socket : LinkPoint::Middle)->position());
}

void ProjectTile::onFrame() {
    constexpr float closeEnough = 0.2f;
    const auto target = CharacterMgr::instance()->GetUnit(TargetSuid);
    // Once the target is gone the caster's height serves instead, and with neither the last height
    // stays. X and z remain as Init got them.
    if (const auto unit = target ? target : Caster)
        TargetPos.y = unit->body.linkOrRoot(LinkPoint::Middle)->position().y;
    object()->lookAt(TargetPos);
    if (glm::distance(object()->position(), TargetPos) > closeEnough)
        object()->setPosition(moveTowards(object()->position(), TargetPos, MoveSpeed * Time::frame()));
}

void ProjectileTest::onStart() {
    // Dropping the height from the direction keeps the object level.
    if (Target)
        object()->setRotation(lookRotation((Target->position() - object()->position()) * Vec3(1, 0, 1)));
}

void ProjectileTest::onFrame() {
    if (!Target) return;
    const Vec3 aim(Target->position().x, HitOffsetY, Target->position().z);
    object()->setPosition(moveTowards(object()->position(), aim, Speed * Time::frame()));
    // The object goes on arrival even if the effect can't be found.
    if (!nearlyEqual(object()->position(), aim)) return;
    if (const auto original = resource<Template>("Effect/" + HitEffectName)) {
        const auto effect = clone(original->root());
        effect->setPosition(HitEffectPoint ? HitEffectPoint->position() : aim);
        effect->getOrAdd<DeleteTimer>();
    }
    destroy(object());
}

}  // namespace halvard
