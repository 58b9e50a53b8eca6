/*
 * Finds places, edges and ways on Detour meshes and moves agents over them. The public functions
 * turn an area mask into a filter, let nearest() pick the closest place among the running
 * surfaces, and go on with the Ground it came from, because a polygon reference means something
 * only in its own mesh. Searches on one Ground share its query, its buffer for ways and its memory
 * of polygons found, so results left in the query must be read before the next search.
 */
#include "engine/world/Navigation.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourNode.h>

#include <cfloat>
#include <cmath>
#include <cstring>
#include <glm/geometric.hpp>

#include "engine/content/Assets.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "engine/world/NavTile.h"

namespace halvard {
namespace {

constexpr float reach = 3;      // from an agent or its target to the ground
constexpr float nearby = 0.5f;  // of a point below or above it: no other floor is nearer

// Polygon 0 is Detour's null reference and stands for no place at all.
struct Place {
    dtPolyRef polygon = 0;
    Vec3 point{0};
    explicit operator bool() const { return polygon != 0; }
};

// A polygon passes if it shares a flag with the mask. The cast keeps the lower 16 bits, so -1
// becomes 0xFFFF and lets in areas 0 to 15.
dtQueryFilter filterOf(int areas) {
    dtQueryFilter filter;
    filter.setIncludeFlags(static_cast<unsigned short>(areas));
    return filter;
}

}  // namespace

// The query keeps a pointer to the mesh beside it, so a Ground must stay where it was made, and
// the mesh is declared first to be destroyed last.
struct NavMesh::Ground {
    dtNavMesh mesh;
    dtNavMeshQuery query;
    std::vector<dtPolyRef> way;  // room for the longest possible

    // What the last searches found, by the cell of their points: the next one there mostly ends on the same
    // polygon. Cells that lie a multiple of 32 units apart share a place.
    static constexpr int cellsPerUnit = 2, cells = 64;
    std::array<dtPolyRef, cells * cells> lastFound{};

    // Detour offers getTile() publicly only for a const mesh.
    const dtMeshHeader& header() const { return *std::as_const(mesh).getTile(0)->header; }

    bool read(std::string_view bytes) {
        // The mesh will release this copy with dtFree(), so it has to come from dtAlloc().
        auto* data = static_cast<unsigned char*>(dtAlloc(bytes.size(), DT_ALLOC_PERM));
        std::memcpy(data, bytes.data(), bytes.size());
        // The check comes before init(), which already follows the numbers in the tile. Until
        // init() succeeds the data is still ours to free; afterwards the mesh owns it, even if the
        // query then fails.
        if (!isSoundTile({data, bytes.size()}) ||
            dtStatusFailed(mesh.init(data, int(bytes.size()), DT_TILE_FREE_DATA))) {
            dtFree(data);
            return false;
        }
        // A way enters no polygon twice, so it never needs more than this.
        way.resize(size_t(header().polyCount) + 1);
        // One node per polygon lets a search cover the whole mesh. 10 polygons still get 64 nodes,
        // and 65535 is the most that Detour accepts.
        return dtStatusSucceed(query.init(&mesh, std::clamp(header().polyCount + 1, 64, 65535)));
    }

    // None outside the mesh.
    dtPolyRef* lastFoundNear(Vec3 point) {
        const float *least = header().bmin, *most = header().bmax;
        // Written as a negation so that NaN fails too; the cast to size_t below needs a number
        // that is not negative.
        if (!(point.x >= least[0] && point.x <= most[0] && point.z >= least[2] && point.z <= most[2]))
            return nullptr;
        const auto cell = [&](int axis) {
            // 5.3 units from the edge give 10.6 and so cell 10; 37.3 units give 74, which is 10
            // again after the remainder.
            return size_t((point[axis] - least[axis]) * cellsPerUnit) % cells;
        };
        return &lastFound[cell(0) * cells + cell(2)];
    }

    // The place right below or above the point, so near that no search would find another polygon.
    Place onPolygon(dtPolyRef polygon, Vec3 point, const dtQueryFilter& filter) const {
        float height = 0;
        // The remembered polygon may be 0, or come from a search with another filter, so it is
        // tested against this one. The height is only found if the point lies within the outline
        // of the polygon.
        const bool isThere = query.isValidPolyRef(polygon, &filter) &&
                             dtStatusSucceed(query.getPolyHeight(polygon, &point.x, &height)) &&
                             std::abs(height - point.y) <= nearby;
        return isThere ? Place{polygon, {point.x, height, point.z}} : Place();
    }

