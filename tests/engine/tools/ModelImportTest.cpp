/*
 * Builds a small glTF model in memory, runs it through importModels and examines what comes out.
 * The fixture's constructor fills the binary buffer and its tables through add, and a test may
 * then alter the JSON before load or import writes both into assets. load goes the whole way: it
 * imports, packs the assets into a bundle, and clones the named template into flag. The engine's x
 * is the negative of the file's, which is why expected places have their x reversed. Tests that
 * want a posed skin go through tipFrom, which first tells the animator that it is seen.
 */
#include "engine/tools/ModelImport.h"

#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>

#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/data/Bundle.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

// A flag at the model's own left, which is +x in the file, seen from its front. It hangs on a joint that the
// clip "Raise" turns upwards.
struct ModelImport : EngineTest {
    // The accessor numbers used in here are filled by the constructor's calls of add, in order: 0
    // places, 1 indices, 2 joints, 3 weights, 4 inverse bind matrices, 5 key times, 6 key
    // rotations. Inserting a call between them would shift the meaning of the later ones.
    nlohmann::json file = R"({
      "asset": {"version": "2.0"}, "scenes": [{"nodes": [0, 2]}],
      "nodes": [{"name": "Bip01", "children": [1]}, {"name": "Arm", "translation": [1, 0, 0]},
                {"name": "Cloth", "mesh": 0, "skin": 0, "extras": {"tag": "Tree"}}],
      "skins": [{"joints": [0, 1], "inverseBindMatrices": 4}],
      "meshes": [{"primitives": [
        {"attributes": {"POSITION": 0, "JOINTS_0": 2, "WEIGHTS_0": 3}, "indices": 1, "material": 0},
        {"attributes": {"POSITION": 0, "JOINTS_0": 2, "WEIGHTS_0": 3}, "material": 1}]}],
      "materials": [{"name": "Linen", "pbrMetallicRoughness": {"baseColorFactor": [0.214, 0, 1, 1],
                                                               "baseColorTexture": {"index": 0}}},
                    {"name": "Shared"}],
      "textures": [{"source": 0}],
      "images": [{"uri": "data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg=="}],
      "animations": [
        {"name": "Idle", "channels": [], "samplers": [], "extras": {"length": 1, "loop": true}},
        {"name": "Raise", "channels": [{"sampler": 0, "target": {"node": 1, "path": "rotation"}}],
         "samplers": [{"input": 5, "output": 6}]}]})"_json;
    std::string buffer;
    AssetBytes assets;
    Ref<SceneObject> flag;

    ModelImport() {
        add<float>("VEC3", 3, {1, 0, 0, 2, 0, 0, 1, 1, 0});
        // The fourth number lies beyond the count of 3. It keeps the floats that follow on a
        // multiple of four bytes, and gives the test of broken files an index that is out of
        // range.
        add<uint16_t>("SCALAR", 3, {0, 1, 2, 7});
        // Each corner hangs wholly on joint 1, the arm: the first of its four slots names the
        // joint and has weight 1 in the next accessor.
        add<uint16_t>("VEC4", 3, {1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0});
        add<float>("VEC4", 3, {1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0});
        // Matrices are stored column by column. The second one moves x by -1, which undoes the
        // arm's translation of 1, so the skin at rest stays where its vertices are.
        add<float>("MAT4", 2, {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0,  0, 0, 1,  //
                               1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -1, 0, 0, 1});
        add<float>("SCALAR", 2, {0, 1});
        // Quaternions as x, y, z, w: no turn, then a quarter turn about z.
        add<float>("VEC4", 2, {0, 0, 0, 1, 0, 0, 0.70711f, 0.70711f});
        // The length is taken after the last add, so a test that adds more numbers has to write it
        // again.
        file["buffers"] = {{{"uri", "Flag.bin"}, {"byteLength", buffer.size()}}};
        setResources(
            Bundle::fromBytes(Bundle::pack({{"Shaders/HLSL/Character/Lit.shader", "{}"}}), "resources"));
    }

    // Appends numbers to the buffer with one accessor and one buffer view of the same index. The
    // count is given apart from the numbers, because it counts elements and may leave some numbers
    // out. The component type follows from the size alone: four bytes are written down as float
    // (5126), others as unsigned short (5123), so T has to be float or uint16_t.
    template <class T>
    void add(const char* type, int count, std::vector<T> numbers) {
        // The accessor reads the number of views before its own view is pushed, and the view reads
        // the buffer's size before the bytes are appended. Another order would make them point
        // past their data.
        file["accessors"].push_back({{"bufferView", file["bufferViews"].size()},
                                     {"type", type},
                                     {"count", count},
                                     {"componentType", sizeof(T) == 4 ? 5126 : 5123}});
        file["bufferViews"].push_back(
            {{"buffer", 0}, {"byteOffset", buffer.size()}, {"byteLength", numbers.size() * sizeof(T)}});
        buffer.append(reinterpret_cast<const char*>(numbers.data()), numbers.size() * sizeof(T));
    }

    // Puts the sources into assets again on each call, since a successful import takes them out.
    // Other entries stay, so a test can add its own before.
    bool import(const nlohmann::json& model) {
        assets["models/Flag.gltf"] = model.dump();
        assets["models/Flag.bin"] = buffer;
        assets["Shared.material"] = R"({"shader": "HLSL/Character/Lit"})";
        return importModels(assets);
    }
    // A failed import is reported but does not stop the function. The bundle is packed from what
    // the importer left in assets, so the test reads the stored form and not the importer's own
    // objects.
    Ref<SkinnedMeshRenderer> load(const char* name = "Flag") {
        EXPECT_TRUE(import(file));
        Ref<AssetBundle> bundle =
            new AssetBundle("models", Bundle::fromBytes(Bundle::pack(assets), "models"));
        flag = clone(bundle->load<Template>(name)->root());
        return flag->inChildren<SkinnedMeshRenderer>();
    }

    // How far the flag's tip is from a place when it is drawn.
    float tipFrom(const Ref<SkinnedMeshRenderer>& cloth, Vec3 place) {
        // Without this call a culled animator keeps its time running but leaves the joints as they
        // were.
        flag->get<Animator>()->onSeen();
        std::vector<Mat4> bones;
        cloth->boneMatrices(bones);
        // The tip is vertex (2, 0, 0) of the file with x reversed, moved by the matrix of joint 1.
        return glm::distance(Vec3(bones.at(1) * Vec4(-2, 0, 0, 1)), place);
    }
};

