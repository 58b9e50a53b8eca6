/*
 * Flattens the object tree below a UI root into one list of widgets and effects, ordered from back
 * to front. A Collector walks the tree and hands a Layer with alpha and clip downwards. It sets
 * nested panels aside until the widgets and effects of the panel at hand are in the list, then
 * collects each of them the same way. A StillGroup keeps the result of such a walk until it is
 * marked stale, and the walk of the whole root copies it in.
 */
#include "engine/ui/Panel.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>
#include <unordered_map>

#include "engine/core/Layers.h"
#include "engine/ui/StillGroup.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(Panel)
COMPONENT(StillGroup)

namespace {

// What a panel hands down, or a root to its widgets outside of panels.
struct Layer {
    SceneObject* object;
    int depth = 0;
    float z = 0;
    float alpha = 1;
    Rect clip{Vec2(std::numeric_limits<float>::lowest()), Vec2(std::numeric_limits<float>::max())};
};

// What a component is to the UI. Each class is asked once: a cast would cost more than all else.
enum class UiPart { None, Panel, Group, Widget, Effect };

// The answer is kept per class, so it must depend on the class alone. Where several casts would
// succeed, the first one tested decides.
UiPart uiPartOf(Component& component) {
    static std::unordered_map<const ClassInfo*, UiPart> known;
    const auto [entry, isNew] = known.try_emplace(&component.type());
    if (isNew)
        entry->second = dynamic_cast<Panel*>(&component)        ? UiPart::Panel
                        : dynamic_cast<StillGroup*>(&component) ? UiPart::Group
                        : dynamic_cast<Widget*>(&component)     ? UiPart::Widget
                        : dynamic_cast<Renderer*>(&component)   ? UiPart::Effect
                                                                : UiPart::None;
    return entry->second;
}

class Collector {
public:
    Collector(const Mat4& toCamera, bool withEffects) : toCamera_(toCamera), withEffects_(withEffects) {}

    // Widgets of this panel start at `first`, so sorting leaves what earlier panels added alone.
    // The comparison may follow `widget`, because effects, which have none, join the list only
    // after the sort.
    void collect(const Layer& layer) {
        size_t first = list.size();
        std::vector<Layer> nested;
        visit(*layer.object, layer, layer.alpha, nested);
        std::stable_sort(list.begin() + ptrdiff_t(first), list.end(),
                         [](const Shown& a, const Shown& b) { return a.widget->depth < b.widget->depth; });
        std::stable_sort(effects_.begin(), effects_.end(), [](const Shown& a, const Shown& b) {
            return a.effect->sortingOrder < b.effect->sortingOrder;
        });
        list.insert(list.end(), effects_.begin(), effects_.end());
        // Nested panels use the same vector, so it has to be empty before the recursion.
        effects_.clear();
        // For example, panels with (depth, z) of (1, 0), (0, 5) and (0, 9) are collected as (0,
        // 9), (0, 5), (1, 0).
        std::stable_sort(nested.begin(), nested.end(), [](const Layer& a, const Layer& b) {
            return a.depth != b.depth ? a.depth < b.depth : a.z > b.z;
        });
        for (const Layer& panel : nested) collect(panel);
    }

    std::vector<Shown> list;

private:
    // Panels and groups are looked for before any widget is added, since a widget on a panel's own
    // object belongs to that panel's layer. The layer's own object skips this search; otherwise a
    // panel would nest itself without end.
    void visit(SceneObject& object, const Layer& layer, float alpha, std::vector<Layer>& nested) {
        for (Component* component : object.components()) {
            if (&object == layer.object || !component->running()) continue;
            const UiPart part = uiPartOf(*component);
            if (part == UiPart::Panel) return nest(static_cast<Panel&>(*component), layer, alpha, nested);
            if (part == UiPart::Group) return copy(static_cast<StillGroup&>(*component), layer, alpha);
        }
        for (Component* component : object.components()) {
            const UiPart part = component->running() ? uiPartOf(*component) : UiPart::None;
            if (part == UiPart::Widget) {
                auto& widget = static_cast<Widget&>(*component);
                // The product also goes on to later components of this object and to its children:
                // 0.5 here and 0.5 on a child show the child at 0.25.
                alpha *= widget.alpha();
                if (alpha > 0) list.push_back({&widget, alpha, layer.clip});
            } else if (part == UiPart::Effect && withEffects_ && alpha > 0) {
                const auto& effect = static_cast<Renderer&>(*component);
                if (isUiEffect(effect)) effects_.push_back({nullptr, alpha, layer.clip, &effect});
            }
        }
        if (alpha <= 0) return;
        for (int i = 0; i < object.childCount(); ++i)
            if (SceneObject& child = *object.child(i); child.activeSelf()) visit(child, layer, alpha, nested);
    }

    // Cached parts hold an alpha relative to the group, so a part of 0.5 in a layer of 0.5 gets
    // 0.25. Their depth is read from the widget at each sort and needs no call of changed().
    void copy(StillGroup& group, const Layer& layer, float alpha) {
        for (const Shown& part : group.parts()) {
            Shown& copied = list.emplace_back(part);
            copied.alpha *= alpha;
            copied.clip = layer.clip;
        }
    }

    void nest(const Panel& panel, const Layer& layer, float alpha, std::vector<Layer>& nested) {
        SceneObject& object = *panel.object();
        Layer inner{&object, panel.depth, object.position().z, alpha * panel.alpha(), layer.clip};
        if (inner.alpha <= 0) return;
        if (panel.clipping) {
            Rect own = panel.clipRect();
            Mat4 toCamera = toCamera_ * object.toWorld();
            // A negative scale can swap the two corners, hence the min and max of both. Clips
            // intersect: a parent showing x 0 to 300 and a panel from 200 to 500 leave 200 to 300.
            Vec2 a = toCamera * Vec4(own.min, 0, 1), b = toCamera * Vec4(own.max, 0, 1);
            inner.clip.min = glm::max(inner.clip.min, glm::min(a, b));
            inner.clip.max = glm::min(inner.clip.max, glm::max(a, b));
        }
        nested.push_back(inner);
    }

    Mat4 toCamera_;
    bool withEffects_;
    std::vector<Shown> effects_;  // of the panel at hand
};

}  // namespace

bool isUiEffect(const Renderer& renderer) {
    static const int uiLayer = layerNamed("UILayer");
    return renderer.object()->layer == 0 || renderer.object()->layer == uiLayer;
}

const std::vector<Shown>& StillGroup::parts() {
    if (std::exchange(isStale_, false)) {
        // Identity will do as the camera matrix, because copy() replaces every clip with that of
        // the layer around the group.
        Collector collector(Mat4(1), false);
        collector.collect({object()});
        parts_ = std::move(collector.list);
    }
    return parts_;
}

std::vector<Shown> shown(const UiRoot& root, bool withEffects) {
    auto camera = root.camera();
    if (!root.running() || !camera || !camera->running()) return {};
    Collector collector(camera->object()->toLocal(), withEffects);
    collector.collect({root.object()});
    // The list is a member of a local object, so without the move it would be copied.
    return std::move(collector.list);
}

}  // namespace halvard
