/*
 * Runs the frame: clocks, posted work, scene loads, component hooks, routines, destruction and
 * rendering, in a fixed order that other code can count on. Destruction has two steps: the
 * object's hooks run and its handle is marked dead, then collect frees the memory after a delay,
 * so that pointers still in use do not dangle at once. Hooks may create, disable or destroy things
 * at nearly every point, which is why lists here are copied, swapped out or left with gaps while
 * they are walked.
 */
#include "engine/objects/Engine.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/objects/Task.h"
#include "engine/objects/Time.h"
#include "engine/services/Preferences.h"
#include "engine/services/WebRequest.h"

namespace halvard {
namespace {

constexpr double memoryKeptFor = 60;  // seconds after an object was destroyed
constexpr float longestFrame = 0.33f;
constexpr int mostFixedSteps = 10;

Engine* current = nullptr;

struct Clocks {
    double now = 0, fixed = 0;
    float frame = 0, smooth = 0;
    int32_t count = 0;
} clocks;

template <class... Args, class... Values>
void notify(std::vector<Action<Args...>>& handlers, const Values&... values) {
    // Handlers whose owner died are dropped first. The loop then walks a copy, as a handler may
    // add or remove others, and asks again, as it may also destroy their owners.
    std::erase_if(handlers, [](const auto& handler) { return handler.ownerDestroyed(); });
    for (const auto& handler : std::vector(handlers))
        if (!handler.ownerDestroyed()) guarded(nullptr, [&] { handler(values...); });
}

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
    dropWebRequests();
    // The roots go last: what ends may still create objects, and what is freed may let go of more.
    for (;;) {
        for (const auto& loaded : std::vector(scenes_)) destroyChildren(*loaded.root);
        destroyChildren(*surviving_);
        while (!endings_.empty()) {
            // Taken out before it runs, since an ending may register another. The latest
            // registered runs first.
            auto ending = std::move(endings_.back());
            endings_.pop_back();
            guarded(nullptr, ending);
        }
        destroyChildren(*templates_);
        for (Asset* asset : std::exchange(assets_, {}))
            if (asset->alive()) bury(*asset);
        if (dead_.empty() && scenes_.front().root->children_.empty() && surviving_->children_.empty()) break;
        // Moves the clock past the keeping time, so that collect frees everything buried up to
        // now. Destructors may bury more, hence the loop until nothing is left.
        clocks.now += 2 * memoryKeptFor;
        collect();
    }
    for (const auto& loaded : scenes_) delete loaded.root;
    delete surviving_;
    delete templates_;
    current = nullptr;
}

// Sets the flags directly, since a root has no parent to take its activity from.
SceneObject* Engine::addRoot(std::string name, bool active) {
    auto* root = new SceneObject(std::move(name));
    root->active_ = root->activeSelf_ = active;
    return root;
}

void Engine::frame(float seconds) {
    clocks.now += seconds;
    if (paused_) {
        // Both clocks move by the same amount, so a pause leaves no fixed steps to catch up on.
        clocks.fixed += seconds;
        return;
    }
    ++framesRunning_;
    ++clocks.count;
    // A hitch of 2 seconds counts as 0.33 in Time::frame, while Time::now has moved by the full 2.
    float length = std::min(seconds, longestFrame);
    // Goes a fifth of the way to the new length: from 0.02, a frame of 0.12 gives 0.04. The first
    // frame has nothing to smooth and is taken as it is.
    clocks.smooth = clocks.count == 1 ? length : clocks.smooth + (length - clocks.smooth) * 0.2f;
    clocks.frame = length;

    run(Stage::Begin);
    guarded(nullptr, pollWebRequests);
    guarded(nullptr, [] { preferences().poll(clocks.now); });
    std::vector<std::function<void()>> posted;
    {
        // Swapped out under the lock but run without it, so that an action may post again; that
        // one waits for the next frame.
        std::lock_guard lock(postedMutex_);
        posted.swap(posted_);
    }
    for (auto& action : posted) guarded(nullptr, action);
    for (const auto& request : std::exchange(requested_, {})) load(*request);

    // Starts are run again after each step that can enable components, so that new ones can join
    // the next hooks of this same frame.
    runStarts();
    runFixedSteps(seconds);
    runStarts();
    runHooks(ClassInfo::Frame);
    tasks_->resumeDue();
    runStarts();
    runHooks(ClassInfo::Animate);
    runHooks(ClassInfo::LateFrame);
    run(Stage::AfterAnimation);
    // After all hooks and before rendering, so what was destroyed in this frame is no longer
    // drawn. What gets doomed during this loop waits for the next frame.
    for (const auto& object : std::exchange(doomed_, {})) destroyNow(object);
    if (clocks.count % std::max(renderInterval, 1) == 0) run(Stage::Render);
    tasks_->resumeEndOfFrame();

    --framesRunning_;
    if (collectionDue_) collect();
}

void Engine::runFixedSteps(float seconds) {
    fixedLeft_ += seconds;
    // After a long hitch whole steps are dropped but the fraction stays. If a step were 0.02, 0.51
    // seconds would become 0.2 + 0.01: ten steps, and 0.01 left over.
    if (fixedLeft_ > mostFixedSteps * Time::fixedStep)
        fixedLeft_ = mostFixedSteps * Time::fixedStep + std::fmod(fixedLeft_, Time::fixedStep);
    // During fixed steps Time::frame tells the step's length, so code shared with onFrame works in
    // both.
    const float length = std::exchange(clocks.frame, Time::fixedStep);
    while (fixedLeft_ >= Time::fixedStep) {
        fixedLeft_ -= Time::fixedStep;
        // Each step gets its own time, up to the present. With now at 10, 0.05 left and a step of
        // 0.02, the steps are at 9.97 and 9.99.
        clocks.fixed = clocks.now - fixedLeft_;
        runHooks(ClassInfo::FixedStep);
        tasks_->resumeFixed();
    }
    clocks.frame = length;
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

void Engine::listHooks(Component& component, bool add) {
    // Without an onStart the component counts as started at once; otherwise runHooks passes it
    // over until runStarts has had it. Enabling it twice before that lists it twice, which
    // started_ makes harmless.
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
            // Leaves a gap instead of erasing, as a pass may be walking this list and the other
            // components' places must stay true. runHooks closes the gaps.
            list[place] = nullptr;
        }
    }
}

