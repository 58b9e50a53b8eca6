#include "client/data/LowDataMgr.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/world/units/CharacterParts.h"
#include "engine/world/Collider.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

struct UnitModels : UnitsTest {
    // These are the TID_ui values of the rows below, and the two must be changed together.
    static constexpr uint32_t sword = 1, bow = 2, card = 3, dragon = 4;
    TestRows weapons{EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 1, "ItemType_ui": 50101, "EquipResource_c": "EM_LongSword_001", "EquipScale_f": 100, "EquipSocketType_b": 1},
        {"TID_ui": 2, "ItemType_ui": 50103, "EquipResource_c": "EM_Bow_001", "EquipScale_f": 100, "EquipSocketType_b": 2}])"};
    TestRows cards{PolymorphLowData::PolymorphInfoInfoList,
                   R"([{"TID_ui": 3, "Scale_f": 50, "ClassType_ui": 4}])"};
    TestRows pets{PetLowData::PetInfoInfoList, R"([{"TID_ui": 4, "UnitResourceID_ui": 14021}])"};

    // Counts the meshes below the hand's link, not the weapons. Skinned parts of the body are
    // another type and are left out.
    static int heldIn(const Ref<Unit>& unit, LinkPoint hand) {
        return int(unit->body.link(hand)->allInChildren<MeshRenderer>().size());
    }
    // Climbs from the bone to the root of the scene. An empty bone gives false, so a mesh with a
    // lost bone fails as well.
    static bool isOfBody(const Ref<SceneObject>& bone, const Ref<Unit>& unit) {
        for (auto object = bone; object; object = object->parent())
            if (object == unit->body.Model()) return true;
        return false;
    }
    // Body, face and hair are separate meshes, hence at least three. Each of their bones has to
    // lie below the current body, or a part would stay behind when the body moves.
    static void expectOneSkeleton(const Ref<Unit>& unit) {
        const auto meshes = unit->object()->allInChildren<SkinnedMeshRenderer>();
        EXPECT_GE(meshes.size(), 3u);
        for (const auto& mesh : meshes)
            for (const auto& bone : mesh->bones) EXPECT_TRUE(isOfBody(bone, unit)) << mesh->describe();
    }
};

TEST_F(UnitModels, EveryKindAppearsWhenItsModelsHaveCome) {
    for (const uint32_t cid : {skeleton, gatekeeper, eCharacterClassType::ARCHER}) {
        const auto unit = units->Realize(recordOf(cid, {3, 1, 4}));
        EXPECT_FALSE(unit->Usable());
        awaitModels(unit);
        EXPECT_TRUE(unit->Usable());
        // The record asks for a height of 1, but the unit has to stand on the ground at 0.
        EXPECT_LT(glm::distance(unit->body.Model()->position(), Vec3(3, 0, 4)), 0.2f);
        EXPECT_FLOAT_EQ(unit->body.collider()->center().y, 0.9f);
        EXPECT_EQ(heldIn(unit, LinkPoint::RightHand), cid == skeleton ? 1 : 0);
    }
}

TEST_F(UnitModels, AUnitWithoutARowStaysAway) {
    expectLog("UnitResourceInfo is NULL(Cid:7)");
    EXPECT_FALSE(spawn(7)->Usable());
    // Leaves time for a late load, which must not upset the unit without a model.
    pass(0.5f);
}

TEST_F(UnitModels, FaceAndHairServeOneBodyAfterTheOther) {
    const auto first = spawn(eCharacterClassType::WARRIOR);
    expectOneSkeleton(first);
    // Destroys the first body, so a face or hair that is used again cannot lean on its bones and
    // must be bound to the next one.
    destroyNow(first->body.Model());
    remove(first);
    expectOneSkeleton(spawn(eCharacterClassType::ARCHER));
}

