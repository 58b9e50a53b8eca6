#pragma once

// Makes single parts of screens and changes them. For a number of rows there is UISimpleList.

#include "client/assets/ResourceMgr.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Sprite;

namespace UILogic {

void placeAtOrigin(SceneObject& object, const Ref<SceneObject>& parent, Vec3 scale);

// From the pool, at the parent's origin; none if its class has no template.
template <class T>
Ref<T> LoadItem(const Ref<SceneObject>& parent, float scale = 1) {
    auto item = ResourceMgr::AllocateUI<T>();
    if (item) placeAtOrigin(*item->object(), parent, Vec3(scale));
    return item;
}
// A copy, as large as the original.
template <class T>
Ref<T> LoadItem(const Ref<SceneObject>& parent, const Ref<SceneObject>& original) {
    auto copy = clone(original, parent);
    placeAtOrigin(*copy, parent, original->localScale());
    return copy->template get<T>();
}

// A copy whose depths are raised until it lies over its parent. Without a name it keeps its own.
Ref<SceneObject> CreateChildObject(const Ref<SceneObject>& parent, const Ref<SceneObject>& original,
                                   std::string_view name = {});

// Of objects or components that take turns. A place behind the last hides them all.
template <class T>
void showOnly(const std::vector<Ref<T>>& alternatives, auto place) {
    for (size_t i = 0; i < alternatives.size(); ++i) {
        if constexpr (std::is_same_v<T, SceneObject>)
            alternatives[i]->setActive(i == size_t(place));
        else
            alternatives[i]->object()->setActive(i == size_t(place));
    }
}

// Of the labels and sprites shown on and below it.
void SetAlpha(const Ref<SceneObject>& object, float alpha);

// The sprite gets the size of its picture times the scale.
void ResizeSprite(const Ref<Sprite>& sprite, float scale);
void ChangeSprite(const Ref<Sprite>& sprite, std::string_view name, float scale);
// Shows 1 to 7 stars, which are others for awakened pieces.
void ChangeGradeSprite(const Ref<Sprite>& sprite, int32_t grade, float scale, uint32_t awaken);

constexpr bool isLastCount(size_t index, const auto& list) {
    return index + 1 == list.size();
}
constexpr bool isOverFlowList(const auto& list, size_t index) {
    return index >= list.size();
}

}  // namespace UILogic
}  // namespace halvard
