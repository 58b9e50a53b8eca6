// halvard-tables SOURCE OUTPUT: makes the sheets of all tables for the packing tool, see
// client/data/ConvertTables.h.

#include <cstdio>

#include "client/data/ConvertTables.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: %s SOURCE OUTPUT\n", arguments[0]);
        return 2;
    }
    return halvard::convertTables(arguments[1], arguments[2]) ? 0 : 1;
}