TEST_F(ModelImport, IsNeitherMirroredNorInsideOut) {
    const auto cloth = load();
    const MeshData& mesh = cloth->mesh->data();
    EXPECT_EQ(cloth->worldBounds().min, Vec3(-2, 0, 0));
    const Vec3 a = mesh.vertices[mesh.triangles[0]];
    // Reversing x alone would turn the triangle's face to -z, so the order of the corners has to
    // change as well. With both, the cross product of the edges points to +z again.
    EXPECT_EQ(glm::cross(mesh.vertices[mesh.triangles[1]] - a, mesh.vertices[mesh.triangles[2]] - a),
              Vec3(0, 0, 1));
    // The file brings no normals, so this one is worked out from the triangle.
    EXPECT_EQ(mesh.normals[0], Vec3(0, 0, 1));
    EXPECT_FALSE(assets.contains("models/Flag.gltf") || assets.contains("models/Flag.bin"));
}

TEST_F(ModelImport, EachPartHasItsMaterial) {
    const auto cloth = load();
    // Ends are running totals of corners: the first part has three indices, and the second has
    // none of its own and takes the three vertices in order.
    EXPECT_EQ(cloth->mesh->data().partEnds, (std::vector<uint32_t>{3, 6}));
    const auto& materials = cloth->sharedMaterials();
    // The file's factor is linear and the material's colour is not: 0.214 becomes about 0.5.
    EXPECT_NEAR(materials.at(0)->get<Color>("_BaseColor").r, 0.5f, 0.01f);
    EXPECT_EQ(materials.at(0)->get<Ref<Texture>>("_BaseMap")->pixel(0, 0)[0], 255);
    // This material is the one from Shared.material, found by its name.
    EXPECT_EQ(materials.at(1)->name(), "Shared");
}

TEST_F(ModelImport, ClipsMoveTheSkinAndFadeIntoEachOther) {
    const auto cloth = load();
    const auto animator = flag->get<Animator>();
    animator->play("Raise");
    // Two seconds, while the clip's last key is at 1: the pose of that key is held. The arm's
    // joint is at x = -1, and the quarter turn puts the tip straight above it.
    frames(8, 0.25f);
    EXPECT_LT(tipFrom(cloth, {-1, 1, 0}), 0.001f);
    animator->crossFade("Idle", 0.5f);  // which has no keys of its own for the arm
    frames(1, 0.25f);
    // Halfway through the fade the arm has turned 45 degrees back towards its rest: -1 - 0.7071
    // and 0.7071.
    EXPECT_LT(tipFrom(cloth, {-1.7071f, 0.7071f, 0}), 0.001f);
    animator->crossFade("Idle", 0.5f);  // from the mixed pose
    frames(1, 0.25f);
    // Half of the remaining 45 degrees is 22.5, whose cosine and sine are 0.9239 and 0.3827. A
    // fade that began at the raised pose would still stand at 45.
    EXPECT_LT(tipFrom(cloth, {-1.9239f, 0.3827f, 0}), 0.001f);
    frames(1, 0.25f);
    EXPECT_LT(tipFrom(cloth, {-2, 0, 0}), 0.001f);
}

