/*
 * Checks how renderers, materials, textures, meshes and shaders behave towards each other, on
 * objects built in code and on content packed into a bundle in memory. The tests share a fixture
 * whose one material is handed to several renderers, so a change that leaks from one renderer to
 * another shows up. Values pass from the shader to the material and from there to a renderer's own
 * copy, and the expectations look at either end of that path. The last test goes through the
 * loaders instead, including content that is incomplete.
 */
#include "engine/world/Renderer.h"

#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/data/Bundle.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

// GoogleTest builds the fixture anew for each test, so what one test sets on skin does not reach
// the next. lit must stay declared before skin, which is constructed from it.
struct Renderers : EngineTest {
    Ref<Shader> lit = new Shader("Lit", Shader::Program::Lit);
    Ref<Material> skin = new Material("skin", lit);

    // skin exists before this value is set and still reports it later, so a material asks its
    // shader when read and holds no copy from its construction.
    Renderers() { lit->set("_RimPower", 2.0f); }
    Ref<MeshRenderer> add(const char* name) {
        auto renderer = SceneObject::create(name)->add<MeshRenderer>();
        renderer->setMaterials({skin});
        return renderer;
    }
};

TEST_F(Renderers, OwnMaterialsLeaveTheNeighboursAlone) {
    auto one = add("one"), other = add("other");
    EXPECT_EQ(one->sharedMaterials()[0], skin);
    // The first call makes the renderer's own copy and puts it in place of skin; later calls
    // return that same copy.
    auto own = one->material();
    EXPECT_EQ(own->name(), "skin (Instance)");
    EXPECT_EQ(one->material(), own);
    own->set("_RimPower", 5.0f);
    own->setKeyword("_RIMLIGHTING_ON", true);
    EXPECT_EQ(other->material()->get<float>("_RimPower"), 2);
    EXPECT_FALSE(other->material()->keyword("_RIMLIGHTING_ON"));

    // An entry appended for a while does not cost the own materials.
    Ref<Material> fury = new Material("fury", lit);
    one->setMaterials({own, fury});
    EXPECT_EQ(one->materials()[0], own);
    EXPECT_EQ(one->materials()[1]->name(), "fury (Instance)");
    // own leaves the list completely here. When it returns it must be recognised as this
    // renderer's own and not be copied a second time.
    one->setMaterials({fury});
    one->setMaterials({own});
    EXPECT_EQ(one->material(), own);
}

TEST_F(Renderers, MaterialsKnowWhatTheirShaderDeclares) {
    EXPECT_TRUE(skin->has("_RimPower"));
    EXPECT_FALSE(skin->has("_QueueOffset"));
    // A value the shader does not declare is stored and can be read, here as a float although an
    // int was set, but has() answers for declared properties only.
    skin->set("_QueueOffset", 3);
    EXPECT_FALSE(skin->has("_QueueOffset"));
    EXPECT_EQ(skin->get<float>("_QueueOffset"), 3);

    const int id = ShaderProperty("_BaseColor").id;
    skin->set(id, Color{0.5f, 0, 0, 1});
    EXPECT_EQ(skin->get<Color>("_BaseColor"), (Color{0.5f, 0, 0, 1}));
    EXPECT_EQ(skin->get<Vec4>(id).x, 0.5f);
    // Asking for a type that does not fit the stored value gives an empty result, just as an
    // unknown name gives 0.
    EXPECT_FALSE(skin->get<Ref<Texture>>(id));
    EXPECT_EQ(skin->get<int>("_Unknown"), 0);

    EXPECT_EQ(skin->renderQueue(), 2000);
    skin->setRenderQueue(3050);
    EXPECT_EQ(skin->renderQueue(), 3050);
    skin->setPassEnabled("ShadowCaster", false);
    EXPECT_FALSE(Ref(new Material("copy", *skin))->passEnabled("ShadowCaster"));
}

