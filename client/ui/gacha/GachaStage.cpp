// The place of the dragons: see client/ui/gacha/GachaEventMgr.h.

#include <array>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/game/store/GachaStore.h"
#include "client/net/protocol/inventory.h"
#include "client/services/SoundMgr.h"
#include "client/ui/character/ModelPreview.h"
#include "client/ui/gacha/GachaEventMgr.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/UnitBody.h"
#include "engine/services/Random.h"
#include "engine/ui/Tween.h"
#include "engine/world/Animator.h"
#include "engine/world/ClipPlayer.h"

namespace halvard {

namespace {

// What a set of the scenery asks of its camera
struct GachaScenery : Component {
    Environment Air;
    Color Sun;
    FIELDS(GachaScenery, Air, Sun)
};
COMPONENT(GachaScenery)

constexpr int kGachaLayer = 28;
constexpr std::string_view kDragons = "monster/mc_dragon", kSceneries = "gachaevent";
constexpr std::string_view kBackground = "randombox_bg_total";

// By the type of the event that equipment is drawn in
constexpr struct {
    // The place in this table is the type: 2 gives the green dragon, the rain set and the rain
    // ambience, whatever number the asset's name bears.
    std::string_view dragon, scenery, ambience;
} kLooks[] = {{"Mc_Dragon_yellow_lod0", "01__RandomBox_EnvSet_Base", "Amb_GachaMorning"},
              {"Mc_Dragon_Blue_lod0", "02__RandomBox_EnvSet_Night", "Amb_GachaEvening"},
              {"Mc_Dragon_Green_lod0", "04__RandomBox_EnvSet_Rain", "Amb_GachaRain"},
              {"Mc_Dragon_Red_lod0", "03__RandomBox_EnvSet_Fire", "Amb_GachaFire"}};
constexpr size_t kYellow = 0;

// Both are places in kLooks and may differ, as with a blue dragon in the rain.
struct Look {
    size_t dragon = kYellow, scenery = 0;
};

// Cards and other things come in any weather.
Look lookOfDraw() {
    const auto gacha = GachaStore::instance();
    const auto& drops = gacha->GetGachaDefaultInfos;
    // The range starts at 1, so the first row, which the arrival uses, is not picked here. Dragon
    // and scenery are drawn separately and can be mixed.
    const auto any = [] { return size_t(randomInt(1, int32_t(std::size(kLooks)))); };
    if (drops.empty() || drops.front()->ItemType != GachaPrize::Equipment) return {any(), any()};
    // Only the first drop decides whether this is equipment. A type beyond the table falls back to
    // row 0.
    const size_t type = gacha->GachaJackpotEventType < std::size(kLooks) ? gacha->GachaJackpotEventType : 0;
    return {type, type};
}

// From the pool; none if the content has no such thing.
class Actor {
public:
    Actor() = default;
    // If the asset is missing, the actor stays empty, and enter and play do nothing. Otherwise it
    // waits switched off until enter.
    Actor(std::string_view bundle, std::string_view name) {
        if (UniversalAssetManager::Instance().HasAsset(bundle, name))
            object_ = ObjectPoolManager::Instance().Allocate(bundle, name);
        if (object_) object_->setActive(false);
    }
    // The source is left empty, so that just one actor gives the object back.
    Actor(Actor&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    Actor& operator=(Actor&& other) noexcept {
        // The old object passes to the temporary on the right and returns to the pool with it.
        // Assigning an empty actor is therefore the way to give one back, and a replacement is
        // taken before the old one is returned.
        std::swap(object_, other.object_);
        return *this;
    }
    ~Actor() { giveBack(object_); }

    const Ref<SceneObject>& object() const { return object_; }

    void enter(const Ref<SceneObject>& place) const {
        if (!object_) return;
        TransformHelper::Attach(place, object_);
        // Setting the layer of the stage at load does not reach what is attached later, so each
        // newcomer gets it here.
        setLayerOfTree(*object_, kGachaLayer);
        object_->setActive(true);
    }
    void play(std::string_view state) const {
        if (!object_ || !object_->activeInHierarchy()) return;
        if (const auto animator = object_->inChildren<Animator>()) animator->play(state);
    }

private:
    Ref<SceneObject> object_;
};

void playStageSound(std::string_view key) {
    SoundMgr::PlayTableSound(key, eSoundLayer::All);
}

class GachaStage : public Component {
public:
    // Place 0 is for the main dragon, 1 and 2 are for its company, so fly needs three entries.
    std::vector<Ref<SceneObject>> Flights;  // of the main dragon, and of those who come with it
    Ref<SceneObject> Landing, Arrival, RandingEffect, Flame;
    Ref<Director> IntroTimeline;
    Ref<OwnLight> Eyes;
    FIELDS(GachaStage, Flights, Landing, Arrival, RandingEffect, Flame, IntroTimeline, Eyes)

