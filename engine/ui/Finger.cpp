/*
 * Turns calls such as click and drag into touch events of one finger, sent to a screen point where
 * a hit test finds the object. The search for that point comes first; if it fails, the error names
 * what lies in front and no touch goes out. A press is a hold, some engine frames and letGo, which
 * lifts at the remembered point even if the object has moved since.
 */
#include "engine/ui/Finger.h"

#include "engine/objects/Engine.h"
#include "engine/ui/Controls.h"
#include "engine/ui/SecondTap.h"
#include "engine/ui/UiRoot.h"

namespace halvard {
namespace {

constexpr int simulated = -1;  // the finger's number
constexpr float frameTime = 0.02f;
std::optional<Vec2> held;

// A part of the object that takes its taps and does nothing.
bool isDeadPart(Ref<SceneObject> part, const Ref<SceneObject>& object) {
    if (!part || takesClicks(*part)) return false;
    while (part && part != object) part = part->parent();
    // Still set only if the climb met the object; past the top of the tree it is null.
    return bool(part);
}

// A place where the object takes a touch: the middle of its area if that is free. A dead part there is a
// fault, for players tap the middle.
std::optional<Vec2> reach(const Ref<SceneObject>& object) {
    auto area = object->get<TouchArea>();
    auto root = object->inParents<UiRoot>();
    if (!area || !area->running() || !root) {
        logError(object->path() + " takes no touches");
        return std::nullopt;
    }
    Ref<SceneObject> inFront;
    for (float y : {0.5f, 0.1f, 0.9f})
        for (float x : {0.5f, 0.1f, 0.9f}) {
            // An area 200 wide and 50 high is tried at 100, 25, then 20, 25 and 180, 25, then
            // along the heights 5 and 45.
            Vec2 point = area->rect().min + area->size() * Vec2(x, y);
            Vec2 screen = root->camera()->toScreen(object->pointToWorld({point, 0}));
            auto touched = touchedObject(screen);
            // A dead part met at an earlier point rules out the free ones too, so that it gets
            // reported.
            if (touched == object && !isDeadPart(inFront, object)) return screen;
            if (!inFront) inFront = touched;
        }
    logError(object->path() + " cannot be touched: " + (inFront ? inFront->path() : "nothing") + " is there");
    return std::nullopt;
}

}  // namespace

void click(const Ref<SceneObject>& object) {
    press(object, 0);
}

void press(const Ref<SceneObject>& object, int frames) {
    hold(object);
    for (int i = 0; i < frames; ++i) engine().frame(frameTime);
    letGo();
}

void hold(const Ref<SceneObject>& object) {
    letGo();
    forgetFirstTap();
    if ((held = reach(object))) touchDown(simulated, *held);
}

void letGo() {
    // The place is cleared before the event goes out, so a letGo called from within touchUp lifts
    // nothing twice.
    if (const auto place = std::exchange(held, std::nullopt)) touchUp(simulated, *place);
}

void drag(const Ref<SceneObject>& object, Vec2 by, int frames) {
    auto place = reach(object);
    if (!place) return;
    touchDown(simulated, *place);
    for (int i = 1; i <= frames; ++i) {
        // Measured from the start: 100 pixels in 10 frames give 10, 20 and so on up to 100, where
        // the lift follows.
        touchMove(simulated, *place + by * (float(i) / float(frames)));
        engine().frame(frameTime);
    }
    touchUp(simulated, *place + by);
}

void type(const Ref<SceneObject>& object, std::string_view text) {
    click(object);
    typeText(text);
}

std::string dump(SceneObject& root) {
    std::string text;
    auto write = [&](auto& self, SceneObject& object, int level) -> void {
        text.append(size_t(level) * 2, ' ') += object.name();
        if (auto label = object.get<Label>()) {
            text += " \"";
            // A line break is spelt out to keep one line for each object.
            for (char letter : label->text()) text += letter == '\n' ? "\\n" : std::string(1, letter);
            text += '"';
        }
        if (auto sprite = object.get<Sprite>(); sprite && !sprite->spriteName.empty())
            text += " <" + sprite->spriteName + ">";
        text += '\n';
        for (int i = 0; i < object.childCount(); ++i)
            if (auto child = object.child(i); child->activeSelf()) self(self, *child, level + 1);
    };
    write(write, root, 0);
    return text;
}

}  // namespace halvard