TEST_F(Renderers, PixelsAreReadFromTheLowestRow) {
    Ref<Texture> mask = new Texture("mask", {1, 2, {255, 0, 0, 255, 0, 9, 0, 255}});  // red above green
    EXPECT_EQ(mask->pixel(0, 0)[1], 9);
    EXPECT_EQ(mask->pixel(0, 1)[0], 255);
    // Coordinates outside are clamped to the edge: (-5, 7) becomes (0, 1), the red pixel.
    EXPECT_EQ(mask->pixel(-5, 7)[0], 255);
    EXPECT_EQ(Ref(new RenderTexture("preview", 4, 4))->pixel(0, 0)[3], 0);
}

TEST_F(Renderers, BoundsFollowTheObject) {
    auto box = add("box");
    EXPECT_EQ(box->worldBounds().size(), Vec3(0));
    box->mesh = new Mesh("box", boxMesh({1, 2, 3}));
    box->object()->setPosition({10, 0, 0});
    box->object()->setEuler({0, 90, 0});
    // A quarter turn about y swaps the extents in x and z, so {1, 2, 3} becomes {3, 2, 1}. The
    // comparison allows for rounding in the rotation.
    Box bounds = box->worldBounds();
    EXPECT_TRUE(nearlyEqual(bounds.center(), {10, 0, 0}));
    EXPECT_TRUE(nearlyEqual(bounds.size(), {3, 2, 1}));
}

TEST_F(Renderers, ContentBringsShadersMaterialsAndMeshes) {
    setResources(Bundle::fromBytes(
        Bundle::pack({
            {"Shaders/HLSL/Character/Lit.shader",
             R"({"program": "Lit", "floats": {"_AlphaClip": 1}, "textures": ["_BaseMap"]})"},
            {"wood.material",
             R"({"shader": "HLSL/Character/Lit", "colors": {"_BaseColor": [0.4, 0.3, 0.1]}})"},
            {"metal.material", R"({"shader": "HLSL/Metal"})"},
            {"crate.mesh", R"({"box": [1, 1, 2]})"},
            {"sail.mesh", R"({"vertices": [0, 0, 0, 0, 1, 0, 1, 0, 0], "triangles": [0, 1, 2]})"},
            {"torn.mesh", R"({"vertices": [0, 0, 0], "triangles": [0, 1, 2]})"},
        }),
        "test"));
    auto shader = findShader("HLSL/Character/Lit");
    ASSERT_TRUE(shader);
    EXPECT_EQ(shader->name(), "HLSL/Character/Lit");
    EXPECT_TRUE(shader->has("_BaseMap"));
    EXPECT_FALSE(findShader("HLSL/Metal"));
    // The whole path must match; neither a shortened path nor one with a folder too many finds the
    // shader.
    EXPECT_FALSE(findShader("HLSL/Lit"));
    EXPECT_FALSE(findShader("HLSL/Lit/Character/Lit"));
    auto wood = resource<Material>("wood");
    EXPECT_EQ(wood->shader, shader);
    // The file gives three numbers, and alpha is filled in as 1. _AlphaClip is missing from the
    // material and comes from the shader.
    EXPECT_EQ(wood->get<Color>("_BaseColor"), (Color{0.4f, 0.3f, 0.1f, 1}));
    EXPECT_EQ(wood->get<float>("_AlphaClip"), 1);
    EXPECT_EQ(resource<Mesh>("crate")->bounds().size(), Vec3(1, 1, 2));
    // The file has no normals, so they are computed from the winding: (0, 1, 0) x (1, 0, 0) = (0,
    // 0, -1).
    EXPECT_EQ(resource<Mesh>("sail")->data().normals[0], Vec3(0, 0, -1));

    expectLog("The material metal has no shader \"HLSL/Metal\"");
    EXPECT_FALSE(resource<Material>("metal")->has("_BaseMap"));
    expectLog("The mesh torn has triangles without vertices");
    // The triangle names vertices 1 and 2 while only vertex 0 exists. The mesh is still delivered,
    // but without triangles.
    EXPECT_TRUE(resource<Mesh>("torn")->data().triangles.empty());
}

}  // namespace
}  // namespace halvard
