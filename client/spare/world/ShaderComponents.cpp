/*
 * Changes materials at run time. RenderQueueModifier collects the renderers below its object,
 * waiting for late ones, and each frame works out a queue from its widget's depth, which it writes
 * only when the number has changed. The other two components do their work once, at the start.
 */
#include "client/spare/world/ShaderComponents.h"

#include "client/world/effects/RenderingUtils.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(RenderQueueModifier)
COMPONENT(ShaderFinder)
COMPONENT(ShaderTest)

void RenderQueueModifier::Init() {
    _renderers = object()->allInChildren<Renderer>();
    // Forgetting the last queue makes the next frame write to the new renderers, unless the queue
    // comes out as 0 itself.
    _lastQueue = 0;
}

Routine RenderQueueModifier::awaitRenderers() {
    constexpr int mostFrames = 30;
    Init();
    // Renderers may appear after the start, so it looks again for up to 30 frames and then gives
    // up; later ones need a call of Init.
    for (int frame = 0; _renderers.empty() && frame < mostFrames; ++frame) {
        co_await endOfFrame();
        Init();
    }
}

void RenderQueueModifier::onFrame() {
    const auto panel = m_target && m_target->running() ? m_target->object()->inParents<Panel>() : nullptr;
    const int base = panel ? RenderingUtils::TRANSPARENT_RENDER_QUEUE + m_target->depth : 0;
    // With a depth of 10 and a SortingOrder of 5, FRONT lies 15 above the transparent queue and
    // BACK 5 above it.
    const int queue = base + (m_type == RenderType::FRONT ? SortingOrder : -SortingOrder);
    if (std::exchange(_lastQueue, queue) == queue) return;
    for (const auto& renderer : _renderers) {
        if (!renderer) continue;
        renderer->sortingOrder = panel ? panel->sortingOrder : 0;
        if (const auto material = renderer->material()) material->setRenderQueue(queue);
    }
}

void ShaderFinder::onStart() {
    for (const auto& renderer : object()->allInChildren<Renderer>())
        RenderingUtils::RecoverShader(renderer->materials());
}

void ShaderTest::onStart() {
    constexpr std::pair<float, Color> looks[] = {
        {0.1f, rgb(255, 100, 100, 255)}, {1, rgb(255, 50, 100, 100)}, {2.5f, rgb(100, 100, 255, 20)}};
    // Objects beyond the third are left alone, and fewer than three will do.
    for (size_t i = 0; i < std::min(Objsts.size(), std::size(looks)); ++i) {
        const auto renderer = Objsts[i] ? Objsts[i]->get<MeshRenderer>() : nullptr;
        if (const auto material = renderer ? renderer->material() : nullptr) {
            material->set("_Ambient", looks[i].first);
            material->set("_AddColor", looks[i].second);
        }
    }
}

}  // namespace halvard