    void load() {
        setLayerOfTree(*object(), kGachaLayer);
        // The look is chosen now but shown only by settle; until then the yellow dragon arrives in
        // the first scenery.
        look_ = lookOfDraw();
        background_ = Actor(kSceneries, kBackground);
        background_.enter(object());
        first_ = Actor(kDragons, kLooks[kYellow].dragon);
        changeScenery(0);
    }

    void clear() {
        // Has to run before the stage is destroyed: the pooled objects are attached below it and
        // would be destroyed along with it.
        for (Actor* actor : {&background_, &set_, &first_, &main_, &company_[0], &company_[1]}) *actor = {};
    }

    void arrive(const Ref<SceneObject>& veil) {
        constexpr float untilVeil = 0.9f;
        first_.enter(Arrival);
        // The veil is on from 0.9 to 2.9 seconds. StartEvent calls settle at 1.3, so dragons and
        // scenery change while it covers them. It must stay the first entry, because settle keeps
        // only that one.
        IntroTimeline->activations = {{veil, untilVeil, untilVeil + 2}};
        if (first_.object()) {
            IntroTimeline->activations.push_back({first_.object(), 0, kIntro});
            IntroTimeline->states = {{first_.object()->inChildren<Animator>(), "Dragon_intro", 0}};
        }
        IntroTimeline->object()->setActive(true);
        IntroTimeline->play();
        playStageSound("Direct_Gacha_01");
    }

    // The dragons of the draw take over.
    void settle() {
        IntroTimeline->activations.resize(1);  // the first dragon may be one of them
        // Given back before changeDragons takes its own, so that the same object can serve again
        // if the draw has a yellow dragon.
        first_ = {};
        changeScenery(look_.scenery);
        changeDragons();
        playStageSound("Direct_Gacha_02");
    }

    void change() {
        const Look next = lookOfDraw();
        if (next.scenery != scenery_) changeScenery(next.scenery);
        // The new look has to be stored before changeDragons reads it. From dragon 2 in scenery 2
        // to dragon 2 in scenery 3, the set changes and the dragons fly on.
        if (std::exchange(look_, next).dragon != next.dragon) changeDragons();
    }

    void playAmbience() const { SoundMgr::PlayTableSound(kLooks[scenery_].ambience, eSoundLayer::Direction); }

    void land() {
        constexpr float dustTime = 4;
        // Further calls do nothing until takeOff or new dragons, so burn can call this whether or
        // not the dragon already stands there.
        if (std::exchange(hasLanded_, true)) return;
        // A return flight still pending from takeOff would pull the dragon away again, and a
        // running arrival would go on moving it off its landing place.
        cancel(kTakingOff);
        stop(arrivals_[0]);
        main_.enter(Landing);
        main_.play("Dragon_Randing");
        playStageSound("Direct_Gacha_21");
        showFor(RandingEffect, dustTime);
    }

    void burn(const Action<>& burns) {
        constexpr float untilFire = 1.5f, fireTime = 2.5f;
        land();
        main_.play("Dragon_Randing_fire_Yes");
        playStageSound("Direct_Gacha_22");
        showFor(Flame, fireTime);
        // The flame is switched on for 2.5 seconds and the callback comes after 1.5, while it
        // still burns. It comes even if there is no dragon.
        after(untilFire, [burns] { burns(); });
    }

    void takeOff() {
        constexpr float length = 2;
        if (!std::exchange(hasLanded_, false)) return;
        main_.play("Dragon_takeoff");
        playStageSound("Direct_Gacha_23");
        showFor(RandingEffect, length);
        // After 2 seconds the dragon comes in from afar again. The wait has a name so that land
        // and changeDragons can cancel it.
        after(length, kTakingOff, [this] { fly(main_, 0); });
    }

    static constexpr float kIntro = 1.3f;

private:
    static constexpr const char* kTakingOff = "TakingOff";

    void showFor(const Ref<SceneObject>& effect, float length) {
        // Off and on again restarts an effect that is still showing. Its earlier timer must go
        // too: dust from a landing ends after 4 seconds, and a take-off at 3.5 would lose its own
        // after half a second.
        effect->setActive(false);
        effect->setActive(true);
        cancel(effect->name());
        after(length, effect->name(), [effect] { effect->setActive(false); });
    }

    void changeScenery(size_t scenery) {
        scenery_ = scenery;
        set_ = Actor(kSceneries, kLooks[scenery].scenery);
        set_.enter(object());
        playAmbience();
        const auto wishes = set_.object() ? set_.object()->get<GachaScenery>() : nullptr;
        // A set without wishes, or a missing one, leaves the air and the sunlight as they were.
        if (!wishes) return;
        Eyes->Air = wishes->Air;
        Eyes->DirectionalLight->color = wishes->Sun;
    }

