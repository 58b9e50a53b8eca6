/*
 * Checks how scene objects are handed out, taken back, reused and destroyed by the pools. The
 * tests on ObjectPools get their objects inside the call, from a small screen that needs no
 * content host. Those on AsyncPools publish and load a bundle first, then ask through callbacks
 * that are mostly answered in later frames. Delays pass only as the tests run frames, so each wait
 * is a count of frames and, where given, their length in seconds.
 */
#include "client/assets/ObjectPoolManager.h"

#include "client/assets/ResourceMgr.h"
#include "client/assets/SimpleAssetPool.h"
#include "client/assets/SimpleGameObjectPool.h"
#include "client/spare/assets/AssetAttachmentSetting.h"
#include "engine/core/Budget.h"
#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Label.h"
#include "tests/client/assets/ContentTest.h"

namespace halvard {

// Being registered as a screen is enough for a template of this name to be allocated from
// "ui_prefabs", though no such bundle was published.
struct PooledRow : Component {
    Ref<Label> NameLabel;
    FIELDS(PooledRow, NameLabel)
};
SCREEN(PooledRow, "Test/PooledRow")

namespace {

struct ObjectPools : EngineTest {
    ObjectPoolManager& pools = ObjectPoolManager::Instance();

    // Without a third argument the allocation is forced, so a limit on the bundle does not stop
    // it.
    Ref<SceneObject> row() { return pools.Allocate("ui_prefabs", "PooledRow"); }
};

TEST_F(ObjectPools, OldestFreeObjectComesBackAsGood) {
    auto first = row(), second = row();
    EXPECT_EQ(first->name(), "PooledRow");
    EXPECT_TRUE(first->get<PooledRow>()->NameLabel);
    auto grid = SceneObject::create("grid");
    // Parent, name and position are changed as a user might do, and must be back at their defaults
    // when the object is handed out again. The object's own active flag is the exception: it stays
    // as it was when the object was freed.
    first->setParent(grid);
    first->setName("Row_7");
    first->setLocalPosition({1, 2, 3});
    first->setActive(false);
    pools.Free(first);
    pools.Free(second);
    EXPECT_FALSE(second->activeInHierarchy());

    EXPECT_EQ(row(), first);
    EXPECT_EQ(first->name(), "PooledRow");
    EXPECT_EQ(first->localPosition(), Vec3(0));
    EXPECT_FALSE(first->parent());
    EXPECT_FALSE(first->activeSelf());
    EXPECT_EQ(row(), second);
    EXPECT_TRUE(second->activeInHierarchy());
    // Both objects are in use again, so a third call has to make a new one.
    EXPECT_NE(row(), first);
}

TEST_F(ObjectPools, FreedOnceAndNeverGivenToTwo) {
    auto object = row();
    pools.Free(object);
    // A second release must not put the object into the free list again, or the next two calls
    // would give it to two users.
    expectLog("This Object is already released(PooledRow)");
    pools.Free(object);
    pools.Free(object, 1);
    EXPECT_EQ(row(), object);
    EXPECT_NE(row(), object);

    pools.Free(object, 1);
    // The first reservation stands and the later one is refused: the object goes between the 49th
    // and the 51st frame, after a delay of 1 and not of 5.
    expectLog("already reserved to destroy after 1(PooledRow)");
    pools.Free(object, 5);
    frames(49);
    EXPECT_TRUE(object->activeInHierarchy());
    frames(2);
    EXPECT_FALSE(object->activeInHierarchy());

    EXPECT_EQ(row(), object);
    pools.Free(object, 1);
    // Freeing at once overrides the reservation, so the next call gets the object. Had the
    // reservation stayed, it would take the object away from its new user.
    expectLog("already was reserved to destroy");
    pools.Free(object);
    EXPECT_EQ(row(), object);
    frames(60);
    EXPECT_TRUE(object->activeInHierarchy());  // the old reservation is void
}

TEST_F(ObjectPools, StrangersAndDestroyedOnes) {
    std::vector<std::string> told;
    pools.ObjectDestroyedCallback.push_back(
        [&](const Ref<SceneObject>& object) { told.push_back(object->name()); });
    auto stranger = SceneObject::create("stranger");
    // The pools did not make this object and cannot reuse it, so freeing it destroys it.
    pools.Free(stranger);
    EXPECT_FALSE(stranger);

    auto object = row(), waiting = row();
    EXPECT_TRUE(pools.IsPooling(object));
    pools.Destroy(object);
    EXPECT_FALSE(object);
    pools.Free(waiting);
    // A free object can be destroyed without the pools being told. The next allocation has to pass
    // over the dead entry and still return an object.
    destroyNow(waiting);
    expectLog("Pooling object is null");
    EXPECT_TRUE(row());
    expectLog("The Object passed is not created by ObjectPoolManager.(stranger)");
    pools.Destroy(SceneObject::create("stranger"));
    // Each of the four objects is told of once, strangers included, and its name can still be read
    // in the callback.
    EXPECT_EQ(told, (std::vector<std::string>{"stranger", "PooledRow", "PooledRow", "stranger"}));
}

TEST_F(ObjectPools, LimitCountsOnlyForUnforced) {
    pools.SetLimitedInstantiationCount("ui_prefabs", true, 2);
    auto unforced = [&] { return pools.Allocate("ui_prefabs", "PooledRow", false); };
    auto first = unforced(), second = unforced();
    EXPECT_FALSE(unforced());
    // A forced allocation passes the limit of 2 but counts towards it. After the first is freed,
    // the second and third are still out, so an unforced call gets nothing although a free object
    // is waiting. Only when the second is freed too does the count fall to 1.
    auto third = row();
    pools.Free(first);
    EXPECT_FALSE(unforced());  // two are out
    pools.Free(second);
    EXPECT_EQ(unforced(), first);
}

TEST_F(ObjectPools, ClearForgetsEverything) {
    auto used = row(), free = row();
    pools.Free(free);
    pools.Free(used, 1);
    // Free objects are destroyed, while one in use lives on as a stranger to the pools. Its
    // reservation has to be dropped as well, or it would be destroyed under its user when the
    // delay ends.
    pools.Clear();
    frames(60);
    EXPECT_FALSE(free);
    EXPECT_TRUE(used);
    EXPECT_FALSE(pools.IsPooling(used));
    EXPECT_NE(row(), free);
}

TEST_F(ObjectPools, AListenerMayClearThePools) {
    // The pools are emptied from within their own callback, so their lists may change in the
    // middle of a call. The object being freed must still be there for the next allocation.
    pools.ObjectDestroyedCallback.push_back([&](const Ref<SceneObject>&) { pools.Clear(); });
    auto object = row();
    pools.Free(object);
    EXPECT_EQ(row(), object);
}

TEST_F(ObjectPools, FreeObjectsGoOnlyWhereThatIsSwitchedOn) {
    // This object only carries the routines; it does not come from the pools.
    auto host = SceneObject::create("host")->add<PooledRow>();
    auto old = row(), young = row(), youngest = row();
    pools.Free(old);
    host->start(pools.UpdateToDestroyTooOldObjectAsync());
    // Nothing has been switched on for this bundle yet, so the routine ends at once and leaves the
    // free object alone.
    EXPECT_TRUE(host->start(pools.ClearAsync("ui_prefabs")).done());
    frames(12, 1);
    EXPECT_TRUE(old);

    pools.ActiveAutoDestroy("ui_prefabs", true);
    pools.Free(young);
    pools.Free(youngest);
    // By now the old object has been free for 21 seconds and the other two for 9, so only the old
    // one has passed the age limit.
    frames(9, 1);
    EXPECT_FALSE(old);
    EXPECT_TRUE(young);
    // One object goes per frame, the oldest first: young as the routine starts, youngest in the
    // next frame.
    host->start(pools.ClearAsync("ui_prefabs"));
    EXPECT_FALSE(young);
    EXPECT_TRUE(youngest);
    frames(1);
    EXPECT_FALSE(youngest);
    EXPECT_EQ(pools.AllPoolingCount(), 0);
}

TEST_F(ObjectPools, ObjectsAreMadeAheadUntilThereAreEnough) {
    ObjectPool pool("ui_prefabs", pools.RootObjectPool());
    for (int32_t count : {5, 2, 1}) pool.ReserveAsset("PooledRow", count);
    // The counts add up to 8 and the largest is 5, yet 7 children are expected: a reservation
    // neither simply adds its count nor just fills up to it.
    EXPECT_EQ(pools.RootObjectPool()->childCount(), 7);
    pools.Destory();
    EXPECT_EQ(pools.RootObjectPool()->childCount(), 0);
    // The pool above was a separate one under the same root, so the manager must still work after
    // its end.
    EXPECT_TRUE(row());
}

TEST_F(ObjectPools, ToolsGetCopiesBackOneAtATime) {
    auto& tool = SimpleAssetPool::Instance();
    const auto copy = [&] { return tool.LoadAsset<SceneObject>("ui_prefabs", "PooledRow"); };
    auto first = copy(), second = copy(), stranger = SceneObject::create("stranger");
    EXPECT_TRUE(tool.LoadAsset<Template>("ui_prefabs", "PooledRow"));
    tool.Free(stranger);
    EXPECT_FALSE(stranger);

    tool.Free(first, 1);
    tool.Free(second, 1);
    tool.Update();
    // The delay of 1 is not over, so the first update frees nothing. Bundle and asset joined in
    // one path do not find the object either.
    EXPECT_FALSE(tool.LoadAsset<SceneObject>("ui_prefabs/PooledRow"));
    frames(1, 1);
    // Both copies are due now, but an update takes back only one, beginning with the one freed
    // first.
    tool.Update();
    EXPECT_FALSE(first->activeSelf());
    EXPECT_TRUE(second->activeSelf());
    EXPECT_EQ(copy(), first);
    EXPECT_TRUE(first->activeSelf());
    tool.Update();
    // The third update has taken back the second copy, which is destroyed with the pool. The first
    // is in use again and has to survive.
    tool.Destroy();
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);
}

TEST_F(ObjectPools, RowsByTheirClass) {
    auto parent = SceneObject::create("parent");
    parent->setLocalPosition({1, 2, 3});
    Ref<PooledRow> row;
    ResourceMgr::AllocatePrefabObj(row, parent);
    ASSERT_TRUE(row);
    EXPECT_EQ(row->object()->position(), Vec3(1, 2, 3));
    auto first = row;
    // The reference already holds a row, so this call must keep it instead of replacing it.
    ResourceMgr::AllocatePrefabObj(row, parent);
    EXPECT_EQ(row, first);
    EXPECT_TRUE(ResourceMgr::LoadUI<PooledRow>());
}

TEST_F(ObjectPools, BareObjectsWithOneComponent) {
    auto& rows = SimpleGameObjectPool<PooledRow>::Instance();
    auto row = rows.Instantiate(), lost = rows.Instantiate("lost");
    EXPECT_EQ(row->object()->name(), "PooledRow");
    rows.Free(lost->object());
    rows.Free(row->object());
    expectLog("GameObject is already released(PooledRow)");
    rows.Free(row->object());
    // This object was freed first and would be next in turn. As it is gone, the pool has to pass
    // over it and return the other row.
    destroyNow(lost->object());
    EXPECT_EQ(rows.Instantiate(), row);
    EXPECT_TRUE(row->running());
    EXPECT_NE(rows.Instantiate(), row);
    rows.Free(row->object());
    rows.Clear();
    engine.frame(0.02f);
    EXPECT_FALSE(row);
}

TEST_F(ObjectPools, AttachedAssetLiesBesideTheNamedChild) {
    auto unit = SceneObject::create("unit");
    SceneObject::create("hand", unit)->setPosition({1, 2, 3});
    AssetAttachmentSetting setting;
    setting.TransformPath = "hand";
    setting.TransformOffset.LocalPosition = {1, 0, 0};
    setting.Asset.Set("ui_prefabs", "PooledRow");
    // Without an extension the asset cannot be attached; the same setting works once it says
    // ".prefab".
    expectLog("This Asset can't be attached.");
    setting.Attach(unit);
    setting.Asset.AssetExtension = ".prefab";
    setting.Attach(unit);
    ASSERT_TRUE(findOne<PooledRow>());
    // The child's position (1, 2, 3) plus the offset (1, 0, 0).
    EXPECT_EQ(findOne<PooledRow>()->object()->position(), Vec3(2, 2, 3));
}

// Each answer is written as asset, tag and "+" for an object or "-" for nothing, such as "orc1+",
// and the objects are kept in the same order. The asset name comes back in lower case, however it
// was asked for.
struct AsyncPools : ContentTest {
    ObjectPoolManager& pools = ObjectPoolManager::Instance();
    std::string answers;
    std::vector<Ref<SceneObject>> objects;

