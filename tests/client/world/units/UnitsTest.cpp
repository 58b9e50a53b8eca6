/*
 * Builds the scene in which the unit tests run and gives them the means to act as the server. The
 * constructor loads the tables and content, lays out the ground and brings in the main character;
 * after that, spawn makes units from records and waits for their models. The sync methods reach a
 * unit through SetUnitInfoData, with one entry in a group for each call.
 */
#include "tests/client/world/units/UnitsTest.h"

#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/game/store/NetData.h"
#include "client/handlers/UnitRecords.h"
#include "client/services/LoopUpdater.h"
#include "engine/world/Collider.h"
#include "engine/world/NavBaker.h"
#include "engine/world/Navigation.h"
#include "practice/gallery/BuiltContent.h"
#include "tests/client/SampleContent.h"

namespace halvard {

static Rec<PositionInfo> positionOf(Vec3 place) {
    return record<PositionInfo>([&](auto& position) {
        position.x = place.x;
        position.y = place.y;
        position.z = place.z;
    });
}

static void applyEntry(const Ref<Unit>& unit, const Rec<UnitSyncInfo>& entry) {
    SetUnitInfoData(unit->MyUnitInfo,
                    record<UnitSyncGroupInfo>([&](auto& group) { group.listUnitSyncInfo = {entry}; }), unit);
}

UnitsTest::UnitsTest() {
    LoopUpdater::Initialize();
    loadSampleTables();
    gallery::mountContent();
    const auto ground = SceneObject::create("ground"), wall = SceneObject::create("wall", ground);
    ground->add<BoxCollider>()->setSize({60, 0.1f, 60});
    wall->add<BoxCollider>()->setSize({0.4f, 4, 6});
    wall->setPosition({5, 1, 0});
    // Baked once and shared by all tests in the process, since the ground is the same for each.
    // Both colliders must be in place before this line, or the mesh would lack them.
    static const std::string mesh = bakeNavMesh(*ground);
    ground->add<NavSurface>()->mesh = new NavMesh("ground", mesh);

    // CreateMainPlayer takes no record, so this one has to be stored first. As the first record
    // made, it gets the Suid 100.
    NetData::instance()->MyUnitInfo = recordOf(paladin, Vec3(0));
    NetData::instance()->IsLodingComplete = true;
    units->PrepareNewScene();
    units->CreateMainPlayer();
    awaitModels(hero = units->MainPlayer);
}

Rec<UnitInfo> UnitsTest::recordOf(uint32_t cid, Vec3 place) {
    // An id found in neither table counts as an enemy, even a mistyped one.
    const auto type = LowDataMgr::GetCharacterInfo(cid) ? eUnitType::Player
                      : LowDataMgr::GetNpcInfoInfo(cid) ? eUnitType::Npc
                                                        : eUnitType::Enemy;
    return record<UnitInfo>([&](UnitInfo& unit) {
        unit.Suid = nextSuid_++;
        unit.Cid = cid;
        // The team follows from the type, so two players are on one side and a player and an enemy
        // on different ones.
        unit.UnitType = unit.TeamId = uint32_t(type);
        unit.FaceId = 1010101;
        unit.HairId = 1000001;
        unit.WalkSpeed = 100;
        unit.MoveSpeed = 500;
        unit.AttackSpeed = 2000;
        unit.Positioninfo = positionOf(place);
        unit.CurrentHpinfo =
            record<CurrentHpInfo>([](auto& points) { points.CurrentHp = points.CurrentMaxHp = 100; });
    });
}

Ref<Unit> UnitsTest::spawn(const Rec<UnitInfo>& record) {
    const auto unit = units->Realize(record);
    awaitModels(unit);
    return unit;
}

void UnitsTest::awaitModels(const Ref<Unit>& unit) {
    for (int frame = 0; unit->body.IsModelLoading(); ++frame) {
        // A failed assertion leaves only this method; the test that called it goes on with the
        // unit as it is.
        ASSERT_LT(frame, 1000) << "the models do not come";
        frames(1);
    }
}

void UnitsTest::remove(const Ref<Unit>& unit) {
    units->DeleteUnit(unit->Suid, false);
    // Twelve frames, in which the unit can go from the scene before the test continues.
    pass(0.24f);
}

void UnitsTest::sync(const Ref<Unit>& unit, eUnitSyncFlagType flag, std::vector<double> values,
                     std::vector<std::string> texts) {
    applyEntry(unit, record<UnitSyncInfo>([&](UnitSyncInfo& entry) {
                   entry.DataType = uint32_t(flag);
                   entry.DataValue = values;
                   entry.DataStrValue = texts;
               }));
}

void UnitsTest::syncPlace(const Ref<Unit>& unit, Vec3 place) {
    applyEntry(unit, record<UnitSyncInfo>([&](UnitSyncInfo& entry) {
                   entry.DataType = uint32_t(eUnitSyncFlagType_Position);
                   // The field is a list, here with a single place.
                   entry.DataPositionInfo = {positionOf(place)};
               }));
}

}  // namespace halvard
