/*
 * Checks how units look: dissolving, rim light, shadows, colours, effects, and what is drawn out
 * of the camera's view. The tests set durations in the shared game settings or put rows into the
 * data tables, trigger a change through a unit's look, its effects or a sync, and then read
 * materials, renderers and the object tree. Bodies and effects are pooled, so several tests follow
 * one object from its first user to the next and check that nothing is carried over. Settings and
 * table rows have to be in place before the unit is spawned that is to use them.
 */
#include "client/assets/GlobalGameParameterSettings.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/data/tables/MagicBulletLowData.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/net/protocol/relics.h"
#include "client/services/SettingPanelFunction.h"
#include "client/world/units/Enemy.h"
#include "engine/services/Preferences.h"
#include "engine/text/LowerCase.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

// Gives the tests short questions about a unit's skin. The settings are a reference to the single
// shared instance, so a duration written here counts for each unit on the scene.
struct UnitLooks : UnitsTest {
    GlobalGameParameterSettings& settings = GlobalGameParameterSettings::instance();

    // Takes the last of the model's materials as the skin.
    static Material& skinOf(const Ref<Unit>& unit) { return *unit->look.ModelMaterials().back(); }
    // With the keyword off the amount has no effect, so 0 is returned whatever the material still
    // holds. A result of 0 means fully visible and 1 fully dissolved.
    static float dissolved(const Ref<Unit>& unit) {
        return skinOf(unit).keyword("_DISSOLVE_ON") ? skinOf(unit).get<float>("_DissolveAmount") : 0;
    }
    static bool glows(const Ref<Unit>& unit) { return skinOf(unit).keyword("_RIMLIGHTING_ON"); }
};

TEST_F(UnitLooks, AMonsterDissolvesInAndStaysDissolvedAfterItsDeath) {
    settings.AppearanceDissolveDuration = 1;
    settings.DeathDissolveDuration = 0;
    const auto monster = spawn(wolf);
    pass(0.5f);
    // On appearing the amount falls from 1 to 0, so it is halfway after half of the one second.
    EXPECT_NEAR(dissolved(monster), 0.5f, 0.05f);
    pass(0.6f);
    EXPECT_EQ(dissolved(monster), 0);
    // The argument is a delay: 0.4 seconds later nothing has changed yet. Because the death's
    // duration is 0, the amount then goes straight to 1, and it must stay there.
    monster->look.StartToDisappearWithDissolve(0.5f);
    pass(0.4f);
    EXPECT_EQ(dissolved(monster), 0);
    pass(1);
    EXPECT_EQ(dissolved(monster), 1);
}

TEST_F(UnitLooks, AFlashEndsADissolveAndLightsNoNeighbour) {
    settings.AppearanceDissolveDuration = 5;
    settings.HitRimDuration = 0.25f;
    const auto hit = spawn(wolf), neighbour = spawn(wolf);
    hit->look.StartRimLight(RimLight::Hit);
    pass(0.2f);
    EXPECT_TRUE(glows(hit));
    // After 0.2 of 5 seconds the dissolve would still be near 0.96, so a 0 shows that the flash
    // has ended it.
    EXPECT_EQ(dissolved(hit), 0);
    // Both wolves share a model. A flash written to a material they have in common would light
    // this one too.
    EXPECT_FALSE(glows(neighbour));
    pass(0.1f);
    // At 0.3 seconds the 0.25 of the flash are over.
    EXPECT_FALSE(glows(hit));
}

