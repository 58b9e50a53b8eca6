/*
 * Lays typed views over the bytes of a Detour tile and follows the numbers in them, so that a bad
 * count or index is found before the library uses it. read() cuts the bytes into tables by the
 * counts in the header; isSound() then checks bounds, polygons, details and search tree against
 * the sizes of those tables. It must run only after read() has succeeded, since it takes header[0]
 * unasked. The views own nothing, so the bytes must outlive the Tile.
 */
#include "engine/world/NavTile.h"

#include <recastnavigation/DetourNavMesh.h>

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace halvard {
namespace {

// Whether `count` places from `first` on lie within so many.
bool contains(size_t size, size_t first, size_t count) {
    // Subtracting after the first comparison avoids both overflow and wrapping: of 10 places, 8
    // and 2 pass, 8 and 3 fail, and 11 fails before 10 - 11 is worked out.
    return first <= size && count <= size - first;
}

bool isNear(float value) {
    constexpr float farthest = 1e6f;
    return std::abs(value) <= farthest;  // nor is NaN
}

struct Tile {
    std::span<const dtMeshHeader> header;
    std::span<const float> vertices;
    std::span<const dtPoly> polygons;
    std::span<const dtLink> links;
    std::span<const dtPolyDetail> details;
    std::span<const float> detailVertices;
    std::span<const unsigned char> detailTriangles;  // three corners and the flags of the edges
    std::span<const dtBVNode> tree;

    // False unless the tables that the header tells of fill the bytes.
    bool read(std::span<const unsigned char> bytes);
    bool isSound() const;

private:
    bool isSound(const dtPoly& polygon) const;
    bool isSound(const dtPolyDetail& detail, int corners) const;
    bool isTreeSound() const;
};

bool Tile::read(std::span<const unsigned char> bytes) {
    const auto take = [&]<class T>(std::span<const T>& table, int count, size_t each = 1) {
        const size_t items = size_t(unsigned(count)) * each;  // a negative count is far too large
        // Tables start at multiples of 4 bytes, so 5 bytes would take up 8.
        const size_t size = (items * sizeof(T) + 3) / 4 * 4;
        if (size > bytes.size()) return false;
        table = {reinterpret_cast<const T*>(bytes.data()), items};
        bytes = bytes.subspan(size);
        return true;
    };
    if (!take(header, 1)) return false;
    const dtMeshHeader& h = header[0];
    // The order is that of the tables in the tile, as each take() starts where the last one ended.
    // Bytes left over at the end also make it fail.
    return h.magic == DT_NAVMESH_MAGIC && h.version == DT_NAVMESH_VERSION && h.offMeshConCount == 0 &&
           take(vertices, h.vertCount, 3) && take(polygons, h.polyCount) && take(links, h.maxLinkCount) &&
           take(details, h.detailMeshCount) && take(detailVertices, h.detailVertCount, 3) &&
           take(detailTriangles, h.detailTriCount, 4) && take(tree, h.bvNodeCount) && bytes.empty();
}

bool Tile::isSound() const {
    const dtMeshHeader& h = header[0];
    for (int axis = 0; axis < 3; ++axis)
        if (!isNear(h.bmin[axis]) || !isNear(h.bmax[axis])) return false;
    // A search goes through all places around a point where tiles of this size could lie.
    constexpr float smallest = 1;
    if (h.bmax[0] - h.bmin[0] < smallest || h.bmax[2] - h.bmin[2] < smallest) return false;
    // Detour ends its list of free links by writing to the last one, so there must be one.
    if (polygons.empty() || links.empty() || details.size() != polygons.size()) return false;
    for (size_t i = 0; i < polygons.size(); ++i)
        if (!isSound(polygons[i]) || !isSound(details[i], polygons[i].vertCount)) return false;
    return isNear(h.bvQuantFactor) && std::ranges::all_of(vertices, isNear) &&
           std::ranges::all_of(detailVertices, isNear) && isTreeSound();
}

bool Tile::isSound(const dtPoly& polygon) const {
    if (polygon.getType() != DT_POLYTYPE_GROUND || polygon.vertCount < 3 ||
        polygon.vertCount > DT_VERTS_PER_POLYGON)
        return false;
    // A neighbour is stored as its index plus one, with 0 for none; hence a number equal to the
    // count of polygons still passes.
    for (int i = 0; i < polygon.vertCount; ++i)
        if (polygon.verts[i] >= vertices.size() / 3 || polygon.neis[i] > polygons.size()) return false;
    return true;
}

bool Tile::isSound(const dtPolyDetail& detail, int corners) const {
    if (!contains(detailVertices.size() / 3, detail.vertBase, detail.vertCount) ||
        !contains(detailTriangles.size() / 4, detail.triBase, detail.triCount))
        return false;
    // Each edge has two bits in the flags, so this has bits 0, 2 and 4 set.
    constexpr int anyEdge = DT_DETAIL_EDGE_BOUNDARY * 0b010101;
    bool hasEdge = false;  // from outside the polygon the nearest one is looked for
    for (size_t i = detail.triBase; i < size_t(detail.triBase) + detail.triCount; ++i) {
        const unsigned char* triangle = &detailTriangles[i * 4];
        // Corners of the polygon are numbered first, then the detail vertices: with 4 and 2 of
        // them, 0 to 5 are valid.
        if (*std::max_element(triangle, triangle + 3) >= corners + detail.vertCount) return false;
        hasEdge |= (triangle[3] & anyEdge) != 0;
    }
    return hasEdge;
}

bool Tile::isTreeSound() const {
    for (size_t i = 0; i < tree.size(); ++i) {
        // In 64 bits even the least int can be negated. At entry 2 of 10 a skip of 8 just reaches
        // the end.
        const int64_t value = tree[i].i;  // a polygon, or how far to skip
        const bool isSound = value >= 0 ? size_t(value) < polygons.size() : size_t(-value) <= tree.size() - i;
        if (!isSound) return false;
    }
    return true;
}

}  // namespace

bool isSoundTile(std::span<const unsigned char> bytes) {
    Tile tile;
    return tile.read(bytes) && tile.isSound();
}

}  // namespace halvard
