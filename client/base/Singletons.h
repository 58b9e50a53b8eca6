#pragma once

// Every manager exists once, under one of three bases:
//
//     class TimeMgr : public Immortal<TimeMgr> {...};                       // with hooks and routines
//     class Auth : public Singleton<Auth> {...};                            // a plain object
//     class SimpleAssetPool : public LazySingleton<SimpleAssetPool> {...};  // the same, with Initialize()
//
// They are reached by TimeMgr::instance(), Auth::instance() and SimpleAssetPool::Instance(). Keep no pointer
// to a manager: some are destroyed and built anew at logout.

#include <memory>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/TypeName.h"
#include "engine/objects/Engine.h"

namespace halvard {

template <class T = void>
class Immortal : public Component {
public:
    // Found in the scenes or made on first use. None only after the program has begun to quit.
    static Ref<T> instance() {
        if (instance_) return instance_;
        instance_ = findOne<T>();
        if (instance_)
            static_cast<Immortal&>(*instance_).Init();
        else if (!engine().quitting())
            instance_ = SceneObject::create(std::string(typeName<T>()))->template add<T>();
        return instance_;
    }

    void onWake() override { Init(); }

protected:
    // Runs when the manager wakes; overrides call it first. A second one survives too but is never returned.
    virtual void Init() {
        if (!instance_) instance_ = static_cast<T*>(this);
        object()->surviveSceneLoads();
    }

private:
    inline static Ref<T> instance_;
};

// With a TBase it also keeps values by id.
template <class TManager, class TBase = void>
class Singleton;

template <class TManager>
class Singleton<TManager, void> {
public:
    static TManager& instance() { return onlyInstance<TManager>(); }
};

template <class TManager, class TBase>
class Singleton : public Singleton<TManager> {
public:
    void Add(int32_t paramUID, TBase paramBase) {
        if (!hashTable.emplace(paramUID, std::move(paramBase)).second)
            throw std::invalid_argument("There is already a value with id " + std::to_string(paramUID));
    }
    TBase* Find(int32_t paramUID) {
        auto found = hashTable.find(paramUID);
        return found == hashTable.end() ? nullptr : &found->second;
    }
    void Remove(int32_t paramUID) { hashTable.erase(paramUID); }
    void RemoveAll() { hashTable.clear(); }

private:
    std::unordered_map<int32_t, TBase> hashTable;
};

template <class T>
class LazySingleton {
public:
    static T& Instance() {
        return onlyInstance<T>([](T& made) { made.Initialize(); });
    }
};

}  // namespace halvard
