/*
 * Bakes navigation meshes with Recast and stores them as the bytes of one Detour tile. The
 * colliders below an object are gathered as triangles with an area each, turned into a grid of
 * cells, thinned to the places where an agent can stand, and outlined as polygons, whose heights
 * are then corrected against the triangles. An empty string stands for failure from one step to
 * the next, and the outermost call answers it with coarser settings. For a bundle, scenes and
 * templates are first reduced to their ground, loaded with an empty mesh in place of the missing
 * one, and baked from the objects that result.
 */
#include "engine/world/NavBaker.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <cmath>
#include <glm/common.hpp>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/world/Collider.h"
#include "engine/world/Mesh.h"
#include "engine/world/Navigation.h"
#include "engine/world/TriangleTree.h"

namespace halvard {

COMPONENT(NavArea)

namespace {

// What Recast allocates, freed with its owner.
template <auto make, auto free>
auto own() {
    // The integral_constant converts to the function it holds, so calling it as the deleter calls
    // that function, and the pointer needs no room for it.
    return std::unique_ptr<std::remove_pointer_t<decltype(make())>,
                           std::integral_constant<decltype(free), free>>(make());
}

struct Input {
    std::vector<Vec3> vertices;
    std::vector<int> triangles;
    std::vector<unsigned char> areas;  // one per triangle, as Recast counts them: 0 is no ground
    std::vector<const BoxCollider*> upright;

    void add(const SceneObject& object, float steepest) {
        // Returning here leaves out the children as well, and so does an ignored area below. The
        // area itself is not handed down: a child without a NavArea has area 0.
        if (!object.activeSelf()) return;
        auto area = object.get<NavArea>();
        if (area && area->ignored) return;
        for (Component* component : object.components())
            if (auto* collider = dynamic_cast<Collider*>(component); collider && collider->enabled())
                add(*collider, area ? area->area : 0, std::cos(glm::radians(steepest)));
        for (int i = 0; i < object.childCount(); ++i) add(*object.child(i), steepest);
    }

    void add(const Collider& collider, int area, float leastUp) {
        const MeshData surface = collider.surface();
        // Indices of a surface count from its own first vertex. If 8 vertices are there already,
        // its corner 2 becomes 10.
        const int first = int(vertices.size());
        vertices.insert(vertices.end(), surface.vertices.begin(), surface.vertices.end());
        for (size_t i = 0; i < surface.triangles.size(); i += 3) {
            const uint32_t* corner = &surface.triangles[i];
            for (int k = 0; k < 3; ++k) triangles.push_back(first + int(corner[k]));
            Vec3 a = surface.vertices[corner[0]], b = surface.vertices[corner[1]],
                 c = surface.vertices[corner[2]];
            // The upward part of the unit normal is the cosine of the slope, so for 45 degrees it
            // must exceed about 0.707. A triangle without area gives NaN, which fails the
            // comparison and makes it no ground.
            bool walkable = glm::normalize(glm::cross(b - a, c - a)).y > leastUp;
            // Moved up by one because 0 is taken: area 0 becomes 1, and -1 becomes 0, an obstacle
            // without ground.
            areas.push_back(static_cast<unsigned char>(walkable ? area + 1 : 0));
        }
        auto* box = dynamic_cast<const BoxCollider*>(&collider);
        // A box may be turned about the vertical but hardly tilted, by less than 3 degrees, since
        // it is filled as an upright prism.
        if (box && box->object()->up().y > 0.999f) upright.push_back(box);
    }
};

// Colliders are hollow to Recast: without this there would be ground inside large boxes.
void fillBoxes(const Input& input, rcContext& log, rcCompactHeightfield& field) {
    for (const BoxCollider* box : input.upright) {
        Box bounds = box->worldBounds();
        Vec3 half = box->size() * 0.5f, corners[4];
        int next = 0;
        for (Vec2 side : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)})
            corners[next++] =
                box->object()->pointToWorld(box->center() + Vec3(side.x * half.x, 0, side.y * half.z));
        // Stops two cells below the top so that the ground on the box survives. With cells 0.2
        // high, a box from 0 to 3 is filled up to 2.6, and one no higher than 0.4 is left out.
        float top = bounds.max.y - 2 * field.ch;
        if (top > bounds.min.y)
            rcMarkConvexPolyArea(&log, &corners[0].x, 4, bounds.min.y - field.ch, top, RC_NULL_AREA, field);
    }
}

