// halvard-pack SOURCE OUTPUT: packs a folder of content sources, see engine/data/Pack.h, and bakes the
// navigation meshes that its scenes name.

#include <cstdio>

#include "engine/core/Engine.h"
#include "engine/data/Pack.h"
#include "engine/world/NavBaker.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s SOURCE OUTPUT\n", arguments[0]);
        return 2;
    }
    halvard::Engine engine;
    return halvard::packFolder(arguments[1], arguments[2], halvard::bakeMissingNavMeshes) ? 0 : 1;
}
