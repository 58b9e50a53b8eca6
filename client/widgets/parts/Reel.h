#pragma once

// A strip of faces that runs past a window, ever more slowly, until one of them stands in it:
//
//     const Reel::Run run{.faces = 18 + place};
//     co_await Strip->Spin(run, passed, bring);        // all three named, as with every awaited call
//
// Among the hints: reel("Strip", times(6, part<CardFace>("Face_{0}")), size of the window).

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Reel : public Component {
public:
    struct Run {
        float speed = 1400;              // at first, in units a second
        float slowdown = 0.08f;          // the share of it that is lost with each face
        int slowedFaces = 1000;          // from then on the speed stays
        int faces = 18;                  // that pass before it begins to stop
        int lastFaces = 3;               // and how many more pass
        float brake = 0.5f;              // what is left of the speed
        int brakeFrom = 0, brakeTo = 0;  // with each of these of the last faces
    };

    Ref<SceneObject> Belt;  // moves, and holds the faces
    float Spacing = 0;
    FIELDS(Reel, Belt, Spacing)

    size_t faceCount() const { return Belt->childCount(); }
    Ref<SceneObject> face(size_t place) const { return Belt->child(place); }

    void Rewind();  // the first face stands in the window
    // `passed` is told the number of each face that has passed, from 1 on; `bring` once gets the place of the
    // face that is going to stop in the window, while it is still out of sight.
    Routine Spin(Run run, Action<int> passed, Action<size_t> bring);

private:
    void MoveStrip(float right);
};

namespace hint {
UiBox reel(std::string_view field, const UiBoxes& faces, Vec2 window);
}

}  // namespace halvard
