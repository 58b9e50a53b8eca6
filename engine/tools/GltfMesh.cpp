/*
 * Builds one MeshData from the primitives of a glTF mesh and, if there is one, its skin.
 * importMesh takes the bind poses first, since addPrimitive tells by them whether weights are
 * needed, and then appends the primitives in turn to the shared lists. For each, Attributes reads
 * the vertex data and holds it to one count, and cornersOf turns lists, strips and fans into plain
 * triangles. Points are mirrored in x on the way, so the triangles must change their winding as
 * well.
 */
#include <glm/geometric.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <numeric>

#include "engine/tools/GltfFile.h"

namespace halvard {
namespace {

// Three vertices for each triangle, in our order.
std::vector<uint32_t> cornersOf(const GltfFile& file, const tinygltf::Primitive& primitive, size_t vertices) {
    // Without indices the vertices are taken in their order. Floats hold them exactly, because
    // addPrimitive has read POSITION before, and numbers() refuses more than 2^24 elements.
    std::vector<float> indexes(vertices);
    std::iota(indexes.begin(), indexes.end(), 0.f);
    if (primitive.indices >= 0) indexes = file.numbers(primitive.indices, 1);
    const bool inRange =
        std::all_of(indexes.begin(), indexes.end(), [&](float i) { return i >= 0 && i < float(vertices); });
    GltfFile::require(inRange, "a triangle's index is out of range");

    const bool strip = primitive.mode == TINYGLTF_MODE_TRIANGLE_STRIP,
               fan = primitive.mode == TINYGLTF_MODE_TRIANGLE_FAN;
    GltfFile::require(strip || fan || primitive.mode == TINYGLTF_MODE_TRIANGLES,
                      "a mesh is not made of triangles");
    GltfFile::require(strip || fan || indexes.size() % 3 == 0, "a triangle lacks a corner");
    std::vector<uint32_t> corners;
    // Two corners of a triangle are swapped, as mirroring turns its winding round: a list 0 1 2
    // gives 0 2 1. In a strip every second triangle already runs the other way, so the one at 1
    // gives 1 2 3. A fan puts its first index into each. Fewer than three indices give nothing.
    for (size_t i = 0; i + 2 < indexes.size(); i += strip || fan ? 1 : 3) {
        const size_t odd = strip ? i % 2 : 0;
        for (size_t place : {fan ? 0 : i, i + 2 - odd, i + 1 + odd})
            corners.push_back(uint32_t(indexes[place]));
    }
    return corners;
}

// The vertices of one primitive, as lists of numbers that are empty if it lacks them.
class Attributes {
public:
    // Keeps references to the file and to the primitive's attributes, which must outlive it. The
    // number of positions is the count that the other attributes must match.
    Attributes(const GltfFile& file, const tinygltf::Primitive& primitive)
        : file_(file), named_(primitive.attributes) {
        GltfFile::require(named_.contains("POSITION"), "a mesh has no positions");
        count = GltfFile::at(file.accessors, named_.at("POSITION"), "accessor").count;
    }

    template <class Vector>
    std::vector<Vector> get(const std::string& name) const {
        const auto found = named_.find(name);
        if (found == named_.end()) return {};
        const std::vector<float> numbers = file_.numbers(found->second, Vector::length());
        GltfFile::require(numbers.size() == count * size_t(Vector::length()), name + " has the wrong length");
        std::vector<Vector> list(count);
        std::copy(numbers.begin(), numbers.end(), reinterpret_cast<float*>(list.data()));
        return list;
    }

    // Of the set that the material's picture names, and moved as that asks.
    std::vector<Vec2> textureAt(const tinygltf::TextureInfo& picture) const {
        const auto found = picture.extensions.find("KHR_texture_transform");
        const tinygltf::Value move = found == picture.extensions.end() ? tinygltf::Value() : found->second;
        const auto number = [&](const char* name, double otherwise, int place = 0) {
            if (!move.Has(name)) return float(otherwise);
            const tinygltf::Value& value = move.Get(name);
            return float((value.IsArray() ? value.Get(place) : value).GetNumberAsDouble());
        };
        const Vec2 offset(number("offset", 0), number("offset", 0, 1)),
            scale(number("scale", 1), number("scale", 1, 1));
        const float sine = std::sin(number("rotation", 0)), cosine = std::cos(number("rotation", 0));
        auto list = get<Vec2>("TEXCOORD_" + std::to_string(int(number("texCoord", picture.texCoord))));
        for (Vec2& at : list) {
            // Scaled, then turned, then moved; a quarter turn takes (1, 0) to (0, -1). y is
            // flipped only afterwards, because the transform is meant for glTF's downward y. With
            // a scale of 2 and an offset of 0.5, a y of 0.25 becomes 1 and is stored as 0.
            at = offset + glm::mat2(cosine, -sine, sine, cosine) * (at * scale);
            at.y = 1 - at.y;
        }
        return list;
    }

    std::vector<Color> colors() const {
        std::vector<Color> list;
        if (!named_.contains("COLOR_0")) return list;
        // The type is asked first, as numbers() refuses a width that differs from the accessor's.
        if (GltfFile::at(file_.accessors, named_.at("COLOR_0"), "accessor").type == TINYGLTF_TYPE_VEC3)
            for (Vec3 c : get<Vec3>("COLOR_0")) list.push_back(fromGltf(Color{c.r, c.g, c.b, 1}));
        else
            for (Vec4 c : get<Vec4>("COLOR_0")) list.push_back(fromGltf(Color{c.r, c.g, c.b, c.a}));
        return list;
    }

