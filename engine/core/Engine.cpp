/*
 * Drives the game frame by frame and governs the life of scene objects, components and assets.
 * frame() advances the clocks, runs posted work and scene loads, then starts, fixed steps,
 * per-frame hooks, deferred destruction and rendering, in that order. Destruction has two steps:
 * bury() marks an object dead at once, and collect() frees its memory later, so code still holding
 * a plain pointer for a moment does not touch freed memory. The clocks and the current engine are
 * shared by the whole program, so only one engine lives at a time.
 */
#include "engine/core/Engine.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include "engine/core/Time.h"
#include "engine/services/Preferences.h"
#include "engine/services/WebRequest.h"

namespace halvard {
namespace {

constexpr double memoryKeptFor = 60;  // seconds after an object was destroyed
// Caps the frame length that hooks see after a stall; Time::now() still advances by the full time.
constexpr float longestFrame = 0.33f;
constexpr int mostFixedSteps = 10;

Engine* current = nullptr;

struct Clocks {
    double now = 0, fixed = 0;
    float frame = 0, smooth = 0;
    int32_t count = 0;
} clocks;

}  // namespace

double Time::now() {
    return clocks.now;
}
float Time::frame() {
    return clocks.frame;
}
float Time::smoothFrame() {
    return clocks.smooth;
}
double Time::fixed() {
    return clocks.fixed;
}
int32_t Time::frameCount() {
    return clocks.count;
}

Engine& engine() {
    if (!current) raiseMissing("engine");
    return *current;
}

Ref<SceneObject> templateRoot() {
    return engine().templates_;
}

std::vector<const ClassInfo*>& detail::usedClasses() {
    static std::vector<const ClassInfo*> classes;
    return classes;
}

Engine::Engine() : tasks_(std::make_unique<Tasks>()) {
    if (current) throw std::logic_error("Only one engine can live at a time");
    current = this;
    clocks = {};
    surviving_ = addRoot("Surviving", true);
    templates_ = addRoot("Templates", false);
    scenes_.push_back({{}, addRoot("Scene", true)});
}

Engine::~Engine() {
    quitting_ = true;  // managers that are asked for now are not made anew
    for (auto& loaded : scenes_) destroyObject(*loaded.root);
    destroyObject(*surviving_);
    // Endings run last added first, and each is taken off before its call, so one that adds
    // another does not disturb the loop.
    while (!endings_.empty()) {
        auto ending = std::move(endings_.back());
        endings_.pop_back();
        guarded(nullptr, ending);
    }
    destroyObject(*templates_);
    doomed_.clear();
    // What is freed may let go of more.
    while (!dead_.empty() || !assets_.empty()) {
        for (Asset* asset : std::exchange(assets_, {}))
            if (asset->alive()) bury(*asset);
        // Jumps 120 seconds ahead, past the 60 that memory is kept, so the next collect() frees
        // everything buried so far.
        clocks.now += 2 * memoryKeptFor;
        collect();
    }
    // Cleared last, because code run by the steps above may still call engine().
    current = nullptr;
}

SceneObject* Engine::addRoot(std::string name, bool active) {
    auto* root = new SceneObject(std::move(name));
    root->active_ = root->activeSelf_ = active;
    return root;
}

void Engine::frame(float seconds) {
    if (paused_) return;
    ++clocks.count;
    clocks.now += seconds;
    float length = std::min(seconds, longestFrame);
    // Moves a fifth of the way to the new length: from 0.02 with a frame of 0.07 it becomes 0.03.
    // The first frame has nothing to blend with.
    clocks.smooth = clocks.count == 1 ? length : clocks.smooth + (length - clocks.smooth) * 0.2f;
    clocks.frame = length;

    run(Stage::Begin);
    guarded(nullptr, pollWebRequests);
    preferences().poll(clocks.now);
    std::vector<std::function<void()>> posted;
    {
        // The lock covers only the swap, so an action may itself call post(); what it posts runs
        // in the next frame.
        std::lock_guard lock(postedMutex_);
        posted.swap(posted_);
    }
    for (auto& action : posted) guarded(nullptr, action);
    loadRequestedScenes();

    runStarts();
    fixedLeft_ += seconds;
    // Drops whole steps beyond ten but keeps the fraction. Were a step 0.02, a backlog of 0.75
    // would shrink to 0.2 + 0.01: ten steps run and 0.01 carries over.
    if (fixedLeft_ > mostFixedSteps * Time::fixedStep)
        fixedLeft_ = mostFixedSteps * Time::fixedStep + std::fmod(fixedLeft_, Time::fixedStep);
    // During fixed steps Time::frame() reads as the step length, so code shared with frame hooks
    // works in both; it is put back after the loop.
    clocks.frame = Time::fixedStep;
    while (fixedLeft_ >= Time::fixedStep) {
        fixedLeft_ -= Time::fixedStep;
        // Each step's own time trails now by what is still owed: at now 10 with 0.03 left, it is
        // 9.97.
        clocks.fixed = clocks.now - fixedLeft_;
        runHooks(ClassInfo::FixedStep);
        tasks_->resumeFixed();
    }
    clocks.frame = length;

    runStarts();
    runHooks(ClassInfo::Frame);
    tasks_->resumeDue();
    // Gives components enabled by frame hooks or tasks their onStart() before the animate and late
    // hooks.
    runStarts();
    runHooks(ClassInfo::Animate);
    runHooks(ClassInfo::LateFrame);
    run(Stage::AfterAnimation);

    // Taken out first, so a destroy() called from an onDestroy() joins a fresh list and waits for
    // the next frame.
    auto doomed = std::move(doomed_);
    doomed_.clear();
    for (const auto& object : doomed) destroyNow(object);

    if (clocks.count % std::max(renderInterval, 1) == 0) run(Stage::Render);
    tasks_->resumeEndOfFrame();
}

void Engine::post(std::function<void()> action) {
    std::lock_guard lock(postedMutex_);
    posted_.push_back(std::move(action));
}

void Engine::each(Stage stage, std::function<void()> work) {
    stages_[int(stage)].push_back(std::move(work));
}

void Engine::run(Stage stage) {
    for (auto& work : stages_[int(stage)]) guarded(nullptr, work);
}

// Enters a component in, or takes it out of, the list of each hook its class has a bit for.
// Removal only blanks the slot, which keeps the other places_ and a running runHooks() loop valid.
void Engine::listHooks(Component& component, bool add) {
    if (add && !component.started_) {
        if (component.class_->hooks & 1 << ClassInfo::Start)
            starting_.push_back(&component);
        else
            component.started_ = true;
    }
    for (int hook = ClassInfo::FixedStep; hook <= ClassInfo::LateFrame; ++hook) {
        if (!(component.class_->hooks & 1 << hook)) continue;
        auto& list = hooks_[hook];
        int32_t& place = component.places_[hook];
        if (add) {
            place = int32_t(list.size());
            list.push_back(&component);
        } else {
            list[place] = nullptr;
        }
    }
}

void Engine::runStarts() {
    // The size is read anew each round, so components enabled by an onStart() are started in this
    // same pass.
    for (size_t i = 0; i < starting_.size(); ++i) {
        Component& component = *starting_[i];
        // A component disabled before its start is dropped here and queued again when it is next
        // listed. The started_ check also skips one that was queued twice.
        if (!component.running_ || component.started_) continue;
        component.started_ = true;
        guarded(&component, [&] { component.onStart(); });
    }
    starting_.clear();
}

void Engine::runHooks(ClassInfo::Hook hook) {
    auto& list = hooks_[hook];
    bool gaps = false;
    // What is enabled meanwhile has not started yet and waits for the next frame.
    for (size_t i = 0, count = list.size(); i < count; ++i) {
        Component* component = list[i];
        gaps |= !component;
        if (!component) continue;
        guarded(component, [&] {
            switch (hook) {
                case ClassInfo::FixedStep:
                    return component->onFixedStep();
                case ClassInfo::Frame:
                    return component->onFrame();
                case ClassInfo::Animate:
                    return component->onAnimate();
                default:
                    return component->onLateFrame();
            }
        });
    }
    if (!gaps) return;
    std::erase(list, nullptr);
    // Closing gaps shifts places: with A, null, C the list becomes A, C and C's place goes from 2
    // to 1. listHooks() would otherwise blank the wrong slot.
    for (size_t i = 0; i < list.size(); ++i) list[i]->places_[hook] = int32_t(i);
}

void Engine::destroyComponent(Component& component) {
    if (!component.alive()) return;
    component.enabled_ = false;
    if (component.wake_ == Component::Wake::Awake) component.sync();
    component.stopRoutines(true);
    // Only a component that has woken gets onDestroy(). The state changes before the call, so a
    // nested destruction does not call it again.
    if (component.wake_ != Component::Wake::Asleep && component.wake_ != Component::Wake::Destroyed) {
        component.wake_ = Component::Wake::Destroyed;
        guarded(&component, [&] { component.onDestroy(); });
    }
    // The calls above may have destroyed this same component; burying it twice would free it
    // twice.
    if (!component.alive()) return;
    std::erase(component.class_->instances, &component);
    if (!component.object_->dying_) std::erase(component.object_->components_, &component);
    bury(component);
}

// Children go first, then the object's own components, then the object. dying_ stops re-entry from
// their callbacks, and the loops walk copies because destruction changes the lists.
void Engine::destroyObject(SceneObject& object) {
    if (!object.alive() || object.dying_) return;
    object.dying_ = true;
    object.refreshActive();
    for (SceneObject* child : std::vector(object.children_)) destroyObject(*child);
    for (Component* component : std::vector(object.components_)) destroyComponent(*component);
    object.detach();
    bury(object);
}

// Graves are appended in time order, which collect() relies on when it stops at the first one that
// is too young.
void Engine::bury(Object& object) {
    object.handle_->alive = false;
    dead_.push_back({clocks.now, &object});
}

Asset::Asset(std::string name) : name_(std::move(name)) {
    engine().assets_.push_back(this);
}

void Engine::collect() {
    std::vector<Object*> unused;
    std::erase_if(assets_, [&](Object* asset) {
        // A dead asset already has a grave and is freed from there, so it only leaves this list.
        if (!asset->alive()) return true;
        bool held = asset->handle_->references > 1;  // one is its own
        if (!held) unused.push_back(asset);
        return !held;
    });
    // Deleted only once assets_ is settled, as a destructor may reach back into the engine; the
    // graves below are taken out first likewise.
    for (Object* asset : unused) delete asset;
    auto expired = std::find_if(dead_.begin(), dead_.end(),
                                [](const Grave& grave) { return grave.time + memoryKeptFor > clocks.now; });
    std::vector<Grave> graves(dead_.begin(), expired);
    dead_.erase(dead_.begin(), expired);
    for (const Grave& grave : graves) delete grave.object;
}

// Only queues the object; it stays alive until the end of this frame's hooks. destroyNow() acts at
// once.
void destroy(Ref<Object> object) {
    if (object) engine().doomed_.push_back(std::move(object));
}

void destroyNow(Ref<Object> object) {
    if (!object) return;
    if (auto sceneObject = cast<SceneObject>(object))
        engine().destroyObject(*sceneObject);
    else if (auto component = cast<Component>(object))
        engine().destroyComponent(*component);
    else
        engine().bury(*object);
}

// The first scene is the last one loaded without additive, or the engine's initial one; additive
// scenes are appended behind it.
const Scene& Engine::activeScene() const {
    return scenes_.front().scene;
}

std::shared_ptr<SceneLoad> Engine::requestScene(std::string path, bool additive) {
    requested_.push_back(std::make_shared<SceneLoad>(SceneLoad{std::move(path), additive}));
    return requested_.back();
}

void Engine::loadRequestedScenes() {
    // Requests made while these load go to a new list and wait for the next frame.
    for (auto& load : std::exchange(requested_, {})) {
        // The root stays inactive while the source fills it, and is activated once the scene is
        // complete and listed.
        SceneObject* root = addRoot("Scene", false);
        if (!sceneSource || !sceneSource(load->path, root)) {
            destroyObject(*root);
            // Sets loaded as well, so that code waiting for it does not wait forever. The old
            // scenes stay, since they are destroyed only after a successful load.
            load->failed = load->loaded = true;
            logError("There is no scene " + load->path);
            continue;
        }
        if (!load->additive)
            for (auto& old : std::exchange(scenes_, {})) destroyObject(*old.root);
        scenes_.push_back({{load->path, std::filesystem::path(load->path).stem().string()}, root});
        root->activeSelf_ = true;
        root->refreshActive();
        load->loaded = true;
        // A copy, because a notice may change scenes_.
        const Scene scene = scenes_.back().scene;
        for (auto& notice : std::vector(sceneLoaded)) guarded(nullptr, [&] { notice(scene); });
    }
}

void Engine::unloadScene(const std::string& path) {
    // Starts at 1, so the active scene cannot be unloaded this way; an unknown path does nothing.
    for (size_t i = 1; i < scenes_.size(); ++i) {
        if (scenes_[i].scene.path != path) continue;
        SceneObject* root = scenes_[i].root;
        scenes_.erase(scenes_.begin() + ptrdiff_t(i));
        return destroyObject(*root);
    }
}

template <class Notice>
void Engine::tellAll(Notice notice) {
    // Walks copies, since a notice may create or destroy components; wake_ is checked just before
    // each call, so those destroyed meanwhile are skipped.
    for (const ClassInfo* type : std::vector(detail::usedClasses()))
        for (Component* component : std::vector(type->instances))
            if (component->wake_ == Component::Wake::Awake) guarded(component, [&] { notice(*component); });
}

void Engine::quit() {
    if (std::exchange(quitting_, true)) return;
    tellAll([](Component& component) { component.onQuit(); });
    for (auto& notice : std::vector(quitNotice)) guarded(nullptr, notice);
    // Saved last, so that changes made by the notices above are included.
    preferences().save();
}

void Engine::setPaused(bool paused) {
    if (std::exchange(paused_, paused) == paused) return;
    tellAll([&](Component& component) { component.onPause(paused); });
    for (auto& notice : std::vector(pauseNotice)) guarded(nullptr, [&] { notice(paused); });
    if (paused) preferences().save();
}

void Engine::setFocus(bool focus) {
    if (std::exchange(focused_, focus) == focus) return;
    tellAll([&](Component& component) { component.onFocus(focus); });
}

}  // namespace halvard
