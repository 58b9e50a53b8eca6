// Posing and drawing, beside the same work done without the layer.

#include <benchmark/benchmark.h>

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/objects/Engine.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// The 16 keys make 15 equal steps over a clip of one second.
constexpr size_t bodies = 100, joints = 30, keys = 16;
constexpr float frameTime = 1 / 60.f;

// Five limbs on the first joint.
size_t parentOf(size_t joint) {
    // Joints 1 to 5 hang on joint 0, then 6 on 1, 7 on 2 and 11 on 6. A parent has a lower index
    // than its child, so one pass in order finds the parent ready. Joint 0 gives itself, and so
    // callers must treat it apart.
    return joint <= 5 ? 0 : joint - 5;
}
Quat swing(size_t key) {
    return fromEuler({40 * std::sin(float(key)), 0, 0});
}
// Runs from 0 at the first key to exactly 1 at the last.
float timeOf(size_t key) {
    return float(key) / (keys - 1);
}

// Animators pose the bodies in the engine's frame, then each skin is asked for its matrices.
// Nothing is drawn here, so without that question the skinning matrices would be missing from the
// cost.
void posingThroughTheLayer(benchmark::State& state) {
    Engine engine;
    AnimationClip clip{"Run", 1, true, {}, {}};
    for (size_t i = 0; i < joints; ++i) {
        BoneTrack track;
        // Gives a chain of names such as "0/1/6" for joint 6, the same chain that the bones of
        // each body form below.
        track.path = (i ? clip.bones[parentOf(i)].path + "/" : "") + std::to_string(i);
        for (size_t key = 0; key < keys; ++key) {
            const Quat q = swing(key);
            track.rotation.times.push_back(timeOf(key));
            // Values lie flat, four for each time, in the order x, y, z, w.
            track.rotation.values.insert(track.rotation.values.end(), {q.x, q.y, q.z, q.w});
        }
        clip.bones.push_back(track);
    }
    const Ref<AnimationController> controller = new AnimationController("body", {{clip}, {}});
    MeshData data = boxMesh(Vec3(1));
    // The mesh needs one weight entry for each vertex and one bind pose for each joint. The
    // weights keep their defaults, as only the matrices are of interest.
    data.weights.resize(data.vertices.size());
    data.bindPoses.assign(joints, Mat4(1));
    const Ref<Mesh> mesh = new Mesh("body", data);

    std::vector<Ref<SkinnedMeshRenderer>> skins;
    while (skins.size() < bodies) {
        auto body = SceneObject::create("body");
        auto skin = skins.emplace_back(body->add<SkinnedMeshRenderer>());
        skin->mesh = mesh;
        for (size_t i = 0; i < joints; ++i)
            skin->bones.push_back(
                SceneObject::create(std::to_string(i), i ? skin->bones[parentOf(i)] : body));
        body->add<Animator>()->controller = controller;
    }
    std::vector<Mat4> matrices;
    for (auto _ : state) {
        engine.frame(frameTime);
        for (const auto& skin : skins) {
            skin->boneMatrices(matrices);
            benchmark::DoNotOptimize(matrices.data());
        }
    }
}
BENCHMARK(posingThroughTheLayer)->Unit(benchmark::kMicrosecond);

// The same skeleton and keys in flat arrays, with one clock for all bodies.
void posingWithGlmAlone(benchmark::State& state) {
    struct Joint {
        std::vector<Quat> turns;
        Vec3 position{0}, scale{1};
        Mat4 bindPose{1};
    };
    std::vector<Joint> skeleton(joints);
    for (Joint& joint : skeleton)
        for (size_t key = 0; key < keys; ++key) joint.turns.push_back(swing(key));
    std::vector<Mat4> roots(bodies, Mat4(1)), world(joints), matrices(joints);
    float time = 0;
    for (auto _ : state) {
        time = std::fmod(time + frameTime, 1.f);
        // The time stays below 1, so key is at most 14 and key + 1 is still a valid index. At 0.5
        // the product is 7.5: key 7, blended halfway to key 8.
        const auto key = size_t(time * (keys - 1));
        for (const Mat4& root : roots) {
            for (size_t i = 0; i < joints; ++i) {
                const Joint& joint = skeleton[i];
                Mat4 local = glm::mat4_cast(
                    glm::slerp(joint.turns[key], joint.turns[key + 1], time * (keys - 1) - float(key)));
                local = glm::scale(local, joint.scale);
                // Scaling touches the first three columns only, so setting the last one afterwards
                // gives translation * rotation * scale without another product.
                local[3] = Vec4(joint.position, 1);
                world[i] = (i ? world[parentOf(i)] : root) * local;
                matrices[i] = world[i] * joint.bindPose;
            }
            benchmark::DoNotOptimize(matrices.data());
            // The next body overwrites the same matrices. This makes the compiler carry out the
            // writes for each of them.
            benchmark::ClobberMemory();
        }
    }
}
BENCHMARK(posingWithGlmAlone)->Unit(benchmark::kMicrosecond);

