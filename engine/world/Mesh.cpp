/*
 * Reads meshes from JSON or from a packed form, writes the packed form, and builds boxes. Both
 * readers end in the constructor of Mesh, which calls set(), and there lists that do not fit
 * together are cut, dropped or computed. After it, triangle indices are within the vertices, and
 * the lists that go by vertex are empty or of the same length. The packed form has no field names,
 * so reading and writing share one function for the order of the lists.
 */
#include "engine/world/Mesh.h"

#include <algorithm>
#include <cstring>
#include <glm/geometric.hpp>

#include "engine/content/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace halvard {
namespace {

// The indices must be within the vertices, which set() ensures before it calls this. A vertex
// without triangles keeps a zero normal, and the length test below spares it a division by zero.
std::vector<Vec3> smoothNormals(const MeshData& data) {
    std::vector<Vec3> normals(data.vertices.size(), Vec3(0));
    for (size_t i = 0; i + 2 < data.triangles.size(); i += 3) {
        const uint32_t* corner = &data.triangles[i];
        Vec3 a = data.vertices[corner[0]], b = data.vertices[corner[1]], c = data.vertices[corner[2]];
        Vec3 normal = glm::cross(b - a, c - a);  // longer for larger triangles, which count more
        for (int k = 0; k < 3; ++k) normals[corner[k]] += normal;
    }
    for (Vec3& normal : normals)
        if (float length = glm::length(normal); length > 0) normal /= length;
    return normals;
}

template <class Vector>
std::vector<Vector> grouped(const std::vector<float>& numbers) {
    // Numbers that do not fill a last vector are dropped: 7 numbers give two Vec3.
    std::vector<Vector> vectors(numbers.size() / size_t(Vector::length()));
    for (size_t i = 0; i < vectors.size(); ++i)
        for (int k = 0; k < Vector::length(); ++k)
            vectors[i][k] = numbers[i * size_t(Vector::length()) + size_t(k)];
    return vectors;
}

// {"box": [1, 2, 1]}, or the numbers of vertices and triangles one after the other.
struct MeshFile {
    std::vector<float> box, vertices, textureAt;
    std::vector<uint32_t> triangles;
    FIELDS(MeshFile, box, vertices, textureAt, triangles)
};

// The packed form: this mark, then each list as its length and its bytes.
constexpr std::string_view packedMeshMark = "MESH1";

template <class Data, class Visit>
bool eachList(Data& data, Visit visit) {
    // This order is the file format: a change makes meshes packed earlier unreadable. A visit that
    // returns false ends the walk.
    return visit(data.vertices) && visit(data.triangles) && visit(data.textureAt) && visit(data.normals) &&
           visit(data.colors) && visit(data.weights) && visit(data.partEnds) && visit(data.bindPoses);
}

Ref<Asset> unpackMesh(const std::string& name, std::string_view bytes) {
    auto take = [&](void* to, size_t size) {
        // An empty list may have a null data(), which memcpy must not get even for no bytes.
        if (size) std::memcpy(to, bytes.data(), size);
        bytes.remove_prefix(size);
    };
    MeshData data;
    const bool whole = eachList(data, [&]<class T>(std::vector<T>& list) {
        uint32_t count = 0;
        if (bytes.size() < sizeof count) return false;
        take(&count, sizeof count);
        // Checked before resize(), so a damaged count cannot ask for huge memory, and by division,
        // so nothing overflows. With 30 bytes left and elements of 12, 30 / 12 = 2, and a count of
        // 3 is refused.
        if (bytes.size() / sizeof(T) < count) return false;
        list.resize(count);
        take(list.data(), count * sizeof(T));
        return true;
    });
    if (whole) return new Mesh(name, std::move(data));
    reportUnreadable(name, "it is cut short");
    return nullptr;
}

Ref<Asset> readMesh(const std::string& name, const std::string& text, const AssetSource&) {
    if (text.starts_with(packedMeshMark))
        return unpackMesh(name, std::string_view(text).substr(packedMeshMark.size()));
    auto file = fromJson<MeshFile>(text, name);
    if (!file) return nullptr;
    // A box of exactly three numbers wins over the lists; with any other count it is ignored.
    if (file->box.size() == 3) return new Mesh(name, boxMesh(grouped<Vec3>(file->box)[0]));
    return new Mesh(name,
                    {grouped<Vec3>(file->vertices), file->triangles, grouped<Vec2>(file->textureAt), {}});
}

const bool readsMeshes = addAssetKind(".mesh", readMesh);

}  // namespace