TEST_F(UnitModels, OfOverlappingRequestsTheLastCounts) {
    const size_t bare = hero->look.AllRenderers().size();
    sync(hero, eUnitSyncFlagType_MainWeaponTid, {sword});
    // The bow is asked for before the sword has come. The sword may still arrive, but it must not
    // end up in the hand.
    sync(hero, eUnitSyncFlagType_MainWeaponTid, {bow});
    pass(1);
    EXPECT_EQ(heldIn(hero, LinkPoint::RightHand), 0);
    EXPECT_EQ(heldIn(hero, LinkPoint::LeftHand), 1);
    // A zero takes the weapon away at once, without a wait.
    sync(hero, eUnitSyncFlagType_MainWeaponTid, {0});
    EXPECT_EQ(heldIn(hero, LinkPoint::LeftHand), 0);
    // The look must also forget the weapon's renderers, or it would go on handling meshes that are
    // no longer the hero's.
    EXPECT_EQ(hero->look.AllRenderers().size(), bare);
}

TEST_F(UnitModels, WhatAnEarlierLifeAskedForGoesBack) {
    const auto first = units->Realize(recordOf(troll));
    // The second Init comes while the troll's model is still on its way. One child means that this
    // model was not attached beside the wolf's.
    first->Init(recordOf(wolf));
    pass(1);
    ASSERT_EQ(first->object()->childCount(), 1);
    EXPECT_TRUE(equalIgnoringCase(first->body.Model()->name().substr(0, 7), "Mc_Wolf"));
    EXPECT_FALSE(first->isBoss());
}

TEST_F(UnitModels, APolymorphComesAndGoes) {
    sync(hero, eUnitSyncFlagType_PolymorphId, {card, troll});
    awaitModels(hero);
    // The table gives the scale in percent: 50 becomes 0.5.
    EXPECT_EQ(hero->body.Model()->localScale().x, 0.5f);
    EXPECT_EQ(hero->ClassType(), eClassType::Archer);
    // The card changes the class to the one in its row, while the hero's own class is kept apart.
    EXPECT_EQ(hero->OrgClassType(), eClassType::Paladin);
    EXPECT_FALSE(hero->CheckAttackable(false));

    expectLog("PolymorphInfoInfo is NULL(Cid:99)");
    sync(hero, eUnitSyncFlagType_PolymorphId, {99, troll});
    awaitModels(hero);
    // An unknown card is reported, and the hero returns to the ordinary body with face and hair.
    expectOneSkeleton(hero);
}

TEST_F(UnitModels, InACrowdOthersGetTheStandIn) {
    const int32_t before = std::exchange(LowDataMgr::CreateDummyModelCnt, 2);
    remove(spawn(paladin));
    const auto second = spawn(paladin), third = spawn(paladin);
    // The limit is static, so the old value is put back at once for the tests that follow.
    LowDataMgr::CreateDummyModelCnt = before;
    EXPECT_FALSE(second->body.isDummyModel());
    EXPECT_TRUE(third->body.isDummyModel());
    EXPECT_EQ(third->animation.GetAniStr(eAnimName::Walk), "Run");
}

TEST_F(UnitModels, APetFollowsAndLeavesWithItsOwner) {
    const auto owner = spawn(paladin);
    sync(owner, eUnitSyncFlagType_PetTid, {dragon});
    pass(1);
    const Ref<SceneObject> pet = owner->pet.model();
    ASSERT_TRUE(pet);
    owner->movement.SetUpdatePos({-20, 0, 0});
    frames(1);
    // A jump of 20 units is too far to walk in one frame, so the pet has to be moved along with
    // its owner.
    EXPECT_LT(glm::distance(pet->position(), owner->position()), 2);
    remove(owner);
    EXPECT_FALSE(pet->activeInHierarchy());
}

TEST_F(UnitModels, AnEffectIsLiftedAboveItsOwner) {
    const auto lift =
        SceneObject::create("mark", hero->body.link(LinkPoint::RightHand))->add<LinkTopOffset>();
    lift->offsetY = 0.5f;
    lift->SetPosition();
    // The height counts from the hero's feet, not from the hand that carries the mark: 1.8 for the
    // body plus the offset of 0.5.
    EXPECT_LT(glm::distance(lift->object()->position(), hero->position() + Vec3(0, 2.3f, 0)), 0.01f);
}

}  // namespace
}  // namespace halvard