    void changeDragons() {
        const std::string_view name = kLooks[look_.dragon].dragon;
        main_ = Actor(kDragons, name);
        // The new dragon is in the air even if the former one stood on the ground. A pending
        // return flight would take whatever main_ holds by then, so it is cancelled.
        hasLanded_ = false;
        cancel(kTakingOff);
        fly(main_, 0);
        // At least one place is filled, if the content has the dragon. A place beyond the number
        // gets an empty actor, which sends its former dragon back to the pool.
        const auto company = size_t(randomInt(1, int32_t(company_.size()) + 1));
        for (size_t i = 0; i < company_.size(); ++i) {
            company_[i] = i < company ? Actor(kDragons, name) : Actor();
            fly(company_[i], i + 1);
        }
    }

    // It comes from afar.
    void fly(const Actor& dragon, size_t flight) {
        // Stopped even if no dragon follows, since the old flight would go on moving a body that
        // is back in the pool and perhaps in use elsewhere.
        stop(arrivals_[flight]);
        const Ref<SceneObject> body = dragon.object();
        dragon.enter(Flights[flight]);
        dragon.play("Dragon_Flying_Loop2");
        if (!body) return;
        arrivals_[flight] = tween(this, {.duration = 0.8f}, [body](float part) {
            constexpr Vec3 far{0, 4, -30};
            // The distance shrinks with the square of what is left: (0, 4, -30) at the start, (0,
            // 1, -7.5) at part 0.5, and zero at the end.
            body->setLocalPosition(far * (1 - part) * (1 - part));
        });
    }

    Look look_;
    // The scenery that is shown now; during the arrival it is 0, while look_ already holds the one
    // to come.
    size_t scenery_ = 0;
    Actor background_, set_, first_, main_;
    std::array<Actor, 2> company_;
    std::array<RoutineHandle, 3> arrivals_;  // by the flights
    bool hasLanded_ = false;
};
COMPONENT(GachaStage)

Ref<GachaStage> stage;

struct GachaPreloader : Immortal<GachaPreloader> {
    Routine Preload() {
        constexpr int copies = 3;  // of each dragon: a leader and its company
        // Were each given back at once, the pool could hand out the same copy three times; holding
        // them makes it create three of each dragon.
        std::vector<Actor> all;    // they go to the pool together
        const auto take = [&all](std::string_view bundle, std::string_view name) {
            all.emplace_back(bundle, name);
            return bool(all.back().object());
        };
        for (const auto& look : kLooks) {
            // Only what was really taken costs a frame, so there are at most 16 waits: four looks
            // with one set and three dragons each.
            if (take(kSceneries, look.scenery)) co_await nextFrame();
            for (int i = 0; i < copies; ++i)
                if (take(kDragons, look.dragon)) co_await nextFrame();
        }
        take(kSceneries, kBackground);
    }
};

}  // namespace

void GachaEventMgr::CachingModels() {
    if (stage) return;
    const auto preloader = GachaPreloader::instance();
    preloader->stopAll();
    preloader->start(preloader->Preload());
}

void GachaEventMgr::LoadModels() {
    // The preloading stops and the old stage closes first, so that its objects are back in the
    // pool before the new stage takes its own.
    GachaPreloader::instance()->stopAll();
    CloseEvent();
    stage = UIMgr::MakeObject("GachaStage")->get<GachaStage>();
    stage->load();
}

// Takes 1 + 1.3 + 0.5 = 2.8 seconds with or without a stage. The stage is looked up anew after
// each wait, because CloseEvent may have removed it meanwhile.
Routine GachaEventMgr::StartEvent(Ref<SceneObject> veil) {
    constexpr float pause = 1, untilCards = 0.5f;
    co_await seconds(pause);
    if (stage) stage->arrive(veil);
    co_await seconds(GachaStage::kIntro);
    if (stage) stage->settle();
    co_await seconds(untilCards);
}

void GachaEventMgr::Show(bool isShown) {
    if (!stage) return;
    // Only the object of Eyes is switched; the stage keeps its actors and its look. The ambience
    // is started anew because the end of a game stops it.
    stage->Eyes->object()->setActive(isShown);
    if (isShown) stage->playAmbience();
}

void GachaEventMgr::CloseEvent() {
    const Ref<GachaStage> left = std::exchange(stage, nullptr);
    if (!left) return;
    left->clear();
    destroyNow(left->object());
}

void GachaEventMgr::ChangeMapAndDragonByEventType() {
    if (stage) stage->change();
}

void GachaEventMgr::StartDragonEvent() {
    if (stage) stage->land();
}

void GachaEventMgr::StartFireEventUpdate(Action<> burns) {
    // Without a stage the callback runs at once, so a caller that waits for the fire still goes
    // on.
    stage ? stage->burn(burns) : burns();
}

void GachaEventMgr::StartUpEventUpdate() {
    if (stage) stage->takeOff();
}

}  // namespace halvard
