#pragma once

// The least that is packaged with every client.

#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"

namespace halvard {

inline void usePackagedFiles() {
    setResources(Bundle::fromBytes(Bundle::pack({{"BuildVersion.txt", "8"},
                                                 {"EmptyScene.scene", R"({"name": "EmptyScene"})"},
                                                 {"JsonData/ResourceLocale_ResourceLocale.json", "[]"}}),
                                   "resources"));
}

}  // namespace halvard
