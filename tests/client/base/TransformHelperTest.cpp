/*
 * Checks two sets of transform helpers on small object trees: finding, attaching, detaching and
 * destroying, and at the end a timer that destroys its own object. The two searches share a name
 * but follow different rules, so a caller cannot swap one for the other.
 */
#include "client/base/TransformHelper.h"

#include "client/spare/base/DeleteTimer.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Transforms = EngineTest;

TEST_F(Transforms, FindsObjectsBelow) {
    auto root = SceneObject::create("Root");
    auto hidden = SceneObject::create("hand", SceneObject::create("A", root));
    auto shown = SceneObject::create("HAND", SceneObject::create("B", root));
    hidden->setActive(false);
    // This search ignores case and passes over the inactive "hand", although that one comes first
    // in the tree. It also considers the starting object itself.
    EXPECT_EQ(TransformHelper::FindTransform(root, "Hand"), shown);
    EXPECT_EQ(TransformHelper::FindTransform(root, "root"), root);
    // This one compares case, finds inactive objects, leaves out the starting object and accepts a
    // path such as "B/HAND".
    EXPECT_EQ(TransformExtension::FindTransform(root, "hand"), hidden);
    EXPECT_FALSE(TransformExtension::FindTransform(root, "Root"));
    EXPECT_EQ(TransformExtension::FindTransform(root, "B/HAND"), shown);
    auto child = SceneObject::create("hand", root);
    // The direct child wins over the deeper "hand", though it was made later.
    EXPECT_EQ(TransformExtension::FindTransform(root, "hand"), child);
    TransformExtension::DestroyChildren(*root);
    EXPECT_EQ(root->childCount(), 0);
}

TEST_F(Transforms, AttachedObjectLiesWhereItsParentIs) {
    auto parent = SceneObject::create("parent"), child = SceneObject::create("child");
    parent->setPosition({1, 2, 3});
    child->setPosition({9, 9, 9});
    child->setLocalScale(Vec3(4));
    TransformHelper::Attach(parent, child);
    EXPECT_EQ(child->position(), parent->position());
    EXPECT_EQ(child->localScale(), Vec3(1));
    // Each null argument is logged under its own name, and the call returns without throwing.
    expectLog("targetTransform is null.");
    TransformHelper::Attach(nullptr, child);
    expectLog("gobject is null.");
    TransformHelper::Attach(parent, nullptr);
}

TEST_F(Transforms, DetachedChildrenStayWhereTheyAre) {
    auto parent = SceneObject::create("parent");
    auto first = SceneObject::create("first", parent), second = SceneObject::create("second", parent);
    // The setters return the transform, so they chain. The parent ends at (1, 2, 0), where its
    // children must remain once detached.
    TransformExtension::SetY(TransformExtension::SetLocalX(*parent, 1), 2);
    EXPECT_EQ(TransformHelper::DetachChild(parent, "second"), second);
    expectLog("Transform was not found.");
    EXPECT_FALSE(TransformHelper::DetachChild(parent, "second"));
    TransformHelper::DetachAllChildren(parent);
    for (const auto& child : {first, second}) {
        EXPECT_FALSE(child->parent());
        EXPECT_EQ(child->position(), Vec3(1, 2, 0));
    }
}

TEST_F(Transforms, AChildThatIsDestroyedMayClearItsList) {
    struct Row : Component {
        void onDestroy() override { TransformExtension::DestroyChildren(*object()->parent()); }
    };
    auto list = SceneObject::create("list");
    for (const char* name : {"a", "b"}) SceneObject::create(name, list)->add<Row>();
    // The onDestroy of "a" clears the list that "a" is being removed from, and "b" does the same
    // in turn; these nested calls must still end with an empty list.
    destroyNow(list->child(0));
    EXPECT_EQ(list->childCount(), 0);
}

TEST_F(Transforms, TimerDestroysItsObject) {
    auto timer = SceneObject::create("effect")->add<DeleteTimer>();
    timer->LifeTime = 1;
    // Three frames make 0.9 s, just under the lifetime of 1; the fourth brings 1.2.
    frames(3, 0.3f);
    EXPECT_TRUE(timer);
    frames(1, 0.3f);
    EXPECT_FALSE(timer);
}

}  // namespace
}  // namespace halvard
