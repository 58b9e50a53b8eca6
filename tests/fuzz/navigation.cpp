// Damages a navigation mesh, and looks for ways on what is still accepted. Each damage is five bytes: the
// table, the item in it (255 for all), the place in the item, and two bytes to put there.

#include <recastnavigation/DetourNavMesh.h>

#include <array>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/objects/Engine.h"
#include "engine/objects/SceneObject.h"
#include "engine/world/Collider.h"
#include "engine/world/NavBaker.h"
#include "engine/world/Navigation.h"

using namespace halvard;

namespace {

constexpr size_t damageSize = 5;
// polygons is the index of tile.polys in the result of tablesOf; the prepared damages further down
// rely on it.
constexpr uint8_t all = 255, polygons = 2;

struct Table {
    void* items;
    size_t size;  // of one
    int count;
};

// A square with a wall in it
std::string bakeMesh() {
    Engine engine;
    const auto stage = SceneObject::create("stage");
    const auto add = [&](Vec3 center, Vec3 size, int area) {
        const auto object = SceneObject::create("box", stage);
        object->setPosition(center);
        object->add<BoxCollider>()->setSize(size);
        object->add<NavArea>()->area = area;
    };
    add({0, -0.5f, 0}, {40, 1, 40}, 0);
    // The wall covers x from -20 to 10 on a floor that reaches from -20 to 20. A way from one side
    // to the other must therefore bend through the gap between 10 and 20.
    add({-5, 1, 0}, {30, 4, 2}, -1);
    return bakeNavMesh(*stage);
}

// The order is part of the input format, because the first byte of a damage picks the table by its
// index. Reordering changes the meaning of saved inputs.
std::array<Table, 8> tablesOf(const dtMeshTile& tile) {
    const dtMeshHeader& header = *tile.header;
    return {{{tile.header, sizeof header, 1},
             {tile.verts, 3 * sizeof(float), header.vertCount},
             {tile.polys, sizeof(dtPoly), header.polyCount},
             {tile.links, sizeof(dtLink), header.maxLinkCount},
             {tile.detailMeshes, sizeof(dtPolyDetail), header.detailMeshCount},
             {tile.detailVerts, 3 * sizeof(float), header.detailVertCount},
             {tile.detailTris, 4, header.detailTriCount},
             {tile.bvTree, sizeof(dtBVNode), header.bvNodeCount}}};
}

void damage(const Table& table, const uint8_t* how) {
    // Two bytes are written, so the last possible start is size - 2. For items of 4 bytes the
    // place is 0, 1 or 2.
    const size_t place = how[2] % (table.size - 1);
    // The remainder by count is taken only inside the loop, so an empty table causes no division
    // by zero.
    for (int i = 0; i < table.count; ++i)
        if (how[1] == all || how[1] % table.count == i)
            std::memcpy(static_cast<char*>(table.items) + size_t(i) * table.size + place, how + 3, 2);
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    setLogListener([](LogLevel, std::string_view) {});
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const std::string whole = bakeMesh();
    // Damage is done to a copy, which keeps the baked mesh whole for the next run.
    std::string bytes = whole;
    dtNavMesh mesh;
    // With flags 0 Detour does not take ownership and works directly in bytes. The mesh serves
    // only to locate the tables, and writing to them changes bytes itself.
    mesh.init(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size()), 0);
    // Pointers and counts are taken before the first damage. A header damaged later can thus not
    // lead damage() outside the buffer.
    const auto tables = tablesOf(*std::as_const(mesh).getTile(0));
    for (; size >= damageSize; data += damageSize, size -= damageSize)
        damage(tables[data[0] % tables.size()], data);

    Engine engine;
    SceneObject::create("stage")->add<NavSurface>()->mesh = new NavMesh("damaged", bytes);
    const auto agent = SceneObject::create("unit")->add<NavAgent>();
    std::vector<Vec3> corners;
    // The last start lies beyond the edge of the floor, as does the last target by far, and the
    // target (0, 0, 0) is inside the wall.
    for (const Vec3 from : {Vec3(-15, 0, -15), Vec3(0, 0, 3), Vec3(19, 0, 19), Vec3(-25, 1, 0)}) {
        for (const Vec3 to : {Vec3(-15, 0, 15), Vec3(19, 0, -19), Vec3(0, 0, 0), Vec3(500, 0, 500)}) {
            agent->object()->setPosition(from);
            agent->path(to, corners);
            agent->move(to - from);
        }
        nearestGroundEdge(from);
    }
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

// Now and then it begins with a damage that once did harm.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned seed) {
    // Both offsets are smaller than the size of a polygon less one, so damage() uses them
    // unchanged. vertCount has one byte; the 0 after it lands on the byte behind.
    static constexpr uint8_t harmful[][damageSize] = {
        {polygons, all, offsetof(dtPoly, vertCount), 14, 0},  // more corners than there is room for
        {polygons, all, offsetof(dtPoly, neis), 1, 0}};       // neighbours that contradict each other
    if (seed % 256 != 0 || maxSize < damageSize) return LLVMFuzzerMutate(data, size, maxSize);
    // The low byte of the seed is 0 here, so the choice is made from the bits above it.
    std::memcpy(data, harmful[seed / 256 % std::size(harmful)], damageSize);
    return damageSize;
}
