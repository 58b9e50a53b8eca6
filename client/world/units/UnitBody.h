#pragma once

// The models of a unit: it asks the pool for them, and puts them together when all have come. A request takes
// the place of the one before it for the same slot, whose model then goes straight back.

#include <array>
#include <functional>
#include <string_view>

#include "client/data/JsonCustomData.h"
#include "client/world/units/GluedPart.h"
#include "engine/core/Math.h"

namespace halvard {

class Animator;
class BoxCollider;
class TimelineMotionPlayer;
class Renderer;
class Unit;
enum class LoadingRequestPriorityLevel;

// The points of a body on which things hang.
enum class LinkPoint { Root, Middle, Top, LeftHand, RightHand, Bullet, Bottom, Hit, Forearm };

// To the pool, or destroyed if that has forgotten it. None is no fault.
void giveBack(const Ref<SceneObject>& object);
void setLayerOfTree(SceneObject& root, int layer);

// Where effect rows want their effects.
constexpr LinkPoint linkOfSocket(uint32_t socket) {
    return socket >= 1 && socket <= 6 ? LinkPoint(socket - 1) : LinkPoint::Root;
}

class UnitBody {
public:
    enum Slot { Body, Face, Hair, MainWeapon, SubWeapon, slotCount };

    explicit UnitBody(Unit& unit) : unit_(unit) {}

    // Each is none while there is none.
    const Ref<SceneObject>& Model() const { return model_; }
    const Ref<Animator>& UnitAnimator() const { return animator_; }
    const Ref<TimelineMotionPlayer>& GetTimelineMotionPlayer() const { return motions_; }
    const Ref<BoxCollider>& collider() const { return collider_; }
    const Ref<SceneObject>& link(LinkPoint link) const { return links_[size_t(link)]; }

    Ref<SceneObject> linkOrRoot(LinkPoint link) const;
    Ref<SceneObject> GetProjectileTarget() const;
    bool isDummyModel() const { return isDummy_; }
    bool IsModelLoading() const;
    int32_t GetQualityLevel() const;  // of its shaders
    LoadingRequestPriorityLevel GetLoadingPriorityLevel() const;
    std::string withDetail(std::string_view prefab) const;  // "Wolf" becomes "Wolf_lod1"

    // For the kinds of unit. What `requests` asks for is one batch.
    void load(const std::function<void()>& requests);
    void requestBody(std::string_view bundle, std::string_view prefab, float scale,
                     JsonCustomData colliderSize);
    void requestDummy();
    void requestPart(Slot slot, std::string_view prefab);
    // equipType: 0 nowhere, 1 right hand, 2 left hand, 3 forearm. An empty name or "None" asks for nothing.
    void requestWeapon(Slot slot, std::string_view name, uint32_t equipType, float percent);
    void ReleaseWeapon();
    void ReleaseModel();  // with all that hangs on it
    bool alwaysAnimates = false;

private:
    struct Held {
        Ref<SceneObject> object;
        std::vector<Ref<Renderer>> renderers;
        uint64_t request = 0;  // that it waits for
        bool isPlaced = false;
        uint32_t equipType = 0;
        float scale = 1;
    };

    void request(Slot slot, std::string_view bundle, std::string_view asset);
    void OnModelIsInstantiated(Slot slot, uint64_t request, const std::string& bundle,
                               const std::string& asset, const Ref<SceneObject>& model);
    void DoneToInstantiateModel();
    void place(Slot slot);
    void placeBody();
    void FindTransform();
    void InitializeAnimator();
    void InitializeCollider();
    void AttachWeapon(const Held& weapon);
    void release(Slot slot);
    void showModels();

    Unit& unit_;
    std::array<Held, slotCount> held_;
    bool isAsking_ = false;
    bool hasNews_ = false;  // a request of this batch was accepted
    bool isDummy_ = false;
    JsonCustomData colliderSize_;
    std::array<GluedPart, 2> glued_;  // face and hair

    Ref<SceneObject> model_;
    Ref<Animator> animator_;
    Ref<TimelineMotionPlayer> motions_;
    Ref<BoxCollider> collider_;
    std::array<Ref<SceneObject>, size_t(LinkPoint::Forearm) + 1> links_;
};

}  // namespace halvard