    // Tries the polygon remembered for the cell and searches the mesh only if that fails. What the
    // search finds is remembered even when it turns out too far away, since onPolygon() tests it
    // again anyway.
    Place nearest(Vec3 point, float maxDistance, const dtQueryFilter& filter) {
        dtPolyRef* const last = lastFoundNear(point);
        Place place = last ? onPolygon(*last, point, filter) : Place();
        if (!place) {
            // A box, which is rounded to the cells of the mesh: what it finds may lie farther away.
            constexpr float rounding = 0.5f;
            Vec3 room(maxDistance + rounding);
            query.findNearestPoly(&point.x, &room.x, &filter, &place.polygon, &place.point.x);
            if (last && place) *last = place.polygon;
        }
        // The box reaches farther than the distance asked for: for 3 units its corners are about 6
        // away. Hence the exact test.
        return place && glm::distance(place.point, point) <= maxDistance ? place : Place();
    }

    // From polygon to polygon along the line. The library's own way to do it never ends where neighbours
    // contradict each other.
    bool straightWay(const Place& from, const Place& to, const dtQueryFilter& filter) const {
        dtPolyRef at = from.polygon;
        // A straight line crosses a convex polygon at most once, so more steps than polygons mean
        // that the links run in a circle.
        for (int left = header().polyCount; at && left > 0; --left) {
            const dtMeshTile* tile = nullptr;
            const dtPoly* polygon = nullptr;
            mesh.getTileAndPolyByRefUnsafe(at, &tile, &polygon);
            Vec3 corners[DT_VERTS_PER_POLYGON];
            for (int i = 0; i < polygon->vertCount; ++i)
                dtVcopy(&corners[i].x, &tile->verts[polygon->verts[i] * 3]);
            float entry = 0, exit = 0;
            int entryEdge = -1, exitEdge = -1;
            if (!dtIntersectSegmentPoly2D(&from.point.x, &to.point.x, &corners[0].x, polygon->vertCount,
                                          entry, exit, entryEdge, exitEdge))
                return false;
            // Without an exit edge the line ends inside this polygon.
            if (exitEdge < 0) return at == to.polygon;  // another one lies on another floor
            // Stays 0 if the edge is a wall or the filter refuses the neighbour, which ends the
            // loop with false.
            at = 0;
            for (unsigned i = polygon->firstLink; i != DT_NULL_LINK && !at; i = tile->links[i].next)
                if (tile->links[i].edge == exitEdge && query.isValidPolyRef(tile->links[i].ref, &filter))
                    at = tile->links[i].ref;
        }
        return false;
    }

    // After a search that did not reach its end: of all that it found, the place nearest to the end.
    Place nearestFound(Vec3 end) const {
        Place best;
        float distance = FLT_MAX;
        // Indices in the node pool start at 1, as 0 means no node.
        for (int i = 1; i <= query.getNodePool()->getNodeCount(); ++i) {
            const dtNode* node = query.getNodePool()->getNodeAtIdx(unsigned(i));
            Place place{node->id};
            // The way to a node is final only once it is closed, and getPathFromDijkstraSearch()
            // accepts no others.
            if (!(node->flags & DT_NODE_CLOSED)) continue;
            query.closestPointOnPoly(node->id, &end.x, &place.point.x, nullptr);
            if (float d = glm::distance(place.point, end); d < distance) {
                distance = d;
                best = place;
            }
        }
        return best;
    }