// The mesh has steps of one cell. Its corners are put back onto the surface that they came from.
void correctHeights(std::string& tile, const Input& input, float most) {
    MeshData ground{input.vertices, {}, {}, {}};
    // Corners may be put back onto ground only, not onto walls or slopes that are too steep.
    for (size_t i = 0; i < input.areas.size(); ++i)
        if (input.areas[i])
            for (size_t k = 0; k < 3; ++k) ground.triangles.push_back(uint32_t(input.triangles[i * 3 + k]));
    const TriangleTree tree(ground);

    dtNavMesh mesh;
    // With the flags 0 the mesh does not own the bytes but points into the string. Writing through
    // it therefore changes the tile itself, and the string must not be resized meanwhile.
    if (dtStatusFailed(mesh.init(reinterpret_cast<unsigned char*>(tile.data()), int(tile.size()), 0))) return;
    // The getTile() that is not const is private in Detour, and a mesh that is not const would
    // select it.
    const dtMeshTile& parts = *std::as_const(mesh).getTile(0);
    auto correct = [&](float* corners, int count) {
        for (float* at = corners; at != corners + count * 3; at += 3) {
            const Vec2 place(at[0], at[2]);
            // Starting at the limit, the search takes the surface closest in height and nothing
            // farther than that. For a corner at 1.2 with surfaces at 1.05 and 1.5 above and below
            // the same place, 1.05 wins. Without any near enough, the height stays.
            float height = at[1], difference = most;
            auto touches = [&](const Box& box) {
                return place.x >= box.min.x && place.x <= box.max.x && place.y >= box.min.z &&
                       place.y <= box.max.z;
            };
            tree.each(touches, [&](Vec3 a, Vec3 b, Vec3 c) {
                float y = 0;
                if (!dtClosestHeightPointTriangle(at, &a.x, &b.x, &c.x, y)) return;
                if (std::abs(y - at[1]) >= difference) return;
                difference = std::abs(y - at[1]);
                height = y;
            });
            // Written only after the search, since the differences are measured from the old
            // height.
            at[1] = height;
        }
    };
    correct(parts.verts, parts.header->vertCount);
    // These are the points that the detail mesh has beside the polygon corners, so they need the
    // same treatment.
    correct(parts.detailVerts, parts.header->detailVertCount);
}

struct Report : rcContext {
    void doLog(rcLogCategory category, const char* text, int length) override {
        if (category != RC_LOG_PROGRESS) logWarning("Baking: " + std::string(text, size_t(length)));
    }
};

std::string tileOf(const rcPolyMesh& polygons, const rcPolyMeshDetail& details, const NavBake& settings) {
    std::vector<unsigned char> areas(polygons.areas, polygons.areas + polygons.npolys);
    std::vector<unsigned short> flags;
    // An area arrives here one higher, as add() stored it, and its flag is the bit of the original
    // number: area 0 arrives as 1 and gets flag 1, area 2 arrives as 3 and gets flag 4. The flags
    // have 16 bits, enough for areas 0 to 15.
    for (unsigned char& area : areas) flags.push_back(static_cast<unsigned short>(1 << (area - 1)));

    dtNavMeshCreateParams tile{};
    tile.verts = polygons.verts;
    tile.vertCount = polygons.nverts;
    tile.polys = polygons.polys;
    tile.polyFlags = flags.data();
    tile.polyAreas = areas.data();
    tile.polyCount = polygons.npolys;
    tile.nvp = polygons.nvp;
    tile.detailMeshes = details.meshes;
    tile.detailVerts = details.verts;
    tile.detailVertsCount = details.nverts;
    tile.detailTris = details.tris;
    tile.detailTriCount = details.ntris;
    tile.walkableHeight = settings.agentHeight;
    tile.walkableRadius = settings.agentRadius;
    tile.walkableClimb = 0;  // so that searches for the nearest ground measure plain distances
    tile.cs = polygons.cs;
    tile.ch = polygons.ch;
    tile.buildBvTree = true;
    std::copy_n(polygons.bmin, 3, tile.bmin);
    std::copy_n(polygons.bmax, 3, tile.bmax);

    unsigned char* bytes = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&tile, &bytes, &size)) return {};
    // Detour allocated the bytes, so they are copied and then given back through dtFree().
    std::string data(reinterpret_cast<char*>(bytes), size_t(size));
    dtFree(bytes);
    return data;
}