TEST_F(UnitLooks, ABodyGoesBackAsItCame) {
    settings.HitRimDuration = 5;
    const auto boss = spawn(troll);
    const Ref<SceneObject> body = boss->body.Model();
    const auto mesh = body->inChildren<SkinnedMeshRenderer>();
    // Both counts are taken before anything is added, as the measure for the body when it comes
    // back.
    const size_t materials = mesh->sharedMaterials().size(),
                 children = boss->body.link(LinkPoint::Bottom)->childCount();
    boss->look.ActiveFuriousEffect(true);
    // Asking twice must add one material, not two.
    boss->look.ActiveFuriousEffect(true);
    EXPECT_EQ(mesh->sharedMaterials().size(), materials + 1);
    // With a duration of 5 seconds the light is still on when the boss is removed, so the removal
    // itself has to put it out.
    boss->look.StartRimLight(RimLight::Hit);
    boss->effects.SpawnEffect("Effect_Return", LinkPoint::Bottom);
    remove(boss);

    const auto next = spawn(troll);
    // The checks below read the first boss's mesh, so they mean something only if the pool hands
    // out the same body again.
    ASSERT_EQ(next->body.Model(), body);
    EXPECT_EQ(mesh->sharedMaterials().size(), materials);
    EXPECT_EQ(size_t(next->body.link(LinkPoint::Bottom)->childCount()), children);
    EXPECT_FALSE(glows(next));
}

TEST_F(UnitLooks, TheMainCharactersShadowsFollowTheSettings) {
    const auto body = hero->body.Model()->inChildren<SkinnedMeshRenderer>();
    // The second 0 comes after 2, so the shadows must also go away again once they have been on.
    // Quality 1 casts shadows but receives none, and from 2 on the body does both.
    for (int32_t quality : {0, 1, 2, 0, 3}) {
        SettingPanelFunction::change(Setting::QualityBtn4, quality);
        EXPECT_EQ(body->castsShadows, quality != 0) << quality;
        EXPECT_EQ(body->material()->keyword("_RECEIVE_SHADOWS_OFF"), quality <= 1) << quality;
    }
    // Empties the preferences, so that nothing the loop stored there reaches a later test.
    preferences().clear();
}

TEST_F(UnitLooks, ARelicsRuinShowsForAWhile) {
    const auto relic = spawn(troll);
    relic->isNotDying = true;
    // The ruin hangs below the relic's model, and the notice names the relic by its Cid.
    const auto ruin = SceneObject::create("ruin", relic->body.Model());
    const auto piece = ruin->add<HolythingChild>();
    piece->HolythingChildObjectType = eHolythingChildObjectType::Demolition;
    piece->OnUnitInit();
    EXPECT_FALSE(ruin->activeSelf());
    fire(OnEventHolythingDestroy,
         record<NotiGuildHolyThingDestroy>([](auto& notice) { notice.Cid = troll; }));
    EXPECT_TRUE(ruin->activeSelf());
    pass(11);
    EXPECT_FALSE(ruin->activeSelf());
}

TEST_F(UnitLooks, OutOfViewOnlyTheMainCharacterIsDrawn) {
    const auto camera = SceneObject::create("camera")->add<Camera>();
    camera->main = true;
    // The camera is not turned, so the wolf at z -5 is behind it and the one moved to 15 is in
    // front.
    camera->object()->setPosition({0, 1, 5});
    const auto monster = spawn(wolf, {0, 0, -5});
    frames(1);
    EXPECT_TRUE(hero->look.IsVisible());
    // Both parts must be off: the renderer and the animator as well.
    EXPECT_FALSE(monster->look.AllRenderers()[0]->enabled() || monster->body.UnitAnimator()->enabled());
    monster->movement.SetUpdatePos({0, 0, 15});
    frames(1);
    EXPECT_TRUE(monster->look.AllRenderers()[0]->enabled() && monster->body.UnitAnimator()->enabled());
}