TEST_F(ModelImport, WhatIsNotSeenIsNotPosed) {
    load();
    flag->get<Animator>()->play("Raise");
    frames(2, 0.25f);
    EXPECT_EQ(flag->child("Bip01/Arm")->localRotation(), noRotation);
    // Time runs on unseen: two steps of 0.25 s in a clip of one second.
    EXPECT_EQ(flag->get<Animator>()->state().normalizedTime(), 0.5f);

    // Without a skin nobody would tell.
    destroyNow(flag->child("Cloth"));
    flag->get<Animator>()->play("Raise");
    frames(2, 0.25f);
    EXPECT_NE(flag->child("Bip01/Arm")->localRotation(), noRotation);
}

TEST_F(ModelImport, CopyInATemplateFollowsAnotherBodyByName) {
    // Flag.template is the name the importer gives to what it makes of Flag.gltf.
    assets["Hair.template"] = R"({"template": "Flag.template", "position": [0, 0, 9]})";
    const auto cloth = load("Hair");
    EXPECT_EQ(cloth->object()->tag, "Tree");
    EXPECT_LT(tipFrom(cloth, {-2, 0, 9}), 0.001f);
    auto body = SceneObject::create("Bip01");
    SceneObject::create("Arm", body)->setLocalPosition({0, 5, 0});
    cloth->follow(*body);
    // The bones now come from the other body's objects of the same names. The tip is 1 to the left
    // of the arm's joint, and that joint is at (0, 5, 0).
    EXPECT_LT(tipFrom(cloth, {-1, 5, 0}), 0.001f);
}

TEST_F(ModelImport, ReadsInterleavedQuantizedAndSparseVertices) {
    // Each vertex: its place in whole numbers, a gap, and its place on the picture in parts of 65535.
    add<uint16_t>("VEC3", 3, {1, 0, 0, 9, 0, 0, 2, 0, 0, 9, 65535, 0, 7, 7, 7, 9, 0, 65535});
    // The sparse part replaces vertex 2, whose stored place (7, 7, 7) should therefore not appear
    // in the result. The second number is filling.
    add<uint16_t>("SCALAR", 1, {2, 0});
    add<uint16_t>("VEC3", 1, {1, 3, 0, 0});
    add<uint16_t>("VEC4", 3, {1, 999, 0, 0, 1, 999, 0, 0, 1, 999, 0, 0});  // without a share
    file["buffers"][0]["byteLength"] = buffer.size();
    // Six numbers of two bytes per vertex; the picture's place begins at byte 8, after the gap.
    file["bufferViews"][7]["byteStride"] = 12;
    file["accessors"][7]["sparse"] =
        R"({"count": 1, "indices": {"bufferView": 8, "componentType": 5123}, "values": {"bufferView": 9}})"_json;
    file["accessors"][11] = R"({"bufferView": 7, "byteOffset": 8, "type": "VEC2", "count": 3,
                                "componentType": 5123, "normalized": true})"_json;
    file["meshes"][0]["primitives"] =
        R"([{"attributes": {"POSITION": 7, "TEXCOORD_1": 11, "JOINTS_0": 10, "WEIGHTS_0": 3}, "material": 0}])"_json;
    file["materials"][0]["pbrMetallicRoughness"]["baseColorTexture"] = R"({"index": 0, "texCoord": 1,
        "extensions": {"KHR_texture_transform": {"offset": [0.5, 0], "scale": [2, 0.25]}}})"_json;
    file["extensionsRequired"] = {"KHR_mesh_quantization", "KHR_texture_transform"};
    file["skins"][0].erase("inverseBindMatrices");

    const MeshData& mesh = load()->mesh->data();
    // The second and third corners have changed places, to keep the face outwards.
    EXPECT_EQ(mesh.vertices, (std::vector<Vec3>{{-1, 0, 0}, {-1, 3, 0}, {-2, 0, 0}}));
    // Scale comes first, then the offset, then v is turned over: (1, 0) becomes (2, 0), (2.5, 0)
    // and at last (2.5, 1).
    EXPECT_EQ(mesh.textureAt, (std::vector<Vec2>{{0.5f, 1}, {0.5f, 0.75f}, {2.5f, 1}}));
}

