#pragma once

// For an index of places, which cannot afford to ask every object whether it has moved.

namespace halvard {

class SceneObject;

// Told of an object with components when it, or one above it, moves for the first time since its place was
// last read. It must not read places itself.
inline void (*onObjectMoved)(const SceneObject& object) = nullptr;

}  // namespace halvard