TEST_F(UnitLooks, WhatHappenedOutOfViewShowsWhenItIsSeenAgain) {
    const auto runner = spawn(wolf, {0, 0, -5}), victim = spawn(paladin, {1, 0, -5});
    runner->ChangeState(UnitState::Move);
    const auto camera = SceneObject::create("camera")->add<Camera>();
    camera->main = true;
    camera->object()->setPosition({0, 1, 5});
    // The units were spawned before there was a camera, so their culling is set up here by hand.
    for (const auto& unit : {runner, victim}) unit->look.SetupCullingGroup();
    pass(0.3f);
    ASSERT_FALSE(runner->look.IsVisible() || victim->look.IsVisible());
    runner->ChangeState(UnitState::Idle);
    victim->ChangeState(UnitState::Dying);
    // From z -15 the camera has both units at -5 in front of it. The states were changed while
    // they were hidden, and the clips have to catch up now.
    camera->object()->setPosition({0, 1, -15});
    frames(3);
    EXPECT_EQ(runner->animation.CurrentAni(), eAnimName::BattleIdle);
    EXPECT_EQ(victim->animation.CurrentAni(), eAnimName::Die_1);
}

TEST_F(UnitLooks, AFighterWearsTheColoursOfTheRace) {
    const TestRows colors(MonsterWarLowData::BattleMonsterMaterialInfoList,
                          R"([{"TID_ui": 5, "BaseHex_c": "FF0000"}])");
    ArenaStore::instance()->CurrentMonsterWarRaceInfo =
        record<MonsterWarRaceInfo>([](MonsterWarRaceInfo& race) {
            race.monster_id_2 = wolf;
            race.monster_color_2 = 5;
        });
    const auto info = recordOf(wolf);
    // The Suid 2 goes with the race's fields ending in _2, and colour 5 leads to the row with the
    // red FF0000.
    info->Suid = 2;
    const auto fighter = spawn(info);
    const Material& skin = skinOf(fighter);
    EXPECT_EQ(skin.get<Color>("_BaseColor"), rgb(255, 0, 0));
    remove(fighter);
    // The reference to the skin outlives the fighter because the body goes back to the pool. Red
    // has a green part of 0, so a green near 1 shows that the tint was taken off.
    EXPECT_NEAR(skin.get<Color>("_BaseColor").g, 1, 0.001f);
}

TEST_F(UnitLooks, ABulletShowsWhenItIsLoadedAndAgainAfterItsUse) {
    const TestRows bullets(MagicBulletLowData::MagicBulletInfoList,
                           R"([{"TID_ui": 1, "BulletGroup_ui": 310020001, "UseEffect_ui": 19102}])");
    auto isShown = [&] {
        // Searches a text dump of the hero's whole object tree, in lower case so that the spelling
        // of the effect's name does not matter.
        return lowerCase(dump(*hero->object())).find("effect_aura_gold") != std::string::npos;
    };
    sync(hero, eUnitSyncFlagType_MagicBullet, {310020001, 1, 0});
    EXPECT_TRUE(isShown());
    pass(1.6f);
    // Only the last number differs from the first sync: it marks the use, which hides the effect
    // until the bullet is ready again.
    sync(hero, eUnitSyncFlagType_MagicBullet, {310020001, 1, 1});
    EXPECT_FALSE(isShown());
    pass(0.5f);
    EXPECT_TRUE(isShown());
}

TEST_F(UnitLooks, EffectsMoveToANewBodyAndOnlyTheOwnAreFreed) {
    const auto other = spawn(wolf);
    const auto effect = hero->effects.SpawnEffect("Effect_Return", LinkPoint::Top, 1);
    // The change builds a new body, and the effect must move to the same link there instead of
    // going away with the old one.
    hero->Polymorph(false);
    awaitModels(hero);
    EXPECT_EQ(effect->parent(), hero->body.link(LinkPoint::Top));

    ObjectPoolManager::Instance().Free(effect);
    // The pool hands the freed effect to the wolf. The hero's request for 1 second is still
    // running, while the wolf's lasts 2.
    ASSERT_EQ(other->effects.SpawnEffect("Effect_Return", LinkPoint::Root, 2), effect);
    pass(1.5f);
    // At 1.5 seconds the hero's time is up, but the effect is no longer the hero's to free. At 2.1
    // the wolf's own time ends it.
    EXPECT_EQ(effect->parent(), other->object());
    pass(0.6f);
    EXPECT_FALSE(effect->activeInHierarchy());
}

}  // namespace
}  // namespace halvard
