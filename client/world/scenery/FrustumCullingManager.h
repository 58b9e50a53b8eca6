#pragma once

// Tells registered objects when they come into the active camera's view and when they leave it. Those in view
// are what hits without a named target may touch.

#include <vector>

#include "client/base/Singletons.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"

namespace halvard {

struct CollisionHit;

class ICullableObject {
public:
    virtual bool IsCollisionSupported() const = 0;
    virtual bool IsVisible() const = 0;  // as it was last told
    virtual Box NowBounds() const = 0;
    virtual void UpdateBounds() = 0;
    virtual void OnBecameInvisible() = 0;
    virtual void OnBecameVisible() = 0;

protected:
    ~ICullableObject() = default;
};

class ICollidableObject {
public:
    virtual std::vector<Ref<Collider>> Colliders() const = 0;
    virtual Box CollisionBounds() const = 0;
    // `touched` is none if it has no colliders.
    virtual bool Intersects(const Box& box, Ref<Collider>& touched) const = 0;
    virtual void OnHit(CollisionHit hit) = 0;

protected:
    ~ICollidableObject() = default;
};

class FrustumCullingManager : public LazySingleton<FrustumCullingManager> {
public:
    struct CullingObjectInfo {
        Ref<SceneObject> ResourceObject;
        Ref<ICullableObject> CullableObject;
        Ref<ICollidableObject> CollidableObject;  // none if it cannot be hit
        Box bounds = {};
    };

    void Initialize();

    // Until it is removed, destroyed or goes back to its pool.
    void AddObject(const Ref<SceneObject>& object);
    void RemoveObject(const Ref<SceneObject>& object);
    bool IsContains(const Ref<SceneObject>& object) const;
    void Clear() { mAllObjects.clear(); }
    void Destroy();

    void ChangeCamera(const Ref<Camera>& camera);
    void CheckCullingObject();  // nothing changes without a camera or without objects
    const std::vector<CullingObjectInfo>& VisibleObjects() const { return mAllVisibleObjects; }

private:
    Ref<Camera> mNowActiveCamera;
    std::vector<CullingObjectInfo> mAllObjects, mAllVisibleObjects;
};

}  // namespace halvard
