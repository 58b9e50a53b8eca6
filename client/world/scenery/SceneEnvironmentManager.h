#pragma once

// Streams the scenery of a stage. A record gets an object from the pool when the camera sees it, and keeps
// that while it is seen or near the main character. A stage starts like this, and a teleport from the second
// line:
//
//     co_await scenery->RequestToBuildTree();
//     co_await scenery->RequestFirstLoading(scenery->CalculateCameraPosition(hero->position()));
//     scenery->DoneFirstLoading();

#include <memory>
#include <optional>
#include <unordered_map>
#include <unordered_set>

#include "client/world/scenery/BoundsOctree.h"
#include "client/world/scenery/SceneryRecords.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

struct SceneryCategory;

struct TreeBuildingAsyncOperation {
    bool isDone = false;
    float progress = 0;
    bool done() const { return isDone; }
};

// Waits for the ground and the walls in view, but not for ever: after five seconds without news it gives up.
class FrustumLoadingAsyncOperation {
public:
    float progress();
    bool done() { return progress() >= 1; }

private:
    friend class SceneEnvironmentManager;
    std::unordered_set<std::string_view> awaited_;  // iids
    size_t requestCount = 0;
    float silence_ = 0;  // seconds; the device's sleep doesn't count
};

// A record, and what has become of it.
struct RealizedEnvironmentObject {
    const SceneryCategory* category;
    const BaseLocation* location;
    Ref<SceneObject> gobject = nullptr;
    enum { Absent, Requested, Failed } request = Absent;
    bool isEnabled = false;  // it is wanted
    bool isListed = false;   // among the active ones
    uint32_t seenInPass = 0;
};

class SceneEnvironmentManager : public Component {
public:
    // The first cube of the octree, and its smallest ones.
    Vec3 WorldCenter{0};
    int32_t WorldSize = 256, MinNodeSize = 8;
    std::vector<EnvironmentStaticLight> StaticLights;
    std::vector<EnvironmentPropLocation> Terrains, NaviWallProps, NaviTransparentProps;
    std::vector<EnvironmentPropLocation> DecoProps, TreeProps, BushProps, GrassProps;  // by graphics quality
    FIELDS(SceneEnvironmentManager, WorldCenter, WorldSize, MinNodeSize, StaticLights, Terrains,
           NaviWallProps, NaviTransparentProps, DecoProps, TreeProps, BushProps, GrassProps)

    // Of the octree. At 1 all that lies across a border would stay in the largest cubes.
    static constexpr float looseness = 1.25f;

    static const Ref<SceneEnvironmentManager>& staticRef() { return _ref; }  // none if the scene has none
    Ref<SceneObject> MainPC;

    std::shared_ptr<const TreeBuildingAsyncOperation> RequestToBuildTree();  // the streaming begins after it
    void BuildTree();                                                        // at once, and without streaming

    // The streaming rests until DoneFirstLoading. Without a position it is the camera's own.
    std::shared_ptr<FrustumLoadingAsyncOperation> RequestFirstLoading(
        std::optional<Vec3> cameraPosition = {});
    void DoneFirstLoading();
    // Where the camera will be when the main character stands there.
    Vec3 CalculateCameraPosition(Vec3 position) const;

    const std::vector<RealizedEnvironmentObject*>& currentActiveObjects() const {
        return mCurrentActiveProps;
    }
    // Ends the streaming and gives everything back, as it must before the pools are cleared.
    void Clear();

    void onWake() override;
    void onFrame() override;
    void onDestroy() override { Clear(); }

private:
    using Records = std::vector<RealizedEnvironmentObject*>;

    Records listRecords();
    Routine buildTreeSlowly(Records records, std::shared_ptr<TreeBuildingAsyncOperation> operation);
    Routine UpdateEnvironmentAsync();
    void startLoader();
    void look(std::optional<Vec3> cameraPosition);
    bool isNear(const RealizedEnvironmentObject&) const;
    bool request(RealizedEnvironmentObject&);
    void dropCulled();
    bool cull(RealizedEnvironmentObject&);
    void OnInstantiationIsDone(const std::string& bundle, const std::string& asset, const std::string& iid,
                               const Ref<SceneObject>& instance);

    inline static Ref<SceneEnvironmentManager> _ref;
    std::unordered_map<std::string_view, RealizedEnvironmentObject> mAllPropDic;
    std::optional<BoundsOctree<RealizedEnvironmentObject*>> mBoundsTree;
    Records mCurrentActiveProps;  // all that are wanted
    Records inView_;              // of the last look
    uint32_t pass_ = 0;
    std::shared_ptr<FrustumLoadingAsyncOperation> mFirstLoadingAsyncOperation;
    RoutineHandle loader_;
};

}  // namespace halvard
