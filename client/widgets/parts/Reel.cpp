/*
 * Makes a few faces look like an endless strip. The belt moves to the right in front of the
 * window, and a face that has left it is placed at the far left end, to come round again. Spin
 * counts these moves, and the count decides when the speed drops, when the callbacks are called
 * and when the run ends.
 */
#include "client/widgets/parts/Reel.h"

#include <algorithm>
#include <numeric>

#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Panel.h"

namespace halvard {

COMPONENT(Reel)

UiBox hint::reel(std::string_view field, const UiBoxes& faces, Vec2 window) {
    const UiBox strip = stack("Belt", faces).over();
    return part(field)
        .holding({strip})
        .size(window.x, window.y)
        .with<Panel>([=](Panel& panel) {
            panel.clipping = true;
            panel.clipRegion = {0, 0, window};
        })
        .made([=](SceneObject& object) { object.get<Reel>()->Spacing = window.x; });
}

void Reel::MoveStrip(float right) {
    Belt->setLocalPosition({right, Belt->localPosition().y, Belt->localPosition().z});
}

static void place(SceneObject& face, float x) {
    face.setLocalPosition({x, face.localPosition().y, face.localPosition().z});
}

void Reel::Rewind() {
    MoveStrip(0);
    for (size_t i = 0; i < faceCount(); ++i) place(*face(i), -Spacing * float(i));
}

Routine Reel::Spin(Run run, Action<int> passed, Action<size_t> bring) {
    const int end = run.faces + run.lastFaces;
    // The places of the faces from right to left as they lie on the strip. The children of the
    // belt keep their own order, so these numbers stay valid for face().
    std::vector<size_t> order(faceCount());
    std::iota(order.begin(), order.end(), size_t(0));
    Rewind();

    float way = 0, speed = run.speed;
    for (int count = 0; count < end;) {
        co_await nextFrame();
        way += speed * Time::frame();
        MoveStrip(way);
        // The first face leaves the window before any goes to the other end of the strip.
        for (; count < end && way >= Spacing * float(count + 2); ++count) {
            // With 6 faces the first one goes from 0 to -6 spacings, just behind the last at -5.
            place(*face(order.front()), -Spacing * float(size_t(count) + order.size()));
            std::ranges::rotate(order, order.begin() + 1);
            // Takes a share of the present speed, so the loss itself shrinks: 1400 becomes 1288,
            // then about 1185.
            if (count < run.slowedFaces) speed -= speed * run.slowdown;
            passed(count + 1);
            const int last = count + 1 - run.faces;
            if (last >= run.brakeFrom && last <= run.brakeTo) speed *= run.brake;
            // The run ends lastFaces + 1 places behind the face now in front. With 3 last faces
            // and 6 in all that is order[4]; the remainder covers strips so short that a face
            // comes round once more before the end.
            if (last == 0) bring(order[size_t(run.lastFaces + 1) % order.size()]);
        }
    }
    // A frame can carry the belt too far, so it is set exactly onto the face that stops.
    MoveStrip(Spacing * float(end + 1));
}

}  // namespace halvard