std::string bake(const Input& input, const NavBake& settings) {
    if (input.vertices.empty()) return {};
    rcConfig config{};
    config.cs = settings.cellSize;
    config.ch = settings.cellHeight;
    // Rounded so that the agent is rather too large than too small: height and radius up, climb
    // down. The defaults give 10 cells of height, 2 of climb (from 2.5) and 2 of radius (from
    // 1.67).
    config.walkableHeight = int(std::ceil(settings.agentHeight / config.ch));
    config.walkableClimb = int(settings.agentClimb / config.ch);
    config.walkableRadius = int(std::ceil(settings.agentRadius / config.cs));
    config.maxEdgeLen = 0;
    config.maxSimplificationError = 1.3f;
    // Region sizes are counted in cells, so coarser cells drop larger islands of ground.
    config.minRegionArea = 8 * 8;
    config.mergeRegionArea = 20 * 20;
    config.detailSampleDist = 6 * config.cs;
    config.detailSampleMaxError = config.ch;

    const float* vertices = &input.vertices[0].x;
    const int vertexCount = int(input.vertices.size()), triangleCount = int(input.areas.size());
    rcCalcBounds(vertices, vertexCount, config.bmin, config.bmax);
    // Leaves an agent's height of room above the highest collider.
    config.bmax[1] += settings.agentHeight;
    rcCalcGridSize(config.bmin, config.bmax, config.cs, &config.width, &config.height);
    constexpr double mostCells = 1e8;
    // Multiplied as double, because the product of two large sides does not fit an int: 50000 by
    // 50000 is 2.5 billion. The empty result makes the caller try larger cells.
    if (double(config.width) * config.height > mostCells) return {};

    Report log;
    auto solid = own<rcAllocHeightfield, rcFreeHeightField>();
    auto open = own<rcAllocCompactHeightfield, rcFreeCompactHeightfield>();
    auto contours = own<rcAllocContourSet, rcFreeContourSet>();
    auto polygons = own<rcAllocPolyMesh, rcFreePolyMesh>();
    auto details = own<rcAllocPolyMeshDetail, rcFreePolyMeshDetail>();

    if (!rcCreateHeightfield(&log, *solid, config.width, config.height, config.bmin, config.bmax, config.cs,
                             config.ch) ||
        !rcRasterizeTriangles(&log, vertices, vertexCount, input.triangles.data(), input.areas.data(),
                              triangleCount, *solid, config.walkableClimb))
        return {};
    // The filters change the solid field, so they must run before the compact one is built from
    // it. The first adds ground on low steps, and the next two take away ledges and places without
    // headroom, also from what was added.
    rcFilterLowHangingWalkableObstacles(&log, config.walkableClimb, *solid);
    rcFilterLedgeSpans(&log, config.walkableHeight, config.walkableClimb, *solid);
    rcFilterWalkableLowHeightSpans(&log, config.walkableHeight, *solid);
    constexpr int mostSpans = 1 << 24;  // as far as Recast can number them
    if (rcGetHeightFieldSpanCount(&log, *solid) >= mostSpans) return {};
    if (!rcBuildCompactHeightfield(&log, config.walkableHeight, config.walkableClimb, *solid, *open))
        return {};
    // Comes before the erosion, which then keeps the agent's radius away from the filled cells as
    // from any other place without ground.
    fillBoxes(input, log, *open);
    // Each step works on the result of the one before, and the first failure ends the chain.
    // Recast can also succeed with no polygons at all, which counts as failure here.
    if (!rcErodeWalkableArea(&log, config.walkableRadius, *open) || !rcBuildDistanceField(&log, *open) ||
        !rcBuildRegions(&log, *open, 0, config.minRegionArea, config.mergeRegionArea) ||
        !rcBuildContours(&log, *open, config.maxSimplificationError, config.maxEdgeLen, *contours) ||
        !rcBuildPolyMesh(&log, *contours, DT_VERTS_PER_POLYGON, *polygons) || !polygons->npolys ||
        !rcBuildPolyMeshDetail(&log, *polygons, *open, config.detailSampleDist, config.detailSampleMaxError,
                               *details))
        return {};

    std::string tile = tileOf(*polygons, *details, settings);
    // The limit allows for two cells of height and one of width, 0.7 with the defaults.
    if (!tile.empty()) correctHeights(tile, input, 2 * config.ch + config.cs);
    return tile;
}

using Json = nlohmann::json;

// The tool knows the engine's classes only, and baking needs no others.
void keepGroundOnly(Json& object) {
    static const std::set<std::string> classes = {"BoxCollider", "MeshCollider", "NavArea", "NavSurface"};
    if (object.contains("components")) {
        // Components are moved out of the old array, which is then replaced as a whole. One
        // without a class is dropped.
        Json kept = Json::array();
        for (Json& component : object["components"])
            if (classes.contains(component.value("class", ""))) kept.push_back(std::move(component));
        object["components"] = std::move(kept);
    }
    if (object.contains("children"))
        for (Json& child : object["children"]) keepGroundOnly(child);
}

