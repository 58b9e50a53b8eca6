// Deciding at the start that the device has all bundles already.

#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "client/assets/AssetBundleLoadHelper.h"
#include "client/assets/AssetBundleSizeProvider.h"
#include "client/assets/UniversalAssetManager.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Folders.h"

namespace halvard {
namespace {

void everythingIsThere(benchmark::State& state) {
    const std::filesystem::path cache = dataFolder() + "/bundles";
    // Makes only the last folder of the path, so the data folder has to exist; one left by an
    // earlier run is no error.
    std::filesystem::create_directory(cache);
    Engine engine;
    BundleManifest host;
    std::string sizes;
    for (int i = 0; i < state.range(0); ++i) {
        const std::string name = "maps/region_" + std::to_string(i);
        const Hash128 hash = Hash128::of(name);
        host.add(name, hash);
        sizes += (i ? "," : "") + (R"({"name":")" + name + R"(","size":123456})");
        // The temporary stream creates an empty file and closes it at once. Its name is the hash
        // and the last part of the bundle's name, without "maps/": the eighth ends in "-region_7".
        std::ofstream(cache / (hash.text() + "-region_" + std::to_string(i)));
    }
    const auto manifest = Bundle::fromBytes(host.pack(), "manifest");

    auto& assets = UniversalAssetManager::Instance();
    assets.setUri("https://content.example/9.9.9/AssetBundles");
    // Manifest and sizes are parsed anew each round, so the time covers reading both as well as
    // the comparison.
    for (auto _ : state) {
        assets.assetBundleManifest = BundleManifest::read(*manifest);
        const auto known = AssetBundleSizeProvider::Decode(R"({"items":[)" + sizes + "]}");
        // One bundle reported as missing would mean that another path was measured, so it counts
        // as an error.
        if (!AssetBundleLoadHelper::findMissing({}, *known).empty()) state.SkipWithError("missing");
    }
}
BENCHMARK(everythingIsThere)->Arg(500)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