TEST_F(ModelImport, TakesAMirroringMatrixAndPassesOverForeignProperties) {
    // Laid on its back by a quarter turn, as from a program whose z is up, and mirrored in z.
    file["nodes"][0]["matrix"] = {2, 0, 0, 0, 0, 0, 2, 0, 0, 2, 0, 0, 3, 4, 5, 1};
    file["nodes"][0]["extras"] = {{"layer", "Bones"}, {"active", 1}};
    load();
    // Reversing x gives (1, 2, 3) in the file. The matrix swaps y and z, doubles and adds (3, 4,
    // 5), which makes (5, 10, 9), and x is reversed again.
    EXPECT_LT(glm::distance(flag->child("Bip01")->pointToWorld({-1, 2, 3}), Vec3(-5, 10, 9)), 0.001f);
}

TEST_F(ModelImport, KeysStepOrCurveAsTheFileSays) {
    add<float>("VEC3", 2, {0, 0, 0, 1, 0, 0});
    // A cubic key has three entries, so two keys need six. The nines are the slopes before the
    // first key and after the last, and must not matter. Halfway, the slope of 4 adds 0.125 * 4 to
    // 0.5, which gives 1.
    add<float>("VEC3", 6, {9, 9, 9, 0, 0, 0, 4, 0, 0, 0, 0, 0, 1, 0, 0, 9, 9, 9});  // in, value, out
    file["buffers"][0]["byteLength"] = buffer.size();
    file["animations"][1]["channels"][0]["target"]["path"] = "translation";
    const std::tuple<const char*, int, float> halfWay[] = {
        {"LINEAR", 7, -0.5f}, {"STEP", 7, 0}, {"CUBICSPLINE", 8, -1}};
    for (const auto& [interpolation, values, x] : halfWay) {
        file["animations"][1]["samplers"][0] = {
            {"input", 5}, {"output", values}, {"interpolation", interpolation}};
        // Otherwise the results of the previous round would still be in assets.
        assets.clear();
        load();
        const auto animator = flag->get<Animator>();
        // Nothing calls onSeen here, so the joints would not move under the culling used
        // elsewhere.
        animator->culling = Animator::Culling::AlwaysAnimate;
        animator->play("Raise");
        for (float expected : {x, -1.f}) {
            frames(2, 0.25f);
            EXPECT_NEAR(flag->child("Bip01/Arm")->localPosition().x, expected, 0.001f) << interpolation;
        }
    }
}

TEST_F(ModelImport, BrokenOnesAreRefusedWithTheReason) {
    const std::tuple<const char*, nlohmann::json, const char*> cases[] = {
        {"/accessors/1/byteOffset", 2, "a triangle's index is out of range"},
        {"/accessors/1/count", 2, "a triangle lacks a corner"},
        {"/bufferViews/0/byteStride", 4, "the elements of an accessor overlap"},
        {"/meshes/0/primitives/1", {{"material", 1}}, "'attributes' property is missing"},
        {"/animations/1/channels/0/sampler", "first", "'sampler' property is not an integer"},
        {"/nodes/1/translation", {1, 0}, "the place of Arm cannot be read"},
        {"/accessors/0/count", 4, "an accessor reaches beyond its buffer"},
        {"/bufferViews/0/byteOffset", 9999, "an accessor reaches beyond its buffer"},
        {"/bufferViews/0/buffer", 1, "there is no buffer 1"},
        {"/buffers/0/uri", "/etc/passwd", "File not found"},
        {"/nodes/1/children", {0}, "nodes form a circle"},
        {"/nodes/2/mesh", 3, "there is no mesh 3"},
        {"/skins/0/joints", {0}, "a joint's index is out of range"},
        {"/accessors/5/count", 1, "the keys of a clip do not fit"},
        {"/images/0", {{"bufferView", 7}, {"mimeType", "image/png"}}, "a picture reaches beyond its buffer"},
        {"/images/0/uri", "Lost.png", "the picture Lost.png cannot be read"},
    };
    // A view far beyond the buffer does no harm while nothing refers to it; the case with the
    // picture does.
    file["bufferViews"][7] = {{"buffer", 0}, {"byteOffset", 90000000}, {"byteLength", 8}};
    for (const auto& [place, value, reason] : cases) {
        // Each case changes one place in a fresh copy, so no fault can hide another. A place that
        // is missing, such as byteOffset, is created by the assignment.
        nlohmann::json broken = file;
        broken[nlohmann::json::json_pointer(place)] = value;
        expectLog(std::string("The model models/Flag.gltf is broken: ") + reason);
        EXPECT_FALSE(import(broken)) << place;
    }
}

TEST_F(ModelImport, CompressedOnesAreRefusedWithWhatTheyNeed) {
    file["extensionsRequired"] = {"EXT_meshopt_compression"};
    // A buffer without its uri would be a fault too, so this shows that the required extensions
    // are looked at first.
    file["buffers"][0].erase("uri");
    expectLog("The model models/Flag.gltf is broken: it needs EXT_meshopt_compression");
    EXPECT_FALSE(import(file));
}

}  // namespace
}  // namespace halvard