    std::vector<BoneWeights> weights(size_t joints) const {
        const auto bones = get<Vec4>("JOINTS_0"), shares = get<Vec4>("WEIGHTS_0");
        GltfFile::require(bones.size() == count && shares.size() == count, "a skinned mesh has no weights");
        std::vector<BoneWeights> list(count);
        bool inRange = true;
        for (size_t i = 0; i < count; ++i) {
            // Shares are made to add up to 1: (2, 1, 1, 0) becomes (0.5, 0.25, 0.25, 0).
            if (const float sum = glm::dot(shares[i], Vec4(1)); sum > 0) list[i].shares = shares[i] / sum;
            for (int k = 0; k < 4; ++k) {
                if (list[i].shares[k] == 0) continue;  // some programs name any joint there
                inRange &= bones[i][k] >= 0 && bones[i][k] < float(joints);
                // A float out of range must not be converted to a byte. Below `joints`, which
                // bindPosesOf has limited, it fits.
                if (inRange) list[i].bones[size_t(k)] = uint8_t(bones[i][k]);
            }
        }
        GltfFile::require(inRange, "a joint's index is out of range");
        return list;
    }

    size_t count;

private:
    const GltfFile& file_;
    const std::map<std::string, int>& named_;
};

void addPrimitive(MeshData& data, const GltfFile& file, const tinygltf::Primitive& primitive) {
    const Attributes attributes(file, primitive);
    const auto places = attributes.get<Vec3>("POSITION"), normals = attributes.get<Vec3>("NORMAL");
    const auto textureAt = attributes.textureAt(
        primitive.material < 0 ? tinygltf::TextureInfo()
                               : GltfFile::at(file.materials, primitive.material, "material")
                                     .pbrMetallicRoughness.baseColorTexture);
    const auto colors = attributes.colors();
    const auto weights =
        data.bindPoses.empty() ? std::vector<BoneWeights>() : attributes.weights(data.bindPoses.size());
    auto addVertex = [&](size_t i, Vec3 normal) {
        // What only some primitives have gets its usual value in the others.
        auto put = [at = data.vertices.size()](auto& list, auto value) {
            list.resize(at);
            list.push_back(value);
        };
        // If the first primitive has 8 vertices and no colours, `at` is 8 at the second's first
        // vertex: 8 usual values are filled in, and the colour lands at 8.
        if (!textureAt.empty()) put(data.textureAt, textureAt[i]);
        if (!colors.empty()) put(data.colors, colors[i]);
        // Needs no filling up: with bind poses weights() refuses a primitive that has none, and
        // without them no primitive gets any.
        if (!weights.empty()) data.weights.push_back(weights[i]);
        data.vertices.push_back(fromGltf(places[i]));
        data.normals.push_back(fromGltf(normal));
    };

    const auto first = uint32_t(data.vertices.size());
    const std::vector<uint32_t> corners = cornersOf(file, primitive, attributes.count);
    for (size_t i = 0; i < normals.size(); ++i) addVertex(i, normals[i]);
    for (size_t i = 0; i < corners.size(); ++i) {
        // With normals the vertices keep their order and are shared. Without them corner i gets a
        // vertex of its own, so six corners with a `first` of 8 use 8 to 13.
        data.triangles.push_back(first + (normals.empty() ? uint32_t(i) : corners[i]));
        if (!normals.empty()) continue;
        // Without normals the faces are flat, and share no vertex.
        const uint32_t* face = &corners[i - i % 3];
        // Reckoned in glTF's space and mirrored by addVertex. As cornersOf has swapped two
        // corners, the list (0, 0, 0), (1, 0, 0), (0, 1, 0) gives (0, 0, 1). A face without area
        // gets a normal that points up.
        const Vec3 across = glm::cross(places[face[2]] - places[face[0]], places[face[1]] - places[face[0]]);
        addVertex(corners[i], glm::length(across) > 0 ? glm::normalize(across) : Vec3(0, 1, 0));
    }
    // A running total: 12 triangles followed by 2 end at 36 and 42.
    data.partEnds.push_back(uint32_t(data.triangles.size()));
}

std::vector<Mat4> bindPosesOf(const GltfFile& file, const tinygltf::Skin& skin) {
    GltfFile::require(!skin.joints.empty() && skin.joints.size() <= BoneWeights::mostBones,
                      "a skin needs 1 to 256 joints");
    std::vector<Mat4> poses(skin.joints.size(), Mat4(1));
    if (skin.inverseBindMatrices < 0) return poses;
    const std::vector<float> numbers = file.numbers(skin.inverseBindMatrices, 16);
    GltfFile::require(numbers.size() >= poses.size() * 16, "a skin has fewer matrices than joints");
    Mat4 mirror(1);
    mirror[0][0] = -1;
    // Mirrored on both sides: a point goes from our space into glTF's, through its matrix and
    // back. A shift by (1, 2, 3) becomes one by (-1, 2, 3).
    for (size_t i = 0; i < poses.size(); ++i) poses[i] = mirror * glm::make_mat4(&numbers[i * 16]) * mirror;
    return poses;
}

}  // namespace

MeshData importMesh(const GltfFile& file, const tinygltf::Mesh& mesh, const tinygltf::Skin* skin) {
    MeshData data;
    if (skin) data.bindPoses = bindPosesOf(file, *skin);
    for (const tinygltf::Primitive& primitive : mesh.primitives) addPrimitive(data, file, primitive);
    // put() fills a list only up to a vertex that has the value, so it ends short if the last
    // primitives lack it.
    if (!data.textureAt.empty()) data.textureAt.resize(data.vertices.size());
    if (!data.colors.empty()) data.colors.resize(data.vertices.size());
    return data;
}

}  // namespace halvard
