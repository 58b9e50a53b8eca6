/*
 * Turns a tap into one ray through the world and decides what it means. ClickEvent collects the
 * hits, picks the usable units among them and offers the tap to an NPC, then to a target, then to
 * the ground. Talking, targeting and walking act through shared singletons such as
 * PlayerController, NetData and HUDPanel, so the order of the calls matters. Taps arrive from the
 * touch callback registered in onStart or through tapWorld.
 */
#include "client/world/input/InGameInputMgr.h"

#include "client/base/EventListner.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/units.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/LowerCase.h"
#include "engine/ui/Touch.h"
#include "engine/world/Collider.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

constexpr float reach = 200;  // of a tap

// Taps count only while IsTouchLockTime() returns true and neither a gacha event nor a monster
// battle is active.
bool takesTaps(const Ref<Unit>& hero) {
    return hero && !hero->ReadyActive && NetData::instance()->IsTouchLockTime() &&
           !GlobalGachaEventManager::EventActive() && !MonsterBattleMgr::MonsterBattleActive();
}

// Keeps the order of the hits. The object with the collider has to carry the Unit itself and be on
// the unit layer.
std::vector<Ref<Unit>> unitsAmong(const std::vector<Hit>& hits) {
    const int unitLayer = layerNamed("Unit");
    std::vector<Ref<Unit>> units;
    for (const Hit& hit : hits)
        if (const SceneObject& object = *hit.collider->object(); object.layer == unitLayer)
            if (auto unit = object.get<Unit>(); unit && unit->Usable()) units.push_back(unit);
    return units;
}

// Case does not matter: "NavFloor" and "Mesh_01" both count. The layer is not looked at.
bool isGround(const Hit& hit) {
    const std::string name = lowerCase(hit.collider->object()->name());
    return name.find("nav") != name.npos || name.find("mesh") != name.npos;
}

// Whether one of the units has used up the tap.
bool target(Unit& hero, const std::vector<Ref<Unit>>& units) {
    for (const auto& unit : units) {
        const bool isMonster = unit->UnitType == eUnitType::Enemy;
        if (isMonster)
            HUDPanel::OnEnableTargetSelect(false);
        else if (unit != &hero)
            HUDPanel::OnEnableTargetSelect(true, unit);
        if (!isMonster || hero.Usable()) hero.NpcFunctionDelete();
        // The hero himself, his team and everything while he is not usable are passed over, but
        // the panel calls above have been made for them by then.
        if (!hero.Usable() || unit->TeamID == hero.TeamID || unit->Suid == hero.Suid) continue;

        // The first unit that can be an opponent settles the tap; those after it are not tried. If
        // it cannot be made the target, a true answer from the second check leaves the tap free
        // for walking.
        if (!PlayerController::instance()->SetTarget(unit, false, false))
            return !PlayerController::instance()->CheckAttackTargetByMyHolything(unit, false, true);
        if (isMonster) fire(OnQuestMonsterCheck);
        return true;
    }
    return false;
}

// A place beyond the ground's rim leads to the rim.
void walkTo(Vec3 point) {
    PlayerController::instance()->forgetWalks();
    EffectMgr::instance()->SpawnMapTouchEffect(point);
    ResetTargetSetting();
    // The touch effect stays at the tapped point while the walk leads to the nearest walkable
    // ground within reach, or to the point itself if there is none.
    const Vec3 goal = nearestGround(point, reach, UnitMovement::walkableAreas).value_or(point);
    const auto netData = NetData::instance();
    // In auto mode the centre moves along to the new goal.
    if (netData->AutoGameMode()) netData->SetAutoStartCenterPos(goal);
    MClient::SetMoveTarget(goal, false);
}

}  // namespace

COMPONENT(InGameInputMgr)

void talkTo(Unit& hero, const Ref<Unit>& npc) {
    // Both sides are squared, which saves the root. Beyond earshot only the walk is ordered, and
    // the current target stays.
    if (hero.GetSqrDistanceBetweenUnit(*npc) > npcEarshot * npcEarshot) {
        UIPanelCloser::OnSetOutForNpc();
        return walkToTalk(hero, *npc);
    }
    hero.NpcFunctionDelete();
    HUDPanel::OnEnableTargetSelect(false);
    hero.targets.ResetTargetInfo(true);
    npc->ShowTalking();
    MClient::SetMoveTarget(hero.position(), false);  // stops him
}

void ResetTargetSetting() {
    if (!get(Setting::MovingTargetHold)) return;
    const auto& hero = CharacterMgr::instance()->MainPlayer;
    // Either id alone is enough for a reset. The target panel is closed even if there was no
    // target.
    if (hero && (hero->targets.TargetUnitSuid || hero->targets.AttackTargetUnitSuid))
        PlayerController::instance()->ResetTarget(true);
    HUDPanel::OnEnableTargetSelect(false);
}

void tapWorld() {
    // ClickEvent ignores a touch that has not just begun, so the mark is set again for a tap that
    // a widget reports later.
    currentTouch().pressStarted = true;
    if (const auto taps = findOne<InGameInputMgr>()) taps->ClickEvent();
}

void InGameInputMgr::onStart() {
    onTouchBesideWidgets(bind<&InGameInputMgr::ClickEvent>(this));
}

void InGameInputMgr::ClickEvent() {
    if (!running() || !currentTouch().pressStarted) return;
    const auto camera = CameraManager::instance()->MainCamera();
    const Ref<Unit> hero = CharacterMgr::instance()->MainPlayer;
    if (!camera || !takesTaps(hero)) return;

    const auto hits = rayCastAll(camera->screenRay(currentTouch().position), reach);
    const auto units = unitsAmong(hits);
    // An NPC anywhere along the ray wins, even if another unit comes before him in the hits.
    for (const auto& unit : units)
        if (unit->UnitType == eUnitType::Npc) return talkTo(*hero, unit);
    if (target(*hero, units)) return;
    if (auto ground = std::ranges::find_if(hits, isGround); ground != hits.end()) walkTo(ground->point);
    // The walk has closed the menu of a player who stands there.
    const auto player = std::ranges::find_if(
        units, [&](const auto& unit) { return unit->UnitType == eUnitType::Player && unit != hero; });
    if (player != units.end()) HUDPanel::OnEnableTargetSelect(true, *player);
}

}  // namespace halvard
