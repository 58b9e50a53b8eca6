// Reads a template and lets its components run, all of the engine's.

#include <cstdint>
#include <string_view>

#include "engine/content/Template.h"
#include "engine/core/Log.h"
#include "engine/objects/Engine.h"

using namespace halvard;

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Damaged templates may log a lot; the listener swallows it.
    setLogListener([](LogLevel, std::string_view) {});
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Engine engine;
    // References to other content resolve to null, so the components must run without it. Input
    // that gives no object ends the run here. Three frames make 0.3 s, enough to pass the event at
    // 0.1 s in the second beginning below.
    if (readObject({reinterpret_cast<const char*>(data), size}, "fuzzed", nullptr,
                   [](std::string_view) { return nullptr; }))
        for (int i = 0; i < 3; ++i) engine.frame(0.1f);
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

// Now and then it begins with a whole template, or with one that once did harm.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned seed) {
    // The first has a curve key with pairs nested among its numbers. The second joins many
    // features: a looping clip that plays by itself, an event, a curve, and a bone track that
    // finds an inactive child by its path.
    static constexpr std::string_view beginnings[] = {
        R"({"components": [{"class": "ClipPlayer", "clips": [{"tracks": [{"curve": {"keys": [[0, 0, 0, 0, 0,
            [1, 1], [1, 1], [1, 1], [1, 1], [1, 1], [1, 1], [1, 1], [1, 1], [1, 1], [1, 1]]]}}]}]}]})",
        R"({"name": "a", "position": [1, 2, 3], "components": [
            {"class": "ClipPlayer", "playOnEnable": true, "clips": [{"name": "c", "length": 1, "loop": true,
                "events": [{"time": 0.1, "function": "play"}],
                "tracks": [{"property": "localEuler.y", "curve": {"keys": [[0, 1], [1, 2]]}}],
                "bones": [{"path": "b", "position": {"times": [0, 1], "values": [0, 0, 0, 1, 1, 1]}}]}]}],
            "children": [{"name": "b", "active": false, "components": [{"class": "BoxCollider"}]}]})"};
    if (seed % 256 != 0) return LLVMFuzzerMutate(data, size, maxSize);
    // Seed 256 picks the second text and 512 the first. copy() cuts the text at maxSize and
    // returns the length written, without a closing zero.
    return beginnings[seed / 256 % std::size(beginnings)].copy(reinterpret_cast<char*>(data), maxSize);
}