    AsyncPools() {
        publish("units", {{"Orc.template", object("Orc")}, {"Elf.template", object("Elf")}});
        useManifest();
        load("units");
    }

    // The bundle is asked for as "Units" but published as "units", so each request also checks
    // that case does not matter. The result is false if the request is refused at once.
    bool ask(const char* asset, const char* tag,
             LoadingRequestPriorityLevel priority = LoadingRequestPriorityLevel::MIDDLE) {
        return pools.AllocateAsync(
            [this](const std::string&, const std::string& asset, const std::string& tag,
                   const Ref<SceneObject>& object) {
                answers += asset + tag + (object ? "+" : "-");
                objects.push_back(object);
            },
            "Units", asset, tag, priority);
    }
};

TEST_F(AsyncPools, OneLoadAnswersAllByPriority) {
    using enum LoadingRequestPriorityLevel;
    EXPECT_TRUE(ask("Orc", "1", LOW));
    EXPECT_TRUE(ask("Orc", "2", HIGHEST));
    EXPECT_TRUE(ask("Orc", "3"));
    EXPECT_TRUE(pools.IsInstantiationRequested("units", "orc"));
    EXPECT_EQ(answers, "");
    frames(9);
    // The order is by priority and not by time of asking: highest, middle, low. Each of the three
    // objects counts as one reference to the asset.
    EXPECT_EQ(answers, "orc2+orc3+orc1+");
    EXPECT_FALSE(pools.IsInstantiationRequested("units", "orc"));
    EXPECT_EQ(assets.GetRefCount("units", "orc"), 3);

    pools.Free(objects[1]);
    EXPECT_TRUE(ask("Orc", "4"));  // inside the call
    EXPECT_EQ(objects.back(), objects[1]);
    expectLog("There is no asset(units, troll)");
    EXPECT_FALSE(ask("Troll", "5"));
}

TEST_F(AsyncPools, ManyObjectsAreSpreadOverFrames) {
    // This first request gets the asset loaded, so that the frames measured below only make
    // objects.
    ask("Orc", "0");
    frames(9);
    answers.clear();
    // Each reading moves the clock on by 0.0015, so a frame's time is used up after two objects
    // without any real waiting.
    workClock = [now = 0.0]() mutable { return now += 0.0015; };  // which an object takes
    for (const char* tag : {"1", "2", "3"}) ask("Orc", tag);
    frames(1);
    EXPECT_EQ(answers, "orc1+orc2+");
    frames(1);
    EXPECT_EQ(answers, "orc1+orc2+orc3+");
}

TEST_F(AsyncPools, ARequestOutlastsTheUnloadingOfItsBundle) {
    auto last = pools.Allocate("units", "Orc");
    last->setName("Chief");
    EXPECT_TRUE(ask("Orc", "1"));
    // The last object made from the bundle goes, and the bundle with it, although the object was
    // renamed. The open request must then bring the bundle back and not be lost.
    pools.Destroy(last);
    EXPECT_FALSE(assets.IsAssetBundleLoaded("units"));
    frames(9);
    EXPECT_EQ(answers, "orc1+");
}

TEST_F(AsyncPools, ALoadThatFailsAnswersAllWithNothing) {
    // The bundle is removed from memory, device and host, so that nothing is left to load it from.
    assets.Unload("units");
    std::filesystem::remove_all(dataFolder() + "/bundles");
    host.clear();
    EXPECT_TRUE(ask("Orc", "1"));
    EXPECT_TRUE(ask("Orc", "2"));
    expectLog("HTTP status 404(units, ");
    waitUntil([&] { return objects.size() == 2; });
    // More frames, to show that neither request is answered a second time.
    frames(9);
    EXPECT_EQ(answers, "orc1-orc2-");
}

TEST_F(AsyncPools, DrawnScreensTakeThePlaceOfGeneratedOnes) {
    publish("ui_prefabs", {{"PooledRow.template", object("drawn")}});
    useManifest();
    // The published template has only a name, so a missing PooledRow component tells it from the
    // generated screen.
    auto isDrawn = [&] { return !pools.Allocate("ui_prefabs", "PooledRow")->get<PooledRow>(); };
    EXPECT_FALSE(isDrawn());
    load("ui_prefabs");
    EXPECT_TRUE(isDrawn());
    waitFor(assets.RequestToLoadAssetBundle("ui_prefabs", true));  // leaves it unloaded
    EXPECT_FALSE(isDrawn());
}

TEST_F(AsyncPools, EveryRequestIsAnsweredOnce) {
    EXPECT_TRUE(ask("Orc", "1"));
    frames(1);  // loaded, not made yet
    EXPECT_TRUE(ask("Elf", "1"));
    // The two requests wait at different stages: the asset of one is loaded, the other was only
    // just asked for. Both must be answered within this call.
    pools.Clear();
    EXPECT_EQ(answers, "orc1-elf1-");
    frames(9);

    EXPECT_TRUE(ask("Orc", "2"));
    // The handler goes while a request is open. The request must still be answered, with nothing,
    // and no object may be left in the scene.
    assets.DeleteAssetHandler("units");
    expectLog("There is no asset handler(units)");
    expectLog("Failed to request instantiation(units, orc)");
    frames(9);
    EXPECT_EQ(answers, "orc1-elf1-orc2-");
    EXPECT_FALSE(findObject("orc"));
}

}  // namespace
}  // namespace halvard
