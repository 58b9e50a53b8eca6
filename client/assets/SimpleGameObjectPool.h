/*
 * Keeps switched-off objects for reuse, in a separate pool for each component class. Free disables
 * the component, deactivates the object and parks it under the root of ObjectPoolManager;
 * Instantiate undoes these steps in reverse and hands out the component. Other state of the object
 * or component is not reset here, so a borrower must set what it relies on.
 */
#pragma once

// Bare objects that carry one component, such as lights and units:
//
//     Ref<Light> light = SimpleGameObjectPool<Light>::Instance().Instantiate();
//     ...
//     SimpleGameObjectPool<Light>::Instance().Free(light->object());

#include <algorithm>
#include <deque>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"

namespace halvard {

template <class T>
class SimpleGameObjectPool : public LazySingleton<SimpleGameObjectPool<T>> {
public:
    void Initialize() {}

    // The oldest free one, or a new one, named as given or else after its class.
    Ref<T> Instantiate(std::string name = {}) {
        while (!free_.empty()) {
            const Ref<SceneObject> object = std::move(free_.front());
            free_.pop_front();
            // References that have become empty while they lay in the pool are dropped, and the
            // search goes on with the next one.
            if (!object) continue;
            object->setParent(nullptr, false);
            object->setActive(true);
            auto component = object->get<T>();
            if (component)
                component->setEnabled(true);
            else
                Logger::WarningFormat(
                    "[SimpleGameObjectPool::Instantiate] GameObject has not have a component({0})",
                    object->name());
            return component;
        }
        // Only a new object takes the name; a reused one keeps the name it had.
        return SceneObject::create(name.empty() ? std::string(typeName<T>()) : std::move(name))
            ->template add<T>();
    }

    void Free(const Ref<SceneObject>& gobject) {
        if (!gobject) return Logger::Error("[SimpleGameObjectPool::Free] GameObject is null.");
        auto component = gobject->get<T>();
        if (!component)
            return Logger::ErrorFormat("[SimpleGameObjectPool::Free] {0} is not found in the GameObject",
                                       typeName<T>());
        // A second entry for the same object would let Instantiate give it to two users.
        if (std::ranges::find(free_, gobject) != free_.end())
            return Logger::WarningFormat("[SimpleGameObjectPool::Free] GameObject is already released({0})",
                                         gobject->name());
        component->setEnabled(false);
        gobject->setActive(false);
        gobject->setParent(ObjectPoolManager::Instance().RootObjectPool(), false);
        free_.push_back(gobject);
    }

    void Clear() {
        // The queue is emptied before the first object is destroyed. Objects in use are not in it
        // and stay as they are.
        for (const auto& object : std::exchange(free_, {})) destroy(object);
    }

private:
    std::deque<Ref<SceneObject>> free_;
};

}  // namespace halvard
