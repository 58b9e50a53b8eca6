/*
 * Copies scene objects under a parent, fades whole trees and swaps the pictures of sprites.
 * CreateChildObject puts its copy in place first and compares depths afterwards. The sprite
 * functions build on each other: a grade becomes a picture name, the name leads to an entry, and
 * the entry's size times the scale becomes the sprite's size.
 */
#include "client/widgets/parts/UIObjects.h"

#include <cmath>

#include "client/widgets/frame/Sprites.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Nothing for an object that is neither widget nor panel.
static std::optional<int> topDepthOf(const SceneObject& object) {
    const auto widget = object.get<Widget>();
    const auto panel = object.get<Panel>();
    if (!widget && !panel) return std::nullopt;
    const int depth = widget ? widget->depth : 0;
    return panel ? std::max(depth, panel->depth) : depth;
}

void UILogic::placeAtOrigin(SceneObject& object, const Ref<SceneObject>& parent, Vec3 scale) {
    object.setParent(parent, false);
    object.setLocalPosition(Vec3(0));
    object.setLocalRotation(noRotation);
    object.setLocalScale(scale);
}

Ref<SceneObject> UILogic::CreateChildObject(const Ref<SceneObject>& parent, const Ref<SceneObject>& original,
                                            std::string_view name) {
    auto child = clone(original, parent);
    placeAtOrigin(*child, parent, Vec3(1));
    if (!name.empty()) child->setName(std::string(name));
    const auto below = topDepthOf(*parent), own = topDepthOf(*child);
    // With the parent at 5 and the copy at 2, each Visual in the copy rises by 6, so one at 2 ends
    // at 8. All rise by the same amount and keep their order among themselves.
    if (below && own && *below >= *own)
        for (const auto& visual : child->allInChildren<Visual>(true)) visual->depth += *below + 1;
    return child;
}

void UILogic::SetAlpha(const Ref<SceneObject>& object, float alpha) {
    if (!object) return;
    if (const auto widget = object->get<Widget>()) return widget->setAlpha(alpha);  // of all below it too
    // Only objects without a widget are walked through, so each branch ends at its topmost widget.
    for (int i = 0; i < object->childCount(); ++i) SetAlpha(object->child(i), alpha);
}

void UILogic::ResizeSprite(const Ref<Sprite>& sprite, float scale) {
    // Rounds to the nearest pixel: 33 at a scale of 0.5 is 16.5 and becomes 16, as halves go to
    // the even number by default.
    const auto scaled = [scale](int pixels) { return int(std::lrint(float(pixels) * scale)); };
    if (const auto* entry = sprite->entry()) sprite->setSize(scaled(entry->width), scaled(entry->height));
}

void UILogic::ChangeSprite(const Ref<Sprite>& sprite, std::string_view name, float scale) {
    sprite->spriteName = name;
    if (!sprite->entry()) UIMgr::SetSprite(sprite, name);
    ResizeSprite(sprite, scale);
}

void UILogic::ChangeGradeSprite(const Ref<Sprite>& sprite, int32_t grade, float scale, uint32_t awaken) {
    constexpr int32_t mostStars = 7;
    // A grade of 0 shows n_star_1, and an awakened 9 shows n_star_7_g.
    ChangeSprite(sprite, formatText("n_star_{0}{1}", std::clamp(grade, 1, mostStars), awaken ? "_g" : ""),
                 scale);
}

}  // namespace halvard