void Engine::runStarts() {
    // Repeats for components that an onStart enables. One that is disabled by now is dropped, and
    // listHooks lists it again when it is next enabled.
    while (!starting_.empty())
        for (const auto& component : std::exchange(starting_, {}))
            if (component && component->running_ && !std::exchange(component->started_, true))
                guarded(component.get(), [&] { component->onStart(); });
}

void Engine::runHooks(ClassInfo::Hook hook) {
    auto& list = hooks_[hook];
    bool gaps = false;
    // What is enabled meanwhile waits for the next pass, and what has not started for its start.
    for (size_t i = 0, count = list.size(); i < count; ++i) {
        // Read from the list at its turn, as an earlier hook may have emptied this place.
        Component* component = list[i];
        gaps |= !component;
        if (!component || !component->started_) continue;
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
    if (!gaps || framesRunning_ > 1) return;  // the frame around this one may be in the middle of the list
    std::erase(list, nullptr);
    // Closing the gaps moved the components, and listHooks needs their places to take them out.
    for (size_t i = 0; i < list.size(); ++i) list[i]->places_[hook] = int32_t(i);
}

void Engine::destroyComponent(Component& component) {
    using Wake = Component::Wake;
    // Marked first, so that a second destroy from within the hooks returns, and sync leaves the
    // component alone.
    const Wake before = std::exchange(component.wake_, Wake::Destroyed);
    if (before == Wake::Destroyed) return;
    component.enabled_ = false;
    if (std::exchange(component.running_, false)) {
        listHooks(component, false);
        guarded(&component, [&] { component.onDisable(); });
    }
    // A component whose object was never active has not had onWake, so it gets no onDestroy
    // either.
    if (before != Wake::Asleep) guarded(&component, [&] { component.onDestroy(); });
    component.stopRoutines(true);
    auto& instances = component.class_->instances;  // mostly the youngest go, which are the last
    // The base of a reverse iterator lies one behind its element: with A, B, C and B found, it
    // points to C, and one less is B.
    instances.erase(std::find(instances.rbegin(), instances.rend(), &component).base() - 1);
    // A dead object keeps its components, for those who go on using it.
    if (!component.object_->dying_) std::erase(component.object_->components_, &component);
    bury(component);
    component.stopRoutines(true);  // that began as the others ended
}

// Hooks may add children and components meanwhile; those go too.
void Engine::destroyObject(SceneObject& object) {
    if (std::exchange(object.dying_, true)) return;
    object.refreshActive();
    destroyChildren(object);
    // Goes by index and asks for the size each time, because hooks may append components. It
    // relies on destroyComponent leaving the list as it is while the object is dying.
    for (size_t i = 0; i < object.components_.size(); ++i) {
        destroyComponent(*object.components_[i]);
        destroyChildren(object);
    }
    object.detach();
    object.activeSelf_ = false;  // setActive does nothing any more
    bury(object);
}

// Spares those that a hook takes elsewhere before their turn, as pools do.
void Engine::destroyChildren(SceneObject& object) {
    // Goes round again for children added meanwhile. Those already dying are being ended further
    // up the call stack, so waiting for them would never finish.
    while (!std::ranges::all_of(object.children_, &SceneObject::dying_))
        for (SceneObject* child : std::vector(object.children_))
            if (child->parent_ == &object) destroyObject(*child);
}

void Engine::bury(Object& object) {
    object.handle_->alive = false;
    // Graves are added in order of time, which collect relies on to stop at the first one that is
    // too young.
    dead_.push_back({clocks.now, &object});
}

Asset::Asset(std::string name) : name_(std::move(name)) {
    engine().assets_.push_back(this);
}

void Engine::collect() {
    // Within a frame, objects may still be in use on the stack, so the work is put off until the
    // frame ends.
    collectionDue_ = framesRunning_ > 0;
    if (collectionDue_) return;
    std::vector<Object*> unused;
    std::erase_if(assets_, [&](Object* asset) {
        // A destroyed asset already has a grave; it just leaves this list, or it would be deleted
        // twice.
        if (!asset->alive()) return true;
        bool held = asset->handle_->references > 1;  // one is its own
        if (!held) unused.push_back(asset);
        return !held;
    });
    // Unused assets go without the delay. One that was held just by another deleted here is found
    // by the next collection.
    for (Object* asset : unused) delete asset;
    // At time 100, graves from 30 and 40 are freed and one from 41 stays.
    auto expired = std::find_if(dead_.begin(), dead_.end(),
                                [](const Grave& grave) { return grave.time + memoryKeptFor > clocks.now; });
    // Moved out before deleting, as destructors may bury more objects and so change dead_.
    std::vector<Grave> graves(dead_.begin(), expired);
    dead_.erase(dead_.begin(), expired);
    for (const Grave& grave : graves) delete grave.object;
}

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

const Scene& Engine::activeScene() const {
    return scenes_.front().scene;
}

// Loading waits for the next time frame() reaches its requests. The caller can keep the result and
// watch its loaded and failed flags.
std::shared_ptr<SceneLoad> Engine::requestScene(std::string path, bool additive) {
    requested_.push_back(std::make_shared<SceneLoad>(SceneLoad{std::move(path), additive}));
    return requested_.back();
}

void Engine::load(SceneLoad& load) {
    SceneObject* root = addRoot("Scene", false);
    bool found = false;
    guarded(nullptr, [&] { found = sceneSource && sceneSource(load.path, root); });
    if (!found) {
        destroyObject(*root);
        // Sets loaded for a failure as well, so that whoever waits for it goes on; failed tells
        // the two apart.
        load.failed = load.loaded = true;
        return logError("There is no scene " + load.path);
    }
    // The new scene takes what the old ones create as they end, but its own objects wake only after that.
    const Scene scene{load.path, std::filesystem::path(load.path).stem().string()};
    std::vector<LoadedScene> replaced;
    if (!load.additive) replaced.swap(scenes_);
    // Listed before the old scenes end, so activeScene always has a front to return and already
    // names the new scene. An additive one goes behind and does not become the active scene.
    scenes_.push_back({scene, root});
    root->active_ = root->activeSelf_ = true;
    for (const LoadedScene& old : replaced) destroyObject(*old.root);
    // Walks a copy, since objects that wake may add or move children of the root.
    for (SceneObject* object : std::vector(root->children_)) object->refreshActive();
    load.loaded = true;
    notify(sceneLoaded, scene);
}

void Engine::unloadScene(const std::string& path) {
    // Begins at 1: the first scene is the active one and can only be replaced by a load.
    for (size_t i = 1; i < scenes_.size(); ++i) {
        if (scenes_[i].scene.path != path) continue;
        SceneObject* root = scenes_[i].root;
        scenes_.erase(scenes_.begin() + ptrdiff_t(i));
        return destroyObject(*root);
    }
}

template <class Notice>
void Engine::tellAll(Notice notice) {
    // Both lists are copied, as a notice may create components, even of a class not used before.
    // Those not yet awake, or destroyed meanwhile, are passed over.
    for (const ClassInfo* type : std::vector(detail::usedClasses()))
        for (Component* component : std::vector(type->instances))
            if (component->wake_ == Component::Wake::Awake) guarded(component, [&] { notice(*component); });
}

void Engine::quit() {
    if (std::exchange(quitting_, true)) return;
    tellAll([](Component& component) { component.onQuit(); });
    notify(quitNotice);
    // Saved last, so that what the hooks and handlers have just written is kept too.
    preferences().save();
}

void Engine::setPaused(bool paused) {
    // The exchange gives the old state; if it is the same, nobody is told.
    if (std::exchange(paused_, paused) == paused) return;
    tellAll([&](Component& component) { component.onPause(paused); });
    notify(pauseNotice, paused);
    if (paused) preferences().save();
}

void Engine::setFocus(bool focus) {
    if (std::exchange(focused_, focus) == focus) return;
    tellAll([&](Component& component) { component.onFocus(focus); });
}

}  // namespace halvard