    // Tries the cheap answers first: one corner if start and end are the same, two if the straight
    // line stays on the ground, and only then a search. The end is taken by value because it is
    // replaced when it can't be reached.
    void path(const Place& from, Place to, const dtQueryFilter& filter, std::vector<Vec3>& corners) {
        corners = {from.point};
        if (from.point == to.point) return;
        if (straightWay(from, to, filter)) return corners.push_back(to.point);
        int length = 0;
        const int most = int(way.size());
        dtStatus status = query.findPath(from.polygon, to.polygon, &from.point.x, &to.point.x, &filter,
                                         way.data(), &length, most);
        // The partial way from findPath() is dropped. Its nodes are still in the pool, so the
        // nearest place among them becomes the end and the way there is read from the same nodes.
        if (dtStatusDetail(status, DT_PARTIAL_RESULT)) {
            to = nearestFound(to.point);
            query.getPathFromDijkstraSearch(to.polygon, way.data(), &length, most);
        }
        int count = 0;
        // Room for the corners before their number is known, 7 for 5 polygons; the rest is cut off
        // afterwards.
        corners.resize(size_t(length) + 2);
        query.findStraightPath(&from.point.x, &to.point.x, way.data(), length, &corners[0].x, nullptr,
                               nullptr, &count, int(corners.size()));
        corners.resize(size_t(count));
    }
};

namespace {

// The nearest place on any running surface.
Place nearest(Vec3 point, float maxDistance, const dtQueryFilter& filter, NavMesh::Ground** on = nullptr) {
    Place best;
    for (NavSurface* surface : NavSurface::allRunning()) {
        NavMesh::Ground* ground = surface->mesh ? surface->mesh->ground() : nullptr;
        Place place = ground ? ground->nearest(point, maxDistance, filter) : Place();
        if (!place) continue;
        best = place;
        maxDistance = glm::distance(place.point, point);
        if (on) *on = ground;
    }
    return best;
}

// Registers the reader while the program's globals are set up, so nobody has to call it.
const bool readsNavMeshes =
    addAssetKind(".nav", [](const std::string& name, const std::string& bytes, const AssetSource&) {
        return Ref<Asset>(new NavMesh(name, bytes));
    });

}  // namespace

// No bytes leave ground_ null silently, damaged ones with a message; users of ground() must
// therefore expect null.
NavMesh::NavMesh(std::string name, std::string_view bytes) : Asset(std::move(name)) {
    if (bytes.empty()) return;
    auto ground = std::make_unique<Ground>();
    if (ground->read(bytes))
        ground_ = std::move(ground);
    else
        logError("The navigation mesh " + this->name() + " is damaged");
}

// Defined here, where Ground is complete, as the unique_ptr needs that to delete it.
NavMesh::~NavMesh() = default;

COMPONENT(NavSurface)

std::optional<Vec3> nearestGround(Vec3 point, float maxDistance, int areas) {
    Place place = nearest(point, maxDistance, filterOf(areas));
    if (!place) return std::nullopt;
    return place.point;
}

std::optional<GroundEdge> nearestGroundEdge(Vec3 point, int areas) {
    constexpr float farthest = 1000;
    dtQueryFilter filter = filterOf(areas);
    NavMesh::Ground* ground = nullptr;
    Place place = nearest(point, reach, filter, &ground);
    if (!place) return std::nullopt;
    GroundEdge edge;
    ground->query.findDistanceToWall(place.polygon, &place.point.x, farthest, &filter, &edge.distance,
                                     &edge.point.x, &edge.normal.x);
    // If no edge lies within the radius, Detour gives back the radius itself as the distance.
    if (edge.distance >= farthest) return std::nullopt;
    // On the edge itself the direction has length zero, and normalizing it gives NaN.
    if (!std::isfinite(edge.normal.x)) edge.normal = Vec3(0);
    return edge;
}

COMPONENT(NavAgent)

bool NavAgent::path(Vec3 target, std::vector<Vec3>& corners) const {
    corners.clear();
    if (!willRun()) return false;
    dtQueryFilter filter = filterOf(areas);
    NavMesh::Ground* ground = nullptr;
    Place from = nearest(object()->position(), reach, filter, &ground);
    if (!from) return false;
    // The target is looked for only on the mesh of the start, since no way leads from one mesh to
    // another.
    Place to = ground->onPolygon(from.polygon, target, filter);  // most ways are short
    if (!to) to = ground->nearest(target, reach, filter);
    if (!to) return false;
    ground->path(from, to, filter, corners);
    return true;
}

void NavAgent::move(Vec3 offset) {
    constexpr int mostPolygons = 32;
    dtQueryFilter filter = filterOf(areas);
    NavMesh::Ground* ground = nullptr;
    Place from = nearest(object()->position(), reach, filter, &ground);
    // Away from any ground the object moves freely instead of being stuck.
    if (!from) return object()->setPosition(object()->position() + offset);
    Vec3 target = from.point + offset, end = from.point;
    dtPolyRef crossed[mostPolygons];
    int count = 0;
    ground->query.moveAlongSurface(from.polygon, &from.point.x, &target.x, &filter, &end.x, crossed, &count,
                                   mostPolygons);
    // moveAlongSurface() does not put its result on the surface, so the height comes from the last
    // polygon crossed.
    if (count) ground->query.getPolyHeight(crossed[count - 1], &end.x, &end.y);
    object()->setPosition(end);
}

void NavAgent::onFrame() {
    if (velocity != Vec3(0)) move(velocity * Time::frame());
}

}  // namespace halvard
