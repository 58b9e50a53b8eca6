#include <benchmark/benchmark.h>

#include "engine/objects/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace halvard {
namespace {

// A frame with 500 labels, of which 50 change. The goal is a small part of the 4 ms that a frame without
// drawing may take.
void frameWithLabels(benchmark::State& state) {
    Engine engine;
    auto root = UiRoot::create();
    std::vector<Ref<Label>> labels;
    for (int screen = 0; screen < 10; ++screen) {
        auto panel = SceneObject::create("screen", root->camera()->object())->add<Panel>();
        for (int i = 0; i < 50; ++i)
            labels.push_back(SceneObject::create("label", panel->object())->add<Label>());
    }
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (size_t i = size_t(frame % 10); i < labels.size(); i += 10)
            labels[i]->setText("[f7c056]" + std::to_string(frame) + "[-] pieces of gold");
        engine.frame(0.016f);
        benchmark::DoNotOptimize(shown(*root));
    }
}
BENCHMARK(frameWithLabels)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
