/*
 * Lays out the UI at two view sizes and looks for faults by comparing rectangles. An Inspection
 * gathers what one root shows, from back to front and in the units of the view; its run() then
 * checks each visible entry against the view and against the entries after it, which lie over it.
 * All inspections write into one set, so a fault found at both sizes is told once.
 */
#include "practice/gallery/Faults.h"

#include <glm/common.hpp>
#include <set>

#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Engine.h"
#include "engine/ui/BoxLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard::gallery {
namespace {

constexpr int smallestFont = 12;
// Overlaps and overhangs of up to 2 units are let pass. What has its centre more than 5000 units
// to either side counts as put away and is not inspected.
constexpr float tolerance = 2, parked = 5000;  // units

struct Seen {
    const Widget* widget;
    SceneObject* object;
    const Label* label;  // if it is one, and has a text
    Rect rect, clip;     // in the view; of a label, its letters
    std::pair<const Panel*, int> layer;
};

// Where the two do not meet, min ends up beyond max; hasRoom() then sees a negative size and says
// no.
Rect common(const Rect& a, const Rect& b) {
    return {glm::max(a.min, b.min), glm::min(a.max, b.max)};
}
bool hasRoom(const Rect& rect) {
    return rect.size().x > tolerance && rect.size().y > tolerance;
}
// Measures how far the inner one sticks out on each axis. With an outer range of 0 to 100, an
// inner one of -2 to 101 is still held, one from -3 on is not.
bool holds(const Rect& outer, const Rect& inner) {
    const Vec2 out = glm::max(outer.min - inner.min, inner.max - outer.max);
    return out.x <= tolerance && out.y <= tolerance;
}
Rect visible(const Seen& seen) {
    return common(seen.rect, seen.clip);
}

Rect inView(const Rect& rect, const SceneObject& object, const UiCamera& camera) {
    const Mat4 toView = camera.object()->toLocal() * object.toWorld();
    const Vec2 a = toView * Vec4(rect.min, 0, 1), b = toView * Vec4(rect.max, 0, 1);
    // Sorted anew, as a mirrored object swaps its corners.
    return {glm::min(a, b), glm::max(a, b)};
}

// Needs at least one run, which the constructor of Inspection makes sure of. A run at {10, 0} with
// font size 20 and width 50 reaches from {10, -20} to {60, 0}.
Rect lettersOf(const Label& label) {
    Rect all{label.runs().front().place, label.runs().front().place};
    for (const TextRun& run : label.runs()) {
        all.min = glm::min(all.min, run.place - Vec2(0, label.drawnFontSize()));
        all.max = glm::max(all.max, run.place + Vec2(run.width, 0));
    }
    return all;
}

// A scroll view belongs to the layer around it.
const Panel* layerOf(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->parent().get())
        if (auto panel = at->get<Panel>(); panel && !panel->clipping) return panel.get();
    return nullptr;
}

// Holds for the holder itself too. Without the holder above it, the walk ends at null, which gives
// false.
bool liesIn(const SceneObject* object, const SceneObject* holder) {
    while (object && object != holder) object = object->parent().get();
    return object;
}

// It goes wherever that goes: out of the view, and over others.
bool followsAUnit(const SceneObject& object) {
    return bool(object.inParents<InGameBoardPanel>());
}

class Inspection {
public:
    // The root must have a camera; faultsOnScreen() passes over those without one.
    Inspection(const UiRoot& root, std::set<std::string>& faults)
        : camera_(*root.camera()), view_(Rect::around(Vec2(0), camera_.viewSize())), faults_(faults) {
        int shades = 0;
        for (const Shown& entry : shown(root)) {
            SceneObject& object = *entry.widget->object();
            auto* label = dynamic_cast<const Label*>(entry.widget);
            if (label && label->runs().empty()) continue;
            const Rect rect = inView(label ? lettersOf(*label) : entry.widget->rect(), object, camera_);
            if (std::abs(rect.center().x) > parked) continue;
            // A touch area that covers the whole view is a shade. It raises the number in the
            // layer for itself and all that follows, so with one shade the entries before it have
            // 0 and the others 1, and the checks for overlaps never pair the two sides.
            shades += holds(rect, view_) && object.get<TouchArea>();
            seen_.push_back({entry.widget, &object, label, rect, entry.clip, {layerOf(object), shades}});
        }
    }

