#pragma once

// The frame loop around all scene objects. One engine lives at a time; its end destroys every object and
// every manager, so that each test starts clean.

#include <functional>
#include <list>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Tasks;

struct Scene {
    std::string path;
    std::string name;  // file name without folder and extension
};

// A scene on its way. A failed one leaves the present scenes as they are.
struct SceneLoad {
    std::string path;
    bool additive = false;
    bool loaded = false, failed = false;
    bool done() const { return loaded; }
};

class Engine {
public:
    Engine();
    ~Engine();

    // Runs one frame that takes this long.
    void frame(float seconds);

    // From any thread: runs at the start of the next frame.
    void post(std::function<void()> action);

    // Work of the layers beside the objects, in order of registration.
    enum class Stage { Begin, AfterAnimation, Render };
    void each(Stage stage, std::function<void()> work);
    // Runs when the engine ends, last registered first.
    void atEnd(std::function<void()> work) { endings_.push_back(std::move(work)); }

    // Frees the memory of what has been destroyed for a minute, and assets that nobody refers to. Asked for
    // during a frame, it waits for the end of it: the caller itself may be among the dead.
    void collect();

    // Makes a scene's objects below the given parent; false if there is no such scene.
    std::function<bool(const std::string& path, Ref<SceneObject> parent)> sceneSource;
    // Takes the place of all loaded scenes, never inside the call.
    std::shared_ptr<SceneLoad> loadScene(std::string path) { return requestScene(std::move(path), false); }
    std::shared_ptr<SceneLoad> loadSceneAdditive(std::string path) {
        return requestScene(std::move(path), true);
    }
    void unloadScene(const std::string& path);
    const Scene& activeScene() const;
    // The new scene's objects have woken, but not started; what a handler creates belongs to it. Of this and
    // the other notices, handlers whose owner was destroyed are dropped.
    std::vector<Action<const Scene&>> sceneLoaded;

    // Tells all components and saves the preferences; asked again it does nothing. The main loop ends after
    // this frame, so nobody needs to kill the process.
    void quit();
    bool quitting() const { return quitting_; }
    std::vector<Action<>> quitNotice;
    void setPaused(bool paused);  // while paused, frame() only lets the time pass
    void setFocus(bool focus);
    bool focused() const { return focused_; }

    Tasks& tasks() { return *tasks_; }

    int renderInterval = 1;                      // draw every n-th frame only
    int screenWidth = 1280, screenHeight = 720;  // pixels; they may change at any time
    std::vector<Action<bool>> pauseNotice;

private:
    friend class Asset;
    friend class Component;
    friend class SceneObject;
    friend void destroy(Ref<Object>);
    friend void destroyNow(Ref<Object>);
    friend Ref<SceneObject> findObject(std::string_view);
    friend Ref<SceneObject> templateRoot();

    struct LoadedScene {
        Scene scene;
        SceneObject* root;
    };
    SceneObject* addRoot(std::string name, bool active);
    std::shared_ptr<SceneLoad> requestScene(std::string path, bool additive);
    void load(SceneLoad& load);
    void runFixedSteps(float seconds);
    void runHooks(ClassInfo::Hook hook);
    void runStarts();
    void run(Stage stage);
    template <class Notice>
    void tellAll(Notice notice);
    void listHooks(Component& component, bool add);
    void destroyObject(SceneObject& object);
    void destroyChildren(SceneObject& object);
    void destroyComponent(Component& component);
    void bury(Object& object);

    std::vector<LoadedScene> scenes_;  // the active one, then those loaded beside it
    SceneObject* surviving_;
    SceneObject* templates_;  // inactive: what lies below never wakes
    std::vector<std::shared_ptr<SceneLoad>> requested_;

    std::vector<Component*> hooks_[4];
    std::vector<Ref<Component>> starting_;
    std::vector<Ref<Object>> doomed_;
    struct Grave {
        double time;
        Object* object;
    };
    std::vector<Grave> dead_;
    std::vector<Asset*> assets_;

    std::unique_ptr<Tasks> tasks_;
    std::list<std::function<void()>> stages_[3];  // lists: work may add more
    std::vector<std::function<void()>> endings_;
    std::mutex postedMutex_;
    std::vector<std::function<void()>> posted_;
    double fixedLeft_ = 0;
    int framesRunning_ = 0;  // a simulated finger runs frames inside a frame
    bool collectionDue_ = false;
    bool quitting_ = false, paused_ = false, focused_ = true;
};

Engine& engine();

// The only T, made on first use. It ends with the engine, so that a test never sees that of another one.
template <class T, class Initialize = void (*)(T&)>
T& onlyInstance(Initialize initialize = [](T&) {}) {
    static std::unique_ptr<T> instance;
    if (!instance) {
        Engine& owner = engine();
        instance.reset(new T);
        owner.atEnd([] { instance.reset(); });
        initialize(*instance);
    }
    return *instance;
}

// The hidden place of templates: objects below it never wake.
Ref<SceneObject> templateRoot();

// Runs a call that the engine makes. An error in it is logged with the object's name and ends only that call.
template <class Call>
void guarded(const Object* who, Call&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        logError((who ? who->describe() + ": " : std::string()) + error.what());
    }
}

}  // namespace halvard