// Boxes of four materials on a plain, all in view.
struct Props {
    // Members are made in this order and destroyed in reverse, so the engine and the window are
    // there before the camera and the props and outlast them.
    Engine engine;
    Window window{{.offscreen = true}};
    Ref<Camera> camera = SceneObject::create("camera")->add<Camera>();
    Ref<Mesh> box = new Mesh("box", boxMesh(Vec3(1)));
    std::vector<Ref<Material>> materials;
    std::vector<Mat4> places;

    Props() {
        // From 100 above, looking straight down at the grid.
        camera->object()->setPosition({0, 100, 0});
        camera->object()->setLocalEuler({90, 0, 0});
        while (materials.size() < 4) materials.push_back(new Material("prop", nullptr));
        for (auto& material : materials) material->setRenderQueue(2000);
        for (int i = 0; i < 2000; ++i) {
            auto prop = SceneObject::create("prop")->add<MeshRenderer>();
            // A grid of 50 by 40, two units apart. Prop 1234 has column 34 and row 24, which puts
            // it at (18, 0, 8).
            prop->object()->setPosition(Vec3(i % 50 - 25, 0, i / 50 - 20) * 2.f);
            prop->mesh = box;
            // Props 0 to 499 share the first material, the next 500 the second, and so on.
            prop->setMaterials({materials[size_t(i) / 500]});
            // Kept so that the run with bare GL can draw the same boxes without asking the scene.
            places.push_back(prop->object()->toWorld());
        }
    }

    // Only the submitting counts, not the pixels.
    template <class Draw>
    void measure(benchmark::State& state, Draw draw) {
        // The first draw pays for what is prepared only once, before the clock runs.
        draw();
        for (auto _ : state) {
            state.PauseTiming();
            // Waits, off the clock, until the card has finished the last draw. Otherwise a full
            // command queue could stall the next one and count as submitting.
            glFinish();
            state.ResumeTiming();
            draw();
        }
    }
};

void propsThroughTheLayer(benchmark::State& state) {
    Props props;
    FrameRenderer renderer;
    props.measure(state, [&] { renderer.draw(); });
}
BENCHMARK(propsThroughTheLayer)->Unit(benchmark::kMicrosecond);

// View, program, values and shape are set once, so that the loop holds only a matrix and a draw
// call for each box.
void propsWithGlAlone(benchmark::State& state) {
    Props props;
    TextureStore textures;
    Painter painter(textures);
    painter.setView(Lighting(*props.camera).view, {});
    Programs programs;
    ShapeStore shapes;
    const SurfaceProgram& lit = programs.get(featureBit(Feature::Lit));
    const Surface::Values values;
    // Uploads the whole struct as an array of vectors starting at color, so color has to be its
    // first member.
    glUniform4fv(lit.values, sizeof values / sizeof(Vec4), &values.color.x);
    glBindVertexArray(shapes.get(props.box).array);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    props.measure(state, [&] {
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        for (const Mat4& place : props.places) {
            glUniformMatrix4fv(lit.toWorld, 1, GL_FALSE, &place[0].x);
            // A box has 6 faces of 2 triangles, thus 36 indices. The null pointer is an offset
            // into the index buffer that the bound vertex array remembers.
            glDrawElements(GL_TRIANGLES, 36, GL_UNSIGNED_INT, nullptr);
        }
    });
}
BENCHMARK(propsWithGlAlone)->Unit(benchmark::kMicrosecond);

// Whole frames of 1280 x 720 among the props, with sky and fog, by the size of the sun's shadow map. Without
// a graphics card (LIBGL_ALWAYS_SOFTWARE=1) one of them has to stay below 33 ms.
void frameOfALandscape(benchmark::State& state) {
    Props props;
    // Replaces the view from above that Props has set with a low one across the field.
    props.camera->object()->setPosition({0, 7, -20});
    props.camera->object()->setLocalEuler({25, 0, 0});
    SceneObject::create("ground")->add<MeshRenderer>()->mesh = new Mesh("ground", boxMesh({200, 0.1f, 200}));
    environment().fog = true;
    environment().zenithColor = rgb(98, 168, 234);
    const auto sun = SceneObject::create("sun")->add<Light>();
    sun->object()->setLocalEuler({45, 40, 0});
    sun->kind = Light::Kind::Directional;
    sun->shadowMapSize = int(state.range(0));
    // Size 0 is the run without shadows, against which the others show what the map costs.
    sun->shadows = sun->shadowMapSize ? Light::Shadows::Soft : Light::Shadows::None;
    FrameRenderer renderer;
    renderer.draw();
    for (auto _ : state) {
        renderer.draw();
        // Here the pixels count too, so the wait for the card belongs to the measured time, and
        // real time is what gets reported.
        glFinish();
    }
}
BENCHMARK(frameOfALandscape)->Arg(0)->Arg(2048)->Arg(4096)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
