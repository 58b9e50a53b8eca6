#pragma once

// Screens, rows and other objects from templates, by the class that they carry:
//
//     Ref<HudBuffIcon> icon = ResourceMgr::AllocateUI<HudBuffIcon>();
//     ...
//     ObjectPoolManager::Instance().Free(icon->object());

#include "engine/content/Assets.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

namespace ResourceMgr {

inline constexpr std::string_view UIRootPath = "UI/", SoundPath = "Sound/";

// What is packaged with the client, the same object each time; none, without a log, if it is not there.
template <class T = Asset>
Ref<T> Load(std::string_view path) {
    return resource<T>(path);
}
template <class T>
Ref<Template> LoadItem() {
    return Load<Template>(screenPath(classInfo<T>()));
}
Ref<SceneObject> InstantiateUI(std::string_view path);  // a copy that belongs to no pool

// Packaged with the client, or else from the UI bundle, where all classes with a SCREEN line are found.
Ref<Template> LoadUI(std::string_view path);
template <class T>
Ref<Template> LoadUI() {
    return LoadUI(screenPath(classInfo<T>()));
}

// From the pool; none, with an error in the log, if there is no template.
Ref<SceneObject> AllocateUI(std::string_view path);
template <class T>
Ref<T> AllocateUI() {
    auto object = AllocateUI(screenPath(classInfo<T>()));
    return object ? object->template get<T>() : nullptr;
}

// Fills an empty reference with an object of its class, which then lies at the parent's origin.
template <class T>
void AllocatePrefabObj(Ref<T>& component, const Ref<SceneObject>& parent) {
    if (component) return;
    component = AllocateUI<T>();
    if (!component) return;
    component->object()->setParent(parent, false);
    component->object()->setLocalPosition(Vec3(0));
    component->object()->setLocalScale(Vec3(1));
}

}  // namespace ResourceMgr

}  // namespace halvard