std::string packMesh(const MeshData& data) {
    std::string bytes(packedMeshMark);
    eachList(data, [&]<class T>(const std::vector<T>& list) {
        const auto count = uint32_t(list.size());
        bytes.append(reinterpret_cast<const char*>(&count), sizeof count);
        // Elements are written as they lie in memory, so a change to the layout of an element type
        // changes the format too.
        bytes.append(reinterpret_cast<const char*>(list.data()), count * sizeof(T));
        return true;
    });
    return bytes;
}

Box boundsOf(const MeshData& data, Vec3 otherwise) {
    // The box starts at a vertex, not at the origin, which may lie far outside the mesh.
    Vec3 first = data.vertices.empty() ? otherwise : data.vertices[0];
    Box bounds{first, first};
    for (Vec3 vertex : data.vertices) bounds.include(vertex);
    return bounds;
}

Mesh::Mesh(std::string name, MeshData data) : Asset(std::move(name)) {
    set(std::move(data));
}

void Mesh::set(MeshData data) {
    // The first call, from the constructor, raises version_ from 0 to 1 and leaves changes_ alone.
    // Later calls raise both.
    changes_ += version_++ > 0;
    data_ = std::move(data);
    const size_t count = data_.vertices.size();
    // An unfinished last triangle is cut off: 8 indices become 6.
    data_.triangles.resize(data_.triangles.size() / 3 * 3);
    // One index out of range costs the mesh all its triangles, but it keeps its vertices.
    if (std::any_of(data_.triangles.begin(), data_.triangles.end(), [&](uint32_t i) { return i >= count; })) {
        logError("The mesh " + name() + " has triangles without vertices");
        data_.triangles.clear();
    }
    if (data_.textureAt.size() != count) data_.textureAt.clear();
    if (data_.colors.size() != count) data_.colors.clear();
    // A bone is numbered in one byte, so more than 256 bind poses cannot be addressed. The poses
    // go with the weights below.
    if (data_.weights.size() != count || data_.bindPoses.size() > BoneWeights::mostBones)
        data_.weights.clear();
    if (data_.weights.empty()) data_.bindPoses.clear();
    // Done once the triangles are final. With 6 indices, the ends 9, 3, 100 become 6, 3, 6 and are
    // then sorted to 3, 6, 6.
    for (uint32_t& end : data_.partEnds) end = std::min(end, uint32_t(data_.triangles.size()));
    std::sort(data_.partEnds.begin(), data_.partEnds.end());
    // Has to come after the index check, because smoothNormals() reads vertices by index
    // unchecked.
    if (data_.normals.size() != count) data_.normals = smoothNormals(data_);
    bounds_ = boundsOf(data_);
}

MeshData boxMesh(Vec3 size) {
    MeshData data;
    // Sides share no vertices, as their normals differ, so there are 24. The axes 0, 1 and 2 add
    // up to 3, which gives v: for axis 1, the upper side has u = 2 and v = 0, the lower one u = 0
    // and v = 2.
    for (int axis = 0; axis < 3; ++axis)
        for (float side : {-1.f, 1.f}) {
            // Clockwise from outside: the two other axes, swapped on one of the sides.
            int u = (axis + (side < 0 ? 2 : 1)) % 3, v = 3 - axis - u;
            const auto first = uint32_t(data.vertices.size());
            for (Vec2 at : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
                Vec3 corner, normal(0);
                corner[axis] = normal[axis] = side;
                corner[u] = at.x * 2 - 1;
                corner[v] = at.y * 2 - 1;
                data.vertices.push_back(corner * size * 0.5f);
                data.normals.push_back(normal);
                data.textureAt.push_back(at);
            }
            for (uint32_t i : {0u, 1u, 2u, 0u, 2u, 3u}) data.triangles.push_back(first + i);
        }
    return data;
}

}  // namespace halvard