// Scenery that is streamed in play stands in the scene as records. Here they become objects.
void placeRecords(Json& object) {
    // Children go first, so that the objects added below are not searched for records themselves.
    if (object.contains("children"))
        for (Json& child : object["children"]) placeRecords(child);
    // value() returns a copy, and so does the loop over the records, so the component keeps its
    // list.
    for (const Json& component : object.value("components", Json::array()))
        for (const Json& list : component)
            for (Json record : list) {
                // Any field of a component is tried as a list. Its first entry without this key
                // ends it, and a plain number or text, which the loop sees as a single entry, ends
                // at once.
                if (!record.contains("assetSetting")) break;
                // The reader then finds the template by name: "Oak" becomes "Oak.template". Other
                // keys of the record, such as its position, stay on the object.
                record["template"] = record["assetSetting"].value("AssetName", "") + ".template";
                object["children"].push_back(std::move(record));
            }
}

// With templates that hold nothing but ground.
Ref<AssetBundle> groundSources(std::map<std::string, std::string> assets) {
    // The map is a copy, so the caller's templates keep all their components. A text that cannot
    // be parsed stays as it was.
    for (auto& [name, text] : assets) {
        if (!name.ends_with(".template")) continue;
        try {
            Json object = Json::parse(text);
            keepGroundOnly(object);
            text = object.dump();
        } catch (const Json::exception&) {
            // Told by the reader, if a scene uses it.
        }
    }
    return new AssetBundle("sources", Bundle::fromBytes(Bundle::pack(assets), "sources"));
}

}  // namespace

bool bakeMissingNavMeshes(std::map<std::string, std::string>& assets) {
    // Results wait here until all scenes are done. Adding them at once would change the map during
    // the loop, and a failure would leave it half filled.
    std::map<std::string, std::string> baked;
    Ref<AssetBundle> sources = groundSources(assets);
    for (const auto& [name, text] : assets) {
        // A plain search of the text spares scenes without a surface the parsing.
        if (!name.ends_with(".scene") || text.find("\"NavSurface\"") == text.npos) continue;
        // Broken text does not throw here but gives a discarded value. value() in placeRecords()
        // throws on that, so it is reported below like any other damage.
        Json scene = Json::parse(text, nullptr, false);
        try {
            // Must come before the components are filtered, because the records stand in
            // components that the filter drops.
            placeRecords(scene);
            keepGroundOnly(scene);
        } catch (const Json::exception& error) {
            logError("The scene " + name + " is broken: " + error.what());
            return false;
        }
        std::string missing;
        // A mesh that is not among the sources is answered with an empty one, so that the scene
        // still loads, and its path is noted. There is room for one path, so a scene gets at most
        // one mesh, the last that was asked for.
        auto root = readObject(scene.dump(), name, templateRoot(), [&](std::string_view path) -> Ref<Asset> {
            auto asset = sources->load<Asset>(path);
            if (asset || !path.ends_with(".nav")) return asset;
            missing = path;
            return new NavMesh(missing, {});
        });
        if (!root) return false;
        if (missing.empty()) continue;
        std::string mesh = bakeNavMesh(*root);
        destroyNow(root);
        if (mesh.empty()) return false;
        // A path without a slash is meant beside the scene: for "stages/a.scene", "a.nav" becomes
        // "stages/a.nav". With a slash, nothing is put before it.
        const size_t folder = missing.find('/') == missing.npos ? name.rfind('/') + 1 : 0;
        baked[name.substr(0, folder) + missing] = std::move(mesh);
    }
    // merge() does not replace entries that exist already.
    assets.merge(baked);
    return true;
}

std::string bakeNavMesh(SceneObject& root, const NavBake& settings) {
    Input input;
    input.add(root, settings.steepest);
    std::string data = bake(input, settings);
    // Large stages need coarser cells, and with these more climb for the same hills.
    constexpr float growth = 1.5f, coarsest = 2;
    // The condition also enlarges the cells, and only while there is no result. From 0.3 they grow
    // to 0.45, 0.675, 1.01 and 1.52; the next, 2.28, is past the limit, so there are at most four
    // more tries. The colliders are not gathered again.
    for (NavBake coarse = settings; data.empty() && (coarse.cellSize *= growth) < coarsest;) {
        coarse.agentClimb *= growth;
        data = bake(input, coarse);
    }
    if (data.empty()) logError("There is no ground to bake in " + root.name());
    return data;
}

}  // namespace halvard
