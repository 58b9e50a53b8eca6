#pragma once

// Components that adjust the materials on and below their object.

#include <vector>

#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Renderer;
class Widget;

// Keeps a model on a screen in front of a widget, or behind it.
class RenderQueueModifier : public Component {
public:
    enum class RenderType { FRONT, BACK };

    int SortingOrder = 0;  // how far
    Ref<Widget> m_target;
    RenderType m_type = RenderType::FRONT;
    FIELDS(RenderQueueModifier, SortingOrder, m_target, m_type)

    void Init();  // after its renderers have changed

    void onStart() override { start(awaitRenderers()); }
    void onFrame() override;

private:
    Routine awaitRenderers();

    std::vector<Ref<Renderer>> _renderers;
    int _lastQueue = 0;
};
NAMES(RenderQueueModifier::RenderType, FRONT, BACK)

// Takes the shaders anew from their bundles.
class ShaderFinder : public Component {
public:
    void onStart() override;
};

// Shows three objects with rising ambient light, to judge a shader by.
class ShaderTest : public Component {
public:
    std::vector<Ref<SceneObject>> Objsts;
    FIELDS(ShaderTest, Objsts)

    void onStart() override;
};

}  // namespace halvard
