// halvard-pack SOURCE OUTPUT: packs a folder of content sources, see engine/data/Pack.h, imports its
// models and sounds, and bakes the navigation meshes that its scenes name.

#include <cstdio>

#include "engine/data/Pack.h"
#include "engine/objects/Engine.h"
#include "engine/tools/ModelImport.h"
#include "engine/tools/SoundImport.h"
#include "engine/world/NavBaker.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s SOURCE OUTPUT\n", arguments[0]);
        return 2;
    }
    halvard::Engine engine;
    auto prepare = [](halvard::AssetBytes& assets) {
        return halvard::importModels(assets) && halvard::importSounds(assets) &&
               halvard::bakeMissingNavMeshes(assets);
    };
    return halvard::packFolder(arguments[1], arguments[2], prepare) ? 0 : 1;
}
