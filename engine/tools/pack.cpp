// halvard-pack SOURCE OUTPUT: packs a folder of content sources, see engine/data/Pack.h.

#include <cstdio>

#include "engine/data/Pack.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s SOURCE OUTPUT\n", arguments[0]);
        return 2;
    }
    return halvard::packFolder(arguments[1], arguments[2]) ? 0 : 1;
}
