// The client's benchmarks share one process, and so what lives as long as that: the preferences and the cache
// of bundles stay in the data folder in which they were first asked for.

#include <benchmark/benchmark.h>

#include "engine/core/Log.h"
#include "engine/platform/Folders.h"
#include "tests/support/TemporaryFolder.h"

int main(int argc, char** argv) {
    using namespace halvard;
    static const TemporaryFolder data;  // goes after the preferences, which may still be written
    setDataFolder(data.path);
    setLogListener([](LogLevel, std::string_view) {});  // few benchmarks bring all that the game asks for
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
