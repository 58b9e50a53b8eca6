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
        add<uint16_t>("SCALAR", 3, {0, 1, 2, 7});
        add<uint16_t>("VEC4", 3, {1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0});
        add<float>("VEC4", 3, {1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0});
        add<float>("MAT4", 2, {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0,  0, 0, 1,  //
                               1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -1, 0, 0, 1});
        add<float>("SCALAR", 2, {0, 1});
        add<float>("VEC4", 2, {0, 0, 0, 1, 0, 0, 0.70711f, 0.70711f});
        file["buffers"] = {{{"uri", "Flag.bin"}, {"byteLength", buffer.size()}}};
        setResources(
            Bundle::fromBytes(Bundle::pack({{"Shaders/HLSL/Character/Lit.shader", "{}"}}), "resources"));
    }

    template <class T>
    void add(const char* type, int count, std::vector<T> numbers) {
        file["accessors"].push_back({{"bufferView", file["bufferViews"].size()},
                                     {"type", type},
                                     {"count", count},
                                     {"componentType", sizeof(T) == 4 ? 5126 : 5123}});
        file["bufferViews"].push_back(
            {{"buffer", 0}, {"byteOffset", buffer.size()}, {"byteLength", numbers.size() * sizeof(T)}});
        buffer.append(reinterpret_cast<const char*>(numbers.data()), numbers.size() * sizeof(T));
    }

    bool import(const nlohmann::json& model) {
        assets["models/Flag.gltf"] = model.dump();
        assets["models/Flag.bin"] = buffer;
        assets["Shared.material"] = R"({"shader": "HLSL/Character/Lit"})";
        return importModels(assets);
    }
    Ref<SkinnedMeshRenderer> load(const char* name = "Flag") {
        EXPECT_TRUE(import(file));
        Ref<AssetBundle> bundle =
            new AssetBundle("models", Bundle::fromBytes(Bundle::pack(assets), "models"));
        flag = clone(bundle->load<Template>(name)->root());
        return flag->inChildren<SkinnedMeshRenderer>();
    }

    // How far the flag's tip is from a place when it is drawn.
    float tipFrom(const Ref<SkinnedMeshRenderer>& cloth, Vec3 place) {
        flag->get<Animator>()->onSeen();
        std::vector<Mat4> bones;
        cloth->boneMatrices(bones);
        return glm::distance(Vec3(bones.at(1) * Vec4(-2, 0, 0, 1)), place);
    }
};

TEST_F(ModelImport, IsNeitherMirroredNorInsideOut) {
    const auto cloth = load();
    const MeshData& mesh = cloth->mesh->data();
    EXPECT_EQ(cloth->worldBounds().min, Vec3(-2, 0, 0));
    const Vec3 a = mesh.vertices[mesh.triangles[0]];
    EXPECT_EQ(glm::cross(mesh.vertices[mesh.triangles[1]] - a, mesh.vertices[mesh.triangles[2]] - a),
              Vec3(0, 0, 1));
    EXPECT_EQ(mesh.normals[0], Vec3(0, 0, 1));
    EXPECT_FALSE(assets.contains("models/Flag.gltf") || assets.contains("models/Flag.bin"));
}

TEST_F(ModelImport, EachPartHasItsMaterial) {
    const auto cloth = load();
    EXPECT_EQ(cloth->mesh->data().partEnds, (std::vector<uint32_t>{3, 6}));
    const auto& materials = cloth->sharedMaterials();
    EXPECT_NEAR(materials.at(0)->get<Color>("_BaseColor").r, 0.5f, 0.01f);
    EXPECT_EQ(materials.at(0)->get<Ref<Texture>>("_BaseMap")->pixel(0, 0)[0], 255);
    EXPECT_EQ(materials.at(1)->name(), "Shared");
}

TEST_F(ModelImport, ClipsMoveTheSkinAndFadeIntoEachOther) {
    const auto cloth = load();
    const auto animator = flag->get<Animator>();
    animator->play("Raise");
    frames(8, 0.25f);
    EXPECT_LT(tipFrom(cloth, {-1, 1, 0}), 0.001f);
    animator->crossFade("Idle", 0.5f);  // which has no keys of its own for the arm
    frames(1, 0.25f);
    EXPECT_LT(tipFrom(cloth, {-1.7071f, 0.7071f, 0}), 0.001f);
    animator->crossFade("Idle", 0.5f);  // from the mixed pose
    frames(1, 0.25f);
    EXPECT_LT(tipFrom(cloth, {-1.9239f, 0.3827f, 0}), 0.001f);
    frames(1, 0.25f);
    EXPECT_LT(tipFrom(cloth, {-2, 0, 0}), 0.001f);
}

TEST_F(ModelImport, WhatIsNotSeenIsNotPosed) {
    load();
    flag->get<Animator>()->play("Raise");
    frames(2, 0.25f);
    EXPECT_EQ(flag->child("Bip01/Arm")->localRotation(), noRotation);
    EXPECT_EQ(flag->get<Animator>()->state().normalizedTime(), 0.5f);

    // Without a skin nobody would tell.
    destroyNow(flag->child("Cloth"));
    flag->get<Animator>()->play("Raise");
    frames(2, 0.25f);
    EXPECT_NE(flag->child("Bip01/Arm")->localRotation(), noRotation);
}

TEST_F(ModelImport, CopyInATemplateFollowsAnotherBodyByName) {
    assets["Hair.template"] = R"({"template": "Flag.template", "position": [0, 0, 9]})";
    const auto cloth = load("Hair");
    EXPECT_EQ(cloth->object()->tag, "Tree");
    EXPECT_LT(tipFrom(cloth, {-2, 0, 9}), 0.001f);
    auto body = SceneObject::create("Bip01");
    SceneObject::create("Arm", body)->setLocalPosition({0, 5, 0});
    cloth->follow(*body);
    EXPECT_LT(tipFrom(cloth, {-1, 5, 0}), 0.001f);
}

TEST_F(ModelImport, BrokenOnesAreRefusedWithTheReason) {
    const std::tuple<const char*, nlohmann::json, const char*> cases[] = {
        {"/accessors/1/byteOffset", 2, "a triangle's index is out of range"},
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
    file["bufferViews"][7] = {{"buffer", 0}, {"byteOffset", 90000000}, {"byteLength", 8}};
    for (const auto& [place, value, reason] : cases) {
        nlohmann::json broken = file;
        broken[nlohmann::json::json_pointer(place)] = value;
        expectLog(std::string("The model models/Flag.gltf is broken: ") + reason);
        EXPECT_FALSE(import(broken)) << place;
    }
}

}  // namespace
}  // namespace halvard