    void run() {
        for (auto seen = seen_.cbegin(); seen != seen_.cend(); ++seen) {
            if (!hasRoom(visible(*seen))) continue;
            if (auto* sprite = dynamic_cast<const Sprite*>(seen->widget)) checkPicture(*seen, *sprite);
            if (seen->label) checkText(seen);
            // The view is the inner one here: what covers all of it is a shade or a background,
            // and is not checked as a button.
            if (takesClicks(*seen->object) && !holds(seen->rect, view_)) checkButton(seen);
        }
    }

private:
    using Place = std::vector<Seen>::const_iterator;

    void report(const Seen& seen, const std::string& fault) {
        faults_.insert(seen.object->path() + " " + fault);
    }

    void checkPicture(const Seen& seen, const Sprite& sprite) {
        if (sprite.entry()) return;
        if (!sprite.spriteName.empty())
            report(seen, "shows \"" + sprite.spriteName + "\", which no atlas has");
        else if (sprite.standIn && sprite.fill() > 0)
            report(seen, "has no picture");
    }

    // With the scales of the boxes around it.
    long fontInView(const Seen& text) const {
        const Rect letter{Vec2(0), Vec2(text.label->drawnFontSize())};
        return std::lround(inView(letter, *text.object, camera_).size().y);
    }

    void checkText(Place text) {
        const std::string& words = text->label->text();
        if (words.find("Not Found Locale") != words.npos) report(*text, "lacks its text: " + words);
        if (fontInView(*text) < smallestFont) report(*text, "has too little room for \"" + words + "\"");
        if (followsAUnit(*text->object)) return;
        // Only the part inside the clip counts, so a text that is scrolled partly out of its list
        // is no fault.
        if (!holds(view_, visible(*text))) report(*text, "leaves the view");
        const auto button = text->object->parent();
        if (text->object->name() == "Label" && button->get<Sprite>() && takesClicks(*button) &&
            !holds(inView(button->get<Sprite>()->rect(), *button, camera_), text->rect))
            report(*text, "leaves its button");
        // Looking only at later entries judges each pair of texts once. A sprite that covers the
        // text ends the search, since texts above that sprite cannot run into it.
        for (auto later = text + 1; later != seen_.cend(); ++later) {
            if (later->layer != text->layer) continue;
            if (dynamic_cast<const Sprite*>(later->widget) && holds(later->rect, text->rect))
                return;  // hidden
            if (later->label && hasRoom(common(visible(*text), visible(*later))))
                report(*text, "runs into " + later->object->path());
        }
    }

    void checkButton(Place button) {
        if (followsAUnit(*button->object)) return;
        const Rect area = visible(*button);
        if (!holds(view_, area)) report(*button, "leaves the view");
        // Backgrounds and rows take clicks too, and may have small buttons on them.
        constexpr float mostCovered = 0.3f;
        for (auto later = button + 1; later != seen_.cend(); ++later) {
            const auto other = later->object->get<TouchArea>();
            if (later->layer != button->layer || !other || !other->running()) continue;
            const Rect covered = common(area, visible(*later));
            // What hangs below the button in the tree is part of it and may cover it.
            if (!hasRoom(covered) || liesIn(later->object, button->object)) continue;
            // run() lets through only areas with more than 2 units each way, so this does not
            // divide by zero. On a button of 100 by 40, a cover of 50 by 30 takes 0.5 * 0.75 =
            // 0.375 and is told; one of 50 by 20 takes 0.25 and is not.
            const Vec2 part = covered.size() / area.size();
            if (part.x * part.y > mostCovered) report(*button, "is covered by " + later->object->path());
        }
    }

    // Has to stay ahead of view_, which is set up from it: members are initialized in the order of
    // their declaration.
    const UiCamera& camera_;
    Rect view_;
    std::vector<Seen> seen_;  // from back to front
    std::set<std::string>& faults_;
};

}  // namespace

std::vector<std::string> faultsOnScreen() {
    const int width = engine().screenWidth, height = engine().screenHeight;
    std::set<std::string> faults;
    for (Vec2 view : {narrowestView, widestView - Vec2(1, 0)}) {
        engine().screenWidth = int(view.x);
        engine().screenHeight = int(view.y);
        // Lets the layout follow the new size before it is inspected; the step is so short that
        // animations hardly move.
        engine().frame(0.001f);
        for (const auto& root : findAll<UiRoot>())
            if (root->camera()) Inspection(*root, faults).run();
    }
    engine().screenWidth = width;
    engine().screenHeight = height;
    return {faults.begin(), faults.end()};
}

}  // namespace halvard::gallery
